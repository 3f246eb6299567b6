#pragma once

#include <cstdint>
#include <vector>

#include "engine/assets/Asset.h"

namespace ZOR {

// Experience for opening the game day after day.
class ZORDailyLoginBonusData final : public engine::Definition {
 public:
  std::vector<uint32_t> dailyExperiencePointBonuses;

  // The last bonus of the list counts for all later days, too.
  uint32_t GetBonusExperienceForDaysLoggedIn(int32_t argDaysInARow) const;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
