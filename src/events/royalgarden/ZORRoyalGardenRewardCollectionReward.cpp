#include "events/royalgarden/ZORRoyalGardenRewardCollectionReward.h"

#include "engine/scene/Fields.h"
#include "events/core/ZOREventRewardsStatus.h"
#include "events/royalgarden/ZORRoyalGardenEventDefinition.h"
#include "events/royalgarden/ZORRoyalGardenFlowerComposition.h"

namespace ZOR {

ENGINE_COMPONENT(ZORRoyalGardenRewardCollectionReward)

void ZORRoyalGardenRewardCollectionReward::Init(const ZOREventsRewardCollectionData& argRewardData) {
  ZOREventsRewardCollectionRewardBase::Init(argRewardData);
  const auto& definition = static_cast<const ZORRoyalGardenEventDefinition&>(*argRewardData.eventDefinition);
  flowerComposition->SetComposition(argRewardData.rewardsStatus->GetCurrentRewardStatusValue(), definition);
  flowerComposition->SetOpen(argRewardData.rewardsStatus->IsRewardEarned());
  newlyEarnedIndicator->SetActive(argRewardData.rewardsStatus->IsNewlyEarned());
}

void ZORRoyalGardenRewardCollectionReward::Fields(engine::FieldVisitor& fields) {
  ZOREventsRewardCollectionRewardBase::Fields(fields);
  fields.Needs("flowerComposition", flowerComposition);
  fields.Needs("newlyEarnedIndicator", newlyEarnedIndicator);
}

}  // namespace ZOR
