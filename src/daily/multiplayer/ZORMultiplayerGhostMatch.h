#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "gamelogic/ZORMoveData.h"

namespace ZOR {

enum class ZORMultiplayerPlayerState : int32_t { PlayerLosing = 0, PlayerTied = 1, PlayerWinning = 2 };

// A recorded game against which other players compete. The server uses the same field names.
struct ZORMultiplayerGhostMatch {
  int32_t matchId = 0;
  float timeScale = 1.0f;  // multiplies the time between two moves
  std::string gameOptions;
  std::string opponentDisplayName;
  std::string deckString;  // the order of the cards
  float playTime = 0.0f;   // in seconds
  std::string source;      // the kind of deal: "multiplayer", "daily" or "winning"
  std::string platform;
  std::vector<ZORMiniMoveData> opponentMiniMoves;  // from the first to the last

  // Set when the match ends, and not sent to the server.
  ZORMultiplayerPlayerState matchResult = ZORMultiplayerPlayerState::PlayerLosing;

  void Fields(engine::FieldVisitor& fields);
};

struct ZORMultiplayerGhostMatches {
  int32_t matchIndex = 0;  // the match that is dealt next
  std::vector<ZORMultiplayerGhostMatch> matches;

  bool HasNext() const { return matchIndex >= 0 && matchIndex < static_cast<int32_t>(matches.size()); }

  void Fields(engine::FieldVisitor& fields);
  std::string ToJson();
  // Null if the text is invalid, if there are no matches, or if a match has no moves.
  static std::shared_ptr<ZORMultiplayerGhostMatches> FromJson(std::string_view text);
};

}  // namespace ZOR
