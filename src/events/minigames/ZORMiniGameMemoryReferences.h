#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Camera;
}

namespace ZOR {

// The memory game's part of the world: the cards' parent object, and the camera that draws the cards. The camera draws
// over the game's screen, but below dialogs.
class ZORMiniGameMemoryReferences final : public engine::Component {
 public:
  engine::Ref<engine::Camera> miniGameCamera;
  engine::Ref<engine::Transform> cardObjectsRoot;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
