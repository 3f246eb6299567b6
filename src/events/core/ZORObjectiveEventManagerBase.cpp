#include "events/core/ZORObjectiveEventManagerBase.h"

#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "app/ZORLinkManager.h"
#include "cards/ZORCard.h"
#include "cards/ZORDealBase.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Random.h"
#include "events/core/ZOREventObjectiveScheduledCollection.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/core/ZOREventsPromptController.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "gamelogic/ZORGameLogic.h"
#include "goals/ZORObjectiveGoal.h"
#include "goals/ZORObjectiveHeaderElements.h"
#include "goals/ZORObjectiveHeaderTheme.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/game/header/ZORHeaderController.h"
#include "ui/game/toolbar/ZORToolbarController.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {
namespace {

using GoalState = ZORGoal::GoalState;
using Cues = ZORCoreAudioHooks;

constexpr const char* DEAL_NUMBER_KEY = "DealNumber";
constexpr const char* OUT_OF_MOVES_ENTRY_POINT = "ObjectiveNoMoreMovePrompt";
constexpr const char* INCOMPLETE_ENTRY_POINT = "ObjectiveIncompletePrompt";

// The key of the link that brings the player back to the map after a merge with the cloud, such as "TravelEventMerge".
std::string MergeLinkKey(ZORDealBaseType type) {
  return std::string(engine::NameOf(type)) + "Merge";
}

}  // namespace

ZORGameLogic& ZORObjectiveEventManagerBase::Logic() {
  return *ZORGameLogic::instance();
}

void ZORObjectiveEventManagerBase::Fields(engine::FieldVisitor& fields) {
  ZOREventManagerBase::Fields(fields);
  fields("objectiveGoalsLibrary", objectiveGoalsLibrary);
  fields("objectiveGoalsWithoutAutoComplete", objectiveGoalsWithoutAutoComplete);
  fields("defaultHeaderTheme", defaultHeaderTheme);
  fields("dealsToBadgeStatus", dealsToBadgeStatus);
}

void ZORObjectiveEventManagerBase::OnWake() {
  ZOREventManagerBase::OnWake();
  ZORLinkManager::RegisterLinkHandler(
      this, LinkType::Internal, MergeLinkKey(GetEventDealType()),
      HandlingContext::AfterStartupPrompts | HandlingContext::ViewDismissed | HandlingContext::LinkReceived,
      LinkUsageLimit::Unlimited);
}

// --- The objective of a level ---

std::shared_ptr<ZORObjectiveGoal> ZORObjectiveEventManagerBase::CurrentGoal() const {
  return level.objective ? level.objective->backingGoal() : nullptr;
}

engine::Ref<ZORObjectiveGoal> ZORObjectiveEventManagerBase::GetObjectiveGoalFromGoalID(int32_t argGoalId) const {
  const auto found =
      std::ranges::find_if(objectiveGoalsLibrary, [&](const auto& goal) { return goal->goalID() == argGoalId; });
  return found == objectiveGoalsLibrary.end() ? nullptr : *found;
}

ZORDealObjectiveBase::FindGoal ZORObjectiveEventManagerBase::GoalFinder() const {
  return {this, &ZORObjectiveEventManagerBase::GetObjectiveGoalFromGoalID};
}

std::shared_ptr<ZOREventObjectiveScheduledCollection> ZORObjectiveEventManagerBase::GetActiveObjectives(
    const ObjectiveLists& lists) const {
  // The saved set of objectives may not exist in this version of the game.
  const bool isThere = _activeDealObjectiveSetIndex >= 0 && _activeDealObjectiveSetIndex < std::ssize(lists);
  return lists.empty() ? nullptr
                       : lists[isThere ? _activeDealObjectiveSetIndex : 0]
                             .LoadFromResources<ZOREventObjectiveScheduledCollection>();
}

std::vector<ZORObjectiveEventManagerBase::Objective> ZORObjectiveEventManagerBase::GetAllActiveObjectives(
    const ObjectiveLists& lists) const {
  const auto list = GetActiveObjectives(lists);
  return list ? list->GetObjectives() : std::vector<Objective>();
}

