#include "events/travel/ZORTravelSouvenirEventsManager.h"

#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "cards/ZORDealBaseType.h"
#include "engine/core/Format.h"
#include "engine/scene/Fields.h"
#include "events/core/ZOREventObjectiveScheduledCollection.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/core/ZOREventsPromptController.h"
#include "events/sagamap/ZOREventsHubSagaMapLevelNode.h"
#include "events/sagamap/ZOREventsHubSagaMapProceduralVerticalScroller.h"
#include "events/sagamap/ZOREventsHubSagaMapWorldSpaceController.h"
#include "events/travel/ZOREventsHubSagaMapLevelNodeButtonTravelSouvenirBadge.h"
#include "events/travel/ZORTravelEventsManager.h"
#include "events/travel/ZORTravelSouvenirAirplane.h"
#include "events/travel/ZORTravelSouvenirEventsHubSagaMapScreenController.h"
#include "events/travel/ZORTravelSouvenirEventsSagaMapConfigData.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORLogger.h"
#include "gamelogic/ZORGameLogic.h"
#include "goals/ZORObjectiveGoal.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

using Screen = ZORTravelSouvenirEventsHubSagaMapScreenController;
using Shop = ZOREventsHubSagaMapLevelNodeButtonTravelSouvenirBadge;
using Node = ZOREventsHubSagaMapLevelNode;

constexpr const char* SHOULD_SEE_SOUVENIR_NEW_FEATURE_PROMPT_KEY = "shouldSeeTravelSouvenirNewFeaturePrompt";
constexpr const char* NEW_FEATURE_POPUP_NAME = "souvenirNewPrompter";
// {0} is the set of objectives, {1} the number of the deal.
constexpr const char* REPLACEMENT_KEY = "replaceTravelSouvenir{0}_{1}";
constexpr int32_t FIRST_YEAR = 2024;  // the year of the first objectives in the list

void DismissHub() {
  if (const auto hub = Available<ZOREventsHubManager>()) hub->DismissEventsHub(false);
}

}  // namespace

ENGINE_COMPONENT(ZORTravelSouvenirEventsManager)

void ZORTravelSouvenirEventsManager::Fields(engine::FieldVisitor& fields) {
  ZORJourneyManagerBase::Fields(fields);
  fields("isEnabledByDefault", isEnabledByDefault);
  fields("gameWonDelay", gameWonDelay);
}

const ZORTravelSouvenirEventsManager::Words& ZORTravelSouvenirEventsManager::words() const {
  using Templates = ZORLazyLoadingDefinitions;
  static const Words WORDS = JourneyWords({.dealType = ZORDealBaseType::TravelSouvenirEvent,
                                           .map = &Templates::travelSouvenirEventSagaMapWorldSpacePath,
                                           .mapScreen = &Templates::travelSouvenirEventSagaMapUIScreenPath,
                                           .eventType = "TravelSouvenirEvent",
                                           .statistics = "travel_souvenir",
                                           .restoreKey = "travelSouvenir",
                                           .offeredReward = "free_travel_souvenir_event_deals",
                                           .mapHasOwnArrival = true,
                                           .invitesFromFirstLevel = true});
  return WORDS;
}

// --- Objectives ---

// The event begins in one week and ends in the next. All its levels use the objectives of the week in which it begins.
ZORTravelSouvenirEventsManager::Objective ZORTravelSouvenirEventsManager::GetDealObjective() const {
  const auto event = activeEvent();
  const auto list = GetActiveObjectives(allDealObjectives);
  if (!event || !list) return nullptr;
  const engine::DateTime sunday = schedule().GetSundayOf(event->GetEventStartTime());
  return WithGoal(list->GetObjectiveOfWeek(sunday, FIRST_YEAR, event->GetEventProgress()));
}

ZORTravelSouvenirEventsManager::Objective ZORTravelSouvenirEventsManager::GetAlternativeDealObjective() const {
  const auto event = activeEvent();
  const auto list = GetActiveObjectives(allDealObjectives);
  return event && list ? WithGoal(list->GetObjectiveAtRandomIndex(event->GetEventProgress())) : nullptr;
}

