#pragma once

#include <compare>
#include <string>

#include "engine/core/DateTime.h"
#include "gamelogic/ZORLeaderboardEntry.h"

namespace ZOR {

// One won game of the player.
class ZORLocalLeaderboardEntry : public ZORLeaderboardEntry {
 public:
  ZORLocalLeaderboardEntry() = default;
  ZORLocalLeaderboardEntry(engine::DateTime argDate, int32_t argScore, int32_t argTime, int32_t argMoves) {
    Update(argDate, argScore, argTime, argMoves);
  }

  // The time of the win in UTC. This keeps the order of games after a flight to another time zone, and lets two devices
  // recognise the same game.
  engine::DateTime date() const { return _date; }
  void UpdateDate(engine::DateTime argDate) { _date = argDate; }
  void Update(engine::DateTime argDate, int32_t argScore, int32_t argTime, int32_t argMoves);

  // Better games come first in this order: those with a higher score or, if the scores are equal, with a later date.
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
