#pragma once

#include <string>

#include "engine/core/DateTime.h"
#include "engine/core/Ref.h"
#include "foundation/ZORRestoreSalt.h"

namespace ZOR {

class ZORDailyChallengesArchives;

// Gives back the crowns that a player has lost, by a link of customer support.
class ZORDailyChallengesCrownRestore {
 public:
  static constexpr ZORRestoreSalt MD5_SALT{"DailyChallengeCrowns", 20};
  // There were no challenges before.
  static engine::DateTime minDate() { return {2014, 7, 1}; }

  // The code names the first and the last day. False when it makes no sense or the hash doesn't belong to it.
  static bool RestoreCrowns(engine::Ref<ZORDailyChallengesArchives> argArchives, const std::string& argRestoreCode,
                            const std::string& argRestoreHash);
  static void RestoreCrownsBetweenDates(ZORDailyChallengesArchives& archives, engine::DateTime startDate,
                                        engine::DateTime endDate);
};

}  // namespace ZOR
