#pragma once

#include <cstdint>

#include "foundation/ZAVISaveable.h"

namespace ZOR {

// A won game on a leaderboard.
class ZORLeaderboardEntry : public virtual ZAVISaveable {
 public:
  int32_t score() const { return _score; }
  int32_t time() const { return _time; }  // seconds
  int32_t moves() const { return _moves; }
  void UpdateScore(int32_t score) { _score = score; }
  void UpdateTime(int32_t time) { _time = time; }
  void UpdateMoves(int32_t moves) { _moves = moves; }

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  // Returns true if an entry was saved with this prefix.
  static bool IsSaved(ZAVIStorageReader& reader, std::string_view prefix);

 protected:
  ZORLeaderboardEntry() = default;
  void Update(int32_t argScore, int32_t argTime, int32_t argMoves);

 private:
  int32_t _score = 0;
  int32_t _time = 0;
  int32_t _moves = 0;
};

}  // namespace ZOR
