#include "appearance/ZORDeckThemesManager.h"
#include "appearance/deckthemes/ZORDeckThemeEarnedPopupController.h"
#include "appearance/deckthemes/ZORDeckThemesProgressionSelectionController.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/game/results/ZORDeckThemeAnimationParams.h"
#include "ui/game/results/ZORDeckThemeProgressContainer.h"
#include "ui/game/results/ZORDeckThemeResultsFlow.h"
#include "ui/game/results/ZORResultsController.h"
#include "winning/ZORSequenceableAction.h"

namespace ZOR {

// --- Before the results: choosing the next theme to unlock ---

void ZORDeckThemesManager::AppendDeckThemeWinningSequences(std::vector<std::shared_ptr<ZAVIWinningSequence>>& steps) {
  if (!CanEarnNewThemes()) return;
  InvalidateTargetIfNeeded();
  const auto append = [this, &steps](auto action) {
    const engine::Callback<engine::Callback<>> run{this, action};
    steps.push_back(engine::Make<ZORSequenceableAction>(run, nullptr, false, false));
  };
  const bool hasTarget = nextThemeProgress.ProgressIsValid();
  if (!hasTarget && nextThemeProgress.GetUnlockedThemeCount() == 0) {
    append([this](const engine::Callback<>& onDone) {
      if (!newFeaturePopup.TryShow(onDone)) onDone();
    });
  }
  // There is nothing to choose while the last chosen theme isn't earned yet, while an earned theme waits to be shown,
  // or when the player has all themes.
  if (hasTarget || HasPendingUnlocks() || AreAllThemesUnlocked()) return;
  PreSelectTopThemeFromUnlockSet();
  append([this](const engine::Callback<>& onDone) { StartDeckThemeSelectionFlow(onDone); });
}

// Sets the first choice as the target theme, so that the results of this win can show its progress even if the player
// isn't asked.
void ZORDeckThemesManager::PreSelectTopThemeFromUnlockSet() {
  const auto choices = OfferedUnlockSet();
  if (choices) SetProvisionalTargetTheme(choices->AllIDs().front());
}

void ZORDeckThemesManager::StartDeckThemeSelectionFlow(engine::Callback<> onDone) {
  if (!CanEarnNewThemes() || !OfferedUnlockSet()) return onDone();
  currentUnlockSet->rvOptionsUnlocked = true;  // the second tier of themes can be chosen, too
  ShowSelectionPopup(*currentUnlockSet, std::move(onDone));
}

void ZORDeckThemesManager::ShowSelectionPopup(const ZORDeckThemeUnlockSet& choices, engine::Callback<> onDismissed) {
  const auto ui = ZAVUIManagerBase::instance();
  const bool hasThemes = nextThemeProgress.GetUnlockedThemeCount() > 0;
  if (activeSelectionPopup) ui->DismissView(activeSelectionPopup);
  activeSelectionPopup = ui->InstantiateMultiLayoutUI(selectionPopup);
  activeSelectionPopup->SetUnlockChoices(choices);
  activeSelectionPopup->SetDontShowAgainVisible(hasThemes);
  activeSelectionPopup->analyticsPopupName = hasThemes ? ZORAnalyticsKeys::POPUP_NAME_DECK_SELECTION_FUTURE
                                                       : ZORAnalyticsKeys::POPUP_NAME_DECK_SELECTION_FIRST_TIME;
  activeSelectionPopup->onDismissed = std::move(onDismissed);
  ui->ShowView(activeSelectionPopup, {.playDefaultSound = false});
}

void ZORDeckThemesManager::AdvanceSilentDeckThemeFlow() {
  SyncPendingProgressWithCurrent();
  DropPendingUnlocks();
  if (nextThemeProgress.ProgressIsValid() || AreAllThemesUnlocked()) return;
  if (const auto choices = OfferedUnlockSet()) HandleDeckThemeSelectedToUnlock(choices->AllIDs().front());
}

// --- Messages about unlocked themes ---

void ZORDeckThemesManager::ShowEarnedPopup(int32_t themeID, engine::Callback<> onDismissed) {
  const auto ui = ZAVUIManagerBase::instance();
  if (activeEarnedPopup) ui->DismissView(activeEarnedPopup);
  activeEarnedPopup = ui->InstantiateMultiLayoutUI(earnedPopup);
  activeEarnedPopup->SetDeckTheme(themeID);
  activeEarnedPopup->onDismissed = std::move(onDismissed);
  ui->ShowView(activeEarnedPopup, {.playDefaultSound = false});
}

// Shows each earned theme in a popup of its own. When the player has all themes, a last message says so.
void ZORDeckThemesManager::NotifyRegardingAllPendingUnlocks(engine::Callback<> onAllDone) {
  if (!ArePopupsEnabled()) DropPendingUnlocks();
  if (HasPendingUnlocks()) {
    ShowEarnedPopup(nextThemeProgress.PeekPendingUnlock(), {this, [this, onAllDone] {
                                                              nextThemeProgress.DequeuePendingUnlock();
                                                              NotifyRegardingAllPendingUnlocks(onAllDone);
                                                            }});
    return;
  }
  if (ArePopupsEnabled() && AreAllThemesUnlocked() && endOfContentPopup.TryShow(onAllDone)) return;
  onAllDone();
}

void ZORDeckThemesManager::RunDeckThemeFlowWithoutResultsScreen(engine::Callback<> onDone) {
  SyncPendingProgressWithCurrent();
  NotifyRegardingAllPendingUnlocks(std::move(onDone));
}

// --- On the results screen ---

void ZORDeckThemesManager::ConfigureResultsScreen(ZORResultsController& results) {
  if (!IsFeatureEnabled()) return;
  results.ConfigureDeckThemeResults(
      {.getDisplayParams = {this, &ZORDeckThemesManager::GenerateResultsScreenDisplayParams},
       .runFlow = {this, &ZORDeckThemesManager::RunResultsScreenDeckThemeFlow},
       .tryDrainPendingUnlocks = {this, &ZORDeckThemesManager::HandleResultsInterruption},
       .onScreenWillBeDismissed = {this, &ZORDeckThemesManager::OnResultsScreenDismissed},
       .subscribeToProgressUpdates = {this, [this](const engine::Callback<>& work) { OnProgressUpdated += work; }},
       .unsubscribeFromProgressUpdates = {this,
                                          [this](const engine::Callback<>& work) { OnProgressUpdated -= work; }}});
}

ZORDeckThemeResultsDisplayParams ZORDeckThemesManager::GenerateResultsScreenDisplayParams() {
  ZORDeckThemeProgress& progress = nextThemeProgress;
  ZORDeckThemeResultsDisplayParams params{.deckThemeID = progress.targetDeckThemeID(),
                                          .progressPercentage = progress.GetCurrentProgressPercentage(),
                                          .remainingGames = progress.GetCurrentRemainingProgress()};
  const bool isNothingLeft = AreAllThemesUnlocked() && !progress.HasLastDisplayedTargetDeckThemeID();
  if (progress.ProgressIsValid() && !AreAllThemesUnlocked()) {
    params.showProgress = true;
    params.shouldStartFlow = AnyPendingProgressToShow();
    progress.lastDisplayedTargetDeckThemeID = progress.targetDeckThemeID();
  } else if (progress.HasLastDisplayedTargetDeckThemeID()) {
    // The theme that the previous results showed was earned since then. These results show that theme once more.
    params.showProgress = params.shouldStartFlow = true;
    params.deckThemeID = progress.lastDisplayedTargetDeckThemeID;
  }
  params.flowStartProgressPercentage = progress.GetLastViewedProgressPercentage();
  params.flowStartRemainingGames = progress.GetLastViewedRemainingProgress();
  params.showCardProgressionDisplay = !isNothingLeft && ArePopupsEnabled() && IsThemeEarningEnabled();
  params.showProgress = params.showProgress && params.showCardProgressionDisplay;
  _resultsScreenProgressWillAnimate = params.showProgress && params.shouldStartFlow;
  return params;
}

ZORDeckThemeProgressAnimArgs ZORDeckThemesManager::GetProgressAnimArgs() const {
  return {.fromProgress = nextThemeProgress.GetLastViewedProgressPercentage(),
          .toProgress = nextThemeProgress.GetCurrentProgressPercentage(),
          .fromGamesRemaining = nextThemeProgress.GetLastViewedRemainingProgress(),
          .toGamesRemaining = nextThemeProgress.GetCurrentRemainingProgress()};
}

float ZORDeckThemesManager::GetResultsScreenProgressBarFillDuration() const {
  if (!_resultsScreenProgressWillAnimate) return 0.0f;
  return _animParams->progressFillDelay + _animParams->progressFillDuration;
}

void ZORDeckThemesManager::SetActionAfterResultsScreenDeckThemeFlow(engine::Callback<> action) {
  if (_resultsScreenProgressWillAnimate) {
    pendingActionAfterResultsScreenDeckThemeFlow = std::move(action);
  } else {
    action();
  }
}

void ZORDeckThemesManager::RunResultsScreenDeckThemeFlow(engine::Ref<ZORDeckThemeProgressContainer> container) {
  activeProgressContainer = container;
  const engine::Callback<> handOver{
      this, [this] {
        SyncPendingProgressWithCurrent();
        NotifyRegardingAllPendingUnlocks(
            {this, [this] { std::exchange(pendingActionAfterResultsScreenDeckThemeFlow, nullptr)(); }});
      }};
  const ZORDeckThemeProgressAnimArgs args = GetProgressAnimArgs();
  if (AnyPendingProgressToShow()) {
    container->StartProgressionSequence(args, handOver);
  } else {
    // The player has left the results before the bar moved and has come back, so the bar shows its end at once.
    container->SetProgressBarFill(args.toProgress);
    container->SetRemainingProgressText(args.toGamesRemaining);
    handOver();
  }
}

bool ZORDeckThemesManager::HandleResultsInterruption(engine::Callback<> onDone) {
  SyncPendingProgressWithCurrent();
  if (!HasPendingUnlocks()) return false;
  if (activeProgressContainer) activeProgressContainer->CancelAnimationAndForceEndState();
  NotifyRegardingAllPendingUnlocks(std::move(onDone));
  return true;
}

// An earned theme that the player hasn't been told about is shown again on the next results.
void ZORDeckThemesManager::OnResultsScreenDismissed() {
  SyncPendingProgressWithCurrent();
  if (!HasPendingUnlocks()) nextThemeProgress.lastDisplayedTargetDeckThemeID = ZORDeckThemeProgress::NO_THEME;
  pendingActionAfterResultsScreenDeckThemeFlow = nullptr;
  _resultsScreenProgressWillAnimate = false;
}

}  // namespace ZOR
