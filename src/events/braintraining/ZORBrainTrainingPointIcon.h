#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace engine {
class CanvasGroup;
class Image;
class Sprite;
}  // namespace engine

namespace ZOR {

// The flying icon of a point that the player has just earned.
class ZORBrainTrainingPointIcon final : public engine::Component {
 public:
  // The place is in world coordinates. Null if the icon's template can't be loaded.
  static engine::Ref<ZORBrainTrainingPointIcon> Create(engine::Ref<engine::Transform> parent, glm::vec3 place,
                                                       std::shared_ptr<engine::Sprite> sprite);

  engine::Ref<engine::CanvasGroup> GetIconCanvasGroup() const { return iconCanvasGroup; }

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Image> iconImage;
  engine::Ref<engine::CanvasGroup> iconCanvasGroup;
};

}  // namespace ZOR
