#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/EnumNames.h"
#include "engine/core/Object.h"
#include "gamelogic/winningdeals/ZORWinDealLeaderboardEntry.h"

namespace ZOR {

class ZORGameWonResult;

enum class ZORWinDealLeaderboardSortedValue : int32_t { Score, Time, Moves };
// Descending means that the highest value comes first.
enum class ZORWinDealLeaderboardSortedDir : int32_t { Descending, Ascending };
enum class ZORWinDealLeaderboardType : int32_t { BestScore, BestMoves, FirstPlay };

constexpr auto NamesOf(ZORWinDealLeaderboardSortedValue) {
  using enum ZORWinDealLeaderboardSortedValue;
  return engine::Names<ZORWinDealLeaderboardSortedValue>({{"Score", Score}, {"Time", Time}, {"Moves", Moves}});
}
constexpr auto NamesOf(ZORWinDealLeaderboardSortedDir) {
  using enum ZORWinDealLeaderboardSortedDir;
  return engine::Names<ZORWinDealLeaderboardSortedDir>({{"Descending", Descending}, {"Ascending", Ascending}});
}

// The best results of all players for one deal of the server. They are sorted by score, by moves, or by the score of
// the first try.
class ZORWinDealLeaderboard : public engine::Object, public virtual ZAVISaveable {
 public:
  using SortedValue = ZORWinDealLeaderboardSortedValue;
  using SortedDir = ZORWinDealLeaderboardSortedDir;
  using LeaderboardType = ZORWinDealLeaderboardType;

  static constexpr int32_t INVALID_RANK = -1;

  explicit ZORWinDealLeaderboard(LeaderboardType argLeaderboardType);

  SortedValue sortedValue() const { return _sortedValue; }
  SortedDir sortedDir() const { return _sortedDir; }
  void SetSorting(SortedValue argValueToSortBy, SortedDir argSortedDirection);
  LeaderboardType leaderboardType() const { return _leaderboardType; }
  // The best entry comes first. Entries beyond numSlots() have no rank.
  const std::vector<ZORWinDealLeaderboardEntry>& entries() const { return _entries; }
  void AddEntry(ZORWinDealLeaderboardEntry entry) { _entries.push_back(std::move(entry)); }
  int32_t numSlots() const { return _numSlots; }
  void numSlots(int32_t numSlots) { _numSlots = numSlots; }

  // Adds a win under the player's first alias and returns its rank, starting with 1. Returns INVALID_RANK if the win
  // has no rank, or if an earlier win of the player was at least as good.
  int32_t UpdateWithResults(const ZORGameWonResult& argResults, const std::vector<std::string>& argPlayerAliases);

  int32_t GetPlayerEntryIndex(const std::vector<std::string>& argPlayerAliases) const;
  const ZORWinDealLeaderboardEntry* GetPlayerEntry(const std::vector<std::string>& argPlayerAliases) const;
  // Returns the smallest value for Descending and the largest for Ascending, despite these names.
  int32_t GetBestValue(SortedValue argValue, SortedDir argDirection) const;
  // Returns the player's rank if the entries were sorted by time, starting with 1. Without an entry of the player,
  // returns INVALID_RANK.
  int32_t GetTimeRank(const std::vector<std::string>& argPlayerAliases) const;
  std::vector<std::string> GetAllUserAliases() const;

  std::string ToString() const;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  SortedValue _sortedValue;
  SortedDir _sortedDir;
  LeaderboardType _leaderboardType;
  std::vector<ZORWinDealLeaderboardEntry> _entries;
  int32_t _numSlots = 10;
};

}  // namespace ZOR
