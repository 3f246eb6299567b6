#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace ZOR {

enum class ZORDealBaseType : int32_t {
  Invalid = 0,
  Random = 1,
  Winning = 2,
  Daily = 3,
  Tutorial = 4,
  Multi = 5,
  Numbered = 6,
  SpecialEvent = 7,
  WeeklyEvent = 8,
  HolidayEvent = 9,
  TravelEvent = 10,
  TravelSouvenirEvent = 11,
  OnlineGame = 101,
  TimedTourneyGame = 102,
};

constexpr auto NamesOf(ZORDealBaseType) {
  using enum ZORDealBaseType;
  return engine::Names<ZORDealBaseType>({{"Invalid", Invalid},
                                         {"Random", Random},
                                         {"Winning", Winning},
                                         {"Daily", Daily},
                                         {"Tutorial", Tutorial},
                                         {"Multi", Multi},
                                         {"Numbered", Numbered},
                                         {"SpecialEvent", SpecialEvent},
                                         {"WeeklyEvent", WeeklyEvent},
                                         {"HolidayEvent", HolidayEvent},
                                         {"TravelEvent", TravelEvent},
                                         {"TravelSouvenirEvent", TravelSouvenirEvent},
                                         {"OnlineGame", OnlineGame},
                                         {"TimedTourneyGame", TimedTourneyGame}});
}

}  // namespace ZOR
