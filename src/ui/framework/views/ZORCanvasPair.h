#pragma once

#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasScaler.h"
#include "foundation/ZORTuple.h"

namespace ZOR {

// A canvas scaler that can be updated at once instead of in the next frame.
class ZORCanvasScaler : public engine::CanvasScaler {
 public:
  void ForceUpdate() { UpdateScale(); }
};

using ZORCanvasPair = ZORTuple<engine::Ref<engine::Canvas>, engine::Ref<ZORCanvasScaler>>;

}  // namespace ZOR
