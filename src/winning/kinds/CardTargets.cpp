#include "winning/kinds/CardTargets.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Transform.h"

namespace ZOR {

void CardTargets::Vanish(const Target& card) {
  card->destination->localScale(glm::vec3(0.0f));
}

bool CardTargets::HasVanished(const Target& card) {
  return card->destination->localScale().x == 0.0f;
}

bool CardTargets::HaveAllVanished() const {
  return std::all_of(_cards.begin(), _cards.end(), HasVanished);
}

bool CardTargets::Hit(size_t row, float x, float reach) const {
  for (size_t i = row * _columns; i < std::min((row + 1) * _columns, _cards.size()); ++i) {
    if (HasVanished(_cards[i]) || std::abs(_cards[i]->destination->position().x - x) >= reach) continue;
    Vanish(_cards[i]);
    return true;
  }
  return false;
}

}  // namespace ZOR