ZORTravelSouvenirEventsManager::Objective ZORTravelSouvenirEventsManager::GetReplacement(
    const ZORDealObjectiveBase& objective) const {
  const std::string json = ZORAdManager::GetAdParamString(
      engine::Format(REPLACEMENT_KEY, GetActiveObjectiveTypeName(), objective.dealNumber()), "");
  if (json.empty()) return nullptr;
  const Objective other = CreateDealObjective()->Parse(json, GoalFinder());
  if (!other) ZORLogger::LogError("Failed to parse Vedavo Zozuroze Objective");
  return other && other->backingGoal() && !other->Equals(objective) ? other : nullptr;
}

std::string ZORTravelSouvenirEventsManager::GetCurrentDealSchedule() const {
  const auto event = activeEvent();
  const auto list = GetActiveObjectives(allDealObjectives);
  if (!event || !list) return "No Active Event";
  const int32_t year = (GetLatestDateTimeEver().year() - FIRST_YEAR) % std::max(1, list->GetYearsScheduledCount());
  return engine::Format("Year {0}/Week {1}/Deal {2}", year + 1, GetCurrentWeekIndex(), event->GetEventProgress() + 1);
}

void ZORTravelSouvenirEventsManager::PlayObjectiveHeaderIntroInAudio() {
  ZORCoreAudioHooks::instance()->travelSouvenirAudioHooks.travelSouvenirEventObjectiveHeaderIntroIn.Play();
}
void ZORTravelSouvenirEventsManager::PlayObjectiveHeaderIntroUpAudio() {
  ZORCoreAudioHooks::instance()->travelSouvenirAudioHooks.travelSouvenirEventObjectiveHeaderIntroUp.Play();
}

// --- The plane ---

void ZORTravelSouvenirEventsManager::StartAirplaneTransition(float delay, const engine::Callback<>& arrive) {
  if (IsTransitionPlaying()) return;
  const auto ui = ZAVUIManager::instance();
  const auto original =
      ui->prefabDefs().travelSouvenirAirplaneTransitionUI.LoadFromResources<ZORTravelSouvenirAirplane>();
  if (!original) return arrive();  // loading has logged the error
  ui->DisableInput();
  airplane = engine::Instantiate(original, ui->uiRoot);
  airplane->transform()->SetAsLastSibling();
  airplane->Fly(delay, {this, [this, arrive] {
                          const auto fading = std::exchange(airplane, nullptr);
                          ZAVUIManager::instance()->EnableInput();
                          if (activeEvent()) {
                            arrive();
                          } else {
                            GoOnWithoutEvent();
                          }
                          fading->transform()->SetAsLastSibling();
                        }});
}

void ZORTravelSouvenirEventsManager::BeginDeal() {
  const engine::Callback<> fly(this, [this] {
    StartAirplaneTransition(0.0f, {this, [this] {
                                     DismissHub();
                                     ZAVUIManager::instance()->DismissPlayMenu();
                                     Logic().SetDontShowNextInterstitial();
                                     DealNextEventGame();
                                   }});
  });
  ZORAdManager::instance()->DisplayAd(nullptr, fly, fly);
}

void ZORTravelSouvenirEventsManager::TravelToMap(bool unlocksNextLevel) {
  StartAirplaneTransition(unlocksNextLevel ? AIRPLANE_TRANSITION_GAME_WON_DELAY : 0.0f,
                          {this, [this, unlocksNextLevel] {
                             DismissHub();
                             OpenMap(unlocksNextLevel);
                           }});
}

void ZORTravelSouvenirEventsManager::HandleLink(const PendingLink& link) {
  if (!IsEventInProgress()) return ZORJourneyManagerBase::HandleLink(link);
  ZAVUIManager::instance()->DismissAllViewsImmediately();
  ShowCloudProgressSyncPopup();
}

// --- The map ---

