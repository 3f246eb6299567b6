#include <algorithm>

#include "engine/scene/RectTransform.h"
#include "foundation/ZORTimerManager.h"
#include "goals/ZORDailyGoalsNotificationPrompt.h"
#include "goals/ZORGoal.h"
#include "goals/ZORGoalsManager.h"
#include "goals/screens/ZORGoalCell.h"
#include "goals/screens/ZORGoalsController.h"
#include "ui/game/progression/ZORProgressionController.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/toasts/ZORToastManagerToastType.h"
#include "winning/ZORLevelUpSequence.h"
#include "winning/ZORSequenceableAction.h"
#include "winning/ZORWinningSequenceQueue.h"

namespace ZOR {

namespace {

using GoalState = ZORGoal::GoalState;

constexpr float FAILSAFE_BUTTON_INTERACTABLE_TIMEOUT_AWARD = 15.0f;
constexpr float FAILSAFE_BUTTON_INTERACTABLE_TIMEOUT_DEFAULT = 6.0f;
constexpr float SECONDS_BETWEEN_FLIPS = 0.5f;
constexpr float SECONDS_BEFORE_BONUS_FLIES = 1.25f;

bool IsBarVisible() {
  const auto bar = ZAVUIManager::instance()->progressionBarController;
  return bar && bar->visible();
}

}  // namespace

// `work` gets a callback, which must be called when the step is done.
template <class Work>
void ZORGoalsController::AddStep(Work work, engine::Callback<bool> cleanUp, CanBeSkipped canBeSkipped) {
  sequencesQueue->Enqueue({engine::Make<ZORSequenceableAction>(
      engine::Callback<engine::Callback<>>(this, std::move(work)), std::move(cleanUp),
      canBeSkipped == CanBeSkipped::Always, canBeSkipped != CanBeSkipped::No)});
}

// --- Opening ---

void ZORGoalsController::ViewWillBeShown() {
  const auto ui = ZAVUIManager::instance();
  ui->DismissToastsOfType(ZORToastManagerToastType::NewGoals);
  ui->DismissToastsOfType(ZORToastManagerToastType::GoalProgress);
  if (ui->IsTapToSkipWinAnimEnabled()) ui->DismissWinAnimationCollectionPopup();
  sequencesQueue->CancelAllSequences(false);

  const bool awardsOld = shouldAwardGoalsIfNeeded && Goals().IsAnyOldGoalAwarded();
  const bool awardsCurrent = shouldAwardGoalsIfNeeded && Goals().IsAnyCurrentGoalAwarded();
  if (awardsOld) AddAwards(true);
  if (Goals().hasOldGoals()) AddFlip();
  if (awardsCurrent) AddAwards(false);
  if (!awardsOld && !awardsCurrent) AddIntroduction();
  areSkipButtonsVisible = !awardsOld && !awardsCurrent;
  timeToFailsafe =
      areSkipButtonsVisible ? FAILSAFE_BUTTON_INTERACTABLE_TIMEOUT_DEFAULT : FAILSAFE_BUTTON_INTERACTABLE_TIMEOUT_AWARD;
  Goals().onNewGoalsReady += {this, &ZORGoalsController::OnNewGoalsReady};
  SetButtonsInteractable(false);
}

void ZORGoalsController::ViewWasShown() {
  sequencesQueue->BeginSequences({this, &ZORGoalsController::OnSequencesComplete});
}

void ZORGoalsController::OnSequencesComplete() {
  timeToFailsafe = -1.0f;
  SetButtonsInteractable(true);
  const auto ui = ZAVUIManager::instance();
  if (ui->IsTapToSkipWinAnimEnabled()) ui->SetTapToSkipVisibility(false, false, 0.0f);
}

// Explains goals to new players. For others, scrolls to the first goal that they can still reach.
void ZORGoalsController::AddIntroduction() {
  AddStep([this](const engine::Callback<>& onDone) {
    if (!Goals().hasEverShownGoalsTutorial()) return ZAVUIManager::instance()->ShowGoalsTutorialPopup(onDone);
    for (const GoalState state : {GoalState::InProgress, GoalState::Achieved}) {
      const auto found = std::ranges::find_if(
          cards, [state](const ZORGoalCard& card) { return card.goal && card.goal->currentGoalState() == state; });
      if (found == cards.end()) continue;
      const auto slot = static_cast<int32_t>(found - cards.begin());
      if (slot > 0) currentlyDisplayedElement()->ScrollToGoalAtIndex(slot, nullptr);
      break;
    }
    onDone();
  });
}

// --- Awards ---

void ZORGoalsController::AddAwards(bool isAwardingOldGoals) {
  const auto ui = ZAVUIManager::instance();
  std::vector<Goal> goals;
  for (int32_t slot = 0; slot < Goals().numGoalSlots(); ++slot) {
    goals.push_back(isAwardingOldGoals ? Goals().GetOldGoalAtIndex(slot) : Goals().GetActiveGoalAtIndex(slot));
  }
  const auto isAwarded = [](const Goal& goal) { return goal && goal->currentGoalState() == GoalState::Awarded; };

  AddStep(
      [this, ui, goals, isAwarded](const engine::Callback<>& onDone) {
        for (size_t i = 0; i < cards.size(); ++i) cards[i].isEnabled = isAwarded(goals[i]);
        StateChanged();
        ui->ShowProgressionUI(false, onDone);
      },
      nullptr, CanBeSkipped::WhileItWaits);
  int32_t numNormalAwarded = 0, numNormalDone = 0;
  for (size_t i = 0; i < goals.size(); ++i) {
    if (isAwarded(goals[i])) AddAward(static_cast<int32_t>(i), goals[i], isAwardingOldGoals);
    if (!goals[i] || goals[i]->isPremiumGoal) continue;
    numNormalAwarded += isAwarded(goals[i]);
    numNormalDone += goals[i]->IsAwarded();
  }
  const bool isBonusEarned = numNormalAwarded > 0 && numNormalDone >= ZORGoalsManager::NON_PREMIUM_GOAL_SLOTS;
  if (isBonusEarned) AddBonus();

  AddStep(
      [ui](const engine::Callback<>& onDone) {
        if (!IsBarVisible()) return onDone();
        ui->HideProgressionUI(onDone);
      },
      {this, [ui](bool isInterrupted) {
         if (isInterrupted) ui->HideProgressionUI();
       }});
  const auto& deltas = Goals().goalsProgressionDeltas();
  if (!deltas.empty() && deltas.front().startingLevel < deltas.back().endingLevel) {
    sequencesQueue->Enqueue({ZORLevelUpSequence::Create(deltas.back().endingLevel, deltas.front().startingLevel)});
  }
  if (isBonusEarned) {
    AddStep(
        [](const engine::Callback<>& onDone) {
          if (!Goals().notificationPrompt()->AttemptToShow(onDone)) onDone();
        },
        nullptr, CanBeSkipped::No);
  }
  AddStep(
      [this](const engine::Callback<>& onDone) {
        for (ZORGoalCard& card : cards) card.isEnabled = true;
        StateChanged();
        onDone();
      },
      nullptr, CanBeSkipped::No);
}

void ZORGoalsController::AddAward(int32_t slot, const Goal& goal, bool isOld) {
  const auto index = static_cast<size_t>(slot);
  AddStep([this, slot](const engine::Callback<>& onDone) {
    currentlyDisplayedElement()->ScrollToGoalAtIndex(slot, onDone);
  });
  AddStep(
      [this, index](const engine::Callback<>& onDone) {
        const auto layout = currentlyDisplayedElement();
        if (index < layout->goalCells.size()) layout->goalCells[index]->AnimateCompletion(nullptr, nullptr);
        layout->goalViews[index]->AnimateGoalCompletion(onDone);
      },
      {this, [this, index, goal](bool) {
         if (cards[index].goal == goal) cards[index].isDone = true;
         StateChanged();
       }});
  AddStep(
      [this, index](const engine::Callback<>& onDone) {
        FlyExperience(currentlyDisplayedElement()->goalViews[index]->coinIconTransform(), onDone);
      },
      {this, [this, index, goal, isOld](bool isInterrupted) {
         if (isInterrupted) ZAVUIManager::instance()->CancelProgressionAnimations(false, true);
         Goals().DropProgressionDelta();
         goal->currentGoalState(GoalState::AwardedAndSeen);
         const bool isAnotherToCome = isOld ? Goals().IsAnyOldGoalAwarded() : Goals().IsAnyCurrentGoalAwarded();
         if (isAnotherToCome) cards[index].isEnabled = false;
         StateChanged();
       }});
}

void ZORGoalsController::AddBonus() {
  AddStep(
      [this](const engine::Callback<>& onDone) {
        for (ZORGoalCard& card : cards) card.isEnabled = false;
        StateChanged();
        currentlyDisplayedElement()->AnimateBonusAchieved();
        timers.emplace_back(ZORTimerManager::instance()->StartCountdownTimer(
            SECONDS_BEFORE_BONUS_FLIES,
            {this, [this, onDone] { FlyExperience(currentlyDisplayedElement()->bonusCoinIconTransform, onDone); }}));
      },
      {this, [this](bool isInterrupted) {
         for (const auto& timer : std::exchange(timers, {})) {
           if (timer) timer->Stop();
         }
         if (isInterrupted) ZAVUIManager::instance()->CancelProgressionAnimations(false, true);
         Goals().DropProgressionDelta();
         Set(isBonusAchieved, true);
       }});
}

// Lets the experience fly into the bar. Calls back at once when there is no experience or no bar.
void ZORGoalsController::FlyExperience(const engine::Ref<engine::Transform>& from,
                                       const engine::Callback<>& onCompleted) {
  const auto ui = ZAVUIManager::instance();
  const auto& deltas = Goals().goalsProgressionDeltas();
  if (deltas.empty() || !IsBarVisible()) return onCompleted();
  ui->CancelProgressionAnimations(false, false);
  ui->StartProgressionAnimation({from}, deltas.front().expAdded, onCompleted);
}

// A tap ends all steps up to the first that can't be skipped.
bool ZORGoalsController::SkipAwards() {
  bool hasSkipped = false;
  for (auto step = sequencesQueue->currWinningSequence(); step && step->canBeSkipped();
       step = sequencesQueue->currWinningSequence()) {
    currentlyDisplayedElement()->StopAnimations();
    sequencesQueue->SkipSequence();
    hasSkipped = true;
  }
  return hasSkipped;
}

// --- New goals ---

void ZORGoalsController::AddFlip() {
  AddStep([this](const engine::Callback<>& onDone) { FlipToNextGoals(onDone); }, {this, [this](bool) { EndFlip(); }});
}

void ZORGoalsController::FlipToNextGoals(const engine::Callback<>& onCompleted) {
  const auto ui = ZAVUIManager::instance();
  Goals().ClearOldGoals();
  ui->UpdateGoalsButtonBadgeIfNeeded();
  ui->DismissToastsOfType(ZORToastManagerToastType::NewGoals);
  const auto last = static_cast<int32_t>(cards.size()) - 1;
  for (int32_t slot = 0; slot <= last; ++slot) {
    // The card of a new goal is higher than that of a reached goal, so the last card may have moved out of view.
    const auto showLast = [this, last, onCompleted] {
      currentlyDisplayedElement()->ScrollToGoalAtIndex(last, onCompleted);
    };
    const engine::Callback<> onFlipped = slot == last ? engine::Callback<>(this, showLast) : engine::Callback<>();
    timers.emplace_back(ZORTimerManager::instance()->StartCountdownTimer(
        SECONDS_BETWEEN_FLIPS * static_cast<float>(slot),
        {this, [this, slot, onFlipped] {
           currentlyDisplayedElement()->ScrollToGoalAtIndex(
               slot, {this, [this, slot, onFlipped] { FlipCard(slot, onFlipped); }});
         }}));
  }
}

void ZORGoalsController::FlipCard(int32_t slot, const engine::Callback<>& onCompleted) {
  const auto layout = currentlyDisplayedElement();
  const auto index = static_cast<size_t>(slot);
  cards[index] = CardOf(Goals().GetActiveGoalAtIndex(slot));
  isBonusAchieved = IsBonusAchieved();
  if (index < layout->goalCells.size()) layout->goalCells[index]->FadeTo(cards[index].isDone, 1.083f);
  layout->FadeBonusTo(isBonusAchieved);
  layout->goalViews[index]->Flip(cards[index], onCompleted);
}

// Turns over all remaining cards at once. Only the first card makes a sound.
void ZORGoalsController::EndFlip() {
  for (const auto& timer : std::exchange(timers, {})) {
    if (timer) timer->Stop();
  }
  Goals().ClearOldGoals();
  bool isHeard = false;
  for (int32_t slot = 0; slot < std::ssize(cards); ++slot) {
    if (cards[static_cast<size_t>(slot)].goal == Goals().GetActiveGoalAtIndex(slot)) continue;
    const auto view = currentlyDisplayedElement()->goalViews[static_cast<size_t>(slot)];
    view->isMuted(std::exchange(isHeard, true));
    FlipCard(slot, nullptr);
    view->isMuted(false);
  }
}

// New goals come at midnight, or when the player asks for them.
void ZORGoalsController::OnNewGoalsReady() {
  AddFlip();
  if (sequencesQueue->IsSequencePlaying()) return;
  SetButtonsInteractable(false);
  sequencesQueue->BeginSequences({this, &ZORGoalsController::OnSequencesComplete});
}

}  // namespace ZOR
