#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace ZOR {

// The feature that a notification is about. The numbers are saved.
enum class ZORSmartNotificationTag : int32_t {
  None = 0,
  Goals = 1,
  Comeback = 2,
  Streak = 3,
  GameInProgress = 4,
  Achievements = 1001,
  Seasons = 1002,
  Tournaments = 1003,
  DailyChallenger = 1004,
  Champions = 1005,
  CaptureTheCrowns = 1006,
  SpecialOpponents = 1007,
  Leagues = 1008,
  OnlineGame = 1009,
};
constexpr auto NamesOf(ZORSmartNotificationTag) {
  using E = ZORSmartNotificationTag;
  return engine::Names<E>({{"None", E::None},
                           {"Goals", E::Goals},
                           {"Comeback", E::Comeback},
                           {"Streak", E::Streak},
                           {"GameInProgress", E::GameInProgress},
                           {"Achievements", E::Achievements},
                           {"Seasons", E::Seasons},
                           {"Tournaments", E::Tournaments},
                           {"DailyChallenger", E::DailyChallenger},
                           {"Champions", E::Champions},
                           {"CaptureTheCrowns", E::CaptureTheCrowns},
                           {"SpecialOpponents", E::SpecialOpponents},
                           {"Leagues", E::Leagues},
                           {"OnlineGame", E::OnlineGame}});
}

}  // namespace ZOR
