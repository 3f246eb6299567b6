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

// The cards that a finger picked up, the lowest first. Empty when it holds none.
class ZORTouchCardGroup {
 public:
  using Cards = std::vector<engine::Ref<ZORCard>>;

  ZORTouchCardGroup() = default;
  explicit ZORTouchCardGroup(engine::Ref<ZORCard> card) : cards{card} {}
  explicit ZORTouchCardGroup(Cards argCards) : cards(std::move(argCards)) {}

  Cards cards;

  bool empty() const { return cards.empty(); }
  // Where they come from.
  engine::Ref<ZORCardStack> sourceStack() const;
  engine::Ref<ZORCard> GetTopCard() const { return cards.empty() ? nullptr : cards.back(); }
  engine::Ref<ZORCard> GetBottomCard() const { return cards.empty() ? nullptr : cards.front(); }
  // Round all of them, in the world.
  engine::Rect GetHitRect() const;
  std::string ToString() const;

  // While they are dragged, each keeps its distance from the finger.
  void SetDragPositions(glm::vec3 touchWorldPos);
  void OffsetDragPositions(const std::vector<glm::vec3>& offsets);
  void MoveDraggedCards(glm::vec3 currTouchWorldPos);

 private:
  std::vector<glm::vec3> dragPositions;
};

}  // namespace ZOR
