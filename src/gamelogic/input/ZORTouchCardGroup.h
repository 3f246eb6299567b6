#pragma once

#include <cstdint>
#include <glm/vec3.hpp>
#include <string>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/core/Ref.h"

namespace ZOR {

class ZORCard;
class ZORCardStack;

// The cards that a finger holds, from the lowest to the topmost. Empty if the finger holds no card.
class ZORTouchCardGroup {
 public:
  using Cards = std::vector<engine::Ref<ZORCard>>;

  ZORTouchCardGroup() = default;
  explicit ZORTouchCardGroup(engine::Ref<ZORCard> card) : cards{card} {}
  explicit ZORTouchCardGroup(Cards argCards) : cards(std::move(argCards)) {}

  Cards cards;

  bool empty() const { return cards.empty(); }
  // The stack from which the cards were taken.
  engine::Ref<ZORCardStack> sourceStack() const;
  engine::Ref<ZORCard> GetTopCard() const { return cards.empty() ? nullptr : cards.back(); }
  engine::Ref<ZORCard> GetBottomCard() const { return cards.empty() ? nullptr : cards.front(); }
  // The rectangle around all cards, in world coordinates.
  engine::Rect GetHitRect() const;
  std::string ToString() const;

  // These functions let the cards follow the finger. Each card keeps its distance from the finger.
  void SetDragPositions(glm::vec3 touchWorldPos);
  void OffsetDragPositions(const std::vector<glm::vec3>& offsets);
  void MoveDraggedCards(glm::vec3 currTouchWorldPos);

 private:
  std::vector<glm::vec3> dragPositions;
};

}  // namespace ZOR
