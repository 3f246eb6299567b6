#include "ui/framework/views/ZORAspectRatioScaler.h"

#include <algorithm>

#include "engine/scene/RectTransform.h"

namespace ZOR {

ENGINE_COMPONENT(ZORAspectRatioScaler)

void ZORAspectRatioScaler::ForceRecalculate() {
  if (!rectTransform()) return;
  ourSize = glm::max(glm::abs(rectTransform()->size()), glm::vec2(1.0f));
  parentSize = {};
  OnFrame();
}

void ZORAspectRatioScaler::OnFrame() {
  const engine::Ref<engine::Transform> above = transform()->parent();
  const engine::Ref<engine::RectTransform> parent = above ? above->rectTransform() : nullptr;
  if (!parent || !rectTransform() || parent->size() == parentSize) return;
  parentSize = parent->size();
  const glm::vec2 scale = parentSize / ourSize;
  transform()->localScale({glm::vec2(std::min(scale.x, scale.y)), 1.0f});
}

}  // namespace ZOR
