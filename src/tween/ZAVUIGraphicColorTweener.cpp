#include "tween/ZAVUIGraphicColorTweener.h"

#include "engine/ui/Graphic.h"

namespace ZOR {

void ZAVUIGraphicColorTweener::CleanupTweenForReuse() {
  ZORTargetTweener::CleanupTweenForReuse();
  target(nullptr);
}

void ZAVUIGraphicColorTweener::Write(engine::Graphic& target, engine::Color value) {
  target.color(value);
}

}  // namespace ZOR
