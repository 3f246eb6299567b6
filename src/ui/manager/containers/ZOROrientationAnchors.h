#pragma once

#include <glm/vec4.hpp>

#include "engine/scene/Component.h"

namespace ZOR {

class ZOROrientationChangeEvent;

// Sets the anchors of a rectangle when the device is turned: one set of anchors for portrait, another one for
// landscape. Tablets can have sets of their own.
// This game doesn't use the class.
class ZOROrientationAnchors : public engine::Component {
 public:
  // Sets the anchors again after other code has changed them.
  void UpdateOrientationAnchors();
  void SetPortraitOrientation();
  void SetLandscapeOrientation();

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void SetAnchors(const glm::vec4& anchors);

  // Each set is (left, bottom, right, top), from 0 to 1 across the parent.
  glm::vec4 landscape{0.0f, 0.0f, 1.0f, 1.0f};
  glm::vec4 portrait{0.0f, 0.0f, 1.0f, 1.0f};
  bool useTabletLandscapeValues = false;
  glm::vec4 tabletLandscape{0.0f, 0.0f, 1.0f, 1.0f};
  bool useTabletPortraitValues = false;
  glm::vec4 tabletPortrait{0.0f, 0.0f, 1.0f, 1.0f};
  engine::Ref<ZOROrientationChangeEvent> orientationReference;
};

}  // namespace ZOR
