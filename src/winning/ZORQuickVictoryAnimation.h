#pragma once

#include "winning/ZORVictoryAnimation.h"

namespace ZOR {

// The short form: words that stay while the cards celebrate below or beside them.
class ZORQuickVictoryAnimation final : public ZORVictoryAnimation {
 public:
  // Where experience flies from.
  engine::Ref<engine::Transform> particleSpawnPos() const { return _particleSpawnPos; }
  // Seconds that it stays.
  float outroTimerDuration() const { return _outroTimerDuration; }
  void SetHeaderActive(bool active);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Transform> _particleSpawnPos;
  engine::Ref<engine::RectTransform> headerRootRectTransform;
  float _outroTimerDuration = 3.5f;
};

}  // namespace ZOR
