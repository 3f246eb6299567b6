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
// Descending: the higher value comes first.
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

// The best results of all players on one deal of the server, by score, by moves or by score at the first try. A win of
// the player takes its place among them.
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
  // The best first. There may be more than slots; places beyond them are no ranks.
  const std::vector<ZORWinDealLeaderboardEntry>& entries() const { return _entries; }
  void AddEntry(ZORWinDealLeaderboardEntry entry) { _entries.push_back(std::move(entry)); }
  int32_t numSlots() const { return _numSlots; }
  void numSlots(int32_t numSlots) { _numSlots = numSlots; }

  // Enters a win under the first of the player's names. Answers its rank from 1 on, or INVALID_RANK when it has none or
  // an earlier win of the player was at least as good.
  int32_t UpdateWithResults(const ZORGameWonResult& argResults, const std::vector<std::string>& argPlayerAliases);

  int32_t GetPlayerEntryIndex(const std::vector<std::string>& argPlayerAliases) const;
  const ZORWinDealLeaderboardEntry* GetPlayerEntry(const std::vector<std::string>& argPlayerAliases) const;
  // The smallest value of a column for Descending, the largest for Ascending.
  int32_t GetBestValue(SortedValue argValue, SortedDir argDirection) const;
  // The player's place from 1 on if the entries were sorted by time, or INVALID_RANK.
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