std::vector<ZORObjectiveEventManagerBase::Objective> ZORObjectiveEventManagerBase::GetAllDealObjectives(
    int32_t set) const {
  const bool isThere = set >= 0 && set < std::ssize(allDealObjectives);
  const auto list =
      isThere ? allDealObjectives[set].LoadFromResources<ZOREventObjectiveScheduledCollection>() : nullptr;
  if (list) return list->GetObjectives();
  ZORLogger::LogErrorFormat(
      "GetAllDealObjectives() failed because allDealObjectives is an empty list for deal type index {0}.", set);
  return {};
}

void ZORObjectiveEventManagerBase::AssignNextDealObjective() {
  if (UpdateActiveObjectiveType()) level = {};
  const auto last = CurrentGoal();
  if (!last || last->IsAwarded()) {
    level = {.objective = GetDealObjective()};
  } else if (const Objective other = GetReplacement(*level.objective)) {
    level.objective = other;
  }
  ResetDealObjectiveProgress();
  // While a win is celebrated, the header still shows the objective that was met.
  if (IsPlayingEventDeal() && !IsLeadingOn()) InitializeUIForCurrentDealObjective();
}

int32_t ZORObjectiveEventManagerBase::GetCurrentDealNumber() const {
  if (CurrentGoal()) return level.objective->dealNumber();
  ZORLogger::LogErrorFormat("Error: {0} returned an invalid deal number.", engine::TypeNameOf(typeid(*this)));
  return -1;
}

int32_t ZORObjectiveEventManagerBase::GetBadgeStatusForLevel(int32_t levelsCompleted) const {
  const auto badges = static_cast<int32_t>(
      std::ranges::count_if(GetBadgeLevels(), [&](int32_t level) { return level <= levelsCompleted; }));
  if (badges <= GetMaxBadges()) return badges;
  ZORLogger::LogErrorFormat("{0} does not support {1} badges", engine::TypeNameOf(typeid(*this)), badges);
  return GetMaxBadges();
}

// --- Dealing ---

void ZORObjectiveEventManagerBase::DealNextEventGame() {
  if (!activeEvent()) return;
  if (!activeEvent()->IsEventInProgress()) return LeaveEventThatIsNotOn();
  DismissSagaMap();
  const bool isInPlay = IsPlayingEventDeal() && Logic().IsGameInProgress();
  if (!isInPlay && IsEventInProgress()) Logic().DealEventGame(GetEventDealType());
  if (!CountsEngagementByWins()) eventPopupSuppression().ResetEventIgnoredCounter();
}

// Leads back to the hub when the active event isn't running. The event may have ended less than a second ago, or a
// flight west may have set the clock back to before its start.
void ZORObjectiveEventManagerBase::LeaveEventThatIsNotOn() {
  CheckEventsStatus();
  DismissSagaMap();
  const auto hub = Available<ZOREventsHubManager>();
  if (hub && !ZAVUIManager::instance()->WillAnyViewBeShowing()) hub->ShowEventsHub();
}

void ZORObjectiveEventManagerBase::OnEventGameDealt() {
  level.isMissed = level.hasAskedOutOfReach = false;
  if (activeEvent()) activeEvent()->MarkEventAttempted();
  InitializeUIForCurrentDealObjective();
}

// Whether the level isn't won yet. An objective that was met counts only when the deal is won, too.
bool ZORObjectiveEventManagerBase::IsObjectiveToBeMet() const {
  const auto goal = CurrentGoal();
  return goal && !goal->IsAwarded() && activeEvent() && activeEvent()->HasEventBeenAttempted();
}

void ZORObjectiveEventManagerBase::ReplayDealObjective() {
  ZORGameLogic& logic = Logic();
  if (!IsObjectiveToBeMet()) {  // the event is over, and the player goes on with the same cards
    const auto deal = logic.currDealBase();
    deal->ChangeDealType(ZORDealBaseType::Random);
    logic.DealGame(deal, true);
    return;
  }
  engine::CountUp(level.numReplays);
  // Progress from another device may have brought the player to another level.
  const bool isOfOtherLevel = logic.currDealBase()->gameId() != GetCurrentDealNumber();
  if (isOfOtherLevel || GetReplacement(*level.objective)) return logic.DealEventGame(GetEventDealType());
  logic.DealGame(logic.currDealBase(), true);
  OnEventGameDealt();
}

