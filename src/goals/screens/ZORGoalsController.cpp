#include "goals/screens/ZORGoalsController.h"

#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "engine/core/Numbers.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "goals/ZORGoal.h"
#include "goals/ZORGoalsManager.h"
#include "goals/screens/ZORGoalCell.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/game/progression/ZORProgressionController.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORPrompt.h"
#include "ui/manager/toasts/ZORToastManagerToastType.h"
#include "winning/ZORWinningSequenceQueue.h"

namespace ZOR {

namespace {

constexpr float SECONDS_UNTIL_STILL = 0.2f;

using enum LocKey::ZOR;

const ZORPrompt SWAP_EXPLANATION{.title = GOAL_SKIP_TITLE,
                                 .text = GOAL_SKIP_MESSAGE_UNLIMITED,
                                 .image = "Message Box Images/img_messagebox_skip",
                                 .button1 = {CANCEL, ZORMessageBoxButtonColor::Red},
                                 .button2 = {YES, ZORMessageBoxButtonColor::Blue}};
const ZORPrompt SWAP_WARNING{.title = GOAL_SKIP_IN_PROGRESS_TITLE,
                             .text = GOAL_SKIP_IN_PROGRESS_MESSAGE,
                             .image = "Message Box Images/Img_Popup_Icon_MessageBox_Warning_",
                             .button1 = {CANCEL, ZORMessageBoxButtonColor::Red},
                             .button2 = {GOAL_SKIP_IN_PROGRESS_CONFIRM_BUTTON, ZORMessageBoxButtonColor::Blue}};

}  // namespace

ENGINE_COMPONENT(ZORGoalsController)

ZORGoalsController::ZORGoalsController() : sequencesQueue(engine::Make<ZORWinningSequenceQueue>()) {}

ZORGoalsManager& ZORGoalsController::Goals() {
  return *ZORGoalsManager::instance();
}

void ZORGoalsController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ShowGoals(Goals().hasOldGoals());
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&Elements::buttonDone, {this, &ZORGoalsController::Leave});
  WireButton(&Elements::infoButton, {this, [] { ZAVUIManager::instance()->ShowGoalsTutorialPopup(nullptr); }});
  WireButton(&Elements::buttonNewGoals, {this, [] {
                                           ZORCoreAudioHooks::instance()->uiButtonRV.Play();
                                           Goals().RefreshGoalsFromNewGoalsButton();
                                         }});
  ForEachLayout([this](Elements& layout) {
    for (size_t i = 0; i < layout.goalViews.size(); ++i) {
      const auto slot = static_cast<int32_t>(i);
      layout.goalViews[i]->buttonPlay->onClick += {this, [this, slot] { HandlePlayButtonClicked(slot); }};
      layout.goalViews[i]->buttonSkip->onClick += {this, [this, slot] { HandleSkipButtonClicked(slot); }};
    }
  });
}

// --- What it shows ---

void ZORGoalsController::ShowGoals(bool showsOldGoals) {
  cards.resize(static_cast<size_t>(Goals().numGoalSlots()));
  for (size_t i = 0; i < cards.size(); ++i) {
    const auto slot = static_cast<int32_t>(i);
    cards[i] = CardOf(showsOldGoals ? Goals().GetOldGoalAtIndex(slot) : Goals().GetActiveGoalAtIndex(slot));
  }
  isBonusAchieved = IsBonusAchieved();
}

ZORGoalCard ZORGoalsController::CardOf(const Goal& goal) {
  return {goal, goal && goal->currentGoalState() == ZORGoal::GoalState::AwardedAndSeen};
}

bool ZORGoalsController::IsBonusAchieved() const {
  return std::ranges::count_if(cards, [](const ZORGoalCard& card) {
           return card.isDone && card.goal && !card.goal->isPremiumGoal;
         }) >= ZORGoalsManager::NON_PREMIUM_GOAL_SLOTS;
}

void ZORGoalsController::ShowState(Elements& layout) {
  for (size_t i = 0; i < layout.goalViews.size(); ++i) {
    const ZORGoalCard card = i < cards.size() ? cards[i] : ZORGoalCard{};
    layout.goalViews[i]->Show(card);
    layout.goalViews[i]->SetSkipButtonVisible(areSkipButtonsVisible);
    if (i < layout.goalCells.size()) layout.goalCells[i]->SetDone(card.isDone);
  }
  layout.SetBonusAchieved(isBonusAchieved);
  for (const auto& label : layout.bonusAmountTexts) label->text(std::to_string(Goals().bonusExperience()));
  layout.textCountdownTimer->text(timeLeft);
  // The button for new goals shows only after the bonus has been celebrated.
  const bool canAskForMore = isBonusAchieved && Goals().ShouldShowNewGoalsButton();
  if (layout.buttonNewGoals) layout.buttonNewGoals->object()->SetActive(canAskForMore);
  layout.SetAllButtonsInteractable(areButtonsInteractable);
}

void ZORGoalsController::SetButtonsInteractable(bool interactable) {
  Set(areButtonsInteractable, interactable);
}

void ZORGoalsController::UpdateTimeLeftLabel() {
  const int32_t seconds = std::max(0, engine::TruncateToInt(Goals().GetSecondsToRefresh()));
  if (std::exchange(prevTimeLeftSeconds, seconds) == seconds) return;
  timeLeft.clear();
  ZORLocalization::AppendTimeStringHours(seconds, timeLeft);
  currentlyDisplayedElement()->textCountdownTimer->text(timeLeft);
}

