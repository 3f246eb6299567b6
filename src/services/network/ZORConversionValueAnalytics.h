#pragma once

#include <cstdint>
#include <initializer_list>
#include <map>
#include <set>
#include <string>

#include "foundation/ZAVISaveable.h"

namespace ZOR {

enum class ZORConversionEventType : int32_t {
  InterstitialImpression = 0,
  PaidInterstitialAndRVImpression = 1,
  BonusCompleted = 2,
  GoalCompleted = 3,
  DailyChallengeCompleted = 4,
  GamesDealt = 5,
  LevelUp = 6,
  LeaguesTierReached = 7,
  GamesWon = 8,
  Sessions = 9,
  EventsBadgeEarned = 10,
};

// Reports milestones that show ad networks how valuable a player is, such as the tenth win. Call LogEvent with each new
// count; a count that is a milestone is reported once.
class ZORConversionValueAnalytics : public virtual ZAVISaveable {
 public:
  ZORConversionValueAnalytics();

  // Does nothing without an analytics manager.
  static void LogEvent(ZORConversionEventType argEvent, int32_t argValue);
  // Reports the milestone under another name.
  static void LogEventWithNameOverride(ZORConversionEventType argEvent, int32_t argValue, const std::string& argName);

  void AddValuesToEvent(ZORConversionEventType argEvent, std::initializer_list<int32_t> argValues);

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;

 private:
  std::set<int32_t>& MilestonesOf(ZORConversionEventType event);

  std::map<ZORConversionEventType, std::set<int32_t>> milestones;
  std::map<ZORConversionEventType, std::set<int32_t>> loggedValues;
};

}  // namespace ZOR
