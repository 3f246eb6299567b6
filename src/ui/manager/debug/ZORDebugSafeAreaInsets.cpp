#include "ui/manager/debug/ZORDebugSafeAreaInsets.h"

#include "engine/render/Screen.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

engine::Rect ZORDebugSafeAreaInsets::GetCurrSafeAreaRect() const {
  const auto width = static_cast<float>(engine::Screen::width());
  const auto height = static_cast<float>(engine::Screen::height());
  if (!enabled) return {0.0f, 0.0f, width, height};
  const Insets& insets = ZAVUIManagerBase::isPortrait() ? portrait : landscape;
  const float x = insets.left * width, y = insets.bottom * height;
  return {x, y, width - insets.right * width - x, height - insets.top * height - y};
}

}  // namespace ZOR
