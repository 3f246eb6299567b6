#pragma once

#include "tween/ZORTweenerBase.h"

namespace engine {
class CanvasGroup;
class Graphic;
}  // namespace engine

// This game doesn't use the functions.
namespace ZOR::ZORTweenerExtensions {

// Fades to an alpha. Without `animate` or a duration, the alpha is set at once. The timing's callback runs in both
// cases, but not when the target is missing.
void FadeTo(engine::Ref<engine::CanvasGroup> argTarget, float argToAlpha, bool animate = true,
            const ZORTweenTiming& timing = {});
void FadeTo(engine::Ref<engine::Graphic> argTarget, float argToAlpha, bool animate = true,
            const ZORTweenTiming& timing = {});

}  // namespace ZOR::ZORTweenerExtensions
