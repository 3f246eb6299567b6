#pragma once

#include <memory>

#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
class Material;
class SpriteRenderer;
}  // namespace engine

namespace ZOR {

class ZOREventsHubSagaMapConfigData;

// The picture behind a map, with dark edges. The picture has its own camera and drifts while the road moves. Maps whose
// tiles show a landscape have no such picture.
class ZOREventsHubSagaMapBackground final : public engine::Component {
 public:
  engine::Ref<engine::Camera> backgroundCamera() const { return _backgroundCamera; }

  void UpdateBackgroundWithConfigData(const ZOREventsHubSagaMapConfigData& config);
  void ResizeWithRect(const engine::Rect& area);
  // Called when the map has moved by a distance.
  void UpdateMaterialOffset(float offset);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Camera> _backgroundCamera;
  engine::Ref<engine::SpriteRenderer> backgroundSpriteRenderer;
  engine::Ref<engine::SpriteRenderer> backgroundVignette;
  float scrollSpeed = 0.1f;  // when the map moves by one unit, the picture moves by this share of its height
  std::shared_ptr<engine::Material> backgroundMaterial;
};

}  // namespace ZOR
