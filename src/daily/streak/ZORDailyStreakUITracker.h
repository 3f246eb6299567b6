#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Button;
class Label;
class ParticleSystem;
class RectTransform;
class SceneObject;
}  // namespace engine

namespace ZOR {

// The small flame with the length of the streak, in the experience bar and on the results. In the play menu, a tap on
// the flame opens the streak's screen.
class ZORDailyStreakUITracker final : public engine::Component {
 public:
  // The streak's picture is a flame. If the argument is false, the flame always burns, otherwise only after a win
  // today.
  void ConfigureUITracker(bool argShouldHandleEarnedStates);
  void PlayAwardParticles();
  void StopAwardParticles();
  engine::Ref<engine::RectTransform> badgeContainer() const { return _badgeContainer; }

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  void OnUITrackerButtonClicked();

  engine::Ref<engine::SceneObject> dailyStreakNotEarned;
  engine::Ref<engine::SceneObject> dailyStreakEarned;
  engine::Ref<engine::Label> dailyStreakNumNotEarned;
  engine::Ref<engine::Label> dailyStreakNumEarned;
  engine::Ref<engine::Button> dailyStreakBtn;  // null where a tap does nothing
  engine::Ref<engine::ParticleSystem> awardParticles;
  engine::Ref<engine::RectTransform> _badgeContainer;
};

}  // namespace ZOR
