#include "app/ZORGameManagerBase.h"
#include "app/ZORStepOrder.h"
#include "app/ZORUserSettings.h"
#include "cards/ZORDealBase.h"
#include "cards/ZORDeck.h"
#include "cards/playfield/ZORPlayfield.h"
#include "daily/leaderboards/ZORLocalLeaderboardResult.h"
#include "daily/streak/ZORDailyStreakAnimationSequence.h"
#include "daily/streak/ZORDailyStreakManager.h"
#include "engine/assets/Assets.h"
#include "engine/core/Numbers.h"
#include "engine/core/Text.h"
#include "events/core/ZOREventKinds.h"
#include "events/jigsaw/ZORPuzzleManager.h"
#include "events/jigsaw/ZORPuzzlePieceAwardSequence.h"
#include "events/jigsaw/ZORPuzzleUpdateResult.h"
#include "events/minigames/ZORMiniGameManager.h"
#include "events/weekly/ZORWeeklyEventsManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORGameWonResult.h"
#include "gamelogic/ZORHintManager.h"
#include "gamelogic/winningdeals/ZORWinningDealLeaderboardResults.h"
#include "goals/ZAVIObjectiveEventManager.h"
#include "goals/ZORGoalsManager.h"
#include "goals/ZORObjectiveAchievedSequence.h"
#include "goals/ZORObjectiveGoal.h"
#include "goals/progression/ZORGameWonExpResult.h"
#include "goals/progression/ZORProgressionManager.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/widgets/ZORFadingPicture.h"
#include "ui/game/toolbar/ZORToolbarButtons.h"
#include "ui/game/toolbar/ZORToolbarController.h"
#include "ui/manager/ZAVUIManager.h"
#include "winning/ZORDailyChallengeVictoryAnimationSequence.h"
#include "winning/ZORGoalCompletedSequence.h"
#include "winning/ZORLevelUpSequence.h"
#include "winning/ZORQuickVictoryAnimationSequence.h"
#include "winning/ZORSequenceableAction.h"
#include "winning/ZORVictoryExperienceAnimation.h"
#include "winning/ZORVictoryExperienceAnimationSequence.h"
#include "winning/ZORWinningAnimations.h"
#include "winning/ZORWinningSequenceQueue.h"
#include "winning/kinds/ZORWinningAnimationEmpty.h"

