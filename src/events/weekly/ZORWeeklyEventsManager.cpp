#include "events/weekly/ZORWeeklyEventsManager.h"

#include <algorithm>
#include <set>

#include "app/PendingLink.h"
#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "cards/ZORDealBase.h"
#include "engine/core/Random.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Canvas.h"
#include "events/core/ZOREventObjectiveScheduledCollection.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/core/ZOREventsPlayfieldButtonController.h"
#include "events/core/ZOREventsPromptController.h"
#include "events/core/ZOREventsRewardCollectionController.h"
#include "events/holiday/ZORHolidayEventDefinition.h"
#include "events/sagamap/ZOREventsHubSagaMapScreenController.h"
#include "events/weekly/ZORSagaMapWeeklyEventsConfigData.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/input/ZORTouchInputManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

using Keys = ZORAnalyticsKeys;
using Cues = ZORCoreAudioHooks;

constexpr ZOREventSchedule FROM_SUNDAY_TO_SUNDAY{.eventRefreshHour = 0};
constexpr int32_t DAYS_OF_NEW_PLAYERS = 7;
constexpr int32_t FIRST_YEAR = 2022;  // the year in which the list of objectives begins

}  // namespace

ENGINE_COMPONENT(ZORWeeklyEventsManager)

void ZORWeeklyEventsManager::Fields(engine::FieldVisitor& fields) {
  ZORSagaMapEventManagerBase::Fields(fields);
  fields.Needs("sagaMapWorldSpaceController", sagaMapWorldSpaceController);
  fields.Needs("allDealObjectives", allDealObjectives);
  fields.Needs("easyDealObjectives", easyDealObjectives);
  fields("tutorialDealObjectives", tutorialDealObjectives);
  fields("tutorialType", tutorialType);
  fields("dealsToDecorationNodeStatus", dealsToDecorationNodeStatus);
  fields("useOldEventLockout", useOldEventLockout);
}

void ZORWeeklyEventsManager::OnWake() {
  ZORSingletonManagerBehaviour::OnWake();
  SetSchedule(FROM_SUNDAY_TO_SUNDAY);
}

void ZORWeeklyEventsManager::DoFirstUpdate() {
  if (ZORGameManagerBase::instance()->isFreshInstall()) DelayWeeklyEventsOnFreshInstall();
  ZORSingletonManagerBehaviour::DoFirstUpdate();
  CreatePlayfieldButton();
}

bool ZORWeeklyEventsManager::IsFeatureEnabled() const {
  return !ZOREventsHubManager::IsFeatureAvailable();
}

const ZORWeeklyEventsManager::Words& ZORWeeklyEventsManager::words() const {
  using enum LocKey::ZOR;
  using Templates = ZORLazyLoadingDefinitions;
  static const Words WORDS{.dealType = ZORDealBaseType::WeeklyEvent,
                           .mapScreen = &Templates::eventsSagaMapPath,
                           .eventType = "objective event",
                           .promptPrefix = "ObjectiveEvent",
                           .statistics = "objective",
                           .restoreKey = "weekly",
                           .offeredReward = "free_object_event_deals",
                           .levelStartLocation = "object_event_level_start",
                           .blockerLocation = "object_event_more_deals_prompt",
                           .beginTitle = SPECIAL_EVENTS_POP_UP_ACTIVE_EVENT_TITLE,
                           .beginText = WEEKLY_EVENTS_BEGIN_POPUP_BODY,
                           .endingSoonTitle = WEEKLY_EVENTS_ENDING_SOON_POPUP_HEADER,
                           .endingSoonText = WEEKLY_EVENTS_ENDING_SOON_POPUP_BODY,
                           .endedTitle = WEEKLY_EVENTS_ENDED_POPUP_HEADER,
                           .endedText = WEEKLY_EVENTS_ENDED_POPUP_BODY,
                           .notNow = WEEKLY_EVENTS_NOT_NOW_BUTTON,
                           .playLevel = WEEKLY_EVENTS_PLAY_LEVEL_X,
                           .unlockPath = WEEKLY_EVENTS_PLAY_BUTTON_WATCH_AD_TO_UNLOCK,
                           .isCompleted = WEEKLY_EVENTS_COMPLETED_SAGAMAP_BUTTON,
                           .blockerText = WEEKLY_EVENTS_COME_BACK_TOMORROW_OR_WATCH_RV,
                           .unlockNow = WEEKLY_EVENTS_POPUP_BLOCKER_WATCH_RV_BUTTON,
                           .leadsOnAfterEnd = true,
                           .canBeSilenced = false,
                           .endSparesDeal = true,
                           .playPressed = Keys::WEEKLY_EVENT_MAP_PLAY_CLICK,
                           .unlockPressed = Keys::WEEKLY_EVENT_MAP_WATCH_AD_TO_UNLOCK_PLAY_CLICK,
                           .levelPressed = Keys::WEEKLY_EVENT_MAP_LEVEL_NODE_CLICK,
                           .homePressed = Keys::WEEKLY_EVENT_MAP_MENU_CLICK,
                           .blockerPopup = "NoAvailableObjectiveLevel"};
  return WORDS;
}

