#pragma once

#include "daily/ZORDailyChallengeStatus.h"
#include "daily/ZORDailyChallengeTrophyType.h"

namespace ZOR {

// What the player has earned by winning a daily challenge. A challenge earns something only when it is won for the
// first time.
struct ZORDailyChallengeResults {
  ZORDailyChallengeStatus crownEarned = ZORDailyChallengeStatus::Viewed;
  ZORDailyChallengeTrophyType trophyEarned = ZORDailyChallengeTrophyType::None;

  bool DidEarnCrown() const { return IsCompleted(crownEarned); }
  bool DidEarnTrophy() const { return trophyEarned != ZORDailyChallengeTrophyType::None; }
};

}  // namespace ZOR
