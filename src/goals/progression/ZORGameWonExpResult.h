#pragma once

#include <cstdint>
#include <vector>

#include "engine/core/Object.h"

namespace ZOR {

enum class ZORGameWonExpBonusType : int32_t {
  None = -1,
  XpEvent = 1,
  FirstWinOfTheDay = 2,
  FifthWinOfTheDay = 3,
  TenthWinOfTheDay = 4,
  XpBoost = 5,
  Count = 6,
};

// The experience that a win brought, with its bonuses.
class ZORGameWonExpResult : public engine::Object {
 public:
  using BonusType = ZORGameWonExpBonusType;
  struct Bonus {
    BonusType type;
    uint32_t exp;
  };

  uint32_t baseExpAdded;
  std::vector<Bonus> bonusesApplied;

  explicit ZORGameWonExpResult(uint32_t argBaseExpAdded, std::vector<Bonus> argBonusesApplied = {})
      : baseExpAdded(argBaseExpAdded), bonusesApplied(std::move(argBonusesApplied)) {}

  void AddBonus(BonusType argType, uint32_t argExp) { bonusesApplied.push_back({argType, argExp}); }
  uint32_t GetTotalExpApplied() const;
  // The bonus that matters most to the player, or None when there was no bonus.
  BonusType GetPriorityBonusType() const;
  // Whether there is a bonus that is worth a line of its own.
  bool HasExtraBonus() const { return IsPriorityBonus(GetPriorityBonusType()); }
  bool HasBonusType(BonusType argType) const;

  static constexpr bool IsPriorityBonus(BonusType argType) {
    return argType >= BonusType::FirstWinOfTheDay && argType <= BonusType::XpBoost;
  }
  static constexpr bool IsNthDayBonus(BonusType argType) {
    return argType >= BonusType::FirstWinOfTheDay && argType <= BonusType::TenthWinOfTheDay;
  }
};

}  // namespace ZOR
