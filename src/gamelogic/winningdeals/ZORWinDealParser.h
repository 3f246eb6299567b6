#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "engine/core/Dictionary.h"
#include "gamelogic/winningdeals/ZORWinDealLeaderboard.h"

namespace ZOR {

// What the server told of one deal.
struct ZORWinDealParserResult {
  int32_t gameId = -1;
  std::string deck;  // the card order
  int32_t layout = 0;
  std::string solution;
  ZORWinDealLeaderboard scoreLeaderboard{ZORWinDealLeaderboard::LeaderboardType::BestScore};
  ZORWinDealLeaderboard movesLeaderboard{ZORWinDealLeaderboard::LeaderboardType::BestMoves};
  ZORWinDealLeaderboard firstPlayLeaderboard{ZORWinDealLeaderboard::LeaderboardType::FirstPlay};
  engine::Dictionary<std::string, std::string> extraKeyValues;  // all other values, by name
  int32_t gameTypeId = -1;                                      // set by the one who asked

  void UpdateWithKeyValue(std::string_view key, std::string_view value);
  ZORWinDealLeaderboard* GetLeaderboardForKey(std::string_view key);
  std::string ToString() const;
};

// Reads the server's answer to a request for a deal. It comes in two forms: as a property list, whose values follow
// their keys, and as a "deal" element with an element for each value.
class ZORWinDealParser {
 public:
  // Nothing when the text is broken, too long for a deal, or lacks the deal's id, cards or solution.
  static std::shared_ptr<ZORWinDealParserResult> ParseXml(std::string_view xml);
};

}  // namespace ZOR
