#include "gamelogic/input/ZORTouchCardGroup.h"

#include <algorithm>

#include "cards/ZORCard.h"
#include "cards/ZORCardStack.h"
#include "engine/scene/Transform.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

engine::Ref<ZORCardStack> ZORTouchCardGroup::sourceStack() const {
  return cards.empty() ? nullptr : cards.front()->myStack();
}

engine::Rect ZORTouchCardGroup::GetHitRect() const {
  if (cards.empty()) return {};
  engine::Rect rect = cards.front()->GetHitRect();
  for (const auto& card : cards) ZORUtil::ExpandRectToContainRect(rect, card->GetHitRect());
  return rect;
}

std::string ZORTouchCardGroup::ToString() const {
  std::string text = "ZORTouchCardGroup, cards = ";
  for (const auto& card : cards) text += card->ToString() + " ";
  return text;
}

void ZORTouchCardGroup::SetDragPositions(glm::vec3 touchWorldPos) {
  dragPositions.clear();
  for (const auto& card : cards) dragPositions.push_back(touchWorldPos - card->transform()->localPosition());
}

void ZORTouchCardGroup::OffsetDragPositions(const std::vector<glm::vec3>& offsets) {
  for (size_t i = 0; i < std::min(offsets.size(), dragPositions.size()); ++i) dragPositions[i] += offsets[i];
}

void ZORTouchCardGroup::MoveDraggedCards(glm::vec3 currTouchWorldPos) {
  for (size_t i = 0; i < dragPositions.size(); ++i) {
    const auto transform = cards[i]->transform();
    const glm::vec3 position = currTouchWorldPos - dragPositions[i];
    transform->localPosition({position.x, position.y, transform->localPosition().z});
  }
}

}  // namespace ZOR
