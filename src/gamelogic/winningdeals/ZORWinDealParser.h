#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "engine/core/Dictionary.h"
#include "gamelogic/winningdeals/ZORWinDealLeaderboard.h"

namespace ZOR {

// The server's data about one deal.
struct ZORWinDealParserResult {
  int32_t gameId = -1;
  std::string deck;  // the order of the cards
  int32_t layout = 0;
  std::string solution;
  ZORWinDealLeaderboard scoreLeaderboard{ZORWinDealLeaderboard::LeaderboardType::BestScore};
  ZORWinDealLeaderboard movesLeaderboard{ZORWinDealLeaderboard::LeaderboardType::BestMoves};
  ZORWinDealLeaderboard firstPlayLeaderboard{ZORWinDealLeaderboard::LeaderboardType::FirstPlay};
  engine::Dictionary<std::string, std::string> extraKeyValues;  // all other values, by name
  int32_t gameTypeId = -1;  // the type that was requested; the server doesn't send it

  void UpdateWithKeyValue(std::string_view key, std::string_view value);
  ZORWinDealLeaderboard* GetLeaderboardForKey(std::string_view key);
  std::string ToString() const;
};

// Reads the server's answer to a request for a deal. The answer is either a property list, in which each value follows
// its key, or a "deal" element with one child for each value.
class ZORWinDealParser {
 public:
  // Returns null if the text is damaged or too long, or if the deal's id, cards or solution are missing.
  static std::shared_ptr<ZORWinDealParserResult> ParseXml(std::string_view xml);
};

}  // namespace ZOR
