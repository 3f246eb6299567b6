#pragma once

#include <cstdint>
#include <vector>

#include "daily/ZORDailyChallengeResults.h"
#include "engine/core/DateTime.h"
#include "engine/core/Object.h"

namespace ZOR {

// What the player has done with the challenge of each day.
class ZORDailyChallengesArchives : public engine::Object {
 public:
  virtual void MarkChallengeViewed(engine::DateTime argDate) = 0;
  virtual void MarkChallengeAttempted(engine::DateTime argDate) = 0;
  // In the mode of the deal in play or of the player.
  virtual int32_t GetNumTimesDealAttempted(engine::DateTime argDate, bool argUseDealTypeFromCurrentDeal) const = 0;
  // Days that can be played and aren't done, counted from the first date. The single one is that date when there is
  // none.
  virtual engine::DateTime GetNextAvailableDailyChallengeDate(engine::DateTime argDateFrom,
                                                              engine::DateTime argCurrentDate) const = 0;
  virtual std::vector<engine::DateTime> GetNextAvailableDailyChallengeDates(engine::DateTime argDateFrom,
                                                                            engine::DateTime argCurrentDate,
                                                                            int32_t argNumDates) const = 0;
  virtual bool HasChallengeBeenCompleted(engine::DateTime argDate) const = 0;
  virtual ZORDailyChallengeStatus GetStatusForDay(engine::DateTime argDate) const = 0;
  // The one after the month's present trophy.
  virtual ZORDailyChallengeTrophyType GetNextTrophyForMonth(engine::DateTime argDate) const = 0;
  virtual int32_t GetNumberOfJeweledCrowns() const = 0;
  virtual int32_t totalChallengesCompleted() const = 0;
  virtual int32_t GetTotalNumberOfTrophiesEarned() const = 0;
};

}  // namespace ZOR
