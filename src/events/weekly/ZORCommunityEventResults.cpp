#include "events/weekly/ZORCommunityEventResults.h"

#include "engine/ui/Label.h"
#include "events/weekly/ZORCommunityEventData.h"
#include "events/weekly/ZORCommunityEventRankingView.h"
#include "events/weekly/ZORCommunityEventRewardGroupView.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {

ENGINE_COMPONENT(ZORCommunityEventResultsScreenHeaderComponentView)
ENGINE_COMPONENT(ZORCommunityEventResultsScreenDetailsComponentView)

void ZORCommunityEventResultsScreenComponent::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("layoutType", _layoutType);
}

void ZORCommunityEventResultsScreenHeaderComponentView::Fields(engine::FieldVisitor& fields) {
  ZORCommunityEventResultsScreenComponent::Fields(fields);
  fields.Needs("rewardView", rewardView);
}

void ZORCommunityEventResultsScreenHeaderComponentView::SetEvent(const std::shared_ptr<ZORCommunityEventData>& event) {
  rewardView->Init(event);
}

void ZORCommunityEventResultsScreenHeaderComponentView::ContainerWasShown(ZORResultsController&) {
  if (object()->isActiveInTree()) rewardView->AnimateToLatestServerValue();
}

void ZORCommunityEventResultsScreenDetailsComponentView::Fields(engine::FieldVisitor& fields) {
  ZORCommunityEventResultsScreenComponent::Fields(fields);
  fields.Needs("countdownTimer", countdownTimer.countdownTimer);
  fields.Needs("rankingView", rankingView);
}

void ZORCommunityEventResultsScreenDetailsComponentView::SetEvent(const std::shared_ptr<ZORCommunityEventData>& event) {
  countdownTimer.Init(event, "<b>" + ZORLocalization::Get(LocKey::ZOR::COMMUNITY_EVENTS_HUB_TIME_LEFT) + "</b> ");
  rankingView->Init(*event);
}

void ZORCommunityEventResultsScreenDetailsComponentView::DoUpdate(ZORTimeVals) {
  if (object()->isActiveInTree()) countdownTimer.DoUpdate();
}

}  // namespace ZOR
