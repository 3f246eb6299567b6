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

// The small flame with the streak's number, in the bar of levels and on the results. In the play menu it opens the
// streak's own screen.
class ZORDailyStreakUITracker final : public engine::Component {
 public:
  // Without earned states the flame always burns.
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
  engine::Ref<engine::Button> dailyStreakBtn;  // missing where it leads nowhere
  engine::Ref<engine::ParticleSystem> awardParticles;
  engine::Ref<engine::RectTransform> _badgeContainer;
};

}  // namespace ZOR
