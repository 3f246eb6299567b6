#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "daily/leaderboards/ZORLocalLeaderboardEntry.h"
#include "daily/leaderboards/ZORLocalLeaderboardResult.h"

namespace ZOR {

class ZORGameWonResult;

// The player's best games of a week, a month or all time. It keeps those that are on the board and those that can still
// move up to it when better ones have become too old.
class ZORLocalLeaderboard : public virtual ZAVISaveable {
 public:
  using TimeScope = ZORLocalLeaderboardTimeScope;
  using Entry = ZORLocalLeaderboardEntry;

  static constexpr int32_t NUM_LEADERBOARD_RANKS = 10;
  static constexpr int32_t INVALID_RANK = -1;

  explicit ZORLocalLeaderboard(TimeScope argTimeScope) : _timeScope(argTimeScope) {}

  TimeScope timeScope() const { return _timeScope; }
  // The best first.
  const std::vector<Entry>& entries() const { return _entries; }
  // Enough games for all places. Only then is a new one worth mentioning.
  bool IsFull() const { return _entries.size() >= NUM_LEADERBOARD_RANKS; }

  // Enters a game that was won now. Answers its rank from 1 on, or INVALID_RANK.
  int32_t OnGameWon(const ZORGameWonResult& argResults);
  // Answers its index. A game goes ahead of equal ones.
  int32_t InsertNewEntry(const Entry& newEntry);
  // Drops the games that are too old, and those that will never be on the board.
  void ClearExtraEntries();
  void ClearAllEntries() { _entries.clear(); }

  static int32_t GetMaxDaysForTimeScope(TimeScope argTimeScope);

  std::string ToString() const;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  // Adds what is not there yet.
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  TimeScope _timeScope;
  std::vector<Entry> _entries;
};

}  // namespace ZOR
