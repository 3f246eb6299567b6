#pragma once

#include <cstdint>

namespace ZOR {

enum class PlayMenuButtons : int32_t {
  RandomDeal = 0,
  ReplayDeal = 1,
  WinningDeal = 2,
  Events = 3,
  NumberedDeal = 4,
  DailyChallenge = 5,
  Multiplayer = 6,
  Close = 7,
  OnlineGame = 8,
  DailyTournament = 9,
  GiveUp = 10,  // ends the deal in play
};

}  // namespace ZOR