ZORTravelSouvenirEventsManager::MapConfig ZORTravelSouvenirEventsManager::CreateSagaMapConfigData(
    Map map, engine::Ref<ZOREventsHubSagaMapDefinitions> definitions) const {
  return engine::Make<ZORTravelSouvenirEventsSagaMapConfigData>(map, definitions, *activeEvent());
}

engine::Ref<Screen> ZORTravelSouvenirEventsManager::screen() const {
  return mapScreen() ? mapScreen().As<Screen>() : nullptr;
}

void ZORTravelSouvenirEventsManager::OnMapOpened(int32_t shownLevel) {
  // This function also runs when progress arrives from another device, perhaps while the scrapbook is open.
  isSouvenirDue = screen() && screen()->IsScrapbookShowing();
  SetCloudsAtNextNode(shownLevel);
}

// Clouds hide the road beyond the next shop.
void ZORTravelSouvenirEventsManager::SetCloudsAtNextNode(int32_t level) {
  map()->SetCloudLevel(mapConfig()->GetNextNodeOfType(level, ZORSagaMapNodeType::TravelSouvenirBadge, true));
}

// --- Showing a new souvenir ---

void ZORTravelSouvenirEventsManager::ShowBadgeEarned(const engine::Callback<>& onCompleted) {
  isSouvenirDue = true;
  ShowPlayButton();
  const auto node = map()->scroller()->GetNodeForLevel(highestUnlockedLevel() - 1);
  const auto shop = node ? node->activeButton().As<Shop>() : nullptr;
  const engine::Callback<> next(this, [this, onCompleted] { ShowScrapbook(onCompleted); });
  if (shop) {
    shop->PlayBadgeTokenAnimation(next);
  } else {
    next();
  }
}

void ZORTravelSouvenirEventsManager::ShowScrapbook(const engine::Callback<>& onDismissed) {
  const auto event = activeEvent();
  if (!event || !screen()) return;  // the code that ended the event opens the next screen
  const auto place = event->eventDefinition().As<ZORTravelSouvenirEventDefinition>();
  ZORTravelSouvenirScrapbookElements::Souvenirs souvenirs;
  for (int32_t i = 1; i <= event->rewardsStatus()->GetCurrentRewardStatusValue(); i++)
    souvenirs.push_back(place->GetSouvenir(i));
  const int32_t won = highestUnlockedLevel() - 1;
  const auto node = map()->scroller()->GetNodeForLevel(won);
  screen()->AnimateScrapbookSlideIn(souvenirs, (node ? node->transform() : map()->transform())->position(),
                                    event->IsEventCompleted(),
                                    {this, &ZORTravelSouvenirEventsManager::OnScrapbookShown},
                                    {this, [this, onDismissed] {
                                       isSouvenirDue = false;
                                       ShowPlayButton();
                                       onDismissed();
                                       if (!activeEvent() || activeEvent()->IsEventCompleted() || !map()) return;
                                       map()->ClearClouds();
                                       // Progress from another device may have raised the level.
                                       SetCloudsAtNextNode(highestUnlockedLevel());
                                     }});
}

// While the scrapbook covers the map, the shop on the map is replaced by a normal level.
void ZORTravelSouvenirEventsManager::OnScrapbookShown() {
  ZAVUIManager::instance()->EnableInput();
  if (!screen() || !map()) return;
  static_cast<ZORTravelSouvenirEventsSagaMapConfigData&>(*mapConfig()).isSouvenirTaken = true;
  const int32_t won = highestUnlockedLevel() - 1;
  if (const auto node = map()->scroller()->GetNodeForLevel(won)) node->UpdateLevelNodeWithCurrentConfig();
  map()->SetSagaMapLevelMarkerToLevel(won, false);
  screen()->SetPlayButtonEnabled(true, true, false);
  screen()->UpdateRewardsCollectionIconBadge();
}

bool ZORTravelSouvenirEventsManager::CloseWhatLiesOverMap() {
  return screen() && screen()->DismissScrapbook();
}

