#pragma once

#include "tween/ZORTweenerBase.h"

namespace engine {
class CanvasGroup;
class Graphic;
}  // namespace engine

namespace ZOR::ZORTweenerExtensions {

// Fades to an alpha, or sets it at once when it isn't animated or no duration is given. The completion is called either
// way, but not without a target.
void FadeTo(engine::Ref<engine::CanvasGroup> argTarget, float argToAlpha, bool animate = true,
            const ZORTweenTiming& timing = {});
void FadeTo(engine::Ref<engine::Graphic> argTarget, float argToAlpha, bool animate = true,
            const ZORTweenTiming& timing = {});

}  // namespace ZOR::ZORTweenerExtensions
