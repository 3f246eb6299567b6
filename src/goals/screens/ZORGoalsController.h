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

// The screen with the goals of the day. Players can begin a deal for a goal, or replace the goal. After a win the
// screen celebrates the goals that were reached. On a new day it turns yesterday's cards over.
//
// These animations are steps of a queue, and a step can end early: a tap ends all steps, a turned device only the
// running one. So a step makes its lasting changes when it ends. Steps keep their goals and not the slots, since a slot
// may have another goal by then.
class ZORGoalsController final : public ZORMultiLayoutScreen<ZORGoalsElements> {
 public:
  ZORGoalsController();

  // Runs when the player leaves the screen, unless a deal for a goal begins.
  engine::Callback<> delOnDoneButtonPressed;
  // Runs when the screen closes because a deal for a goal begins.
  engine::Callback<> onCloseToDealGoalGame;
  bool shouldAwardGoalsIfNeeded = false;

  // Replaces the question whether the player wants to give up the deal in play. The callback must run after a yes.
  using DelCreateCustomForfeitDialog = engine::Callback<engine::Callback<>>;
  void SetCreateCustomForfeitDialogDelegate(DelCreateCustomForfeitDialog argCreate) {
    delCreateCustomForfeitDialog = std::move(argCreate);
  }

  // Skips the running awards. Returns false when there was nothing to skip.
  bool SkipAwards();
  // Closes the screen. All awards count as seen.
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
  static ZORGoalCard CardOf(const Goal& goal);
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

  // What the screen shows.
  std::vector<ZORGoalCard> cards;
  bool isBonusAchieved = false;
  bool areButtonsInteractable = false;
  bool areSkipButtonsVisible = true;
  int32_t prevTimeLeftSeconds = -1;
  std::string timeLeft;

  DelCreateCustomForfeitDialog delCreateCustomForfeitDialog;
  const std::shared_ptr<ZORWinningSequenceQueue> sequencesQueue;
  std::vector<engine::Ref<ZORTimerBase>> timers;
  // Seconds until the buttons work even if an animation never ends, so that the player can always leave. Negative when
  // off.
  float timeToFailsafe = -1.0f;
  float timeToSettle = -1.0f;  // seconds until SettleInNewSize is called; negative when off
};

}  // namespace ZOR