std::string ZORWeeklyEventsManager::failedPopupName() const {
  return Keys::WEEKLY_EVENT_FAILED;
}
std::string ZORWeeklyEventsManager::softFailPopupName() const {
  return Keys::WEEKLY_EVENT_TRY_AGAIN_NO_MOVES;
}
std::string ZORWeeklyEventsManager::outOfReachPopupName() const {
  return Keys::WEEKLY_EVENT_TRY_AGAIN_OBJECTIVE_INCOMPLETE;
}

LocKey::ZOR ZORWeeklyEventsManager::ProgressSyncButton() const {
  return LocKey::ZOR::CONTINUE;
}

// --- From one week to the next ---

void ZORWeeklyEventsManager::HandleEventStarted(const Event& event) {
  // The prompt about the end of the last event also announces the new event.
  const Event& last = expiredEvent();
  if (last && last->HasEventBeenAttempted() && !last->IsEventCompleted()) event->MarkEventStartedPopupSeen();
  const size_t numTutorialDeals =
      tutorialType == TutorialType::Date && IsTutorialActive(0) ? GetTutorialObjectives().size() : 0;
  if (numTutorialDeals > 0) {
    auto& week = static_cast<ZORSagaMapEventInstance&>(*event);
    week.SetLevels(static_cast<int32_t>(numTutorialDeals), week.badgeLevels(),
                   engine::Make<ZORSagaMapBlockerDefinition>(week.blockerDefinition()));
  }
  ZORSagaMapEventManagerBase::HandleEventStarted(event);
  UpdateWeeklyEventPromptInfo();
  const auto playMenu = ZAVUIManager::instance()->playMenu;
  // If the play menu is open, shows the new event's badge there.
  if (playMenu) playMenu->UpdateWeeklyEventsBadgeImage();
  OnEventRefreshed.Trigger();
}

void ZORWeeklyEventsManager::HandleEventExpired(const Event& event) {
  promptOfLastEvent = ZAVUIManager::instance()->GetShowingUI<ZOREventsPromptController>();
  if (!event->IsEventCompleted()) RecordPaceOfCurrentEvent(*event);
  ZORSagaMapEventManagerBase::HandleEventExpired(event);
}

// A prompt of the last event may still be open. The prompt's buttons already lead to the new event, so its texts are
// changed, too.
void ZORWeeklyEventsManager::UpdateWeeklyEventPromptInfo() {
  const auto screen = std::exchange(promptOfLastEvent, nullptr);
  if (!screen || !ZAVUIManager::instance()->IsViewDisplayed(screen)) return;
  const Event& event = ZOREventManagerBase::activeEvent();
  const std::string name = event->eventDefinition()->GetEventName().Get();
  ZOREventsPrompt prompt = screen->prompt();
  prompt.title = ZORLocalization::Get(words().beginTitle, name);
  prompt.text = ZORLocalization::Get(words().beginText, name);
  prompt.image = event->eventDefinition()->eventPromptIcon();
  prompt.event = event;
  screen->Configure(std::move(prompt));
}

