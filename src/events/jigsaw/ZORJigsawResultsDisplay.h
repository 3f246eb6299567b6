#pragma once

#include "engine/scene/Component.h"
#include "ui/game/results/ZAVIResultsEventDisplay.h"

namespace ZOR {

// The jigsaw puzzle on the results screen.
class ZORJigsawResultsDisplay : public engine::Component, public virtual ZAVIResultsEventDisplay {
 public:
  virtual void SetPieceCount(int32_t argPieceCount) = 0;
  virtual bool IsButtonFlashing() const = 0;
  virtual void SetButtonFlashing(bool isFlashing) = 0;
};

}  // namespace ZOR