void ZORObjectiveEventManagerBase::ReplayOrEaseDealObjective() {
  if (!WillNextDealEase() || !IsObjectiveToBeMet()) return ReplayDealObjective();
  if (const Objective easier = GetAlternativeDealObjective()) level.objective = easier;
  level.numReplays = 0;
  Logic().DealEventGame(GetEventDealType());
}

// --- The header ---

void ZORObjectiveEventManagerBase::InitializeUIForCurrentDealObjective() {
  const auto goal = CurrentGoal();
  const auto header = ZAVUIManager::instance()->inGameHeader;
  if (!goal || !activeEvent() || !header) return;
  header->ConfigureObjectiveDisplay(goal, ZORObjectiveHeaderElements::GetObjectiveHeaderForCurrentDeal(),
                                    goal->IsDone());
  shownProgress = shownMaximum = -1;
  UpdateHeaderProgress();
  const auto ownTheme = activeEvent()->eventDefinition()->GetHeaderTheme();
  if (const auto theme = ownTheme ? ownTheme : defaultHeaderTheme) {
    header->SetObjectiveDecorationImages(theme->headerDecorationLeft(), theme->headerDecorationRight());
    header->SetObjectiveDecorationColors(theme->leftHeaderDecorationColor, theme->rightHeaderDecorationColor);
  }
  const auto ui = ZAVUIManager::instance();
  if (ShouldHideToolbarToShowHeaderObjective() && ui->toolBar && ui->toolBar->IsToolbarShowing()) ui->ToggleToolbar();
}

void ZORObjectiveEventManagerBase::UpdateHeaderProgress() {
  const auto goal = CurrentGoal();
  const auto header = ZAVUIManager::instance()->inGameHeader;
  if (!goal || !header) return;
  const int32_t progress = goal->GetProgressCurValue(true), maximum = goal->GetProgressMaxValue();
  if (progress == shownProgress && maximum == shownMaximum) return;
  shownProgress = progress;
  shownMaximum = maximum;
  header->UpdateObjectiveProgressDisplay(goal);
}

// --- While the deal is played ---

bool ZORObjectiveEventManagerBase::ShouldEvaluateDealObjective() const {
  return CurrentGoal() && IsPlayingEventDeal() && Logic().IsGameInProgress() && !Logic().IsGameBeingReplayed();
}

// Updates the goal's progress. Whether the deal is lost is checked by EvaluateInFrame, when the move is complete.
void ZORObjectiveEventManagerBase::EvaluateAfterMove(bool hasBeenPerformed) {
  if (!ShouldEvaluateDealObjective()) return;
  const auto goal = CurrentGoal();
  if (goal->onlyEvaluatePostMovePerformed() != hasBeenPerformed) return;
  goal->ProcessCurrentGameState(Logic(), false);
  UpdateHeaderProgress();
}

void ZORObjectiveEventManagerBase::EvaluateInFrame() {
  if (!ShouldEvaluateDealObjective()) return;
  const auto goal = CurrentGoal();
  if (!goal->onlyEvaluateOnGameOver() && !goal->onlyEvaluatePostMovePerformed()) {
    goal->ProcessCurrentGameState(Logic(), true);
    UpdateHeaderProgress();
  }
  if (goal->AreAnyStatsFailed()) {
    Logic().LoseGame(false);
  } else {
    AskOnceWhenOutOfReach();
  }
}

// Tells the player when the objective has got out of reach. If the player goes on, the message comes again only after
// the objective was within reach again.
void ZORObjectiveEventManagerBase::AskOnceWhenOutOfReach() {
  const auto ui = ZAVUIManager::instance();
  if (CurrentGoal()->CanBeAchievedThisDeal(Logic())) {
    level.hasAskedOutOfReach = false;
  } else if (!level.hasAskedOutOfReach && !ui->WillAnyViewBeShowing() && Logic().CanCardsBeTouchedRightNow()) {
    level.hasAskedOutOfReach = true;
    ui->ShowMessageBox(CreateSoftFailPopup(Stuck::OutOfReach));
  }
}

