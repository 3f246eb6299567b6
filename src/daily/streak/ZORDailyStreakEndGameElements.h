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

// The parts of the celebration of a daily streak. The player may win a medal and a freeze, which saves the streak on a
// missed day; both fly with the timing given here.
class ZORDailyStreakEndGameElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::Label> dayStreakText;
  engine::Ref<engine::Label> previousStreakNumber;
  engine::Ref<engine::Label> newStreakNumber;
  engine::Ref<engine::ClipPlayer> dailyStreakEndGameRewardAnimation;
  engine::Ref<ZORDailyStreakCalendar> dailyStreakCalendar;
  engine::Ref<engine::RectTransform> dailyStreakMedal;  // flies to the experience bar
  engine::Ref<engine::CanvasGroup> freezeAward;         // hidden until the player wins a streak freeze
  engine::Ref<engine::SceneObject> celebrationObject;   // confetti for special days
  engine::Ref<engine::SceneObject> parentDailyStreakBodyTextfield;
  engine::Ref<engine::Label> dailyStreakBodyTextfield;

  // A streak freeze that the player has won grows out of the gift, moves down, then flies up to the streak in the
  // experience bar, where it shrinks and fades. Each movement has its own delay.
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

  // Whether the medal flies into the experience bar at the end of the celebration.
  bool useDunkingAnimation = false;
  float medalToProgressBarDuration = 1.0f;
  engine::Curve medalPositionCurve;        // the share of the way that the medal has flown
  engine::Curve medalPositionOffsetCurve;  // how far the medal's way bends to the side
  engine::Curve medalScaleCurve;
  float medalPositionOffsetValue = 300.0f;
  float postDunkDelay = 0.5f;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
