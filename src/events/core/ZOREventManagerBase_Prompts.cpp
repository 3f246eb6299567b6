#include "account/ZORCloudSaveClientKSCloud.h"
#include "events/core/ZOREventManagerBase.h"
#include "events/core/ZOREventsHubManager.h"
#include "foundation/ZORAvailable.h"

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

// However often players put it off, an event counts once.
void ZOREventManagerBase::NewEventPromptTryLaterPressed() {
  if (!_activeEvent || _activeEvent->HasUserShownSignOfDisengagement()) return;
  _activeEvent->MarkHasShownSignOfDisengagement();
  _eventPopupSuppression.IncrementEventIgnoredCounter();
}

void ZOREventManagerBase::AttemptToShowCloudSavePopup() {
  if (hasShownCloudSavePopup || !ZORCloudSaveClientKSCloud::MayInvitePlayer()) return;
  hasShownCloudSavePopup = true;
  ShowCloudSavePopup();
}

}  // namespace ZOR
