#pragma once

#include "daily/ZORDailyChallengeResults.h"

namespace ZOR {

// What a status means: late is won on a later day, perfect without help from the game.

// Won, which earns a crown.
constexpr bool IsCompleted(ZORDailyChallengeStatus status) {
  using enum ZORDailyChallengeStatus;
  return status == CompletedLate || status == CompletedOnTime || status == CompletedLatePerfect ||
         status == CompletedOnTimePerfect;
}
// The crown has jewels.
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
