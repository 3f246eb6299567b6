#pragma once

#include <glm/vec4.hpp>

#include "engine/scene/Component.h"

namespace ZOR {

class ZOROrientationChangeEvent;

// Gives a rectangle other anchors when the screen lies, on tablets others still if they have their own.
class ZOROrientationAnchors : public engine::Component {
 public:
  // It follows its reference by itself; call it when its rectangle was changed by others.
  void UpdateOrientationAnchors();
  void SetPortraitOrientation();
  void SetLandscapeOrientation();

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void SetAnchors(const glm::vec4& anchors);

  // Smallest x and y, greatest x and y, as shares of the parent.
  glm::vec4 landscape{0.0f, 0.0f, 1.0f, 1.0f};
  glm::vec4 portrait{0.0f, 0.0f, 1.0f, 1.0f};
  bool useTabletLandscapeValues = false;
  glm::vec4 tabletLandscape{0.0f, 0.0f, 1.0f, 1.0f};
  bool useTabletPortraitValues = false;
  glm::vec4 tabletPortrait{0.0f, 0.0f, 1.0f, 1.0f};
  engine::Ref<ZOROrientationChangeEvent> orientationReference;
};

}  // namespace ZOR
