#pragma once

#include "daily/ZORDailyChallengeStatus.h"
#include "daily/ZORDailyChallengeTrophyType.h"

namespace ZOR {

// What the win of a daily challenge earned. A challenge that had been won before earns nothing.
struct ZORDailyChallengeResults {
  ZORDailyChallengeStatus crownEarned = ZORDailyChallengeStatus::Viewed;
  ZORDailyChallengeTrophyType trophyEarned = ZORDailyChallengeTrophyType::None;

  bool DidEarnCrown() const { return IsCompleted(crownEarned); }
  bool DidEarnTrophy() const { return trophyEarned != ZORDailyChallengeTrophyType::None; }
};

}  // namespace ZOR
