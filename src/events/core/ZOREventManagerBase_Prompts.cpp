#include "account/ZORCloudSaveClientKSCloud.h"
#include "events/core/ZOREventManagerBase.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/core/ZOREventsPromptController.h"
#include "foundation/ZORAvailable.h"
#include "gamelogic/ZORGameLogic.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

bool ZOREventManagerBase::ShouldTrackEngagement() {
  const auto hub = Available<ZOREventsHubManager>();
  return hub && hub->AreReducedPopupEnabled();
}

bool ZOREventManagerBase::IsEventSuppressed() const {
  const auto hub = Available<ZOREventsHubManager>();
  return (hub && hub->ShouldSuppressAllEventPopups()) || _eventPopupSuppression.IsEventSuppressed();
}

bool ZOREventManagerBase::CanShowNewEventPrompt() const {
  return !IsEventSuppressed() && _activeEvent && !_activeEvent->HasEventBeenAttempted() &&
         !_activeEvent->IsEventCompleted() && !_activeEvent->HasSeenEventStartedPopup();
}

bool ZOREventManagerBase::CanShowEventEndingSoonPrompt() const {
  return !ShouldTrackEngagement() && !IsEventSuppressed() && _activeEvent && !_activeEvent->IsEventCompleted() &&
         !_activeEvent->HasSeenEventEndingSoonPopup();
}

bool ZOREventManagerBase::CanShowEventExpiredPrompt() const {
  return !IsEventSuppressed() && _expiredEvent && _expiredEvent->HasEventBeenAttempted() &&
         !_expiredEvent->IsEventCompleted() && !_expiredEvent->HasSeenEventEndedPopup();
}

void ZOREventManagerBase::NewEventPromptPlayNowPressed() {
  _eventPopupSuppression.ResetEventIgnoredCounter();
}

// Counts an event as ignored only once, however often the player puts it off.
void ZOREventManagerBase::NewEventPromptTryLaterPressed() {
  if (!_activeEvent || _activeEvent->HasUserShownSignOfDisengagement()) return;
  _activeEvent->MarkHasShownSignOfDisengagement();
  _eventPopupSuppression.IncrementEventIgnoredCounter();
}

void ZOREventManagerBase::PutOffNewEvent() {
  NewEventPromptTryLaterPressed();
  ShowPlayMenuBetweenDeals();
}

void ZOREventManagerBase::ShowPlayMenuBetweenDeals() {
  if (ZORGameLogic::instance()->IsGameInProgress()) return;
  const auto ui = ZAVUIManager::instance();
  ui->SetUIForAfterGame();
  ui->ShowPlayMenu();
}

void ZOREventManagerBase::AttemptToShowCloudSavePopup() {
  if (hasShownCloudSavePopup || !ZORCloudSaveClientKSCloud::MayInvitePlayer()) return;
  hasShownCloudSavePopup = true;
  ShowCloudSavePopup();
}

void ZOREventManagerBase::ShowNewEventPrompt(ZOREventsPrompt prompt) {
  using Keys = ZORAnalyticsKeys;
  prompt.image = _activeEvent->eventDefinition()->eventPromptIcon();
  prompt.event = _activeEvent;
  prompt.showTimer = true;
  prompt.play = {ZORLocalization::Get(LocKey::ZOR::PLAY_NOW),
                 {this, &ZOREventManagerBase::NewEventPromptPlayNowPressed},
                 Keys::EVENTS_PROMPT_OPTION_PLAY_NOW,
                 Keys::EVENTS_PROMPT_OPTION_PLAY_NOW_DONT_SHOW};
  prompt.close = {ZORLocalization::Get(LocKey::ZOR::TRY_LATER),
                  {this, &ZOREventManagerBase::PutOffNewEvent},
                  Keys::EVENTS_PROMPT_OPTION_TRY_LATER,
                  Keys::EVENTS_PROMPT_OPTION_TRY_LATER_DONT_SHOW};
  prompt.onCheckBoxToggled = {this, &ZOREventManagerBase::HandleEventPromptsCheckBoxToggle};
  ZOREventsHubManager::ShowEventsPrompt(std::move(prompt));
  _activeEvent->MarkEventStartedPopupSeen();
}

}  // namespace ZOR
