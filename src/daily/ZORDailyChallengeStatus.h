#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace ZOR {

// What the player has done with the challenge of a day. Late means won on a later day, perfect means won without help
// from the game. The numbers are saved.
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
  using E = ZORDailyChallengeStatus;
  return engine::Names<E>({{"NeverAttempted", E::NeverAttempted},
                           {"Attempted", E::Attempted},
                           {"CompletedLate", E::CompletedLate},
                           {"CompletedOnTime", E::CompletedOnTime},
                           {"Viewed", E::Viewed},
                           {"CompletedLatePerfect", E::CompletedLatePerfect},
                           {"CompletedOnTimePerfect", E::CompletedOnTimePerfect}});
}

// True if the challenge is won, which earns a crown.
constexpr bool IsCompleted(ZORDailyChallengeStatus status) {
  using enum ZORDailyChallengeStatus;
  return status == CompletedLate || status == CompletedOnTime || status == CompletedLatePerfect ||
         status == CompletedOnTimePerfect;
}
// True if the challenge was won on time, which earns a crown with jewels.
constexpr bool IsCompletedOnTime(ZORDailyChallengeStatus status) {
  using enum ZORDailyChallengeStatus;
  return status == CompletedOnTime || status == CompletedOnTimePerfect;
}
constexpr bool IsCompletedPerfectly(ZORDailyChallengeStatus status) {
  using enum ZORDailyChallengeStatus;
  return status == CompletedLatePerfect || status == CompletedOnTimePerfect;
}
constexpr bool IsAttempted(ZORDailyChallengeStatus status) {
  return status == ZORDailyChallengeStatus::Attempted || IsCompleted(status);
}

}  // namespace ZOR
