#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "gamelogic/ZORMoveData.h"

namespace ZOR {

enum class ZORMultiplayerPlayerState : int32_t { PlayerLosing = 0, PlayerTied = 1, PlayerWinning = 2 };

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

  // Set when the match ends. Not sent to the server.
  ZORMultiplayerPlayerState matchResult = ZORMultiplayerPlayerState::PlayerLosing;

  void Fields(engine::FieldVisitor& fields);
};

struct ZORMultiplayerGhostMatches {
  int32_t matchIndex = 0;  // of the next one to deal
  std::vector<ZORMultiplayerGhostMatch> matches;

  bool HasNext() const { return matchIndex >= 0 && matchIndex < static_cast<int32_t>(matches.size()); }

  void Fields(engine::FieldVisitor& fields);
  std::string ToJson();
  // Null for a text that is none, and for lists that can't be played: without matches, or with one that has no moves.
  static std::shared_ptr<ZORMultiplayerGhostMatches> FromJson(std::string_view text);
};

}  // namespace ZOR
