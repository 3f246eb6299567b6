#include "goals/screens/ZORGoalsElements.h"

#include <cmath>

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "foundation/ScrollRectExtensions.h"
#include "goals/screens/ZORGoalCell.h"
#include "goals/screens/ZORGoalView.h"
#include "tween/ZAVUIGraphicColorTweener.h"
#include "tween/ZORAnchoredPositionTweener.h"
#include "tween/ZORGenericTweener.h"
#include "tween/ZORScaleTweener.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"

namespace ZOR {

namespace {

using enum ZORTweenerBaseTweenEasing;

constexpr float SCROLL_SECONDS = 0.25f;
constexpr float SECONDS_BETWEEN_PULSES = 0.16f;
constexpr float PULSE_DELAY = 0.083f;
constexpr float BONUS_TURNS_AFTER = 0.66f;
constexpr float BONUS_GLOWS_AFTER = 0.916f;
constexpr float BONUS_FADE_SECONDS = 1.083f;
constexpr float PRIZE_ELASTICITY = 2.0f;
// The colours of the glow behind the bonus: at first, and when the glow has faded.
constexpr engine::Color LIGHT{0.76f, 1.0f, 0.9f}, CLEAR{0.76f, 1.0f, 0.9f, 0.0f};

void End(std::shared_ptr<ZORTweenerBase>& tween) {
  if (const auto running = std::exchange(tween, nullptr)) running->Remove(true, false);
}

}  // namespace

ENGINE_COMPONENT(ZORGoalsElements)

void ZORGoalsElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("textCountdownTimer", textCountdownTimer);
  fields.Needs("goalCells", goalCells);
  fields.Needs("bonusCell", bonusCell);
  fields("bonusAmountTexts", bonusAmountTexts);
  fields.Needs("bonusCoinIconTransform", bonusCoinIconTransform);
  fields.Needs("goalViews", goalViews);
  fields.Needs("buttonDone", buttonDone);
  fields("infoButton", infoButton);
  fields("buttonNewGoals", buttonNewGoals);
  fields.Needs("goalScrollRect", goalScrollRect);
  fields.Needs("bonusIncompleteBackground", bonusIncompleteBackground);
  fields.Needs("goalProgressBarBackground", goalProgressBarBackground);
  fields("bonusCompleteTimerTextAndProgressBarColor", bonusCompleteTimerTextAndProgressBarColor);
  fields.Needs("heading", heading);
  fields("prize", prize);
  fields("prizeBesideOpenGoal", prizeBesideOpenGoal);
  fields("radialGlows", radialGlows);
  fields("starGlows", starGlows);
}

void ZORGoalsElements::SetAllButtonsInteractable(bool interactable) {
  GetComponent<engine::CanvasGroup>()->interactable(interactable);
  goalScrollRect->vertical(interactable);
}

void ZORGoalsElements::ScrollToGoalAtIndex(int32_t index, const engine::Callback<>& onCompleted) {
  if (const auto last = std::exchange(scrollTweener, nullptr)) last->Remove(true, true);
  const auto content = goalScrollRect->content();
  const glm::vec2 from = content->anchoredPosition();
  const glm::vec2 to = ScrollRectExtensions::AutoPositionToItem(
      *goalScrollRect, *goalViews.at(static_cast<size_t>(index))->rectTransform(),
      {.aim = ScrollRectExtensions::Aim::Center});
  if (glm::vec2 way = to - from; way.x * way.x + way.y * way.y < 1.0f) return onCompleted();
  content->anchoredPosition(from);
  scrollTweener = engine::Make<ZORAnchoredPositionTweener>(
      from, to, content,
      ZORTweenTiming{.duration = SCROLL_SECONDS, .easing = IOSEaseInOut, .onComplete = {this, [this, onCompleted] {
                                                                                          scrollTweener = nullptr;
                                                                                          onCompleted();
                                                                                        }}});
  scrollTweener->Start();
}

void ZORGoalsElements::MakeRoomForBar(float share) {
  heading->alpha(1.0f - share);
}

void ZORGoalsElements::PlacePrize() {
  if (!prize) return;
  if (!prizePlace) prizePlace = prize->anchoredPosition();
  const glm::vec2 place = glm::mix(*prizePlace, prizeBesideOpenGoal, goalViews.back()->openShare());
  if (place != prize->anchoredPosition()) prize->anchoredPosition(place);
}

void ZORGoalsElements::SetBonusAchieved(bool isAchieved) {
  if (bonusCell->isDone() == isAchieved) return;
  bonusCell->SetDone(isAchieved);
  End(bonusColorTweener);
  ShowBonusColors(isAchieved ? 1.0f : 0.0f);
}

