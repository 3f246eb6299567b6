#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace engine {
class CanvasGroup;
class Image;
class Sprite;
}  // namespace engine

namespace ZOR {

// A point on its way.
class ZORBrainTrainingPointIcon final : public engine::Component {
 public:
  // A new one below a transform, at a place in the world. Missing when it can't be made.
  static engine::Ref<ZORBrainTrainingPointIcon> Create(engine::Ref<engine::Transform> parent, glm::vec3 place,
                                                       std::shared_ptr<engine::Sprite> sprite);

  engine::Ref<engine::CanvasGroup> GetIconCanvasGroup() const { return iconCanvasGroup; }

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Image> iconImage;
  engine::Ref<engine::CanvasGroup> iconCanvasGroup;
};

}  // namespace ZOR
