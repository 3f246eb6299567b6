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

// What lies below a map, seen by a camera of its own: a cloth that drifts as the road moves over it, darker towards its
// edges. Maps whose tiles bring land of their own have none.
class ZOREventsHubSagaMapBackground final : public engine::Component {
 public:
  engine::Ref<engine::Camera> backgroundCamera() const { return _backgroundCamera; }

  void UpdateBackgroundWithConfigData(const ZOREventsHubSagaMapConfigData& config);
  void ResizeWithRect(const engine::Rect& area);
  // The map moved by so many units.
  void UpdateMaterialOffset(float offset);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Camera> _backgroundCamera;
  engine::Ref<engine::SpriteRenderer> backgroundSpriteRenderer;
  engine::Ref<engine::SpriteRenderer> backgroundVignette;
  float scrollSpeed = 0.1f;  // of the cloth, in its own lengths for a unit of the map
  std::shared_ptr<engine::Material> backgroundMaterial;
};

}  // namespace ZOR
