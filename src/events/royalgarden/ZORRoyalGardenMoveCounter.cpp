#include "events/royalgarden/ZORRoyalGardenMoveCounter.h"

#include <algorithm>

#include "engine/animation/ClipPlayer.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Label.h"
#include "events/royalgarden/ZORRoyalGardenWorldSpaceButton2D.h"

namespace ZOR {

ENGINE_COMPONENT(ZORRoyalGardenMoveCounter)

void ZORRoyalGardenMoveCounter::OnWake() {
  engine::Component::OnWake();
  moveCounterButton->onPointerClickEvent += {this, [this](glm::vec2) { onPressed(); }};
}

void ZORRoyalGardenMoveCounter::SetMoveCount(int32_t argCount) {
  moveCounter->text(std::to_string(std::max(argCount, 0)));
}

void ZORRoyalGardenMoveCounter::Wiggle() {
  animationController->Play();
}

bool ZORRoyalGardenMoveCounter::DoesMoveCounterButtonContainWorldPoint(glm::vec2 argPoint) const {
  return object()->isActiveInTree() && moveCounterButton->ContainsWorldPoint({argPoint, transform()->position().z});
}

void ZORRoyalGardenMoveCounter::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("moveCounter", moveCounter);
  fields.Needs("animationController", animationController);
  fields.Needs("moveCounterButton", moveCounterButton);
}

}  // namespace ZOR
