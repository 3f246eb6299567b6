#include "ui/framework/views/ZORSafeAreaSides.h"

#include <algorithm>

#include "foundation/ZORUtil.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

ZORSafeAreaInsets ZORSafeAreaInsets::OfScreen() {
  return Between(engine::Rect::FromCorners({}, ZAVUIManagerBase::GetCanvasSize()), ZORUtil::GetSafeAreaInUISpace());
}

ZORSafeAreaInsets ZORSafeAreaInsets::Between(const engine::Rect& rectangle, const engine::Rect& inside) {
  return {.left = std::max(0.0f, inside.x - rectangle.x),
          .bottom = std::max(0.0f, inside.y - rectangle.y),
          .right = std::max(0.0f, rectangle.xMax() - inside.xMax()),
          .top = std::max(0.0f, rectangle.yMax() - inside.yMax())};
}

ZORSafeAreaInsets ZORSafeAreaInsets::On(ZORSafeAreaSides sides, ZORSafeAreaSides inverted) const {
  const auto pick = [&](float inset, ZORSafeAreaSides side) {
    return !HasFlag(sides, side) ? 0.0f : HasFlag(inverted, side) ? -inset : inset;
  };
  return {.left = pick(left, ZORSafeAreaSides::Left),
          .bottom = pick(bottom, ZORSafeAreaSides::Bottom),
          .right = pick(right, ZORSafeAreaSides::Right),
          .top = pick(top, ZORSafeAreaSides::Top)};
}

}  // namespace ZOR
