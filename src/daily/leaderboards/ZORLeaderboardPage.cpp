#include "daily/leaderboards/ZORLeaderboardPage.h"

#include <algorithm>
#include <cmath>

#include "daily/leaderboards/ZORLocalLeaderboard.h"
#include "engine/core/Format.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameWonResult.h"
#include "gamelogic/winningdeals/ZORWinDealLeaderboard.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR::LeaderboardPages {
namespace {

using Board = ZORWinDealLeaderboard;
using Key = LocKey::ZOR;

constexpr double SECONDS_BETWEEN_WIN_AND_ENTRY = 5.0;

std::string RankText(size_t index) {
  return ZORLocalization::Get(Key::LEADERBOARD_RANK, static_cast<int32_t>(index) + 1);
}
std::string Grouped(int32_t number) {
  return engine::Format(ZORLocalization::currentCulture(), "{0:N0}", number);
}

// The value by which the leaderboard is sorted: time, moves or score.
template <class T>
std::string ValueText(const T& from, Board::SortedValue value) {
  if (value == Board::SortedValue::Time) return ZORUtil::GetUserFriendlyTimeString(from.time());
  return Grouped(value == Board::SortedValue::Moves ? from.moves() : from.score());
}

std::string NameText(const std::string& name, const Player& player) {
  // An old entry may still be anonymous. Shows the nickname that the player has chosen since.
  const std::string known = name == player.anonymousAlias && player.aliases.size() >= 2 ? player.aliases.front() : name;
  return known.empty() || known == player.anonymousAlias ? ZORLocalization::Get(Key::ANONYMOUS) : known;
}

std::string BestTimeText(const Board& board) {
  if (board.entries().empty()) return ZORLocalization::Get(Key::EMPTY_TIME);
  const bool slowestWins =
      board.sortedValue() == Board::SortedValue::Time && board.sortedDir() == Board::SortedDir::Descending;
  return ZORUtil::GetUserFriendlyTimeString(board.GetBestValue(
      Board::SortedValue::Time, slowestWins ? Board::SortedDir::Ascending : Board::SortedDir::Descending));
}

}  // namespace

bool IsFromGameJustWon(engine::DateTime date, engine::DateTime lastWin) {
  if (lastWin == engine::DateTime()) return false;
  return std::abs((date.ToUniversalTime() - lastWin.ToUniversalTime()).totalSeconds()) <= SECONDS_BETWEEN_WIN_AND_ENTRY;
}

bool HasNewPlace(const ZORLocalLeaderboard& board, engine::DateTime lastWin) {
  if (!board.IsFull()) return false;
  return std::any_of(board.entries().begin(), board.entries().begin() + ZORLocalLeaderboard::NUM_LEADERBOARD_RANKS,
                     [lastWin](const auto& entry) { return IsFromGameJustWon(entry.date(), lastWin); });
}

ZORLeaderboardPage OfLocal(const ZORLocalLeaderboard& board, engine::DateTime lastWin) {
  ZORLeaderboardPage page;
  for (const ZORLocalLeaderboardEntry& entry : board.entries()) {
    if (page.rows.size() == ZORLocalLeaderboard::NUM_LEADERBOARD_RANKS) break;
    page.rows.push_back({.rank = RankText(page.rows.size()),
                         .name = entry.date().ToLocalTime().ToText("d", ZORLocalization::currentCulture()),
                         .value = Grouped(entry.score()),
                         .isHighlighted = IsFromGameJustWon(entry.date(), lastWin)});
  }
  return page;
}

ZORLeaderboardPage OfDeal(const Board& board, const Player& player, const std::string& yourBestHeader) {
  const Board::SortedValue value = board.sortedValue();
  const ZORWinDealLeaderboardEntry* const own = board.GetPlayerEntry(player.aliases);
  ZORLeaderboardPage page{.personalBestHeader = yourBestHeader};
  for (const ZORWinDealLeaderboardEntry& entry : board.entries()) {
    if (static_cast<int32_t>(page.rows.size()) == board.numSlots()) break;
    page.rows.push_back({.rank = RankText(page.rows.size()),
                         .name = NameText(entry.name(), player),
                         .value = ValueText(entry, value),
                         .isHighlighted = &entry == own});
  }

  if (player.justWon) {
    page.personalBest = ValueText(*player.justWon, value);
  } else if (own) {
    page.personalBest = ValueText(*own, value);
  } else {
    page.personalBest = ZORLocalization::Get(value == Board::SortedValue::Time ? Key::EMPTY_TIME : Key::EMPTY_VALUE);
  }
  if (value != Board::SortedValue::Moves) {
    const std::string time = player.justWon ? ZORUtil::GetUserFriendlyTimeString(player.justWon->time()) : "";
    page.footer = {player.justWon ? ZORLocalization::Get(Key::YOUR_TIME, time) : "",
                   ZORLocalization::Get(Key::BEST_TIME, BestTimeText(board))};
  }
  if (player.justWon && player.justWon->wasReplay() && board.leaderboardType() == Board::LeaderboardType::FirstPlay) {
    page.personalBestHeader = ZORLocalization::Get(Key::NOT_FIRST_PLAY);
    page.personalBest.clear();
    if (!page.footer.empty()) page.footer.front().clear();
  }
  return page;
}

}  // namespace ZOR::LeaderboardPages
