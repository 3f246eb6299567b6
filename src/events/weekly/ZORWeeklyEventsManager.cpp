#include "events/weekly/ZORWeeklyEventsManager.h"

#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "cards/ZORDealBase.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Canvas.h"
#include "events/core/ZOREventObjectiveScheduledCollection.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/core/ZOREventsPlayfieldButtonController.h"
#include "events/core/ZOREventsRewardCollectionController.h"
#include "events/holiday/ZORHolidayEventDefinition.h"
#include "events/weekly/ZORSagaMapWeeklyEventsConfigData.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORRestoreSalt.h"
#include "gamelogic/ZORGameLogic.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

using Manager = ZORWeeklyEventsManager;
using List = ZOREventObjectiveScheduledCollection;

constexpr ZORRestoreSalt RESTORE_MD5_SALT{"WeeklyEvents", 14};
constexpr ZOREventSchedule FROM_SUNDAY_TO_SUNDAY{.eventRefreshHour = 0};
constexpr int32_t DAYS_OF_NEW_PLAYERS = 7;
constexpr int32_t FIRST_YEAR = 2022;  // of the calendar of objectives

const ZORLazyLoadingDefinitions& Templates() {
  return ZAVUIManager::instance()->prefabDefs();
}

}  // namespace

ENGINE_COMPONENT(ZORWeeklyEventsManager)

void Manager::Fields(engine::FieldVisitor& fields) {
  ZORSagaMapEventManagerBase::Fields(fields);
  fields.Needs("allDealObjectives", allDealObjectives);
  fields.Needs("easyDealObjectives", easyDealObjectives);
}

void Manager::OnWake() {
  ZORSingletonManagerBehaviour::OnWake();
  SetSchedule(FROM_SUNDAY_TO_SUNDAY);
}

void Manager::DoFirstUpdate() {
  ZORSingletonManagerBehaviour::DoFirstUpdate();
  CreatePlayfieldButton();
}

bool Manager::IsFeatureEnabled() const {
  return !ZOREventsHubManager::IsFeatureAvailable();
}

ZORDealBaseType Manager::GetEventDealType() const {
  return ZORDealBaseType::WeeklyEvent;
}

const Manager::Words& Manager::words() const {
  using enum LocKey::ZOR;
  static const Words WORDS{.eventType = "objective event",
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
                           .leadsOnAfterEnd = true};
  return WORDS;
}

// --- Its levels ---

Manager::Objective Manager::GetDealObjective() const {
  const auto list = allDealObjectives.LoadFromResources<List>();
  if (!list || !activeEvent()) return nullptr;
  const engine::DateTime sunday = activeEvent()->GetEventStartTime();
  return WithGoal(list->GetObjectiveOfWeek(sunday, FIRST_YEAR, highestUnlockedLevel() - 1));
}

Manager::Objective Manager::GetAlternativeDealObjective() const {
  const auto list = easyDealObjectives.LoadFromResources<List>();
  return list ? WithGoal(list->DrawObjective()) : nullptr;
}

// --- Its map ---

const ZORStringBackedAsset& Manager::mapTemplate() const {
  return Templates().travelEventSagaMapWorldSpacePath;
}

const ZORStringBackedAsset& Manager::mapScreenTemplate() const {
  return Templates().eventsSagaMapPath;
}

Manager::MapConfig Manager::CreateSagaMapConfigData(Map map,
                                                    engine::Ref<ZOREventsHubSagaMapDefinitions> definitions) const {
  const auto event = activeEvent();
  const auto look = event->eventDefinition().As<ZORHolidayEventDefinition>()->GetMapLook();
  const auto config = engine::Make<ZORSagaMapWeeklyEventsConfigData>(
      map, definitions, look->path, &event->blockerDefinition(), event->GetNumberOfLevelsInEvent());
  config->look = look;
  return config;
}

void Manager::ShowHub(bool withRewards) {
  if (withRewards) return ShowWeeklyEventsBadgeScreen();
  if (!ZORGameLogic::instance()->IsGameInProgress()) ZAVUIManager::instance()->ShowPlayMenu();
}

