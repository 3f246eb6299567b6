#include "events/weekly/ZORCommunityEventResults.h"

#include "engine/ui/Label.h"
#include "events/weekly/ZORCommunityEventData.h"
#include "events/weekly/ZORCommunityEventRankingView.h"
#include "events/weekly/ZORCommunityEventRewardGroupView.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {

using Header = ZORCommunityEventResultsScreenHeaderComponentView;
using Details = ZORCommunityEventResultsScreenDetailsComponentView;

ENGINE_COMPONENT(ZORCommunityEventResultsScreenHeaderComponentView)
ENGINE_COMPONENT(ZORCommunityEventResultsScreenDetailsComponentView)

void ZORCommunityEventResultsScreenComponent::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("layoutType", _layoutType);
}

void Header::Fields(engine::FieldVisitor& fields) {
  ZORCommunityEventResultsScreenComponent::Fields(fields);
  fields.Needs("rewardView", rewardView);
}

void Header::SetEvent(const std::shared_ptr<ZORCommunityEventData>& event) {
  rewardView->Init(event);
}

void Header::ContainerWasShown(ZORResultsController&) {
  if (object()->isActiveInTree()) rewardView->AnimateToLatestServerValue();
}

void Details::Fields(engine::FieldVisitor& fields) {
  ZORCommunityEventResultsScreenComponent::Fields(fields);
  fields.Needs("countdownTimer", countdownTimer.countdownTimer);
  fields.Needs("rankingView", rankingView);
}

void Details::SetEvent(const std::shared_ptr<ZORCommunityEventData>& event) {
  countdownTimer.Init(event, "<b>" + ZORLocalization::Get(LocKey::ZOR::COMMUNITY_EVENTS_HUB_TIME_LEFT) + "</b> ");
  rankingView->Init(*event);
}

void Details::DoUpdate(ZORTimeVals) {
  if (object()->isActiveInTree()) countdownTimer.DoUpdate();
}

}  // namespace ZOR
