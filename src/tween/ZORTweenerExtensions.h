#pragma once

#include "tween/ZORTweenerBase.h"

namespace engine {
class CanvasGroup;
class Graphic;
}  // namespace engine

namespace ZOR::ZORTweenerExtensions {

// Fades to an alpha, or sets it at once when it isn't animated or the duration is 0. The completion is called either
// way, but not without a target.
void FadeTo(engine::Ref<engine::CanvasGroup> argTarget, float argToAlpha, bool animate = true,
            ZORTweenTiming timing = {.duration = 0.0f});
void FadeTo(engine::Ref<engine::Graphic> argTarget, float argToAlpha, bool animate = true,
            ZORTweenTiming timing = {.duration = 0.0f});

}  // namespace ZOR::ZORTweenerExtensions
