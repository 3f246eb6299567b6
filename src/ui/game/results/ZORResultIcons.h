#pragma once

#include "engine/core/EnumNames.h"

namespace ZOR {

// The picture at the top of the results screen.
enum class ZORResultIcons : int32_t {
  Stars = 0,
  Crown = 1,
  JeweledCrown = 2,
  MultiplayerGameLost = 3,
  PuzzlePiece = 4,
  CrownPerfectLate = 5,
  CrownPerfectOnTime = 6,
  BrainTraining = 7,
  DeckThemeProgress = 8,
  None = 9,
};

}  // namespace ZOR
