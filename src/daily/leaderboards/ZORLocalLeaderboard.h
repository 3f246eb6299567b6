#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "daily/leaderboards/ZORLocalLeaderboardEntry.h"
#include "daily/leaderboards/ZORLocalLeaderboardResult.h"

namespace ZOR {

class ZORGameWonResult;

// The player's best games of a week, a month or all time. The list also keeps games without a place that can get one
// later, when better games have become too old.
class ZORLocalLeaderboard : public virtual ZAVISaveable {
 public:
  using TimeScope = ZORLocalLeaderboardTimeScope;
  using Entry = ZORLocalLeaderboardEntry;

  static constexpr int32_t NUM_LEADERBOARD_RANKS = 10;
  static constexpr int32_t INVALID_RANK = -1;

  explicit ZORLocalLeaderboard(TimeScope argTimeScope) : _timeScope(argTimeScope) {}

  TimeScope timeScope() const { return _timeScope; }
  // The best game is first.
  const std::vector<Entry>& entries() const { return _entries; }
  // True if all places are taken. Before that, every game gets a place, so a new place isn't worth a message.
  bool IsFull() const { return _entries.size() >= NUM_LEADERBOARD_RANKS; }

  // Adds a game that was won now. Returns its rank, 1 for the best game, or INVALID_RANK if ten games are better.
  int32_t OnGameWon(const ZORGameWonResult& argResults);
  // Returns the index of the new entry. Among equal games, the new one comes first.
  int32_t InsertNewEntry(const Entry& newEntry);
  // Removes games that are too old, and games that can never get a place.
  void ClearExtraEntries();
  void ClearAllEntries() { _entries.clear(); }

  static int32_t GetMaxDaysForTimeScope(TimeScope argTimeScope);

  std::string ToString() const;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  // Adds the saved games to those that are already in the list.
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  TimeScope _timeScope;
  std::vector<Entry> _entries;
};

}  // namespace ZOR
