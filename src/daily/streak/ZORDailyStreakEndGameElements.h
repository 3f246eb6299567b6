#pragma once

#include <glm/vec3.hpp>

#include "engine/animation/Curve.h"
#include "tween/ZORTweenerBaseEnums.h"
#include "ui/framework/views/ZORMultiLayoutElementBase.h"

namespace engine {
class CanvasGroup;
class ClipPlayer;
class Label;
class SceneObject;
}  // namespace engine

namespace ZOR {

class ZORDailyStreakCalendar;

// The widgets of the celebration, and how its freeze and its flame fly.
class ZORDailyStreakEndGameElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::Label> dayStreakText;
  engine::Ref<engine::Label> previousStreakNumber;
  engine::Ref<engine::Label> newStreakNumber;
  engine::Ref<engine::ClipPlayer> dailyStreakEndGameRewardAnimation;
  engine::Ref<ZORDailyStreakCalendar> dailyStreakCalendar;
  engine::Ref<engine::RectTransform> dailyStreakMedal;  // flies to the bar
  engine::Ref<engine::CanvasGroup> freezeAward;         // hidden until one is earned
  engine::Ref<engine::SceneObject> celebrationObject;   // for more than an ordinary day
  engine::Ref<engine::SceneObject> parentDailyStreakBodyTextfield;
  engine::Ref<engine::Label> dailyStreakBodyTextfield;

  // The freeze grows out of its gift, comes forward to a place of the screen and goes on to the streak in the bar,
  // where it shrinks and fades. Each has a delay of its own.
  glm::vec3 scaleUpEnd{1.0f};
  float scaleUpDelay = 0.0f;
  float scaleUpDuration = 0.0f;
  engine::Curve scaleUpCurve;
  float positionDownTweenDuration = 0.0f;
  float positionDownTweenDelay = 0.0f;
  engine::Ref<engine::RectTransform> downPosition;
  ZORTweenerBaseTweenEasing positionDownEasing = ZORTweenerBaseTweenEasing::Linear;
  float positionUpTweenDuration = 0.0f;
  float positionUpTweenDelay = 0.0f;
  ZORTweenerBaseTweenEasing positionUpEasing = ZORTweenerBaseTweenEasing::Linear;
  float scaleDownDuration = 0.0f;
  float scaleDownDelay = 0.0f;
  glm::vec3 scaleDownScale{1.0f};
  float fadeOutDuration = 0.0f;
  float fadeOutDelay = 0.0f;

  // Whether the flame flies into the bar, too, at the end of the celebration.
  bool useDunkingAnimation = false;
  float medalToProgressBarDuration = 1.0f;
  engine::Curve medalPositionCurve;        // how far it is on its way
  engine::Curve medalPositionOffsetCurve;  // how far the way bends to the side
  engine::Curve medalScaleCurve;
  float medalPositionOffsetValue = 300.0f;
  float postDunkDelay = 0.5f;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
