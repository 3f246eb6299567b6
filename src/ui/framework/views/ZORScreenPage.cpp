#include "ui/framework/views/ZORScreenPage.h"

#include <algorithm>

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"

namespace ZOR {

ENGINE_COMPONENT(ZORScreenPage)

void ZORScreenPage::OnEnable() {
  room = {};
  OnFrame();
}

void ZORScreenPage::OnFrame() {
  const glm::vec2 parent = transform()->parent()->rectTransform()->size();
  if (parent == room) return;
  room = parent;
  const float scale = std::min({1.0f, room.x / smallest.x, room.y / smallest.y});
  rectTransform()->SetSize(glm::min(room / scale, largest));
  transform()->localScale({scale, scale, 1.0f});
}

void ZORScreenPage::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("smallest", smallest);
  fields("largest", largest);
}

}  // namespace ZOR