// --- How the objective changes the deal ---

void ZORObjectiveEventManagerBase::OnCardFlipped(engine::Ref<ZORCard> card) {
  const auto goal = IsPlayingEventDeal() ? CurrentGoal() : nullptr;
  if (goal && card->sideShown() == ZORCardSide::Front) goal->OnCardRevealed(Logic(), card);
}

bool ZORObjectiveEventManagerBase::ShouldQuickPlayForCurrDealObjective(const engine::Ref<ZORCard>& argNextCard) const {
  const auto goal = CurrentGoal();
  return !goal || goal->IsCardEligibleForQuickPlay(Logic(), argNextCard);
}

bool ZORObjectiveEventManagerBase::AttemptOverrideTapToMoveLogic(const ZORTouchCardGroup& argCardsTapped) {
  const auto goal = CurrentGoal();
  return goal && goal->AttemptOverrideTapToMoveLogic(Logic(), argCardsTapped);
}

std::vector<ZORMoveData> ZORObjectiveEventManagerBase::GetUsefulObjectiveMoves(
    const std::vector<ZORMoveData>& argUsefulMoves) const {
  const auto goal = CurrentGoal();
  return goal ? goal->GetUsefulObjectiveMoves(Logic(), argUsefulMoves).value_or(std::vector<ZORMoveData>())
              : std::vector<ZORMoveData>();
}

bool ZORObjectiveEventManagerBase::ShouldAutoCompleteForCurrDealObjective() const {
  const auto goal = CurrentGoal();
  return !goal || (goal->CanBeAchievedThisDeal(Logic()) &&
                   std::ranges::none_of(objectiveGoalsWithoutAutoComplete,
                                        [&](const auto& other) { return other->goalID() == goal->goalID(); }));
}

// --- The end of the deal ---

void ZORObjectiveEventManagerBase::ResetDealObjectiveProgress() {
  const auto goal = CurrentGoal();
  if (!goal || goal->IsAwarded()) return;
  goal->ResetGoalStats();
  goal->currentGoalState(GoalState::InProgress);
}

void ZORObjectiveEventManagerBase::OnDealObjectiveFailed() {
  ResetDealObjectiveProgress();
  InitializeUIForCurrentDealObjective();
  Logic().LoseGame(false);
}

void ZORObjectiveEventManagerBase::OnEventDealReset(bool argIsReplayingSameDeal) {
  if (const auto goal = CurrentGoal()) goal->ProcessGameLost(Logic(), argIsReplayingSameDeal);
  ResetDealObjectiveProgress();
  if (argIsReplayingSameDeal) InitializeUIForCurrentDealObjective();
}

void ZORObjectiveEventManagerBase::OnDealComplete() {
  const auto goal = CurrentGoal();
  if (goal) goal->ProcessGameWon(Logic());
  level.isMissed = goal && !goal->IsDone();
  if (level.isMissed) return;
  const auto hub = Available<ZOREventsHubManager>();
  if (const Event& event = activeEvent()) {
    event->IncrementEventProgress();
    const int32_t badges = GetBadgeStatusForLevel(event->GetEventProgress());
    ZOREventRewardsStatus& status = *event->rewardsStatus();
    if (badges > status.GetCurrentRewardStatusValue()) {
      status.SetCurrentRewardStatusValue(badges);
      status.SetNewlyEarned(true);
      status.SetRewardEarnedDateTime(ZORDateTime::Now());
    }
    if (hub) hub->LogRewardEarnedAnalytics();
    if (CountsEngagementByWins()) {
      HandleEventPromptsCheckBoxToggle(false);
      eventPopupSuppression().ResetEventIgnoredCounter();
    }
    if (event->IsEventCompleted()) HandleEventCompleted();
  }
  if (goal) goal->currentGoalState(GoalState::Awarded);
}

// --- When the player is stuck ---

