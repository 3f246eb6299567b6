#pragma once

#include <cstdint>

namespace ZOR {

enum class ZORConversionEventType : int32_t {
  InterstitialImpression = 0,
  PaidInterstitialAndRVImpression = 1,
  BonusCompleted = 2,
  GoalCompleted = 3,
  DailyChallengeCompleted = 4,
  GamesDealt = 5,
  LevelUp = 6,
  LeaguesTierReached = 7,
  GamesWon = 8,
  Sessions = 9,
  EventsBadgeEarned = 10,
};

// Milestones by which ad networks value an install. Each value of an event is sent once.
class ZORConversionValueAnalytics {
 public:
  static void LogEvent(ZORConversionEventType argEvent, int32_t argValue) {}
};

}  // namespace ZOR
