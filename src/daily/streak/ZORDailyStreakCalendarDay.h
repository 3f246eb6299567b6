#pragma once

#include <array>
#include <memory>

#include "daily/streak/ZORStreakWeek.h"
#include "engine/core/Callback.h"
#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"

namespace engine {
class CanvasGroup;
class ClipPlayer;
class Label;
class ParticleSystem;
class SceneObject;
}  // namespace engine

namespace ZOR {

class ZORTweenerBase;

// One day of the week strip. It goes from one state to another by fading, also out of the middle of a fade.
class ZORDailyStreakCalendarDay final : public engine::Component {
 public:
  enum class Change : uint8_t { AtOnce, Animated };

  StreakDayState currentState() const { return _currentState; }
  void SetState(StreakDayState argState, Change change, const engine::Callback<>& argOnComplete = nullptr);
  void SetIsToday(bool isToday);
  void StartConfettiParticles();
  // Opens the gift; missing where the day has no clip for it.
  engine::Ref<engine::ClipPlayer> giftBoxAnimation() const { return _giftBoxAnimation; }

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::CanvasGroup> checkMarkCanvas;
  engine::Ref<engine::CanvasGroup> iceCubeCanvas;
  engine::Ref<engine::CanvasGroup> giftBoxCanvas;
  engine::Ref<engine::CanvasGroup> boxBackground;
  float fadeDuration = 0.5f;
  engine::Ref<engine::ParticleSystem> confetti;
  engine::Ref<engine::ClipPlayer> _giftBoxAnimation;
  engine::Ref<engine::Label> dayName;
  engine::Ref<engine::SceneObject> todayMark;
  engine::Color dayNameColor;
  engine::Color todayNameColor;

  StreakDayState _currentState = StreakDayState::Empty;
  std::array<std::shared_ptr<ZORTweenerBase>, 4> fades;
};

}  // namespace ZOR
