#pragma once

#include "winning/ZORVictoryAnimation.h"

namespace ZOR {

// The short form: words that stay while the cards celebrate. These play below them, and on a wide screen, which has
// little height to give, beside them.
class ZORQuickVictoryAnimation final : public ZORVictoryAnimation {
 public:
  static bool StandsBesideCards();
  // Takes its place on the screen as it is now.
  void Place();

  // Where experience flies from.
  engine::Ref<engine::Transform> particleSpawnPos() const { return _particleSpawnPos; }
  // Seconds that it stays.
  float outroTimerDuration() const { return _outroTimerDuration; }
  void SetHeaderActive(bool active);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Transform> _particleSpawnPos;
  engine::Ref<engine::RectTransform> headerRootRectTransform;
  engine::Ref<engine::RectTransform> canvasSquare;  // has the words
  // Where that can stand. What lies in one of them shows only there.
  engine::Ref<engine::RectTransform> portraitPosition;
  engine::Ref<engine::RectTransform> landscapePosition;
  float _outroTimerDuration = 3.5f;
};

}  // namespace ZOR
