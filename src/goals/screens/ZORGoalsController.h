#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "goals/screens/ZORGoalView.h"
#include "goals/screens/ZORGoalsElements.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace ZOR {

class ZORGoalsManager;
class ZORTimerBase;
class ZORWinningSequenceQueue;

// The goals of the day, where the player plays for one or swaps it. After a win it celebrates those that were reached,
// one after another, while their experience flies into the bar; and on a new day it turns yesterday's cards over.
//
// These scenes are steps of a queue. What a step does to the state below is done at its end in any case, so it can be
// cut short at any moment: a tap ends all that can be, a turned device only the one that plays. Steps hold their goals,
// not the slots, where other goals may stand by then.
class ZORGoalsController final : public ZORMultiLayoutScreen<ZORGoalsElements> {
 public:
  ZORGoalsController();

  // Runs when the player leaves the screen, except for a goal's deal.
  engine::Callback<> delOnDoneButtonPressed;
  // The screen closes, and a goal's deal comes.
  engine::Callback<> onCloseToDealGoalGame;
  bool shouldAwardGoalsIfNeeded = false;

  // Replaces the usual question before a deal is given up for a goal's deal. Gets the callback to run after a yes.
  using DelCreateCustomForfeitDialog = engine::Callback<engine::Callback<>>;
  void SetCreateCustomForfeitDialogDelegate(DelCreateCustomForfeitDialog argCreate) {
    delCreateCustomForfeitDialog = std::move(argCreate);
  }

  // Ends the awards that play. False when there was nothing to skip.
  bool SkipAwards();
  // Leaves, with all awards settled.
  void CloseWithoutAwards();

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;
  void ViewWillBeShown() override;
  void ViewWasShown() override;
  void ViewWillBeDismissed() override;
  void DoUpdate(ZORTimeVals timeVals) override;
  bool HandleBackButtonPressed() override;

 protected:
  void ShowState(ZORGoalsElements& layout) override;
  void Leave() override;

 private:
  using Goal = std::shared_ptr<ZORGoal>;
  using Elements = ZORGoalsElements;

  static ZORGoalsManager& Goals();
  void SetButtonsInteractable(bool interactable);
  void ShowGoals(bool showsOldGoals);
  static ZORGoalCard CardOf(int32_t slot);
  bool IsBonusAchieved() const;
  void UpdateTimeLeftLabel();
  void SettleInNewSize();

  // --- Buttons ---

  void HandlePlayButtonClicked(int32_t slot);
  void DealGoalGame(int32_t slot);
  void HandleSkipButtonClicked(int32_t slot);
  void SkipGoal(int32_t slot);

  // --- Scenes: ZORGoalsController_Awards.cpp ---

  enum class CanBeSkipped : uint8_t { No, WhileItWaits, Always };
  template <class Work>
  void AddStep(Work work, engine::Callback<bool> cleanUp = nullptr, CanBeSkipped canBeSkipped = CanBeSkipped::Always);
  void AddAwards(bool isAwardingOldGoals);
  void AddAward(int32_t slot, const Goal& goal, bool isOld);
  void AddBonus();
  void AddFlip();
  void AddIntroduction();
  void FlipToNextGoals(const engine::Callback<>& onCompleted);
  void FlipCard(int32_t slot, const engine::Callback<>& onCompleted);
  void EndFlip();
  void FlyExperience(const engine::Ref<engine::Transform>& from, const engine::Callback<>& onCompleted);
  void OnNewGoalsReady();
  void OnSequencesComplete();

  // What it shows.
  std::vector<ZORGoalCard> cards;
  bool isBonusAchieved = false;
  bool areButtonsInteractable = false;
  bool areSkipButtonsVisible = true;
  int32_t prevTimeLeftSeconds = -1;
  std::string timeLeft;

  DelCreateCustomForfeitDialog delCreateCustomForfeitDialog;
  const std::shared_ptr<ZORWinningSequenceQueue> sequencesQueue;
  std::vector<engine::Ref<ZORTimerBase>> timers;
  // Seconds until the buttons work even if a step never ends, so that the player can always leave. Negative when off.
  float timeToFailsafe = -1.0f;
  float timeToSettle = -1.0f;  // seconds until the new size of the screen counts; negative when off
};

}  // namespace ZOR