std::string ZORObjectiveEventManagerBase::failedPopupName() const {
  return std::string(engine::NameOf(GetEventDealType())) + "ObjectiveFailed";
}
std::string ZORObjectiveEventManagerBase::softFailPopupName() const {
  return std::string(engine::NameOf(GetEventDealType())) + "TryAgain_NoMoreMove";
}
std::string ZORObjectiveEventManagerBase::outOfReachPopupName() const {
  return std::string(engine::NameOf(GetEventDealType())) + "TryAgain_ObjectiveIncomplete";
}

engine::Ref<ZORMessageBoxController> ZORObjectiveEventManagerBase::CreateSoftFailPopup(Stuck stuck) {
  using enum LocKey::ZOR;
  const bool eases = WillNextDealEase(), isOutOfMoves = stuck == Stuck::OutOfMoves;
  const auto goal = CurrentGoal();
  const bool canUndoHelp = isOutOfMoves ? !goal || !goal->IsLostByUndo() : goal->CanUndoHelp(Logic());
  const auto newStart = eases ? DEAL_OBJECTIVE_DIFFERENT_DEAL : DEAL_OBJECTIVE_TRY_AGAIN;
  const std::string price = eases ? ZAVUIManager::instance()->GetPriceOfAnotherDeal() : "";
  const ZORPrompt prompt{
      .title = DEAL_OBJECTIVE_OUT_OF_MOVES_POPUP_HEADER,
      .text = canUndoHelp && price.empty() ? DEAL_OBJECTIVE_OUT_OF_MOVES_POPUP_BODY : newStart,
      .image = "Message Box Images/Img_Popup_Icon_MessageBox_ReplayWinningDeal_",
      .button1 = {GAME_OVER_NO, ZORMessageBoxButtonColor::Grey, "GoBack"},
      .button2 = {eases ? NEW_DEAL : RETRY, ZORMessageBoxButtonColor::Green, eases ? "NewDeal" : "Retry"},
      .popupName = isOutOfMoves ? softFailPopupName() : outOfReachPopupName()};
  const auto retry = [this, isOutOfMoves] { Retry(isOutOfMoves ? OUT_OF_MOVES_ENTRY_POINT : INCOMPLETE_ENTRY_POINT); };
  const auto goBack = [canUndoHelp] {
    if (canUndoHelp) Logic().PerformUndoAtOnce();
  };
  const auto box = ZAVUIManager::instance()->CreatePrompt(prompt, {this, goBack}, {this, retry});
  ZORAnalyticsManager::FirePopupShownEvent(prompt.popupName);
  std::string text = prompt.text.Get();
  if (!isOutOfMoves) {
    box->SetTitle(goal->GetGoalDisplayDescription(false));
    const auto advice = canUndoHelp && !eases ? DEAL_OBJECTIVE_UNDO_OR_RETRY : newStart;
    text = ZORLocalization::JoinSentences(ZORLocalization::Get(DEAL_OBJECTIVE_SOFT_FAIL_POPUP_BODY),
                                          ZORLocalization::Get(advice));
  }
  box->SetMainText(ZORLocalization::JoinSentences(text, price));
  return box;
}

void ZORObjectiveEventManagerBase::Retry(const std::string& entryPointPrefix) {
  Logic().SetLastKnownEntryPoint(entryPointPrefix + (WillNextDealEase() ? "NewDealButton" : "RetryButton"));
  ReplayOrEaseDealObjective();
}

