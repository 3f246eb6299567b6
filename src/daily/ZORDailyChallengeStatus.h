#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace ZOR {

// How far the player came with the challenge of a day. The numbers are stored.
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

}  // namespace ZOR