namespace ZOR {
namespace {

constexpr float QUICK_VICTORY_ANIM_DURATION = 5.0f;
constexpr float QUICK_VICTORY_SKIP_WINNING_ANIM_DURATION = 4.0f;
// The notice about a new animation appears before the card animation ends, and stays for a while afterwards.
constexpr float WINNING_ANIM_COLLECT_OVERLAP_TIME = 2.0f;
constexpr float WINNING_ANIM_COLLECT_TOTAL_LENGTH = 3.0f;

template <class T>
std::shared_ptr<T> Is(const std::shared_ptr<ZAVIWinningSequence>& step) {
  return std::dynamic_pointer_cast<T>(step);
}

void Append(ZORGameLogic::WinningSequences& sequences, const ZORGameLogic::WinningSequences& more) {
  sequences.insert(sequences.end(), more.begin(), more.end());
}

void KeepFullFrameRate() {
  ZORGameManagerBase::instance()->ResetFrameRateLimiterTimer(1.0f);
}

}  // namespace

// --- Queueing ---

void ZORGameLogic::QueueWinningSequences(const std::shared_ptr<ZORDealBase>& argCompletedDeal,
                                         const ZORDailyChallengeResults& argDailyChallengeStatus) {
  WinningSequences sequences;
  try {
    sequences = GetWinningSequences(argCompletedDeal, _gameWonResultBase, argDailyChallengeStatus, false);
  } catch (...) {
    ZORLogger::LogException("WinningSequences", "The steps after a win could not be made");
  }
  QueueWinningSequences(sequences, {this, &ZORGameLogic::OnWinningSequencesCompleted});
}

void ZORGameLogic::QueueWinningSequences(const WinningSequences& argSequencesToPlay, engine::Callback<> argOnComplete) {
  QueueWinningSequences(argSequencesToPlay, std::move(argOnComplete), {this, &ZORGameLogic::OnWinningSequenceStarted},
                        {this, &ZORGameLogic::OnWinningSequenceEnded});
}

void ZORGameLogic::QueueWinningSequences(const WinningSequences& argSequencesToPlay, engine::Callback<> argOnComplete,
                                         WinningSequenceHandler argOnStart, WinningSequenceHandler argOnEnd) {
  winningSequencesQueue->CancelAllSequences(false);
  winningSequencesQueue->Enqueue(argSequencesToPlay);
  winningSequencesQueue->BeginSequences(std::move(argOnComplete), std::move(argOnStart), std::move(argOnEnd));
}

bool ZORGameLogic::IsDoingWinningSequence() const {
  return winningSequencesQueue->IsSequencePlaying();
}

// --- The steps of a win ---

ZORGameLogic::WinningSequences ZORGameLogic::GetWinningSequences(
    const std::shared_ptr<ZORDealBase>& argCompletedDeal, const std::shared_ptr<ZORGameWonResult>& argGameWonResult,
    const ZORDailyChallengeResults& argDailyChallengeStatus, bool skipGoalAnimations) {
  using enum ZORDealBaseType;
  const ZORDealBaseType type = argCompletedDeal->type();
  const auto ui = ZAVUIManager::instance();
  WinningSequences steps;
  if (const auto event = GetEventThatOwnsWin()) {
    steps.push_back(ZORObjectiveAchievedSequence::Create(event->GetObjectiveWinningSequenceDelay()));
  }
  const auto weekly = type == WeeklyEvent ? Available<ZORWeeklyEventsManager>() : nullptr;
  const auto objective = weekly ? weekly->currentDealObjective() : nullptr;
  if (objective && objective->backingGoal() && objective->backingGoal()->IsAwarded()) {
    steps.push_back(ZORObjectiveAchievedSequence::Create());
  }
  AddVictorySequences(steps, argCompletedDeal, *argGameWonResult);
  Append(steps, GetProgressionWinningSequences(argGameWonResult->expResult, victorySequenceInstance));
  Append(steps, GetFeaturesWinningSequences(argDailyChallengeStatus));

  const auto& piece = argGameWonResult->puzzleResult;
  const auto puzzles = Available<ZORPuzzleManager>();
  if (puzzles && ZORGameManagerBase::instance()->PuzzleFeaturesEnabled() && type != Daily && piece &&
      piece->pieceAdded && puzzles->ShouldShowPuzzlePieceVisuals()) {
    steps.push_back(ZORPuzzlePieceAwardSequence::Create(*argGameWonResult));
  }
  for (const auto& manager : AllEventManagers()) manager->AddWinningSequences(steps);
  if (type == Daily && argDailyChallengeStatus.DidEarnCrown()) {
    steps.push_back(ui->CreateCrownVictorySequence(argCompletedDeal));
    if (argDailyChallengeStatus.DidEarnTrophy()) steps.push_back(ui->CreateTrophyVictorySequence(argCompletedDeal));
  }
  if (!skipGoalAnimations) AddGoalWinningSequences(steps);
  return steps;
}

// Adds the text of the win and the animation of the cards.
void ZORGameLogic::AddVictorySequences(WinningSequences& sequences, const std::shared_ptr<ZORDealBase>& deal,
                                       const ZORGameWonResult& result) {
  const auto ui = ZAVUIManager::instance();
  const bool isQuick = ui->ShouldUseQuickVictoryAnimation();
  const std::string header = isQuick ? GetQuickVictoryHeader(*deal, result) : GetVictoryHeader(result);
  const std::string subheader = isQuick ? GetQuickVictorySubHeader(*deal, result) : GetVictorySubHeader(*deal, result);
  const bool isAlternateColor = ShouldUseAlternateVictoryColor(result);
  ConfigureVictorySequenceInstance(header, subheader, isAlternateColor);
  if (ZORGameManagerBase::instance()->baseSettings().skipWinningCardAnimations) {
    sequences.push_back(victorySequenceInstance);
    if (isQuick) {
      sequences.push_back(engine::Make<ZORWinningAnimationEmpty>(deck(), QUICK_VICTORY_SKIP_WINNING_ANIM_DURATION));
    }
    return;
  }

  CacheWinningAnimation();
  const std::string name = winningAnimations->cachedAnimationName();
  const auto animation = winningAnimations->cachedAnimation();
  winningAnimations->ClearCachedAnimation();
  const auto playfield = playfieldBase();
  animation->Initialize(playfield->GetWinningAnimationFoundationCardStacks(), playfield->deck(),
                        GetWinningAnimationRects());
  if (isQuick) {
    animation->timeLimit(QUICK_VICTORY_ANIM_DURATION -
                         (animation->ignoreAnimationDelay() ? 0.0f : ui->quickVictoryCardAnimationDelay()));
    animation->centerOnRectParameters(true);
  }
  showingCollectionPopupFlag = IsCollectingWinningAnimations() &&
                               winningAnimations->HandleWinningAnimationPlayed(name) &&
                               ShouldShowWinningAnimationPopup();
  animation->showsBesideCollectionPopup = showingCollectionPopupFlag;
  if (showingCollectionPopupFlag) {
    ConfigureVictorySequenceInstance(header, subheader, isAlternateColor, name, animation->timeLimit());
  }
  const auto banner = Is<ZORQuickVictoryAnimationSequence>(victorySequenceInstance);
  if (banner && animation->ignoreAnimationDelay()) banner->cardAnimationDelay(0.0f);
  sequences.push_back(victorySequenceInstance);
  sequences.push_back(animation);
  if (showingCollectionPopupFlag) {
    sequences.push_back(engine::Make<ZORWinningAnimationEmpty>(
        deck(), WINNING_ANIM_COLLECT_TOTAL_LENGTH - WINNING_ANIM_COLLECT_OVERLAP_TIME));
  }
}

std::shared_ptr<ZAVIWinningSequence> ZORGameLogic::ConfigureVictorySequenceInstance(
    const std::string& argHeaderText, const std::string& argSubheaderText, bool argGotNewRecord,
    const std::string& animCollectionName, float animCollectionDelay) {
  victorySequenceInstance = ZAVUIManager::instance()->CreateVictorySequence(
      argHeaderText, argSubheaderText, argGotNewRecord, animCollectionName, animCollectionDelay);
  return victorySequenceInstance;
}

// In the short celebration, the victory banner also shows the experience points. Otherwise the points have a step of
// their own.
ZORGameLogic::WinningSequences ZORGameLogic::GetProgressionWinningSequences(
    const std::shared_ptr<ZORGameWonExpResult>& argExpResults,
    const std::shared_ptr<ZAVIWinningSequence>& argVictorySequence) {
  const auto progression = Available<ZORProgressionManager>();
  if (!progression || !argExpResults) return {};
  const auto goals = Available<ZORGoalsManager>();
  const auto ui = ZAVUIManager::instance();
  const uint32_t level = progression->GetDeltaCurrentLevel();
  const bool willLevel = progression->GetDeltaWillLevel() && (!goals || goals->goalAnimationsEnabled());
  const bool hideAtEnd =
      ui->CanHideProgressionUIBetweenWinningSequences() && !ShouldShowDailyStreakWinningSequence() && !willLevel;
  const bool showLevelUp = willLevel && !(goals && goals->ShouldSkipFirstSequenceIfGoalsWillLevelUp(level));
  const uint32_t experience = argExpResults->GetTotalExpApplied();

  WinningSequences steps;
  if (!ui->ShouldUseQuickVictoryAnimation()) {
    steps.push_back(ui->CreateExperienceVictorySequence(experience, hideAtEnd, argExpResults));
  } else if (const auto banner = Is<ZORQuickVictoryAnimationSequence>(argVictorySequence)) {
    if (!hideAtEnd) banner->PreventProgressionUIFromHiding();
    banner->xpEarned = experience;
  }
  if (showLevelUp) steps.push_back(ZORLevelUpSequence::Create(progression->GetDeltaNextLevel(), level));
  return steps;
}

ZORGameLogic::WinningSequences ZORGameLogic::GetFeaturesWinningSequences(const ZORDailyChallengeResults&) {
  if (!ShouldShowDailyStreakWinningSequence()) return {};
  return {engine::Make<ZORDailyStreakAnimationSequence>()};
}

bool ZORGameLogic::ShouldShowDailyStreakWinningSequence() const {
  const auto streak = Available<ZORDailyStreakManager>();
  return streak && !streak->HasSeenDailyStreakAnimationsToday() && streak->IsActivityLogged(ZORDateTime::Now());
}

void ZORGameLogic::AddGoalWinningSequences(WinningSequences& argSequences) {
  const auto goals = Available<ZORGoalsManager>();
  if (!goals) return;
  // Without goal animations, the player doesn't see the awards, and the next deal marks them as seen.
  if (goals->goalAnimationsEnabled() && goals->IsAnyGoalAwarded()) {
    argSequences.push_back(ZORGoalCompletedSequence::Create());
  }
}

// --- The texts of a win ---

bool ZORGameLogic::ShouldShowPersonalBest(const ZORGameWonResult& argGameWonResult) {
  const auto& leaderboards = argGameWonResult.winningDealLeaderboardResults;
  return argGameWonResult.newPersonalBest() && !(leaderboards && leaderboards->newBestOnLeaderboards) &&
         argGameWonResult.localLeaderboardResults.empty();
}

bool ZORGameLogic::ShouldUseAlternateVictoryColor(const ZORGameWonResult& argGameWonResult) const {
  return ShouldShowPersonalBest(argGameWonResult);
}

std::string ZORGameLogic::GetVictoryHeader(const ZORGameWonResult& argGameWonResult) const {
  return ZORLocalization::Get(ShouldShowPersonalBest(argGameWonResult) ? LocKey::ZOR::NEW_BEST_ANIM_HEADER
                                                                       : LocKey::ZOR::CONGRATULATIONS_HEADER);
}

std::string ZORGameLogic::GetVictorySubHeader(const ZORDealBase& argCompletedDeal,
                                              const ZORGameWonResult& argGameWonResult) const {
  const std::string places = GetLeaderboardMessage(argCompletedDeal, argGameWonResult);
  return places.empty() ? GetGameWonMessage(false, argGameWonResult) : places;
}

std::string ZORGameLogic::GetQuickVictoryHeader(const ZORDealBase& argCompletedDeal,
                                                const ZORGameWonResult& argGameWonResult) const {
  if (argCompletedDeal.IsEventDeal()) {
    return ZORLocalization::Get(LocKey::ZOR::HOLIDAY_EVENTS_CONGRATULATIONS_YOU_WON);
  }
  const std::string places = GetLeaderboardMessage(argCompletedDeal, argGameWonResult);
  if (!places.empty()) return places;
  if (argGameWonResult.newPersonalBest()) return GetGameWonMessage(true, argGameWonResult);
  const auto& experience = argGameWonResult.expResult;
  if (experience && experience->HasExtraBonus()) {
    return ZORVictoryExperienceAnimationSequence::GetBonusXPString(*experience);
  }
  // Wins that are shown in another colour, such as a new record, also have another header.
  if (ShouldUseAlternateVictoryColor(argGameWonResult)) return GetVictoryHeader(argGameWonResult);
  return ZORLocalization::Get(LocKey::ZOR::CONGRATULATIONS_YOU_WON);
}

std::string ZORGameLogic::GetQuickVictorySubHeader(const ZORDealBase&, const ZORGameWonResult& argGameWonResult) const {
  const auto& experience = argGameWonResult.expResult;
  return experience ? ZORLocalization::Get(LocKey::ZOR::ADD_XP, experience->GetTotalExpApplied()) : std::string();
}

ZORVictoryExperienceAnimationClipType ZORGameLogic::GetWinningSequenceClip(const ZORGameWonExpResult& expResult) {
  using enum ZORVictoryExperienceAnimationClipType;
  return expResult.HasExtraBonus() ? BonusLong : Standard;
}

std::string ZORGameLogic::GetLeaderboardMessage(const ZORDealBase& deal, const ZORGameWonResult& result) const {
  const auto& leaderboards = result.winningDealLeaderboardResults;
  if (leaderboards && leaderboards->newBestOnLeaderboards) return GetLeaderboardRankMessage(result, deal);
  return GetLocalLeaderboardRankMessage(result.localLeaderboardResults);
}

// Names the rank for the longest period: all time before the month, and the month before the week.
std::string ZORGameLogic::GetLocalLeaderboardRankMessage(
    const std::vector<std::shared_ptr<ZORLocalLeaderboardResult>>& argLeaderboardResults) {
  static constexpr LocKey::ZOR SCOPES[] = {LocKey::ZOR::LOCAL_LEADERBOARD_RANK_MESSAGE_WEEK,
                                           LocKey::ZOR::LOCAL_LEADERBOARD_RANK_MESSAGE_MONTH,
                                           LocKey::ZOR::LOCAL_LEADERBOARD_RANK_MESSAGE_ALL_TIME};
  if (argLeaderboardResults.empty()) return {};
  std::pair best(ZORLocalLeaderboardTimeScope::Week, -1);
  for (const auto& result : argLeaderboardResults) best = std::max(best, std::pair(result->timeScope, result->rank));
  return ZORLocalization::Get(LocKey::ZOR::LOCAL_LEADERBOARD_RANK_MESSAGE, best.second,
                              ZORLocalization::Get(SCOPES[static_cast<size_t>(best.first)]));
}

// --- While the steps run ---

void ZORGameLogic::OnWinningSequenceEnded(ZAVIWinningSequence& argSequence) {
  if (dynamic_cast<ZORWinningAnimationBase*>(&argSequence)) victorySequenceInstance = nullptr;
  if (dynamic_cast<ZORWinningAnimationEmpty*>(&argSequence)) {
    ZAVUIManager::instance()->DismissWinAnimationCollectionPopup();
  }
}

void ZORGameLogic::OnWinningSequencesCompleted() {
  using Logic = ZORGameLogic;
  static constexpr ZORStep<Logic> ORDER[] = {
      {"clearing the table after a win",
       [](Logic& logic) {
         const auto ui = ZAVUIManager::instance();
         logic.winningSequencesQueue->CancelAllSequences(false);
         ui->DismissWinAnimationCollectionPopup();
         logic.deck()->SetCardsVisiblity(false);
         logic.showingCollectionPopupFlag = false;
         logic.SetResultsAfterGamePromptCheck(false);
         ui->HideProgressionUI();
       }},
      {"ZORGoalsManager", Tells<&ZORGoalsManager::SettleAwards>},
      {"the results", [](Logic& logic) { logic.ShowResultsOrSkipThem(); }},
      {"hiding what tells of skipping",
       [](Logic&) {
         const auto ui = ZAVUIManager::instance();
         if (ui->IsTapToSkipWinAnimEnabled()) ui->SetTapToSkipVisibility(false, false, 0.0f);
       }},
      {"unloading what the win needed", [](Logic&) { engine::Assets::UnloadUnused(); }},
      {"the save after a win",
       [](Logic&) {
         const auto app = ZORGameManagerBase::instance();
         if (app->shouldAlwaysSkipCloudSavePointDuringGameWon()) return;
         app->SavePreferences({.force = true, .cloud = CloudSaveType::SaveWithRules});
       }},
      {"a question over the results",
       [](Logic& logic) {
         if (ZAVUIManager::instance()->IsResultsUIShowing()) logic.AskWithResults();
       }},
  };
  ZORSafeOrder().Run(ORDER, *this);
}

void ZORGameLogic::ShowResultsOrSkipThem() {
  const auto deal = currDealBase();
  const bool isWanted = deal && _gameWonResultBase && !ShouldSkipResultsScreen() &&
                        (deal->IsEventDeal() || ZORGameManagerBase::instance()->baseSettings().showResultsScreen);
  try {
    if (isWanted) return ShowCongrats(_gameWonResultBase);
  } catch (...) {
    ZORLogger::LogException("Results", "The results of a deal could not be shown");
  }
  OnResultsScreenSkipped(true);
}

// Ends the celebration of the last win when a new deal begins.
void ZORGameLogic::DropWinningSequences() {
  if (const auto words = std::exchange(victorySequenceInstance, nullptr)) words->CancelSequence(false, true);
  winningSequencesQueue->CancelAllSequences(false);
}

void ZORGameLogic::ForceCancelWinningSequences(bool showPlayMenu) {
  winningSequencesQueue->CancelAllSequences(false);
  OnResultsScreenSkipped(showPlayMenu);
}

// --- Skipping steps ---

void ZORGameLogic::CancelWinningAnimations() {
  const auto ui = ZAVUIManager::instance();
  if (ui->IsLevelUpViewShowing() || (Available<ZORDailyStreakManager>() && ui->rewardPromptMessageBox)) return;
  const auto step = winningSequencesQueue->currWinningSequence();
  if (!step) return;

  if (Is<ZORWinningAnimationBase>(step)) {
    if (ui->IsTapToSkipWinAnimEnabled()) ui->DismissWinAnimationCollectionPopup();
    const auto banner = Is<ZORQuickVictoryAnimationSequence>(victorySequenceInstance);
    if (banner && !banner->canBeSkipped()) return;
    ZORFadingPicture::Leave();
    if (victorySequenceInstance) victorySequenceInstance->CancelSequence(false, true);
    victorySequenceInstance = nullptr;
    return winningSequencesQueue->SkipSequence();
  }
  LogSkippedStep(*step);
  if (Is<ZORPuzzlePieceAwardSequence>(step)) return;
  if (Is<ZORGoalCompletedSequence>(step) && step->canBeSkipped() && ui->DoSimpleSkipOfGoalsAnimationsSequence()) return;
  winningSequencesQueue->SkipSequence();
}

void ZORGameLogic::LogSkippedStep(const ZAVIWinningSequence& step) const {
  const char* event = dynamic_cast<const ZORVictoryAnimationSequence*>(&step)             ? "SkipWinText"
                      : dynamic_cast<const ZORVictoryExperienceAnimationSequence*>(&step) ? "SkipProgression"
                                                                                          : nullptr;
  if (!event) return;
  ZOREventParameters parameters;
  if (const auto timer = winningSequencesQueue->winningSequencesTimer) {
    parameters["parameter_SkipTime"] = engine::Format("{0}", timer->time());
  }
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, event, parameters);
}