// The earlier in the week a player wins the levels, the higher the pace.
void ZORWeeklyEventsManager::RecordPaceOfCurrentEvent(const ZOREventInstance& event) {
  if (event.GetEventProgress() < 1) return;
  const int32_t daysLeft = (event.GetEventEndTime() - GetLatestDateTimeEver()).days();
  paceOfTwicePrevEvent = paceOfPrevEvent;
  paceOfPrevEvent = static_cast<float>(event.GetEventProgress()) * (daysLeft > 3 ? 1.4f : daysLeft >= 2 ? 1.2f : 1.0f);
}

// Starts the event again if asked to, but keeps the badges that were won.
void ZORWeeklyEventsManager::ReInitializeWeeklyEventObjectivesWithNewData(bool forceRefreshEvent) {
  const Event event = ZOREventManagerBase::activeEvent();
  if (event && forceRefreshEvent) {
    const auto badges = event->rewardsStatus();
    event->SetRewardsStatus(CreateRewardsStatus());
    event->ResetEventProgress();
    event->SetRewardsStatus(badges);
    HandleEventStarted(event);
  }
  OnMoveRecorded();
}

// --- Levels ---

std::vector<ZORWeeklyEventsManager::Objective> ZORWeeklyEventsManager::GetTutorialObjectives() const {
  return GetAllActiveObjectives(tutorialDealObjectives);
}

bool ZORWeeklyEventsManager::IsTutorialActive(int32_t argDealIndex) const {
  if (tutorialEndDate != engine::DateTime() && tutorialEndDate <= GetLatestDateTimeEver()) return false;
  const auto numObjectives = static_cast<int32_t>(GetTutorialObjectives().size());
  return numObjectives > 0 && (tutorialType == TutorialType::Date || argDealIndex < numObjectives);
}

ZORWeeklyEventsManager::Objective ZORWeeklyEventsManager::GetListedObjective(int32_t dealIndex) const {
  if (IsTutorialActive(dealIndex)) {
    const auto tutorial = GetTutorialObjectives();
    const auto index = static_cast<size_t>(dealIndex);
    if (index < tutorial.size()) return tutorial[index];
    ZORLogger::LogErrorFormat("GetDealObjective() produced an invalid tutorial deal objective index: {0}", dealIndex);
    return nullptr;
  }
  const auto list = GetActiveObjectives(allDealObjectives);
  const auto event = activeEvent();
  return list && event ? list->GetObjectiveOfWeek(event->GetEventStartTime(), FIRST_YEAR, dealIndex) : nullptr;
}

ZORWeeklyEventsManager::Objective ZORWeeklyEventsManager::GetDealObjective() const {
  return WithGoal(GetListedObjective(highestUnlockedLevel() - 1));
}

ZORWeeklyEventsManager::Objective ZORWeeklyEventsManager::GetAlternativeDealObjective() const {
  const auto easy = GetAllActiveObjectives(easyDealObjectives);
  if (easy.empty()) return nullptr;
  std::set<int32_t> dealsOfWeek;
  const auto event = activeEvent();
  for (int32_t index = 0; event && index < event->GetNumberOfLevelsInEvent(); index++) {
    if (const Objective level = GetListedObjective(index)) dealsOfWeek.insert(level->dealNumber());
  }
  const auto draw = [&] {
    return WithGoal(easy[engine::Random::General().Next(0, static_cast<int32_t>(easy.size()))]);
  };
  for (size_t tries = 0; tries < easy.size(); tries++) {
    const Objective drawn = draw();
    if (!dealsOfWeek.contains(drawn->dealNumber())) return drawn;
  }
  ZORLogger::LogError("No unique easy deals found! Make sure the objective lists contain unique deals.");
  return draw();
}

void ZORWeeklyEventsManager::OnEventGameDealt() {
  ZORSagaMapEventManagerBase::OnEventGameDealt();
  if (tutorialEndDate == engine::DateTime()) tutorialEndDate = schedule().GetNextPeriod(GetLatestDateTimeEver()).start;
}

void ZORWeeklyEventsManager::OnDealComplete() {
  ZORSagaMapEventManagerBase::OnDealComplete();
  const auto event = activeEvent();
  if (!event || HasMissedObjective()) return;
  // The day of the win isn't saved, because the badge shows the first day of the event's week instead.
  event->rewardsStatus()->SetRewardEarnedDateTime({});
  if (event->IsEventCompleted()) RecordPaceOfCurrentEvent(*event);
  LogRewardEarnedAnalytics();
}

