#include "events/royalgarden/ZORRoyalGardenFlowerComposition.h"

#include <algorithm>
#include <utility>

#include "app/AreAnimationsReduced.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "events/royalgarden/ZORRoyalGardenEventDefinition.h"

namespace ZOR {

ENGINE_COMPONENT(ZORRoyalGardenFlowerCompositionTier)
ENGINE_COMPONENT(ZORRoyalGardenFlowerComposition)

void ZORRoyalGardenFlowerCompositionTier::SetFlowers(const ZORRoyalGardenEventDefinition& argDefinition) {
  bushImage->sprite(argDefinition.GetPicture("bush"));
  const auto show = [&argDefinition](const std::vector<engine::Ref<engine::Image>>& flowers, const char* size) {
    for (const auto& flower : flowers) flower->sprite(argDefinition.GetPicture(size));
  };
  show(smallFlowers, "small");
  show(mediumFlowers, "medium");
  show(largeFlowers, "large");
}

// Fills the pot with flowers or empties the pot. Without `animated`, flowers that are already moving go on.
void ZORRoyalGardenFlowerCompositionTier::SetOpen(bool argIsOpen, bool animated) {
  const bool wasOpen = std::exchange(areFlowersOpened, argIsOpen);
  const bool isStill = AreAnimationsReduced();
  const auto& clip = argIsOpen ? flowerPotBuildAnim : flowerPotEmptyAnim;
  plants->AddClip(clip);
  if (animated && !isStill) {
    plants->Play(clip->clipName());
  } else if (!argIsOpen || !plants->isPlaying()) {
    plants->PoseNormalized(clip->clipName(), 1.0f);
  }
  if (!argIsOpen || (wasOpen && !animated) || isStill) return;
  plants->AddClip(flowerPotIdleAnim);
  plants->PlayQueued(flowerPotIdleAnim->clipName());
}

void ZORRoyalGardenFlowerCompositionTier::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("tierStatus", tierStatus);
  fields.Needs("bushImage", bushImage);
  fields("smallFlowers", smallFlowers);
  fields("mediumFlowers", mediumFlowers);
  fields("largeFlowers", largeFlowers);
  fields.Needs("plants", plants);
  fields.Needs("flowerPotEmptyAnim", flowerPotEmptyAnim);
  fields.Needs("flowerPotBuildAnim", flowerPotBuildAnim);
  fields.Needs("flowerPotIdleAnim", flowerPotIdleAnim);
}

void ZORRoyalGardenFlowerComposition::OnWake() {
  engine::Component::OnWake();
  if (flowerPotButton) flowerPotButton->onClick += {this, [this] { onFlowerPotButtonPressed(); }};
}

void ZORRoyalGardenFlowerComposition::SetComposition(int32_t argStatus,
                                                     const ZORRoyalGardenEventDefinition& argDefinition) {
  potImage->sprite(potLooks[std::clamp<size_t>(argStatus, 1, potLooks.size()) - 1]);
  for (const auto& tier : compositionTiers) {
    const bool isIt = tier->tierStatus == argStatus;
    tier->object()->SetActive(isIt);
    if (!isIt) continue;
    currentCompositionTier = tier;
    tier->SetFlowers(argDefinition);
  }
}

void ZORRoyalGardenFlowerComposition::SetOpen(bool argIsOpen, bool animated) {
  if (currentCompositionTier) currentCompositionTier->SetOpen(argIsOpen, animated);
}

void ZORRoyalGardenFlowerComposition::SetCurrent(bool argIsCurrent) {
  activeTierGlow->SetActive(argIsCurrent);
}

void ZORRoyalGardenFlowerComposition::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("potImage", potImage);
  fields.Needs("potLooks", potLooks);
  fields.Needs("compositionTiers", compositionTiers);
  fields.Needs("activeTierGlow", activeTierGlow);
  fields("flowerPotButton", flowerPotButton);
}

}  // namespace ZOR