bool ZORGameLogic::AttemptToSkipEndGameAnimations() {
  const auto step = winningSequencesQueue->currWinningSequence();
  if (!step) return false;
  if (const auto own = std::dynamic_pointer_cast<ZAVITapToSkip>(step)) return own->PerformTapToSkip();
  CancelWinningAnimations();
  return !Is<ZORLevelUpSequence>(step) && !Is<ZORObjectiveAchievedSequence>(step) &&
         !Is<ZORPuzzlePieceAwardSequence>(step);
}

void ZORGameLogic::AdvancePuzzlePieceAwardSequence(bool isScreenSizeChange) {
  const auto step = Is<ZORPuzzlePieceAwardSequence>(winningSequencesQueue->currWinningSequence());
  if (step) step->AdvanceAnimation(isScreenSizeChange);
}

// --- Winning animations ---

void ZORGameLogic::CreateWinningAnimations() {
  winningAnimations = engine::Make<ZORWinningAnimations>();
  winningAnimations->Initialize(winningAnimationsList);
}

ZORWinningAnimationRects ZORGameLogic::GetWinningAnimationRects() const {
  const auto playfield = playfieldBase();
  return {playfield->GetWinningRect(), playfield->GetCameraRect(), playfield->GetCurrentCardRect()};
}

