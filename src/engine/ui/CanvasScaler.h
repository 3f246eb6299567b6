#pragma once

#include <glm/vec2.hpp>

#include "engine/core/EnumNames.h"
#include "engine/scene/Component.h"

namespace engine {

enum class ScreenMatch : int32_t {
  WidthOrHeight = 0,  // as the match value says
  Expand = 1,         // the reference resolution always fits in
  Shrink = 2,         // the canvas is never larger than it
};

constexpr auto NamesOf(ScreenMatch) {
  return Names<ScreenMatch>({{"WidthOrHeight", ScreenMatch::WidthOrHeight},
                             {"Expand", ScreenMatch::Expand},
                             {"Shrink", ScreenMatch::Shrink}});
}

// Gives the canvas on its object a size in units that doesn't depend on the screen's pixels.
class CanvasScaler : public Component {
 public:
  glm::vec2 referenceResolution() const { return _referenceResolution; }
  void referenceResolution(glm::vec2 resolution) { _referenceResolution = resolution; }
  // 0 gives the canvas the reference width, 1 the reference height.
  float match() const { return _match; }
  void match(float match) { _match = match; }
  ScreenMatch screenMatch() const { return _screenMatch; }
  void screenMatch(ScreenMatch mode) { _screenMatch = mode; }

  void Fields(FieldVisitor& fields) override;

 protected:
  // The scaling step. Runs before each layout; derived classes may run it at once.
  virtual void UpdateScale();
  void OnEnable() override;
  void OnDisable() override;

 private:
  friend class Canvas;
  static void UpdateAll();

  glm::vec2 _referenceResolution{1080.0f, 1920.0f};
  float _match = 0.0f;
  ScreenMatch _screenMatch = ScreenMatch::WidthOrHeight;
};

}  // namespace engine
