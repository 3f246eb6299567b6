#include "goals/progression/ZORDailyLoginBonusData.h"

#include <algorithm>

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"

namespace ZOR {

ENGINE_DEFINITION(ZORDailyLoginBonusData)

void ZORDailyLoginBonusData::Fields(engine::FieldVisitor& fields) {
  fields("dailyExperiencePointBonuses", dailyExperiencePointBonuses);
}

uint32_t ZORDailyLoginBonusData::GetBonusExperienceForDaysLoggedIn(int32_t argDaysInARow) const {
  if (dailyExperiencePointBonuses.empty()) return 0;
  const auto last = static_cast<int32_t>(dailyExperiencePointBonuses.size()) - 1;
  return dailyExperiencePointBonuses[static_cast<size_t>(std::clamp(argDaysInARow, 0, last))];
}

}  // namespace ZOR
