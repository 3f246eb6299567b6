#pragma once

#include <cstdint>

namespace ZOR {

enum class ZORToolbarButtons : int32_t {
  Settings = 0,
  MoreGames = 1,
  Help = 2,
  Goals = 3,
  Winning = 4,         // not used by any toolbar
  DailyChallenge = 5,  // not used by any toolbar
  Play = 6,
  Hint = 7,
  Undo = 8,
  AutoComplete = 9,
  Count = 10,
};

}  // namespace ZOR
