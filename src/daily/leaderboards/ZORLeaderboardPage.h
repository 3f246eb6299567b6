#pragma once

#include <string>
#include <vector>

#include "engine/core/DateTime.h"

namespace ZOR {

class ZORGameWonResult;
class ZORLocalLeaderboard;
class ZORWinDealLeaderboard;

// What the leaderboard screen says under one of its tabs.
struct ZORLeaderboardPage {
  struct Row {
    std::string rank;
    std::string name;
    std::string value;
    bool isHighlighted = false;  // the player's own among others, or the game that was just won
  };

  std::vector<Row> rows;
  // Only boards of a deal have these two.
  std::string personalBestHeader, personalBest;
  std::vector<std::string> footer;
};

namespace LeaderboardPages {

// How the player takes part in the boards of a deal.
struct Player {
  std::vector<std::string> aliases;
  std::string anonymousAlias;
  const ZORGameWonResult* justWon = nullptr;  // the deal of the board, if that was the last win
};

// The player's own best games. One of them may just have been won.
ZORLeaderboardPage OfLocal(const ZORLocalLeaderboard& board, engine::DateTime lastWin);
ZORLeaderboardPage OfDeal(const ZORWinDealLeaderboard& board, const Player& player, const std::string& yourBestHeader);

bool IsFromGameJustWon(engine::DateTime date, engine::DateTime lastWin);
// Whether the game that was just won took a place from another one.
bool HasNewPlace(const ZORLocalLeaderboard& board, engine::DateTime lastWin);

}  // namespace LeaderboardPages
}  // namespace ZOR
