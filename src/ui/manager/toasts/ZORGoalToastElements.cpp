#include "ui/manager/toasts/ZORGoalToastElements.h"

#include <algorithm>

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "foundation/ZORTimerManager.h"
#include "goals/ZORGoal.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "tween/ZORPositionTweener.h"
#include "tween/ZORScaleTweener.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/game/toolbar/ZORToolbarButtons.h"
#include "ui/game/toolbar/ZORToolbarController.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/toasts/ZORGoalProgressToastConfig.h"

namespace ZOR {

namespace {

constexpr float ANIMATION_DELAY = 2.9f;
constexpr float GO_TO_GOALBUTTON_ANIMATION_DURATION = 0.5f;
constexpr float FADE_DELAY = 0.4f;
constexpr float FADE_DURATION = 0.1f;
constexpr float SMALL = 0.25f;  // when it arrives

}  // namespace

ENGINE_COMPONENT(ZORGoalProgressToastElement)
ENGINE_COMPONENT(ZORNewGoalToastController)

// --- A goal was reached ---

void ZORGoalProgressToastElement::Fields(engine::FieldVisitor& fields) {
  ZORToastElement::Fields(fields);
  fields.Needs("goalNumberLabel", goalNumberLabel);
  fields("premiumImage", premiumImage);
  fields.Needs("goalColors", goalColors);
}

void ZORGoalProgressToastElement::ConfigToast(const ZORToastConfig& config) {
  ZORToastElement::ConfigToast(config);
  const auto* progress = dynamic_cast<const ZORGoalProgressToastConfig*>(&config);
  if (!progress) return;
  const int32_t number = std::clamp(progress->goalNumber, 1, static_cast<int32_t>(goalColors.size()));
  goalNumberLabel->text(std::to_string(number));
  goalNumberLabel->color(goalColors[static_cast<size_t>(number - 1)]);
  const bool isPremium = premiumImage && progress->goal && progress->goal->isPremiumGoal;
  goalNumberLabel->object()->SetActive(!isPremium);
  if (premiumImage) premiumImage->object()->SetActive(isPremium);
}

// --- New goals ---

void ZORNewGoalToastController::ViewWillBeShown() {
  ZORToastController::ViewWillBeShown();
  if (const auto hooks = ZORCoreAudioHooks::instance()) hooks->newGoalsNotify.Play();
}

void ZORNewGoalToastController::ViewWasShown() {
  ZORToastController::ViewWasShown();
  start = GetPresentationTarget()->rectTransform()->anchoredPosition();
  delay = ZORTimerManager::instance()->StartCountdownTimer(ANIMATION_DELAY, {this, [this] { FlyToGoalsButton(); }});
}

void ZORNewGoalToastController::FlyToGoalsButton() {
  const auto ui = ZAVUIManager::instance();
  const auto toolbar = ui->toolBar ? ui->toolBar->currentlyDisplayedElement() : nullptr;
  const auto button = toolbar ? toolbar->GetToolbarButton(ZORToolbarButtons::Goals) : nullptr;
  const auto target = GetPresentationTarget();
  const auto group = target->object()->GetComponent<engine::CanvasGroup>();
  if (ui->WillAnyViewBeShowing() || !button || !button->object()->isActiveInTree() || !group) return;
  if (const auto hooks = ZORCoreAudioHooks::instance()) hooks->newGoalsFlyUp.Play();
  tweens = {engine::Make<ZORPositionTweener>(target->position(), button->transform()->position(), target, true,
                                             ZORTweenTiming{.duration = GO_TO_GOALBUTTON_ANIMATION_DURATION,
                                                            .easing = ZORTweenerBaseTweenEasing::QuadOut}),
            engine::Make<ZORScaleTweener>(glm::vec3(1.0f), glm::vec3(SMALL, SMALL, 1.0f), target, false,
                                          ZORTweenTiming{.duration = GO_TO_GOALBUTTON_ANIMATION_DURATION}),
            engine::Make<ZORCanvasGroupAlphaTweener>(
                1.0f, 0.0f, group,
                ZORTweenTiming{.duration = FADE_DURATION,
                               .delay = FADE_DELAY,
                               .onComplete = {this, [target] { target->object()->SetActive(false); }}})};
  for (const auto& tween : tweens) tween->Start();
}

// The view is kept, and may have been sent away before it flew.
void ZORNewGoalToastController::EndFlight() {
  if (delay) delay->Stop();
  if (tweens.empty()) return;
  for (const auto& tween : std::exchange(tweens, {})) tween->Remove(true, false);
  const auto target = GetPresentationTarget();
  target->object()->SetActive(true);
  target->rectTransform()->anchoredPosition(start);
  target->localScale(glm::vec3(1.0f));
}

void ZORNewGoalToastController::HandleScreenSizeChanged(const ZORLayout& currentLayout) {
  EndFlight();
  ZORToastController::HandleScreenSizeChanged(currentLayout);
}

}  // namespace ZOR
