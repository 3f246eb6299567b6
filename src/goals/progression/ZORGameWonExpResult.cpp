#include "goals/progression/ZORGameWonExpResult.h"

#include <algorithm>

namespace ZOR {

uint32_t ZORGameWonExpResult::GetTotalExpApplied() const {
  uint32_t total = baseExpAdded;
  for (const Bonus& bonus : bonusesApplied) total += bonus.exp;
  return total;
}

ZORGameWonExpResult::BonusType ZORGameWonExpResult::GetPriorityBonusType() const {
  BonusType greatest = BonusType::None;
  for (const Bonus& bonus : bonusesApplied) greatest = std::max(greatest, bonus.type);
  return greatest;
}

bool ZORGameWonExpResult::HasBonusType(BonusType argType) const {
  return std::ranges::find(bonusesApplied, argType, &Bonus::type) != bonusesApplied.end();
}

}  // namespace ZOR
