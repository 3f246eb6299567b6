#pragma once

#include "events/minigames/ZORMiniGameMemory.h"

namespace ZOR {

// The memory game of Brain Training. Each pair brings a point for the event.
class ZORBrainTrainingMemory final : public ZORMiniGameMemory {
 public:
  using ZORMiniGameMemory::ZORMiniGameMemory;

  bool HasCollectedAllMiniGamePoints() const override;

 protected:
  void HandleMiniGameWon(ZOREventParameters argParameters = {}) override;
  ZOREventParameters GetMiniGameBaseRelatedAnalytics(ZOREventParameters argParameters) const override;
  std::shared_ptr<engine::Sprite> GetMemoryPointBrainImageSprite() const override;
  float GetMaxGameRectSizeRatio() const override { return 1.0f; }
};

}  // namespace ZOR
