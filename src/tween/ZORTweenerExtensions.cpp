#include "tween/ZORTweenerExtensions.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"
#include "foundation/DelegateExtensions.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "tween/ZORGenericTweener.h"

namespace ZOR {

namespace {

// Sets the alpha at once, unless it has to be animated. False when nothing was set.
template <class Target>
bool SetAtOnce(Target& target, float alpha, bool animate, const ZORTweenTiming& timing) {
  if (animate && timing.duration.value_or(0.0f) > 0.0f) return false;
  target.alpha(alpha);
  DelegateExtensions::InvokeNullCheck(timing.onComplete);
  return true;
}

}  // namespace

void ZORTweenerExtensions::FadeTo(engine::Ref<engine::CanvasGroup> argTarget, float argToAlpha, bool animate,
                                  const ZORTweenTiming& timing) {
  if (!argTarget || SetAtOnce(*argTarget, argToAlpha, animate, timing)) return;
  ZORCanvasGroupAlphaTweener::GetPooledTween(argTarget->alpha(), argToAlpha, argTarget, timing)->Start();
}

void ZORTweenerExtensions::FadeTo(engine::Ref<engine::Graphic> argTarget, float argToAlpha, bool animate,
                                  const ZORTweenTiming& timing) {
  if (!argTarget || SetAtOnce(*argTarget, argToAlpha, animate, timing)) return;
  // Starts from the present alpha in each update, so that other code may change it meanwhile.
  const auto fade = [argTarget, argToAlpha](float factor) {
    if (argTarget) argTarget->alpha(std::lerp(argTarget->alpha(), argToAlpha, std::clamp(factor, 0.0f, 1.0f)));
  };
  engine::Make<ZORGenericTweener>(ZORGenericTweener::PerformTweenFunction(fade), timing)->Start();
}

}  // namespace ZOR
