#pragma once

#include "winning/ZORVictoryAnimation.h"

namespace ZOR {

// The words of a quick victory, which stay on the screen while the cards celebrate below or beside them.
class ZORQuickVictoryAnimation final : public ZORVictoryAnimation {
 public:
  // The place from which experience flies into the bar.
  engine::Ref<engine::Transform> particleSpawnPos() const { return _particleSpawnPos; }
  // How many seconds the words of the victory stay on the screen.
  float outroTimerDuration() const { return _outroTimerDuration; }
  void SetHeaderActive(bool active);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Transform> _particleSpawnPos;
  engine::Ref<engine::RectTransform> headerRootRectTransform;
  float _outroTimerDuration = 3.5f;
};

}  // namespace ZOR
