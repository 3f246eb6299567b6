#pragma once

#include <string>
#include <string_view>

#include "gamelogic/ZORLeaderboardEntry.h"

namespace ZOR {

// One player's result on a leaderboard.
class ZORWinDealLeaderboardEntry : public ZORLeaderboardEntry {
 public:
  ZORWinDealLeaderboardEntry() = default;
  ZORWinDealLeaderboardEntry(std::string_view argName, int32_t argScore, int32_t argTime, int32_t argMoves) {
    Update(argName, argScore, argTime, argMoves);
  }

  const std::string& name() const { return _name; }
  void UpdateName(std::string_view argName) { _name = GetSanitizedNicknameString(argName); }
  void Update(std::string_view argName, int32_t argScore, int32_t argTime, int32_t argMoves);

  // Removes line breaks and tabs.
  static std::string GetSanitizedNicknameString(std::string_view argNickName);

  std::string ToString() const;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  std::string _name;
};

}  // namespace ZOR
