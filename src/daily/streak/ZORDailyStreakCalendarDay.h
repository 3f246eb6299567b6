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

// One day in the streak's week. The day fades from one state to the next, even if another fade isn't over yet.
class ZORDailyStreakCalendarDay final : public engine::Component {
 public:
  enum class Change : uint8_t { AtOnce, Animated };

  StreakDayState currentState() const { return _currentState; }
  void SetState(StreakDayState argState, Change change, const engine::Callback<>& argOnComplete = nullptr);
  void SetIsToday(bool isToday);
  void StartConfettiParticles();
  // The animation that opens the gift. Null if the day has none.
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