void ZORGoalsElements::FadeBonusTo(bool isAchieved) {
  if (bonusCell->isDone() == isAchieved) return;
  bonusCell->FadeTo(isAchieved, BONUS_FADE_SECONDS);
  End(bonusColorTweener);
  const auto show = [this, from = bonusShare, to = isAchieved ? 1.0f : 0.0f](float factor) {
    ShowBonusColors(std::lerp(from, to, factor));
  };
  bonusColorTweener =
      engine::Make<ZORGenericTweener>(ZORGenericTweener::PerformTweenFunction(this, show),
                                      ZORTweenTiming{.duration = BONUS_FADE_SECONDS, .easing = IOSEaseInOut});
  bonusColorTweener->Start();
}

void ZORGoalsElements::ShowBonusColors(float share) {
  if (!bonusIncompleteTimerTextColor) {
    bonusIncompleteTimerTextColor = textCountdownTimer->color();
    goalProgressBarBackgroundColor = goalProgressBarBackground->color();
  }
  bonusShare = share;
  const engine::Color& reached = bonusCompleteTimerTextAndProgressBarColor;
  textCountdownTimer->color(engine::Mix(*bonusIncompleteTimerTextColor, reached, share));
  goalProgressBarBackground->color(engine::Mix(goalProgressBarBackgroundColor, reached, share));
  bonusIncompleteBackground->alpha(1.0f - share);
  if (!prize) return;
  prize->object()->SetActive(share > 0.0f);
  prize->localScale(glm::vec3(ZORTweenerBase::ElasticOut(share, PRIZE_ELASTICITY)));
}

void ZORGoalsElements::AnimateBonusAchieved() {
  StopAnimations();
  float delay = 0.0f;
  for (size_t i = 0; i < goalCells.size(); ++i, delay += SECONDS_BETWEEN_PULSES) {
    AnimateGlowFX(i, 0.5f, delay);
    goalCells[i]->PulseAfter(delay + PULSE_DELAY);
  }
  AnimateGlowFX(goalCells.size(), 0.66f, BONUS_GLOWS_AFTER);
  Play(engine::Make<ZORGenericTweener>(BONUS_TURNS_AFTER, engine::Callback<>(this, [this] { FadeBonusTo(true); })));
  ZORCoreAudioHooks::instance()->goalBonus.Play();
}

void ZORGoalsElements::AnimateGlowFX(size_t index, float seconds, float delay) {
  if (index >= radialGlows.size() || index >= starGlows.size()) return;
  const float whole = 2.0f * seconds, fadeDelay = delay + 0.16f * whole;
  Flash(radialGlows[index], 1.0f, 6.0f, 0.33f * whole, 0.16f * whole, delay, fadeDelay);
  Flash(starGlows[index], 0.0f, 4.0f, 0.5f * whole, 0.33f * whole, delay, fadeDelay);
}

void ZORGoalsElements::Flash(const engine::Ref<engine::Graphic>& glow, float from, float to, float growth, float fade,
                             float delay, float fadeDelay) {
  const auto grow =
      engine::Make<ZORScaleTweener>(glm::vec3(from, from, 1.0f), glm::vec3(to, to, 1.0f), glow->transform(), false,
                                    ZORTweenTiming{.duration = growth, .delay = delay, .easing = IOSEaseInOut});
  grow->onTweenBegan += {this, [glow] {
                           glow->color(LIGHT);
                           glow->object()->SetActive(true);
                         }};
  Play(grow);
  Play(engine::Make<ZAVUIGraphicColorTweener>(
      LIGHT, CLEAR, glow,
      ZORTweenTiming{.duration = fade,
                     .delay = fadeDelay,
                     .easing = IOSEaseInOut,
                     .onComplete = {this, [glow] { glow->object()->SetActive(false); }}}));
}

void ZORGoalsElements::Play(std::shared_ptr<ZORTweenerBase> tween) {
  tween->Start();
  bonusTweeners.push_back(std::move(tween));
}

void ZORGoalsElements::StopAnimations() {
  End(scrollTweener);
  End(bonusColorTweener);
  for (auto& tween : std::exchange(bonusTweeners, {})) End(tween);
  for (const auto* glows : {&radialGlows, &starGlows}) {
    for (const auto& glow : *glows) glow->object()->SetActive(false);
  }
  for (const auto& view : goalViews) view->StopAnimations();
  for (const auto& cell : goalCells) cell->StopAnimation();
  bonusCell->StopAnimation();
}

}  // namespace ZOR