// --- The map ---

ZORWeeklyEventsManager::MapConfig ZORWeeklyEventsManager::CreateSagaMapConfigData(
    Map map, engine::Ref<ZOREventsHubSagaMapDefinitions> definitions) const {
  const auto event = activeEvent();
  const auto look = event->eventDefinition().As<ZORHolidayEventDefinition>()->GetMapLook();
  const auto config = engine::Make<ZORSagaMapWeeklyEventsConfigData>(map, definitions, look, *event);
  config->pictureLevels = dealsToDecorationNodeStatus;
  return config;
}

std::string ZORWeeklyEventsManager::GetTimeLeftText(const ZOREventInstance& event) const {
  return event.IsEventCompleted() ? ZORLocalization::Get(LocKey::ZOR::EVENTS_HUB_COMPLETED)
                                  : ZORSagaMapEventManagerBase::GetTimeLeftText(event);
}

ZOREventBadgeLook ZORWeeklyEventsManager::GetEarnedBadgeLook() const {
  ZOREventBadgeLook look = ZORSagaMapEventManagerBase::GetEarnedBadgeLook();
  look.year = std::to_string(activeEvent()->GetEventStartTime().year());
  return look;
}

engine::DateTime ZORWeeklyEventsManager::GetNextUnblockTime() const {
  return GetLatestDateTimeEver().AddHours(24);
}

void ZORWeeklyEventsManager::TravelToMap(bool unlocksNextLevel) {
  unlocksNextLevel ? OpenMap(true) : ShowWeeklyEventsPopup();
}

void ZORWeeklyEventsManager::ShowWeeklyEventsPopup() {
  Cues::Play(&Cues::sagaMapPlayfieldButton);
  OpenMap(false);
  if (ShouldWeeklyEventsBeDelayed()) endingSoonPopupHighPriority = true;
}

void ZORWeeklyEventsManager::ShowHub(bool withRewards) {
  withRewards ? ShowWeeklyEventsBadgeScreen() : ShowPlayMenuBetweenDeals();
}

// Opens the badges over the map, since games with weekly events have no screen for all events.
void ZORWeeklyEventsManager::ShowCompletedEvent() {
  if (!IsEventViewDisplayed()) return ShowHub(true);
  EnablePlayButton(true);
  mapScreen()->ShowRewardsScreen();
}

void ZORWeeklyEventsManager::ShowWeeklyEventsBadgeScreen() {
  std::vector<ZOREventsRewardCollectionData> rewards;
  AddRewardCollectionData(rewards);
  const auto screen = ZOREventsRewardCollectionController::Show(rewards, nullptr);
  if (!screen) return;
  screen->onYearSeen = {this, [rewards](int32_t year) {
                          for (const auto& reward : rewards) {
                            if (reward.GetDay().year() == year) reward.rewardsStatus->SetNewlyEarned(false);
                          }
                        }};
  const engine::DateTime now = ZORDateTime::Now();
  screen->SetViewableYears(eventArchiveCollection().GetOldestViewableYear(now).year(),
                           eventArchiveCollection().GetNewestViewableYear(now).year());
  // In early January the event and its badge may belong to last year.
  if (activeEvent()) screen->SetRewardsPageYearToShow(rewards.front().GetDay().year());
}

// --- New players ---

void ZORWeeklyEventsManager::DelayWeeklyEventsOnFreshInstall() {
  const engine::DateTime installed = ZORGameManagerBase::instance()->freshInstallDateTime();
  if (!useOldEventLockout) {
    delayedStartDate = installed.AddDays(DAYS_OF_NEW_PLAYERS);
    return;
  }
  delayedStartDate = schedule().GetNextPeriod(installed).start;
  // On a Saturday the next week is only a day away, which is too soon for a new player.
  if (installed.dayOfWeek() == engine::DayOfWeek::Saturday) {
    delayedStartDate = schedule().GetNextPeriod(delayedStartDate).start;
  }
}

