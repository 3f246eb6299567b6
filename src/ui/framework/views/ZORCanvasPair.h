#pragma once

#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasScaler.h"
#include "foundation/ZORTuple.h"

namespace ZOR {

// A scaler that can be told to fit its canvas at once.
class ZORCanvasScaler : public engine::CanvasScaler {
 public:
  void ForceUpdate() { UpdateScale(); }
};

using ZORCanvasPair = ZORTuple<engine::Ref<engine::Canvas>, engine::Ref<ZORCanvasScaler>>;

}  // namespace ZOR
