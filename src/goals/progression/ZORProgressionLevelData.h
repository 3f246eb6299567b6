#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

#include "engine/assets/Asset.h"
#include "goals/progression/ZORGameWonExpResult.h"

namespace ZOR {

// How much experience the levels cost, and how much a win brings.
class ZORProgressionLevelData final : public engine::Definition {
 public:
  // No player can reach this level, not even in decades.
  static constexpr uint32_t UNREACHABLE_LEVEL = 100'000;

  uint32_t expEarnedOnGameWon = 0;
  uint32_t firstWinOfTheDayExpBonus = 100;
  uint32_t fifthWinOfTheDayExpBonus = 100;
  uint32_t tenthWinOfTheDayExpBonus = 100;
  // The cost of each level, from level 0 on: the experience between the level before and this one. Levels beyond the
  // end of the list cost as much as the last one in it.
  std::vector<uint32_t> levelData = {0};
  uint32_t significantLevelUpInterval = 50;  // levels divisible by this number are celebrated more

  // Write a new table. ClearLevelData makes levels that cost nothing, and AddNewLevel sets the cost of one level.
  void ClearLevelData(uint32_t argNumLevels) { levelData.assign(std::max(argNumLevels, 1u), 0); }
  void AddNewLevel(uint32_t argLevel, uint32_t argExperience) { levelData.at(argLevel) = argExperience; }

  // The experience that a player needs to get from the level before to this one.
  uint32_t GetExperiencePointsNeededForLevel(uint32_t argLevel) const;
  // The experience that a new player needs to reach this level.
  uint32_t GetTotalExperiencePointsNeededForLevel(uint32_t argLevel) const;
  uint32_t GetExpEarnedOnGameWon() const { return expEarnedOnGameWon; }
  // 0 for bonuses that aren't for the first, fifth or tenth win of the day.
  uint32_t GetNthWinOfTheDayBonusXp(ZORGameWonExpBonusType argBonus) const;
  uint32_t GetSignificantLevelUpInterval() const { return significantLevelUpInterval; }

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