bool ZORWeeklyEventsManager::ShouldWeeklyEventsBeDelayed() const {
  return !delayedStartHasPassed && ZORDateTime::Now() < delayedStartDate;
}

bool ZORWeeklyEventsManager::IsEventSuppressed() const {
  return !ZORGameManagerBase::instance()->baseSettings().eventsEnabled ||
         ZORSagaMapEventManagerBase::IsEventSuppressed();
}

bool ZORWeeklyEventsManager::CanShowNewEventPrompt() const {
  return !ShouldWeeklyEventsBeDelayed() && ZORSagaMapEventManagerBase::CanShowNewEventPrompt();
}

bool ZORWeeklyEventsManager::CanShowEventEndingSoonPrompt() const {
  return (!ShouldWeeklyEventsBeDelayed() || endingSoonPopupHighPriority) &&
         ZORSagaMapEventManagerBase::CanShowEventEndingSoonPrompt();
}

bool ZORWeeklyEventsManager::AttemptToShowStartupPrompt() {
  const bool isShown = ZORSagaMapEventManagerBase::AttemptToShowStartupPrompt();
  const auto event = activeEvent();
  if (event && event->HasSeenEventStartedPopup()) ForceDelayedStartHasPassed();
  return isShown;
}

// New players have to wait for their first event, but not if they follow a link to it.
LinkStatus ZORWeeklyEventsManager::AttemptHandleLink(PendingLink& pendingLink, HandlingContext context) {
  delayedStartDate = {};
  return ZORSagaMapEventManagerBase::AttemptHandleLink(pendingLink, context);
}

void ZORWeeklyEventsManager::HandleLink(const PendingLink& link) {
  if (!activeEvent()) return;
  if (link.linkType() != LinkType::Internal) return OpenMap(false);
  ZAVUIManager::instance()->DismissAllViewsImmediately();
  ShowCloudProgressSyncPopup();
}

// --- The button on the table ---

bool ZORWeeklyEventsManager::ShouldShowPlayfieldButton() const {
  const auto app = ZORGameManagerBase::instance();
  const auto deal = ZORGameLogic::instance()->currDealBase();
  return IsFeatureEnabled() && IsEventInProgress() && app->baseSettings().eventsEnabled &&
         !ShouldWeeklyEventsBeDelayed() && !IsEventViewDisplayed() && ZORPlayfieldButtonElements::IsTableFree() &&
         !ZORGameLogic::instance()->IsDoingWinningSequence() && !(deal && deal->type() == ZORDealBaseType::Tutorial);
}

std::shared_ptr<engine::Texture> ZORWeeklyEventsManager::GetBadgeTexture() const {
  const auto event = activeEvent();
  const auto badge = event ? event->eventDefinition()->badgeSprite() : nullptr;
  return badge ? badge->texture() : nullptr;
}

void ZORWeeklyEventsManager::HandlePlayfieldButtonPressed() {
  if (ZORTouchInputManager::instance()->IsTouchingCardGroup()) return;
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, Keys::WEEKLY_EVENT_PLAYFIELD_BUTTON_CLICK);
  ShowWeeklyEventsPopup();
}

void ZORWeeklyEventsManager::CreatePlayfieldButton() {
  const auto ui = ZAVUIManager::instance();
  // After a failed start this function runs again, when the button may exist already.
  if (ui->weeklyEventsPlayfieldButton) return;
  const auto original =
      ui->prefabDefs().weeklyEventPlayfieldButtonPath.LoadFromResources<ZOREventsPlayfieldButtonController>();
  if (!original) return;
  const auto button = ui->InstantiateMultiLayoutUI(original, ui->UIBackgroundCanvas->transform());
  button->transform()->SetSiblingIndex(1);
  button->shouldShow = {this, &ZORWeeklyEventsManager::ShouldShowPlayfieldButton};
  button->onPressed = {this, &ZORWeeklyEventsManager::HandlePlayfieldButtonPressed};
  button->SetEvent(ZOREventManagerBase::activeEvent());
  onEventStarted += {button, &ZOREventsPlayfieldButtonController::SetEvent};
  ui->weeklyEventsPlayfieldButton = button;
  ZORGameLogic::instance()->UpdateLayout();  // tells the button where the shuffle button is
}

}  // namespace ZOR
