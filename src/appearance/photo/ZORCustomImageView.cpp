#include "appearance/photo/ZORCustomImageView.h"

#include <glm/geometric.hpp>

#include "engine/device/Input.h"
#include "engine/scene/RectTransform.h"
#include "foundation/ZORUtil.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

ENGINE_COMPONENT(ZORCustomImageView)

void ZORCustomImageView::OnPointerDown(engine::PointerEvent&) {
  onDown();
}

void ZORCustomImageView::OnDrag(engine::PointerEvent& event) {
  const glm::vec2 size = ZAVUIManagerBase::instance()->UIToScreenSpace(rectTransform()->rect().size());
  if (engine::Input::touchCount() == 1) onPan(event.delta / size);
}

void ZORCustomImageView::OnFrame() {
  constexpr float kWheelLine = 0.08f;
  constexpr float kPinchedInch = 0.25f;
  const auto& touches = engine::Input::touches();
  if (touches.size() >= 2) {
    const glm::vec2 apart = touches[0].position - touches[1].position;
    const glm::vec2 before = apart - touches[0].deltaPosition + touches[1].deltaPosition;
    const float moved = glm::length(apart) - glm::length(before);
    if (moved != 0.0f) onScale(kPinchedInch * moved / ZORUtil::GetScreenDPI());
  } else if (const float lines = engine::Input::scrollDelta().y; lines != 0.0f) {
    onScale(lines * kWheelLine);
  }
}

}  // namespace ZOR
