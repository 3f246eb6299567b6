#include "events/royalgarden/ZORRoyalGardenFlowerComposition.h"

#include <algorithm>

#include "engine/animation/ClipPlayer.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "events/royalgarden/ZORRoyalGardenEventDefinition.h"

namespace ZOR {

using Composition = ZORRoyalGardenFlowerComposition;

ENGINE_COMPONENT(ZORRoyalGardenFlowerComposition)

void Composition::OnWake() {
  engine::Component::OnWake();
  if (flowerPotButton) flowerPotButton->onClick += {this, [this] { onFlowerPotButtonPressed(); }};
}

void Composition::SetComposition(int32_t argStatus, const ZORRoyalGardenEventDefinition& argDefinition) {
  const int32_t pot = std::clamp(argStatus - 1, 0, static_cast<int32_t>(potLooks.size()) - 1);
  potImage->sprite(potLooks[pot]);
  bushImage->sprite(argDefinition.GetPicture("bush"));
  for (const auto& flower : flowers) flower->sprite(argDefinition.GetPicture("medium"));
}

void Composition::SetOpen(bool argIsOpen, bool animated) {
  const auto& clip = argIsOpen ? flowerPotBuildAnim : flowerPotEmptyAnim;
  plants->AddClip(clip);
  if (animated && argIsOpen) {
    plants->Play(clip->clipName());
  } else {
    plants->PoseNormalized(clip->clipName(), 1.0f);
  }
}

void Composition::SetCurrent(bool argIsCurrent) {
  activeTierGlow->SetActive(argIsCurrent);
}

void Composition::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("potImage", potImage);
  fields.Needs("potLooks", potLooks);
  fields.Needs("bushImage", bushImage);
  fields.Needs("flowers", flowers);
  fields.Needs("plants", plants);
  fields.Needs("flowerPotEmptyAnim", flowerPotEmptyAnim);
  fields.Needs("flowerPotBuildAnim", flowerPotBuildAnim);
  fields.Needs("activeTierGlow", activeTierGlow);
  fields("flowerPotButton", flowerPotButton);
}

}  // namespace ZOR