void ZORTravelSouvenirEventsManager::ShowPlayButton() {
  if (!screen() || !isSouvenirDue) return ZORJourneyManagerBase::ShowPlayButton();
  screen()->UpdatePlayButtonText(ZORLocalization::Get(LocKey::ZOR::PUZZLE_EVENTS_COLLECT), false);
}

// --- Introducing the event to existing players ---

bool ZORTravelSouvenirEventsManager::AttemptToShowSouvenirNewFeaturePopup() {
  using Keys = ZORAnalyticsKeys;
  const auto event = activeEvent();
  const auto hub = Available<ZOREventsHubManager>();
  const bool isUntouched =
      event && !event->HasEventBeenAttempted() && !event->IsEventCompleted() && !event->HasSeenEventStartedPopup();
  if (!shouldSeeTravelSouvenirNewFeaturePrompt || !isUntouched || !hub) return false;
  const auto play = [this] {
    Logic().SetLastKnownEntryPoint(std::string("TryNow_") + NEW_FEATURE_POPUP_NAME);
    LeadToDeal();
  };
  ZAVUIManager::instance()->DismissPlayMenu();
  hub->ShowEventsPrompt(
      {.title = ZORLocalization::Get(LocKey::ZOR::TRAVEL_SOUVENIR_NEW_FEATURE_PROMPT_TITLE),
       .text = ZORLocalization::Get(LocKey::ZOR::TRAVEL_SOUVENIR_NEW_FEATURE_PROMPT_BODY),
       .image = event->eventDefinition()->eventPromptIcon(),
       .event = ZOREventManagerBase::activeEvent(),
       .play = {ZORLocalization::Get(LocKey::ZOR::PLAY_NOW), {this, play}, Keys::EVENTS_PROMPT_OPTION_PLAY_NOW},
       .close = {ZORLocalization::Get(LocKey::ZOR::TRY_LATER), engine::Callback<>(ShowPlayMenuBetweenDeals),
                 Keys::EVENTS_PROMPT_OPTION_TRY_LATER},
       .popupName = NEW_FEATURE_POPUP_NAME});
  event->MarkEventStartedPopupSeen();
  shouldSeeTravelSouvenirNewFeaturePrompt = false;
  return true;
}

// --- Records ---

void ZORTravelSouvenirEventsManager::PopulatePlayerData(ZORTypedEventParameters& argParameters) const {
  ZORJourneyManagerBase::PopulatePlayerData(argParameters);
  // Analytics expect a start date only for journeys with badges, not for journeys with souvenirs.
  argParameters.Remove("parameter_travel_souvenir_event_start_date");
  const auto goal = currentDealObjective() ? currentDealObjective()->backingGoal() : nullptr;
  if (goal && activeEvent() && IsPlayingEventDeal())
    argParameters.Add("parameter_num_golden", goal->GetProgressMaxValue());
}

// Weeks from before there were souvenirs are restored by ZORTravelEventsManager, which managed all journeys then.
void ZORTravelSouvenirEventsManager::RestoreWeeksBeforeFeature(int32_t weeks, int32_t weeksOffset) {
  if (const auto travel = Available<ZORTravelEventsManager>()) travel->RestoreWeeks(weeks, weeksOffset);
}

void ZORTravelSouvenirEventsManager::SaveMyData(ZAVIStorageWriter& writer) {
  ZORJourneyManagerBase::SaveMyData(writer);
  writer.SetBool(SHOULD_SEE_SOUVENIR_NEW_FEATURE_PROMPT_KEY, shouldSeeTravelSouvenirNewFeaturePrompt);
}

void ZORTravelSouvenirEventsManager::LoadMyData(ZAVIStorageReader& reader) {
  ZORJourneyManagerBase::LoadMyData(reader);
  shouldSeeTravelSouvenirNewFeaturePrompt =
      reader.GetBool(SHOULD_SEE_SOUVENIR_NEW_FEATURE_PROMPT_KEY, ZORGameManagerBase::instance()->isExistingUser());
}

}  // namespace ZOR
