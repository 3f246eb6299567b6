#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace ZOR {

enum class ZORSagaMapNodeType : int32_t {
  Base = 0,  // no level
  Normal = 1,
  Badge = 2,
  Decoration = 3,  // uncovers a picture
  Challenge = 4,
  TravelSouvenirBadge = 5,  // a shop with a souvenir
};
constexpr auto NamesOf(ZORSagaMapNodeType) {
  using T = ZORSagaMapNodeType;
  return engine::Names<T>({{"Base", T::Base},
                           {"Normal", T::Normal},
                           {"Badge", T::Badge},
                           {"Decoration", T::Decoration},
                           {"Challenge", T::Challenge},
                           {"TravelSouvenirBadge", T::TravelSouvenirBadge}});
}

enum class ZORSagaMapNodeState : int32_t {
  Default = 0,  // not set yet
  Locked = 1,
  Unlocked = 2,  // the level to play next
  Achieved = 3,
};

// Where a level lies on the winding road, from the left edge of the map to the right.
enum class ZORSagaMapNodeLocation : int32_t { Left = 0, CenterLeft = 1, Center = 2, CenterRight = 3, Right = 4 };

}  // namespace ZOR
