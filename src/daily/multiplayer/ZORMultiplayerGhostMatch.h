#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "gamelogic/ZORMoveData.h"

namespace ZOR {

// A recorded game that others race against. The server knows these names.
struct ZORMultiplayerGhostMatch {
  int32_t matchId = 0;
  float timeScale = 1.0f;  // of the pauses between the moves
  std::string gameOptions;
  std::string opponentDisplayName;
  std::string deckString;  // the card order
  float playTime = 0.0f;   // seconds
  std::string source;      // the kind of deal: "multiplayer", "daily" or "winning"
  std::string platform;
  std::vector<ZORMiniMoveData> opponentMiniMoves;  // from the first to the last
};

struct ZORMultiplayerGhostMatches {
  int32_t matchIndex = 0;  // of the next one to deal
  std::vector<ZORMultiplayerGhostMatch> matches;
};

}  // namespace ZOR
