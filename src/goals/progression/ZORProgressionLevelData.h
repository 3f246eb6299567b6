#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

#include "engine/assets/Asset.h"
#include "goals/progression/ZORGameWonExpResult.h"

namespace ZOR {

// What levels cost, and what wins bring.
class ZORProgressionLevelData final : public engine::Definition {
 public:
  // Nobody gets there by playing, not in decades.
  static constexpr uint32_t UNREACHABLE_LEVEL = 100'000;

  uint32_t expEarnedOnGameWon = 0;
  uint32_t firstWinOfTheDayExpBonus = 100;
  uint32_t fifthWinOfTheDayExpBonus = 100;
  uint32_t tenthWinOfTheDayExpBonus = 100;
  // The experience that leads to each level from the one below, from level 0 on. All later levels cost as much as the
  // last one here.
  std::vector<uint32_t> levelData = {0};
  uint32_t significantLevelUpInterval = 50;  // every so many levels one is celebrated more

  // For a table that is written anew: levels without a price, then what each costs.
  void ClearLevelData(uint32_t argNumLevels) { levelData.assign(std::max(argNumLevels, 1u), 0); }
  void AddNewLevel(uint32_t argLevel, uint32_t argExperience) { levelData.at(argLevel) = argExperience; }

  // From the level below.
  uint32_t GetExperiencePointsNeededForLevel(uint32_t argLevel) const;
  // From the very start.
  uint32_t GetTotalExperiencePointsNeededForLevel(uint32_t argLevel) const;
  uint32_t GetExpEarnedOnGameWon() const { return expEarnedOnGameWon; }
  // 0 for other bonuses.
  uint32_t GetNthWinOfTheDayBonusXp(ZORGameWonExpBonusType argBonus) const;
  uint32_t GetSignificantLevelUpInterval() const { return significantLevelUpInterval; }

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