void Manager::ShowWeeklyEventsBadgeScreen() {
  std::vector<ZOREventsRewardCollectionData> rewards;
  AddRewardCollectionData(rewards);
  const auto screen =
      ZOREventsRewardCollectionController::Show(rewards, {this, [rewards] {
                                                            for (const auto& reward : rewards)
                                                              reward.rewardsStatus->SetNewlyEarned(false);
                                                          }});
  if (!screen) return;
  const engine::DateTime now = ZORDateTime::Now();
  screen->SetViewableYears(eventArchiveCollection().GetOldestViewableYear(now).year(),
                           eventArchiveCollection().GetNewestViewableYear(now).year());
  // In the first days of January the event and its badge are of last year.
  if (activeEvent()) screen->SetRewardsPageYearToShow(activeEvent()->GetEventStartTime().year());
}

ZOREventParameters Manager::GetWeeklyEventsRVTreasureData() const {
  ZOREventParameters data = GetRVTreasureData();
  if (!data.empty()) data["parameter_objective_event_deal_number"] = std::to_string(GetCurrentWeekIndex());
  return data;
}

void Manager::AttemptBadgeCollectionRestoreFromUrl(const std::string& argCode, const std::string& argHash) {
  if (RESTORE_MD5_SALT.IsHashRight(argCode, argHash)) {
    HandleRestoreParameters({{words().restoreKey, argCode}});
  } else {
    ZORLogger::LogError("Weekly events badge collection restore hash code does not match.");
  }
}

// --- On the table ---

bool Manager::ShouldWeeklyEventsBeDelayed() const {
  return ZORDateTime::Now() < ZORGameManagerBase::instance()->freshInstallDateTime().AddDays(DAYS_OF_NEW_PLAYERS);
}

bool Manager::IsEventSuppressed() const {
  return ShouldWeeklyEventsBeDelayed() || !ZORGameManagerBase::instance()->baseSettings().eventsEnabled ||
         ZORSagaMapEventManagerBase::IsEventSuppressed();
}

bool Manager::ShouldShowPlayfieldButton() const {
  const auto app = ZORGameManagerBase::instance();
  const auto deal = ZORGameLogic::instance()->currDealBase();
  return IsFeatureEnabled() && IsEventInProgress() && app->baseSettings().eventsEnabled &&
         !ShouldWeeklyEventsBeDelayed() && !IsEventViewDisplayed() && ZORPlayfieldButtonElements::IsTableFree() &&
         !ZORGameLogic::instance()->IsDoingWinningSequence() && !(deal && deal->type() == ZORDealBaseType::Tutorial);
}

std::shared_ptr<engine::Texture> Manager::GetBadgeTexture() const {
  const auto event = activeEvent();
  const auto badge = event ? event->eventDefinition()->badgeSprite() : nullptr;
  return badge ? badge->texture() : nullptr;
}

void Manager::CreatePlayfieldButton() {
  const auto ui = ZAVUIManager::instance();
  if (ui->weeklyEventsPlayfieldButton) return;  // the start may have been tried before
  const auto original =
      Templates().weeklyEventPlayfieldButtonPath.LoadFromResources<ZOREventsPlayfieldButtonController>();
  if (!original) return;
  const auto button = ui->InstantiateMultiLayoutUI(original, ui->UIBackgroundCanvas->transform());
  button->transform()->SetSiblingIndex(1);
  button->shouldShow = {this, &Manager::ShouldShowPlayfieldButton};
  button->onPressed = {this, [this] {
                         ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD,
                                                       "ObjectiveEventButtonInGameClick");
                         ShowEventView("PlayfieldButton");
                       }};
  button->SetEvent(ZOREventManagerBase::activeEvent());
  onEventStarted += {button, &ZOREventsPlayfieldButtonController::SetEvent};
  ui->weeklyEventsPlayfieldButton = button;
  ZORGameLogic::instance()->UpdateLayout();  // which tells it where the board's own button is
}

}  // namespace ZOR