void ZORObjectiveEventManagerBase::ShowFailedPopup() {
  using enum LocKey::ZOR;
  const auto goal = CurrentGoal();
  if (!goal) return;
  const auto ui = ZAVUIManager::instance();
  const bool eases = WillNextDealEase();
  const ZORPrompt prompt{
      .title = DEAL_OBJECTIVE_FAIL_POPUP_HEADER,
      .text = DEAL_OBJECTIVE_FAIL_POPUP_BODY,
      .image = "Message Box Images/Img_Popup_Icon_MessageBox_Cry_",
      .button1 = {eases ? NEW_DEAL : RETRY, ZORMessageBoxButtonColor::Green, eases ? "NewDeal" : "Retry"},
      .popupName = failedPopupName()};
  const auto box = ui->CreatePrompt(prompt, {this, [this] { Retry(INCOMPLETE_ENTRY_POINT); }});
  box->SetMainText("<b>" + goal->GetGoalDisplayDescription(false) + "</b>\n" +
                   ZORLocalization::JoinSentences(
                       ZORLocalization::Get(DEAL_OBJECTIVE_FAIL_POPUP_BODY),
                       ZORLocalization::Get(eases ? DEAL_OBJECTIVE_DIFFERENT_DEAL : DEAL_OBJECTIVE_TRY_AGAIN)));
  box->SetCancelAction({this, [] { ZAVUIManager::instance()->ShowPlayMenu(); }});
  failedPopup = box;
  ui->ShowMessageBox(box, prompt.popupName);
}

// --- Sounds ---

void ZORObjectiveEventManagerBase::PlayObjectiveHeaderIntroInAudio() {
  Cues::Play(&Cues::weeklyEventObjectiveHeaderIntroIn);
}
void ZORObjectiveEventManagerBase::PlayObjectiveHeaderIntroUpAudio() {
  Cues::Play(&Cues::weeklyEventObjectiveHeaderIntroUp);
}
void ZORObjectiveEventManagerBase::PlayObjectiveVictorySound() {
  Cues::Play(&Cues::victorySound);
}

// --- From one event to the next ---

void ZORObjectiveEventManagerBase::HandleEventStarted(const Event& event) {
  // Ends a deal of the previous event, unless a win is being celebrated.
  if (IsPlayingEventDeal() && !IsLeadingOn()) ZORGameManagerBase::instance()->ClearCurrDeal();
  level = {};
  AssignNextDealObjective();
  ZOREventManagerBase::HandleEventStarted(event);
}

bool ZORObjectiveEventManagerBase::CloseExpiredEvent(const Event& event) {
  const auto ui = ZAVUIManager::instance();
  const auto prompt = ui->GetShowingUI<ZOREventsPromptController>();
  const bool wasAsked = prompt && prompt->prompt().event == event && !DoPromptsFollowTheEvents();
  if (wasAsked) ui->DismissViewImmediately(prompt);  // the prompt's buttons would lead nowhere
  const bool wasPlaying = IsPlayingEventDeal() && Logic().IsGameInProgress();
  const bool wasInEvent = wasPlaying || IsEventViewDisplayed() || (failedPopup && ui->IsViewDisplayed(failedPopup));
  if (wasPlaying) ZORGameManagerBase::instance()->ClearCurrDeal();
  DismissSagaMap();
  if (wasInEvent) ui->DismissAllViewsImmediately();
  return wasInEvent || wasAsked;
}

void ZORObjectiveEventManagerBase::DoFirstUpdate() {
  ZOREventManagerBase::DoFirstUpdate();
  Logic().onCardFlipped += {this, &ZORObjectiveEventManagerBase::OnCardFlipped};
  if (!IsPlayingEventDeal()) return;
  InitializeUIForCurrentDealObjective();
  EvaluateAfterMove(false);
}

void ZORObjectiveEventManagerBase::DoUpdate(ZORTimeVals argTimeVals) {
  ZOREventManagerBase::DoUpdate(argTimeVals);
  EvaluateInFrame();
}

// --- Progress from another device ---

// If the player has got further on another device, ends the deal in play: its level is already won.
void ZORObjectiveEventManagerBase::MergeActiveEvent(const ZOREventInstance& cloud) {
  ZOREventInstance& event = *activeEvent();
  const int32_t before = event.GetEventProgress();
  ZOREventManagerBase::MergeActiveEvent(cloud);
  if (event.GetEventProgress() == before) return;
  event.rewardsStatus()->SetCurrentRewardStatusValue(GetBadgeStatusForLevel(event.GetEventProgress()));
  const bool wasPlaying = IsPlayingEventDeal() && !IsLeadingOn();
  if (wasPlaying) {
    ZORGameManagerBase::instance()->ClearCurrDeal();
    // Makes the cards an ordinary deal, so that a replay isn't a level of the event.
    Logic().currDealBase()->ChangeDealType(ZORDealBaseType::Random);
  }
  level = {};
  if (event.IsEventCompleted()) {
    if (!wasPlaying) return;
    ZAVUIManager::instance()->DismissAllViewsImmediately();
    return TellsOfLastLevelWonElsewhere() ? ShowCloudProgressSyncPopup() : ShowPlayMenuBetweenDeals();
  }
  AssignNextDealObjective();
  const auto links = ZORLinkManager::instance();
  if (wasPlaying && !IsEventViewDisplayed()) links->TriggerInternalLink(MergeLinkKey(GetEventDealType()), "");
}

