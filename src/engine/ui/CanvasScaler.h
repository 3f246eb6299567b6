#pragma once

#include <glm/vec2.hpp>

#include "engine/core/EnumNames.h"
#include "engine/scene/Component.h"

namespace engine {

enum class ScreenMatch : int32_t {
  WidthOrHeight = 0,  // `match` decides between width and height
  Expand = 1,         // the whole reference resolution always fits into the canvas
  Shrink = 2,         // the canvas is never larger than the reference resolution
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
  // 0 gives the canvas the width of the reference resolution, 1 the height.
  float match() const { return _match; }
  void match(float match) { _match = match; }
  ScreenMatch screenMatch() const { return _screenMatch; }
  void screenMatch(ScreenMatch mode) { _screenMatch = mode; }

  void Fields(FieldVisitor& fields) override;

 protected:
  // Sets the canvas's scale. Called before each layout; derived classes may also call this themselves.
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
