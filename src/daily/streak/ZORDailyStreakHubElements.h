#pragma once

#include <glm/vec3.hpp>

#include "engine/animation/Curve.h"
#include "tween/ZORTweenerBaseEnums.h"
#include "ui/framework/views/ZORMultiLayoutElementBase.h"

namespace engine {
class Label;
class SceneObject;
}  // namespace engine

namespace ZOR {

class ZORButton;
class ZORDailyStreakCalendar;

// The parts of the streak's screen, and the timing of the animation in which a freeze saves the streak.
class ZORDailyStreakHubElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::Label> dailyStreakNumNotEarned;
  engine::Ref<engine::Label> dailyStreakNumEarned;
  engine::Ref<engine::SceneObject> dailyStreakNotEarned;
  engine::Ref<engine::SceneObject> dailyStreakEarned;
  engine::Ref<ZORButton> closeBtn;
  engine::Ref<engine::Label> textDayStreak;
  engine::Ref<ZORDailyStreakCalendar> dailyStreakCalendar;
  engine::Ref<engine::Label> freezesUsed;  // the number of freezes that the player has
  engine::Ref<engine::Label> nextEarnedFreeze;
  engine::Ref<engine::SceneObject> freezeIconObject;  // stays in place while a copy flies to the missed day

  // The icon of the freeze grows, flies to the missed day in the calendar, shrinks and fades. Each movement has its own
  // delay.
  glm::vec3 scaleUpScale{1.35f, 1.35f, 1.0f};
  float scaleUpDelay = 0.0f;
  float scaleUpDuration = 0.3f;
  engine::Curve scaleUpCurve;
  float toPositionYOffset = -50.0f;
  float positionTweenDuration = 0.35f;
  float positionTweenDelay = 0.35f;
  ZORTweenerBaseTweenEasing positionEasing = ZORTweenerBaseTweenEasing::SineInOut;
  float fadeOutDuration = 0.5f;
  float fadeOutDelay = 0.8f;
  float scaleDownDuration = 0.5f;
  float scaleDownDelay = 0.15f;
  glm::vec3 scaleDownScale{0.6f, 0.6f, 1.0f};
  // When a freeze saves the player's streak, the number of freezes pulses and goes down by one.
  float freezesUsedTextScale = 1.2f;
  float freezesUsedTextDuration = 0.3f;
  float freezesUsedTextDelay = 0.0f;
  ZORTweenerBaseTweenEasing freezesUsedTextEasing = ZORTweenerBaseTweenEasing::SineInOut;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
