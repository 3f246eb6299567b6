#include "tween/ZORCanvasGroupAlphaTweener.h"

#include "engine/ui/CanvasGroup.h"

namespace ZOR {

void ZORCanvasGroupAlphaTweener::Write(engine::CanvasGroup& target, float value) {
  target.alpha(value);
}

}  // namespace ZOR
