#include "events/core/ZOREventsHubController.h"

#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "engine/scene/Fields.h"
#include "engine/ui/ScrollView.h"
#include "events/core/ZOREventInstance.h"
#include "events/core/ZOREventsHubEventCard.h"
#include "events/core/ZOREventsHubManager.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/manager/badges/ZORBadge.h"

namespace ZOR {

ENGINE_COMPONENT(ZOREventsHubController)
ENGINE_COMPONENT(ZOREventsHubElements)

void ZOREventsHubElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields("buttonClose", buttonClose);
  fields("buttonRewardScreen", buttonRewardScreen);
  fields.Needs("hubEventCardTemplate", hubEventCardTemplate);
  fields.Needs("hubCardsContainer", hubCardsContainer);
  fields.Needs("hubScrollRect", hubScrollRect);
}

void ZOREventsHubController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZOREventsHubElements::buttonClose, {this, &ZOREventsHubController::Leave});
  WireButton(&ZOREventsHubElements::buttonRewardScreen, {this, [this] { onRewardsButton(); }});
  ForEachLayout([](ZOREventsHubElements& layout) {
    ZORGameManagerBase::instance()->FrameRateLimiterObserveScrollRect(layout.hubScrollRect);
  });
}

void ZOREventsHubController::ConfigureEventInstances(std::vector<Event> events) {
  _events = std::move(events);
  StateChanged();
}

void ZOREventsHubController::DoUpdate(ZORTimeVals argTimeVals) {
  ZORMultiLayoutScreen::DoUpdate(argTimeVals);
  timeSinceUpdate += argTimeVals.deltaRealTime();
  if (timeSinceUpdate <= UPDATE_INTERVAL) return;
  timeSinceUpdate = 0.0f;
  std::vector<Event> events = ZOREventsHubManager::instance()->GetSortedListOfEventsForEventsHub();
  if (events != _events) return ConfigureEventInstances(std::move(events));
  for (size_t i = 0; i < _events.size(); ++i) currentlyDisplayedElement()->cards[i]->UpdateEventTimeText();
}

void ZOREventsHubController::ShowState(ZOREventsHubElements& layout) {
  while (layout.cards.size() < _events.size()) {
    const auto card = engine::Instantiate(layout.hubEventCardTemplate, layout.hubCardsContainer);
    card->onSelected = {this, [this](const Event& event) { onEventSelected(event); }};
    layout.cards.push_back(card);
  }
  const auto first = std::ranges::find_if(_events, [](const Event& event) { return event->IsEventCardInteractable(); });
  for (size_t i = 0; i < layout.cards.size(); ++i) {
    const bool isThere = i < _events.size();
    layout.cards[i]->object()->SetActive(isThere);
    if (isThere) layout.cards[i]->Configure(_events[i], _events.begin() + static_cast<std::ptrdiff_t>(i) == first);
  }
  if (isRewardsBadged) {
    ZORBadge::Attach(layout.buttonRewardScreen, false);
  } else {
    ZORBadge::Remove(layout.buttonRewardScreen);
  }
}

}  // namespace ZOR
