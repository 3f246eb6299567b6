#include "events/jigsaw/ZORJigsawRewardCollectionPuzzleReward.h"

#include "engine/scene/Fields.h"
#include "events/core/ZOREventRewardsStatus.h"
#include "events/jigsaw/ZOREventHubPuzzleWidget.h"
#include "events/jigsaw/ZORJigsawEventDefinition.h"

namespace ZOR {

ENGINE_COMPONENT(ZORJigsawRewardCollectionPuzzleReward)

void ZORJigsawRewardCollectionPuzzleReward::Init(const ZOREventsRewardCollectionData& argRewardData) {
  ZOREventsRewardCollectionRewardBase::Init(argRewardData);
  const auto& definition = static_cast<const ZORJigsawEventDefinition&>(*argRewardData.eventDefinition);
  const int32_t pictures = argRewardData.rewardsStatus->GetCurrentRewardStatusValue();
  puzzleWidget->SetBadgeContainer(pictures);
  for (int32_t i = 0; i < pictures; i++) puzzleWidget->SetImage(definition.GetPuzzleThumbnailAtIndex(i), i);
  puzzleWidget->SetNewlyEarned(argRewardData.rewardsStatus->IsNewlyEarned());
}

void ZORJigsawRewardCollectionPuzzleReward::Fields(engine::FieldVisitor& fields) {
  ZOREventsRewardCollectionRewardBase::Fields(fields);
  fields.Needs("puzzleWidget", puzzleWidget);
}

}  // namespace ZOR
