#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Camera;
}

namespace ZOR {

// The memory game's part of the world: where its cards lie, and who sees them. The camera comes between the game's
// screen and whatever opens over it.
class ZORMiniGameMemoryReferences final : public engine::Component {
 public:
  engine::Ref<engine::Camera> miniGameCamera;
  engine::Ref<engine::Transform> cardObjectsRoot;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
