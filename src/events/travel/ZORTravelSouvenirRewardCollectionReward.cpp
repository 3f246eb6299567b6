#include "events/travel/ZORTravelSouvenirRewardCollectionReward.h"

#include <algorithm>

#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/core/ZOREventRewardsStatus.h"
#include "events/travel/ZORTravelEventDefinition.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

using Reward = ZORTravelSouvenirRewardCollectionReward;

ENGINE_COMPONENT(ZORTravelSouvenirRewardCollectionReward)

void Reward::Init(const ZOREventsRewardCollectionData& argRewardData) {
  const auto& definition = static_cast<const ZORTravelSouvenirEventDefinition&>(*argRewardData.eventDefinition);
  const int32_t souvenirs = std::min(argRewardData.rewardsStatus->GetCurrentRewardStatusValue(),
                                     static_cast<int32_t>(rewardContainersList.size()));
  int32_t shown = 0;
  for (const auto& set : rewardContainersList) {
    const bool isShown = ++shown == souvenirs;
    set.container->SetActive(isShown);
    int32_t number = 0;
    for (const auto& image : set.rewardImagesList) {
      if (isShown) image->sprite(definition.GetSouvenir(++number));
    }
  }
  newlyEarnedIndicator->SetActive(argRewardData.rewardsStatus->IsNewlyEarned());
  eventNameText->text(definition.GetEventName().Get());
  dateText->text(ZORUtil::GetCultureAppropriateDateTimeString(argRewardData.startTime));
}

void ZORTravelSouvenirRewardCollectionRewardSet::Fields(engine::FieldVisitor& fields) {
  fields("container", container);
  fields("rewardImagesList", rewardImagesList);
}

void Reward::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("eventNameText", eventNameText);
  fields.Needs("dateText", dateText);
  fields.Needs("newlyEarnedIndicator", newlyEarnedIndicator);
  fields.Needs("rewardContainersList", rewardContainersList);
}

}  // namespace ZOR
