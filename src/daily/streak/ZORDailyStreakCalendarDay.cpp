#include "daily/streak/ZORDailyStreakCalendarDay.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"

namespace ZOR {

namespace {

// The opacity of each part, indexed by StreakDayState. An opened gift stays visible behind its check mark.
struct Look {
  float checkMark;
  float iceCube;
  float giftBox;
  float box;
};
constexpr Look LOOKS[] = {{0, 0, 0, 1}, {1, 0, 0, 1}, {0, 1, 0, 0}, {0, 0, 1, 0}, {1, 0, 1, 0}};

}  // namespace

ENGINE_COMPONENT(ZORDailyStreakCalendarDay)

void ZORDailyStreakCalendarDay::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("checkMarkCanvas", checkMarkCanvas);
  fields("iceCubeCanvas", iceCubeCanvas);
  fields("giftBoxCanvas", giftBoxCanvas);
  fields("boxBackground", boxBackground);
  fields("fadeDuration", fadeDuration);
  fields("confetti", confetti);
  fields("giftBoxAnimation", _giftBoxAnimation);
  fields("dayName", dayName);
  fields("todayMark", todayMark);
  fields("dayNameColor", dayNameColor);
  fields("todayNameColor", todayNameColor);
}

void ZORDailyStreakCalendarDay::SetState(StreakDayState argState, Change change,
                                         const engine::Callback<>& argOnComplete) {
  _currentState = argState;
  const Look& look = LOOKS[static_cast<size_t>(argState)];
  const std::pair<engine::Ref<engine::CanvasGroup>, float> parts[] = {{checkMarkCanvas, look.checkMark},
                                                                      {iceCubeCanvas, look.iceCube},
                                                                      {giftBoxCanvas, look.giftBox},
                                                                      {boxBackground, look.box}};
  for (size_t i = 0; i < fades.size(); ++i) {
    const auto& [part, alpha] = parts[i];
    if (fades[i]) std::exchange(fades[i], nullptr)->Remove(false, false);
    if (!part) continue;
    if (change == Change::AtOnce) {
      part->alpha(alpha);
    } else if (part->alpha() != alpha) {
      fades[i] = ZORCanvasGroupAlphaTweener::GetPooledTween(
          part->alpha(), alpha, part, {.duration = fadeDuration, .easing = ZORTweenerBaseTweenEasing::IOSEaseInOut});
      fades[i]->Start();
    }
  }
  // All parts fade equally long, so the first fade can report the end.
  for (const auto& fade : fades) {
    if (fade) return fade->SetOnTweenCompleted(argOnComplete);
  }
  argOnComplete();
}

void ZORDailyStreakCalendarDay::SetIsToday(bool isToday) {
  if (todayMark) todayMark->SetActive(isToday);
  if (dayName) dayName->color(isToday ? todayNameColor : dayNameColor);
}

void ZORDailyStreakCalendarDay::StartConfettiParticles() {
  if (confetti) confetti->Play();
}

}  // namespace ZOR
