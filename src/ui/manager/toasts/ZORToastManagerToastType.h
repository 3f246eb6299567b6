#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace ZOR {

// What a toast is about. Each type has a view of its own.
enum class ZORToastManagerToastType : int32_t {
  DailyChallenge = 0,
  NewGoals = 2,
  GoalProgress = 3,
  DealInfo = 4,
  EventPlayfieldButton = 5,
  SocialPlayfieldButton = 6,
  Achievements = 7,
  TimedTourneyAvailable = 8,
};

constexpr auto NamesOf(ZORToastManagerToastType) {
  using E = ZORToastManagerToastType;
  return engine::Names<E>({{"DailyChallenge", E::DailyChallenge},
                           {"NewGoals", E::NewGoals},
                           {"GoalProgress", E::GoalProgress},
                           {"DealInfo", E::DealInfo},
                           {"EventPlayfieldButton", E::EventPlayfieldButton},
                           {"SocialPlayfieldButton", E::SocialPlayfieldButton},
                           {"Achievements", E::Achievements},
                           {"TimedTourneyAvailable", E::TimedTourneyAvailable}});
}

}  // namespace ZOR
