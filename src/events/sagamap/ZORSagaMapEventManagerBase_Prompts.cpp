#include "app/ZORGameManagerBase.h"
#include "events/core/ZOREventDefinition.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/core/ZOREventsPromptController.h"
#include "events/sagamap/ZORSagaMapEventManagerBase.h"
#include "gamelogic/ZORGameLogic.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

using Keys = ZORAnalyticsKeys;
using Button = ZOREventsPrompt::Button;

}  // namespace

bool ZORSagaMapEventManagerBase::AttemptToShowStartupPrompt() {
  if (ShouldShowEventExpiredPromptAtStartup() && AttemptToShowEventExpiredPrompt()) return true;
  const Event& event = ZOREventManagerBase::activeEvent();
  if (CanShowNewEventPrompt()) {
    const std::string name = event->eventDefinition()->GetEventName().Get();
    ShowNewEventPrompt({.title = ZORLocalization::Get(words().beginTitle, name),
                        .text = ZORLocalization::Get(words().beginText, name),
                        .showYear = true,
                        .checkBoxText = words().canBeSilenced ? ZORLocalization::Get(LocKey::ZOR::DONT_SHOW_AGAIN) : "",
                        .popupName = words().promptPrefix + "FirstPrompt"});
    return true;
  }
  const bool endsSoon =
      CanShowEventEndingSoonPrompt() && event->GetTimeRemainingInEvent().totalHours() < endingSoonPopupHoursLeft;
  if (!endsSoon) return false;
  const std::string name = event->eventDefinition()->GetEventName().Get();
  const std::string popupName = words().promptPrefix + "EndingSoon";
  const auto play = [this, popupName] {
    Logic().SetLastKnownEntryPoint("TryNow_" + popupName);
    TravelToMap(false);  // the deal in play goes on until a level is chosen
  };
  ZOREventsHubManager::ShowEventsPrompt(
      {.title = ZORLocalization::Get(words().endingSoonTitle),
       .text = ZORLocalization::Get(words().endingSoonText, name),
       .image = event->eventDefinition()->eventPromptIcon(),
       .event = event,
       .showTimer = true,
       .showYear = true,
       .play = {ZORLocalization::Get(LocKey::ZOR::PLAY_NOW), {this, play}, Keys::EVENTS_PROMPT_OPTION_PLAY_NOW},
       .close = {ZORLocalization::Get(words().notNow), engine::Callback<>(ShowPlayMenuBetweenDeals),
                 Keys::EVENTS_PROMPT_OPTION_NOT_NOW},
       .popupName = popupName});
  event->MarkEventEndingSoonPopupSeen();
  return true;
}

void ZORSagaMapEventManagerBase::NewEventPromptPlayNowPressed() {
  if (!CountsEngagementByWins()) ZOREventManagerBase::NewEventPromptPlayNowPressed();
  Logic().SetLastKnownEntryPoint("TryNow_" + words().promptPrefix + "FirstPrompt");
  LeadToDeal();
}

bool ZORSagaMapEventManagerBase::AttemptToShowEventExpiredPrompt() {
  if (!CanShowEventExpiredPrompt()) return false;
  const Event& event = expiredEvent();
  const std::string name = event->eventDefinition()->GetEventName().Get();
  const std::string popupName = words().promptPrefix + "HasEnded";
  const auto playNextEvent = [this, popupName] {
    if (!IsEventInProgress()) return ShowHub(false);
    Logic().SetLastKnownEntryPoint("TryNow_" + popupName);
    LeadToDeal();
  };
  ZOREventsHubManager::ShowEventsPrompt(
      {.title = ZORLocalization::Get(words().endedTitle, name),
       .text = ZORLocalization::Get(words().endedText, name),
       .image = event->eventDefinition()->eventPromptIcon(),
       .event = event,
       .showYear = true,
       .play = words().leadsOnAfterEnd ? Button{ZORLocalization::Get(LocKey::ZOR::PLAY_NOW),
                                                {this, playNextEvent},
                                                Keys::EVENTS_PROMPT_OPTION_PLAY_NOW}
                                       : Button{ZORLocalization::Get(LocKey::ZOR::GENERAL_TRY_NOW),
                                                {this, [] { ZOREventsHubManager::instance()->ShowEventsHub(); }},
                                                Keys::EVENTS_PROMPT_OPTION_TRY_NOW},
       .close = {ZORLocalization::Get(words().notNow),
                 {this,
                  [this] {
                    words().endSparesDeal ? ShowPlayMenuBetweenDeals() : ZAVUIManager::instance()->ShowPlayMenu();
                  }},
                 Keys::EVENTS_PROMPT_OPTION_NOT_NOW},
       .popupName = popupName});
  event->MarkEventEndedPopupSeen();
  return true;
}

// Tells the player that the event is over. Players who have completed the event see their badges instead, since they
// haven't seen the last badge yet.
bool ZORSagaMapEventManagerBase::TellOfEndedEvent() {
  if (AttemptToShowEventExpiredPrompt()) return true;
  const Event& event = expiredEvent();
  if (!event || !event->HasEventBeenAttempted() || !event->IsEventCompleted()) return false;
  ShowHub(true);
  return true;
}

}  // namespace ZOR
