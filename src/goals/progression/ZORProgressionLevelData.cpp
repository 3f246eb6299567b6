#include "goals/progression/ZORProgressionLevelData.h"

#include <algorithm>
#include <numeric>

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"

namespace ZOR {

ENGINE_DEFINITION(ZORProgressionLevelData)

void ZORProgressionLevelData::Fields(engine::FieldVisitor& fields) {
  fields("expEarnedOnGameWon", expEarnedOnGameWon);
  fields("firstWinOfTheDayExpBonus", firstWinOfTheDayExpBonus);
  fields("fifthWinOfTheDayExpBonus", fifthWinOfTheDayExpBonus);
  fields("tenthWinOfTheDayExpBonus", tenthWinOfTheDayExpBonus);
  fields("levelData", levelData);
  fields("significantLevelUpInterval", significantLevelUpInterval);
}

uint32_t ZORProgressionLevelData::GetExperiencePointsNeededForLevel(uint32_t argLevel) const {
  return levelData[std::min<size_t>(argLevel, levelData.size() - 1)];
}

uint32_t ZORProgressionLevelData::GetTotalExperiencePointsNeededForLevel(uint32_t argLevel) const {
  const size_t numListed = std::min<size_t>(size_t{argLevel} + 1, levelData.size());
  const auto last = levelData.begin() + static_cast<std::ptrdiff_t>(numListed);
  const uint32_t listed = std::accumulate(levelData.begin(), last, 0u);
  return listed + static_cast<uint32_t>(size_t{argLevel} + 1 - numListed) * levelData.back();
}

uint32_t ZORProgressionLevelData::GetNthWinOfTheDayBonusXp(ZORGameWonExpBonusType argBonus) const {
  switch (argBonus) {
    case ZORGameWonExpBonusType::FirstWinOfTheDay:
      return firstWinOfTheDayExpBonus;
    case ZORGameWonExpBonusType::FifthWinOfTheDay:
      return fifthWinOfTheDayExpBonus;
    case ZORGameWonExpBonusType::TenthWinOfTheDay:
      return tenthWinOfTheDayExpBonus;
    default:
      return 0;
  }
}

}  // namespace ZOR
