#include "events/travel/ZORTravelSouvenirRewardCollectionReward.h"

#include <algorithm>

#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "events/core/ZOREventRewardsStatus.h"
#include "events/travel/ZORTravelEventDefinition.h"

namespace ZOR {

ENGINE_COMPONENT(ZORTravelSouvenirRewardCollectionReward)

void ZORTravelSouvenirRewardCollectionReward::Init(const ZOREventsRewardCollectionData& argRewardData) {
  ZOREventsRewardCollectionRewardBase::Init(argRewardData);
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
}

void ZORTravelSouvenirRewardCollectionRewardSet::Fields(engine::FieldVisitor& fields) {
  fields.Needs("container", container);
  fields("rewardImagesList", rewardImagesList);
}

void ZORTravelSouvenirRewardCollectionReward::Fields(engine::FieldVisitor& fields) {
  ZOREventsRewardCollectionRewardBase::Fields(fields);
  fields.Needs("newlyEarnedIndicator", newlyEarnedIndicator);
  fields.Needs("rewardContainersList", rewardContainersList);
}

}  // namespace ZOR