void ZORGameLogic::CacheWinningAnimation() {
  if (!winningAnimations) return;
  const auto playfield = playfieldBase();
  winningAnimations->CacheWinningAnimation(playfield->GetWinningAnimationFoundationCardStacks(), playfield->deck(),
                                           GetWinningAnimationRects());
}

bool ZORGameLogic::CheckForAnimationCollectionPopupOnGameWon() {
  if (!ShouldShowWinningAnimationPopup() || !winningAnimations ||
      winningAnimations->hasShownWinningAnimationCollectionNewFeaturePrompt ||
      ZORGameManagerBase::instance()->baseSettings().skipWinningCardAnimations) {
    return false;
  }
  winningAnimations->hasShownWinningAnimationCollectionNewFeaturePrompt = true;
  ZAVUIManager::instance()->ShowWinningAnimationCollectionNewFeaturePrompt();
  return true;
}

// Puts all cards just below the screen, where the preview starts.
void ZORGameLogic::PrepareCardsForWinningAnimationPreview() {
  const ZORWinningAnimationRects rects = GetWinningAnimationRects();
  const glm::vec3 start(rects.screen.center().x, rects.screen.y - rects.card.height, 0.0f);
  for (const engine::Ref<ZORCard>& card : deck()->myCards()) {
    card->SetVisibility(true, false);
    card->SetShadowVisibility(false);
    card->FlipToSideRotationOnly(ZORCardSide::Front);
    card->transform()->localPosition(start);
  }
}

