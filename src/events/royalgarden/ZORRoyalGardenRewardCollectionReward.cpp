#include "events/royalgarden/ZORRoyalGardenRewardCollectionReward.h"

#include "engine/scene/Fields.h"
#include "engine/ui/Label.h"
#include "events/core/ZOREventRewardsStatus.h"
#include "events/royalgarden/ZORRoyalGardenEventDefinition.h"
#include "events/royalgarden/ZORRoyalGardenFlowerComposition.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

using Reward = ZORRoyalGardenRewardCollectionReward;

ENGINE_COMPONENT(ZORRoyalGardenRewardCollectionReward)

void Reward::Init(const ZOREventsRewardCollectionData& argRewardData) {
  const auto& definition = static_cast<const ZORRoyalGardenEventDefinition&>(*argRewardData.eventDefinition);
  flowerComposition->SetComposition(argRewardData.rewardsStatus->GetCurrentRewardStatusValue(), definition);
  flowerComposition->SetOpen(argRewardData.rewardsStatus->IsRewardEarned());
  newlyEarnedIndicator->SetActive(argRewardData.rewardsStatus->IsNewlyEarned());
  eventNameText->text(definition.GetEventName().Get());
  dateText->text(ZORUtil::GetCultureAppropriateDateTimeString(argRewardData.startTime));
}

void Reward::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("flowerComposition", flowerComposition);
  fields.Needs("newlyEarnedIndicator", newlyEarnedIndicator);
  fields.Needs("eventNameText", eventNameText);
  fields.Needs("dateText", dateText);
}

}  // namespace ZOR
