#pragma once

#include "tween/ZORColorTweener.h"

namespace engine {
class Graphic;
}  // namespace engine

namespace ZOR {

// Changes the colour of an image, a label or another graphic of a canvas.
class ZAVUIGraphicColorTweener final
    : public ZORTargetTweener<ZAVUIGraphicColorTweener, ZORColorTweener, engine::Graphic> {
 public:
  using ZORTargetTweener::ZORTargetTweener;
  void CleanupTweenForReuse() override;

 protected:
  void Write(engine::Graphic& target, engine::Color value) override;
};

}  // namespace ZOR