void ZORGameLogic::ResetCardsAfterWinningAnimationPreview() {
  HandleScreenSizeChanged();
  for (const engine::Ref<ZORCard>& card : deck()->myCards()) card->SetVisibility(IsGameInProgress() && card->myStack());
}

void ZORGameLogic::AttemptWinningAnimPackRestoreFromUrl(const std::string& argRestorePacks,
                                                        const std::string& argRestoreHash) {
  if (!WINNING_ANIM_PACKS_RESTORE_MD5_SALT.Accepts(argRestorePacks, argRestoreHash,
                                                   "Pack restore hash code does not match. Packs to restore = {0}.")) {
    return;
  }
  int64_t numPacks = -1;
  engine::ParseWhole(argRestorePacks, numPacks);
  if (numPacks < 1 || numPacks > static_cast<int64_t>(winningAnimations->winningAnimationPacks().size())) {
    ZORLogger::LogErrorFormat("Skipping Pack Restore: Number of packs to restore is out of range. Restore packs = {0}.",
                              argRestorePacks);
    return;
  }
  winningAnimations->RestoreAllAnimsUpToPack(static_cast<int32_t>(numPacks));
  winningAnimations->hasShownWinningAnimationCollectionNewFeaturePrompt = true;
}

// --- Touches ---

