#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace ZOR {

enum class ZORDailyChallengeStatus : int32_t {
  NeverAttempted = 0,
  Attempted = 1,
  CompletedLate = 2,
  CompletedOnTime = 3,
  Viewed = 4,
  CompletedLatePerfect = 5,
  CompletedOnTimePerfect = 6,
};
constexpr auto NamesOf(ZORDailyChallengeStatus) {
  using enum ZORDailyChallengeStatus;
  return engine::Names<ZORDailyChallengeStatus>({{"NeverAttempted", NeverAttempted},
                                                 {"Attempted", Attempted},
                                                 {"CompletedLate", CompletedLate},
                                                 {"CompletedOnTime", CompletedOnTime},
                                                 {"Viewed", Viewed},
                                                 {"CompletedLatePerfect", CompletedLatePerfect},
                                                 {"CompletedOnTimePerfect", CompletedOnTimePerfect}});
}

enum class ZORDailyChallengeTrophyType : int32_t { None = 0, Bronze = 1, Silver = 2, Gold = 3 };
constexpr auto NamesOf(ZORDailyChallengeTrophyType) {
  using enum ZORDailyChallengeTrophyType;
  return engine::Names<ZORDailyChallengeTrophyType>(
      {{"None", None}, {"Bronze", Bronze}, {"Silver", Silver}, {"Gold", Gold}});
}

// What the win of a daily challenge earned. A challenge that had been won before earns nothing.
struct ZORDailyChallengeResults {
  ZORDailyChallengeStatus crownEarned = ZORDailyChallengeStatus::Viewed;
  ZORDailyChallengeTrophyType trophyEarned = ZORDailyChallengeTrophyType::None;

  bool DidEarnCrown() const {
    using enum ZORDailyChallengeStatus;
    return crownEarned == CompletedLate || crownEarned == CompletedOnTime || crownEarned == CompletedLatePerfect ||
           crownEarned == CompletedOnTimePerfect;
  }
  bool DidEarnTrophy() const { return trophyEarned != ZORDailyChallengeTrophyType::None; }
};

}  // namespace ZOR
