#pragma once

#include <string>
#include <vector>

#include "engine/core/DateTime.h"

namespace ZOR {

class ZORGameWonResult;
class ZORLocalLeaderboard;
class ZORWinDealLeaderboard;

// The texts under one tab of the leaderboard screen.
struct ZORLeaderboardPage {
  struct Row {
    std::string rank;
    std::string name;
    std::string value;
    bool isHighlighted = false;  // for the player's own entry, or the game that the player has just won
  };

  std::vector<Row> rows;
  // Only filled for the leaderboards of a deal.
  std::string personalBestHeader, personalBest;
  std::vector<std::string> footer;
};

namespace LeaderboardPages {

// What the leaderboards of a deal need to know about the player.
struct Player {
  std::vector<std::string> aliases;
  std::string anonymousAlias;
  const ZORGameWonResult* justWon = nullptr;  // the player's result, or null if another deal was won last
};

// The player's own best games. Highlights the game that was won at the time lastWin.
ZORLeaderboardPage OfLocal(const ZORLocalLeaderboard& board, engine::DateTime lastWin);
ZORLeaderboardPage OfDeal(const ZORWinDealLeaderboard& board, const Player& player, const std::string& yourBestHeader);

bool IsFromGameJustWon(engine::DateTime date, engine::DateTime lastWin);
// Whether the last won game has pushed another game off a full leaderboard.
bool HasNewPlace(const ZORLocalLeaderboard& board, engine::DateTime lastWin);

}  // namespace LeaderboardPages
}  // namespace ZOR