void ZORObjectiveEventManagerBase::ShowCloudProgressSyncPopup() {
  using enum LocKey::ZOR;
  const auto ui = ZAVUIManager::instance();
  const auto box = ui->CreatePrompt({.title = HOLIDAY_EVENTS_PROGRESS_SYNC_PROMPT_TITLE,
                                     .text = HOLIDAY_EVENTS_PROGRESS_SYNC_PROMPT_BODY,
                                     .image = "Message Box Images/Img_Popup_Icon_MessageBox_Privacy_",
                                     .button1 = {ProgressSyncButton()}},
                                    {this, &ZORObjectiveEventManagerBase::OnCloseCloudProgressSyncPopupPressed});
  box->SetCancelable(false);
  ui->ShowMessageBox(box);
}

LocKey::ZOR ZORObjectiveEventManagerBase::ProgressSyncButton() const {
  return LocKey::ZOR::CLOSE;
}

// The event may have ended while the message was open.
void ZORObjectiveEventManagerBase::OnCloseCloudProgressSyncPopupPressed() {
  if (!ShowSagaMap(false)) ShowPlayMenuBetweenDeals();
}

// --- Saving ---

// The empty level gets its objective when the next deal is dealt.
void ZORObjectiveEventManagerBase::ResetPlayerAccountData() {
  ZOREventManagerBase::ResetPlayerAccountData();
  level = {};
}

ZORObjectiveEventManagerBase::SavedNames ZORObjectiveEventManagerBase::savedNames() const {
  const std::string kind = EVENTS_TYPE_PREFIX();
  return {kind + "CurrentDealObjective.", kind + "NumReplaysCurrentObjective", kind + "DealObjectiveSetIndex"};
}

void ZORObjectiveEventManagerBase::SaveMyData(ZAVIStorageWriter& writer) {
  ZOREventManagerBase::SaveMyData(writer);
  const SavedNames names = savedNames();
  if (level.objective) writer.SaveMyDataWithPrefix(*level.objective, names.objectivePrefix);
  writer.SetInt(names.numReplays, level.numReplays);
  writer.SetInt(names.objectiveSet, _activeDealObjectiveSetIndex);
}

void ZORObjectiveEventManagerBase::LoadMyData(ZAVIStorageReader& reader) {
  ZOREventManagerBase::LoadMyData(reader);
  level = LoadLevel(reader);
  _activeDealObjectiveSetIndex = reader.GetInt(savedNames().objectiveSet, 0);
}

// The level has no objective when none was saved, or when the saved goal doesn't exist in this version of the game.
ZORObjectiveEventManagerBase::Level ZORObjectiveEventManagerBase::LoadLevel(ZAVIStorageReader& reader) const {
  const SavedNames names = savedNames();
  Level saved{.numReplays = reader.GetInt(names.numReplays, 0)};
  if (!reader.HasKey(names.objectivePrefix + DEAL_NUMBER_KEY)) return saved;
  const Objective objective = CreateDealObjective();
  objective->SetFindGoal(GoalFinder());
  reader.LoadMyDataWithPrefix(*objective, names.objectivePrefix);
  if (objective->backingGoal()) saved.objective = objective;
  return saved;
}

void ZORObjectiveEventManagerBase::TakeOverObjective(ZAVIStorageReader& cloud) {
  const Objective objective = LoadLevel(cloud).objective;
  if (!objective || objective->backingGoal()->IsAwarded()) return;
  level.objective = objective;
  ResetDealObjectiveProgress();
}

}  // namespace ZOR
