#include "ui/manager/toasts/ZORGoalToastElements.h"

#include <algorithm>
#include <utility>

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutElement.h"
#include "goals/ZORGoal.h"
#include "tween/ZORBezierCurveTweener.h"
#include "tween/ZORBounceTweener.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "tween/ZORLayoutElementTweener.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/game/header/ZORHeaderController.h"
#include "ui/game/toolbar/ZORToolbarButtons.h"
#include "ui/game/toolbar/ZORToolbarController.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/toasts/ZORGoalProgressToastConfig.h"

namespace ZOR {

namespace {

// Once the toast has slid in, its text folds up after this many seconds.
constexpr float ANIMATION_DELAY = 2.35f;
constexpr float SLIDE_ANIMATION_DURATION = 1.0f / 3.0f;
constexpr float CHECK_BOUNCE_ANIMATION_DURATION = 8.0f / 30.0f;
constexpr float POST_BOUNCE_DELAY = 0.05f;
constexpr float GO_TO_GOALBUTTON_ANIMATION_DURATION = 0.5f;
constexpr float FADE_DELAY = 0.4f;
constexpr float FADE_DURATION = 0.1f;

const std::vector<ZORBounceTweener::Key> BOUNCE = {
    {0.0f, glm::vec3(1.0f)}, {0.4375f, {1.35f, 1.35f, 1.0f}}, {0.875f, {0.8f, 0.8f, 1.0f}}, {1.0f, glm::vec3(1.0f)}};

}  // namespace

ENGINE_COMPONENT(ZORGoalProgressToastElement)
ENGINE_COMPONENT(ZORNewGoalToastElement)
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

void ZORNewGoalToastElement::Fields(engine::FieldVisitor& fields) {
  ZORToastElement::Fields(fields);
  fields.Needs("textBar", textBar);
  fields.Needs("checkImageTransform", checkImageTransform);
  fields("isGoalButtonInHeader", isGoalButtonInHeader);
}

engine::Ref<engine::Transform> ZORNewGoalToastElement::GetGoalButtonCheck() const {
  const auto ui = ZAVUIManager::instance();
  engine::Ref<engine::Component> button;
  if (isGoalButtonInHeader) {
    if (ui->inGameHeader) button = ui->inGameHeader->GetSettingsButton();
  } else if (ui->toolBar) {
    button = ui->toolBar->currentlyDisplayedElement()->GetToolbarButton(ZORToolbarButtons::Goals);
  }
  return button && button->object()->isActiveInTree() ? button->transform()->Find("Icon") : nullptr;
}

bool ZORNewGoalToastElement::ShouldContinueAnimating() const {
  return !ZAVUIManager::instance()->WillAnyViewBeShowing() && GetGoalButtonCheck();
}

void ZORNewGoalToastElement::StartAnimatingAfterDelay() {
  running.After(ANIMATION_DELAY, {this, &ZORNewGoalToastElement::DoSlideAnimation});
}

void ZORNewGoalToastElement::DoSlideAnimation() {
  if (!ShouldContinueAnimating()) return;
  running.Play(engine::Make<ZORLayoutElementTweener>(
      textBar->rectTransform()->rect().width, 0.0f, textBar, ZORLayoutElementTweenerProperty::PreferredWidth,
      ZORTweenTiming{
          .duration = SLIDE_ANIMATION_DURATION,
          .onComplete = {
              this, [this] {
                DoBounceAnimation(checkImageTransform, {this, &ZORNewGoalToastElement::DoMoveToGoalButtonAnimation});
              }}}));
}

void ZORNewGoalToastElement::DoBounceAnimation(engine::Ref<engine::Transform> sign,
                                               const engine::Callback<>& onCompleted) {
  if (!ShouldContinueAnimating()) return;
  bouncing = sign;
  running.Play(engine::Make<ZORBounceTweener>(
      BOUNCE, sign, ZORTweenTiming{.duration = CHECK_BOUNCE_ANIMATION_DURATION, .onComplete = onCompleted}));
}

void ZORNewGoalToastElement::DoMoveToGoalButtonAnimation() {
  if (!ShouldContinueAnimating()) return;
  ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::newGoalsFlyUp);
  const auto target = GetPresentationTarget();
  const auto goalsSign = GetGoalButtonCheck();
  const glm::vec3 from = target->position(), way = goalsSign->position() - checkImageTransform->position();
  const glm::vec3 bend = isGoalButtonInHeader ? glm::vec3(0.25f, 0.75f, 1.0f) : glm::vec3(0.75f, 0.25f, 1.0f);
  presentationTargetOriginalPosition = target->localPosition();
  running.Play(engine::Make<ZORBezierCurvePositionTweener>(
      from, from + way * bend, from + way, target, true,
      ZORTweenTiming{
          .duration = GO_TO_GOALBUTTON_ANIMATION_DURATION,
          .delay = POST_BOUNCE_DELAY,
          .easing = ZORTweenerBaseTweenEasing::QuadOut,
          .onComplete = {this, [this, target, goalsSign] {
                           target->object()->SetActive(false);
                           DoBounceAnimation(goalsSign, {this, &ZORNewGoalToastElement::BadgeAndEndAnimation});
                         }}}));
  running.Play(engine::Make<ZORCanvasGroupAlphaTweener>(
      1.0f, 0.0f, target->object()->GetComponent<engine::CanvasGroup>(),
      ZORTweenTiming{.duration = FADE_DURATION, .delay = POST_BOUNCE_DELAY + FADE_DELAY}));
}

void ZORNewGoalToastElement::BadgeAndEndAnimation() {
  const auto ui = ZAVUIManager::instance();
  if (isGoalButtonInHeader) {
    ui->inGameHeader->SetBadgeVisibleForSettingsButton(true);
  } else {
    ui->BadgeGoalsButton(ui->ShouldShowBadgeOnGoalsButton());
  }
}

void ZORNewGoalToastElement::CleanUpAnimations() {
  running.Stop();
  if (bouncing) std::exchange(bouncing, nullptr)->localScale(glm::vec3(1.0f));
  textBar->preferredWidth(-1.0f);
  if (!presentationTargetOriginalPosition) return;
  GetPresentationTarget()->localPosition(*std::exchange(presentationTargetOriginalPosition, std::nullopt));
}

// Puts everything back into its place, because the same view shows the next day's toast.
void ZORNewGoalToastElement::OnDisable() {
  CleanUpAnimations();
  GetPresentationTarget()->object()->SetActive(true);
}

engine::Ref<ZORNewGoalToastElement> ZORNewGoalToastController::currentElementAsNewGoal() const {
  return currentlyDisplayedElement().As<ZORNewGoalToastElement>();
}

void ZORNewGoalToastController::ViewWillBeShown() {
  ZORToastController::ViewWillBeShown();
  ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::newGoalsNotify);
}

void ZORNewGoalToastController::ViewWasShown() {
  ZORToastController::ViewWasShown();
  currentElementAsNewGoal()->StartAnimatingAfterDelay();
}

void ZORNewGoalToastController::HandleScreenSizeChanged(const ZORLayout& currentLayout) {
  ZORToastController::HandleScreenSizeChanged(currentLayout);
  currentElementAsNewGoal()->CleanUpAnimations();
}

}  // namespace ZOR
