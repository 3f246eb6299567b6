#pragma once

#include <string>

#include "engine/core/DateTime.h"
#include "engine/core/Ref.h"
#include "foundation/ZORRestoreSalt.h"

namespace ZOR {

class ZORDailyChallengesArchives;

// Restores crowns that a player has lost. Customer support sends the player a link for this.
class ZORDailyChallengesCrownRestore {
 public:
  static constexpr ZORRestoreSalt MD5_SALT{"DailyChallengeCrowns", 20};
  // The day of the first challenge ever.
  static engine::DateTime minDate() { return {2014, 7, 1}; }

  // The code contains the first and the last day of the lost crowns. False if the code is invalid or doesn't match the
  // hash.
  static bool RestoreCrowns(engine::Ref<ZORDailyChallengesArchives> argArchives, const std::string& argRestoreCode,
                            const std::string& argRestoreHash);
  static void RestoreCrownsBetweenDates(ZORDailyChallengesArchives& archives, engine::DateTime startDate,
                                        engine::DateTime endDate);
};

}  // namespace ZOR
