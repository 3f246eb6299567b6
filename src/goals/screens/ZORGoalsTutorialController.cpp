#include "goals/screens/ZORGoalsTutorialController.h"

#include "engine/scene/Fields.h"
#include "foundation/ZORTimerManager.h"
#include "goals/ZORGoalsManager.h"
#include "goals/screens/ZORGoalCell.h"
#include "goals/screens/ZORGoalView.h"

namespace ZOR {

namespace {

constexpr float RESET_DELAY_TIME = 1.5f;
constexpr float RESTART_DELAY_TIME = 1.0f;
constexpr float FADE_SECONDS = 0.33f;

}  // namespace

ENGINE_COMPONENT(ZORGoalsTutorialElements)
ENGINE_COMPONENT(ZORGoalsTutorialController)
ENGINE_COMPONENT(ZORAchievementsTutorialController)

void ZORGoalsTutorialElements::Fields(engine::FieldVisitor& fields) {
  ZORPaginatedPopupElements::Fields(fields);
  fields.Needs("goalView", goalView);
  fields.Needs("goalCell", goalCell);
}

void ZORGoalsTutorialElements::StartAnimation() {
  StopAnimation();
  goalView->isMuted(true);
  goalCell->FadeTo(true, FADE_SECONDS);
  goalCell->PulseAfter(FADE_SECONDS);
  goalView->AnimateGoalCompletion({this, [this] { After(RESET_DELAY_TIME, &ZORGoalsTutorialElements::AnimateReset); }});
}

void ZORGoalsTutorialElements::AnimateReset() {
  goalCell->FadeTo(false, FADE_SECONDS);
  goalView->FlipOpen();
  After(FADE_SECONDS + RESTART_DELAY_TIME, &ZORGoalsTutorialElements::StartAnimation);
}

void ZORGoalsTutorialElements::StopAnimation() {
  if (timer) timer->Stop();
  goalCell->SetDone(false);
  goalView->StopAnimations();
  goalView->ShowOpen();
}

void ZORGoalsTutorialElements::OnDisable() {
  ZORPaginatedPopupElements::OnDisable();
  if (timer) timer->Stop();
}

void ZORGoalsTutorialElements::After(float seconds, void (ZORGoalsTutorialElements::*step)()) {
  timer = ZORTimerManager::instance()->StartCountdownTimer(seconds, {this, [this, step] { (this->*step)(); }});
}

void ZORGoalsTutorialController::SetGoalDescText(const std::string& text) {
  ForEachLayout<ZORGoalsTutorialElements>(
      [&text](ZORGoalsTutorialElements& layout) { layout.goalView->OverrideGoalDescText(text); });
}

void ZORGoalsTutorialController::StartAnimation() {
  if (const auto layout = currentlyDisplayedElement().As<ZORGoalsTutorialElements>()) layout->StartAnimation();
}

void ZORGoalsTutorialController::ViewWasShown() {
  ZORPaginatedPopupController::ViewWasShown();
  ZORGoalsManager::instance()->OnGoalsTutorialWasShown();
  StartAnimation();
}

void ZORGoalsTutorialController::HandleScreenSizeChanged(const ZORLayout& currentLayout) {
  ZORPaginatedPopupController::HandleScreenSizeChanged(currentLayout);
  StartAnimation();
}

void ZORAchievementsTutorialController::ViewWasShown() {
  ZORPaginatedPopupController::ViewWasShown();
  ZORGoalsManager::instance()->OnGoalsAchievementsTutorialWasShown();
}

}  // namespace ZOR
