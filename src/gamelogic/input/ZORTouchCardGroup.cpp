#include "gamelogic/input/ZORTouchCardGroup.h"

namespace ZOR {
engine::Ref<ZORCardStack> ZORTouchCardGroup::sourceStack() const {
  return {};
}
engine::Rect ZORTouchCardGroup::GetHitRect() const {
  return {};
}
std::string ZORTouchCardGroup::ToString() const {
  return {};
}
void ZORTouchCardGroup::SetDragPositions(glm::vec3 touchWorldPos) {}
void ZORTouchCardGroup::OffsetDragPositions(const std::vector<glm::vec3>& offsets) {}
void ZORTouchCardGroup::MoveDraggedCards(glm::vec3 currTouchWorldPos) {}
}  // namespace ZOR