void ZORGameLogic::OnTouch(glm::vec3) {
  KeepFullFrameRate();
}

void ZORGameLogic::OnTouchStarted(glm::vec3 touchWorldCoord) {
  const auto ui = ZAVUIManager::instance();
  AdvancePuzzlePieceAwardSequence(false);
  if (!ui->IsTapToSkipWinAnimEnabled()) {
    CancelWinningAnimations();
  } else if (AttemptToSkipEndGameAnimations()) {
    RecordTapToSkip();
  }
  // Any touch ends a visible hint, except a touch on the hint button.
  const bool asksForHint = ui->toolBar && ui->toolBar->IsToolbarButtonPressed(ZORToolbarButtons::Hint);
  if (const auto hints = hintManagerBase(); hints && !asksForHint) hints->ScheduleCancelHints();
  ui->DismissCurrentToast(false);
  KeepFullFrameRate();
  if (const auto miniGames = Available<ZORMiniGameManager>()) miniGames->OnTouchStarted(touchWorldCoord);
}

void ZORGameLogic::OnTouchEnded(glm::vec3 touchWorldCoord) {
  KeepFullFrameRate();
  if (const auto miniGames = Available<ZORMiniGameManager>()) miniGames->OnTouchEnded(touchWorldCoord);
}

// --- Counts for analytics ---

void ZORGameLogic::UpdateTapToSkipDate() {
  const engine::DateTime now = ZORDateTime::Now();
  if (now.date() != lastTapToSkipTime.date()) tapToSkipDailyUses = 0;
  lastTapToSkipTime = now;
}

void ZORGameLogic::RecordTapToSkip() {
  UpdateTapToSkipDate();
  engine::CountUp(tapToSkipDailyUses);
}

int32_t ZORGameLogic::GetDailyTapToSkips() {
  UpdateTapToSkipDate();
  return tapToSkipDailyUses;
}

void ZORGameLogic::UpdatePlayMenuOpenedDate() {
  lastPlayMenuOpenedDate = ZORDateTime::Now();
}

}  // namespace ZOR
