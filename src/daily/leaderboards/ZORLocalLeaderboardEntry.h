#pragma once

#include <compare>
#include <string>

#include "engine/core/DateTime.h"
#include "gamelogic/ZORLeaderboardEntry.h"

namespace ZOR {

// One of the player's own won games.
class ZORLocalLeaderboardEntry : public ZORLeaderboardEntry {
 public:
  ZORLocalLeaderboardEntry() = default;
  ZORLocalLeaderboardEntry(engine::DateTime argDate, int32_t argScore, int32_t argTime, int32_t argMoves) {
    Update(argDate, argScore, argTime, argMoves);
  }

  // When it was won, in UTC: so a player who flies to another time zone keeps the order of games, and none counts twice
  // when two devices meet.
  engine::DateTime date() const { return _date; }
  void UpdateDate(engine::DateTime argDate) { _date = argDate; }
  void Update(engine::DateTime argDate, int32_t argScore, int32_t argTime, int32_t argMoves);

  // Less is better: the higher score, then the later game.
  std::strong_ordering operator<=>(const ZORLocalLeaderboardEntry& other) const;
  bool operator==(const ZORLocalLeaderboardEntry& other) const {
    return _date == other._date && score() == other.score();
  }

  std::string ToString() const;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  engine::DateTime _date;
};

}  // namespace ZOR