void ZORGoalsController::DoUpdate(ZORTimeVals timeVals) {
  UpdateTimeLeftLabel();
  const auto bar = ZAVUIManager::instance()->progressionBarController;
  currentlyDisplayedElement()->MakeRoomForBar(bar ? bar->shownShare() : 0.0f);
  currentlyDisplayedElement()->PlacePrize();
  if (timeToSettle >= 0.0f && (timeToSettle -= timeVals.deltaRealTime()) < 0.0f) SettleInNewSize();
  sequencesQueue->DoUpdate(timeVals);
  if (timeToFailsafe < 0.0f) return;
  timeToFailsafe -= timeVals.deltaGameTime();
  if (timeToFailsafe < 0.0f) SetButtonsInteractable(true);
}

// A new size ends the running animation, but only when the size has been the same for a moment. While the player pulls
// at the window, the size changes in each frame.
void ZORGoalsController::HandleScreenSizeChanged(const ZORLayout& currentLayout) {
  ZORMultiLayoutScreen::HandleScreenSizeChanged(currentLayout);
  if (sequencesQueue->currWinningSequence()) timeToSettle = SECONDS_UNTIL_STILL;
}

// Ends the running animation, so that the next one begins in the new layout.
void ZORGoalsController::SettleInNewSize() {
  const auto step = sequencesQueue->currWinningSequence();
  if (!step || !step->canBeSkipped()) return;
  currentlyDisplayedElement()->StopAnimations();
  step->CancelSequence(true, true);
}

// --- Leaving ---

void ZORGoalsController::Leave() {
  if (!areButtonsInteractable) return;
  areButtonsInteractable = false;
  DismissView();
  std::exchange(delOnDoneButtonPressed, nullptr)();
}

bool ZORGoalsController::HandleBackButtonPressed() {
  Leave();
  return true;
}

void ZORGoalsController::ViewWillBeDismissed() {
  Goals().onNewGoalsReady -= {this, &ZORGoalsController::OnNewGoalsReady};
  sequencesQueue->CancelAllSequences(false);
  SetButtonsInteractable(false);
  ZAVUIManager::instance()->UpdateGoalsButtonBadgeIfNeeded();
}

void ZORGoalsController::CloseWithoutAwards() {
  sequencesQueue->CancelAllSequences(false);
  Goals().SettleAwards();
  ZAVUIManager::instance()->HideProgressionUI();
  areButtonsInteractable = true;
  Leave();
}

// --- Playing for a goal ---

void ZORGoalsController::HandlePlayButtonClicked(int32_t slot) {
  if (!Goals().ShouldShowForfeitPromptForGoal(slot)) return DealGoalGame(slot);
  const engine::Callback<> deal(this, [this, slot, goal = Goals().GetActiveGoalAtIndex(slot)] {
    if (goal == Goals().GetActiveGoalAtIndex(slot)) DealGoalGame(slot);  // after midnight, the slot has another goal
  });
  if (delCreateCustomForfeitDialog.CanRun()) return delCreateCustomForfeitDialog(deal);
  ZAVUIManager::instance()->ShowDealForfeitPopup(deal, Goals().IsDealOfGoalInPlay(slot));
}

// Doesn't run delOnDoneButtonPressed, which would open the results over the new deal.
void ZORGoalsController::DealGoalGame(int32_t slot) {
  if (!areButtonsInteractable) return;
  areButtonsInteractable = false;
  DismissView();
  onCloseToDealGoalGame();
  ZAVUIManager::instance()->DismissWinAnimationCollectionPopup();
  if (const Goal goal = Goals().GetActiveGoalAtIndex(slot)) {
    Goals().LogGoalAnalyticEvent(ZORAnalyticsKeys::GOALS_SCREEN_START, *goal);
  }
  Goals().DealGameForGoalAtIndex(slot);
}

// --- Swapping a goal ---

void ZORGoalsController::HandleSkipButtonClicked(int32_t slot) {
  const Goal goal = Goals().GetActiveGoalAtIndex(slot);
  if (!goal) return;
  const engine::Callback<> swap(this, [this, slot, goal] {
    if (goal == Goals().GetActiveGoalAtIndex(slot)) SkipGoal(slot);  // after midnight, the slot has another goal
  });
  if (!Goals().hasEverSkippedGoal()) {
    ZAVUIManager::instance()->ShowPrompt(SWAP_EXPLANATION, nullptr, swap);
  } else if (goal->HasActiveProgress()) {
    ZAVUIManager::instance()->ShowPrompt(SWAP_WARNING, nullptr, swap);
  } else {
    swap();
  }
}

void ZORGoalsController::SkipGoal(int32_t slot) {
  const auto layout = currentlyDisplayedElement();
  if (layout->IsScrolling()) return;
  Goals().SkipGoalAtIndex(slot);
  // Updates the card before the animation. Otherwise the old goal would appear again if the device is turned.
  cards[static_cast<size_t>(slot)] = CardOf(Goals().GetActiveGoalAtIndex(slot));
  layout->ScrollToGoalAtIndex(slot, {this, [this, slot] { FlipCard(slot, nullptr); }});
}

}  // namespace ZOR
