#pragma once

#include <optional>

#include "cards/ZORDealBaseType.h"
#include "goals/statistics/ZORGoalStatBase.h"

namespace ZOR {

// Asks for a win in a running event. Players get such a goal once a week, and perhaps once more after a restart of the
// game.
class ZORGoalStatWinEventGame : public ZORGoalStatBase {
 public:
  bool EvaluateGameWin(const ZORGameLogic& argLogic) override;
  bool RequirementsForAllowingGoalMet() override;
  bool GetRequiredDealDescription(ZORDealDescription& argDescription) const override;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 protected:
  // Returns nothing while the event can't be played.
  virtual std::optional<int32_t> CurrentWeek() const = 0;
  virtual ZORDealBaseType dealType() const = 0;
  virtual const char* givenKey() const = 0;

 private:
  bool IsGoalOfToday() const;

  bool hasGivenGoal = false;
  int32_t eventIdWhenGivenGoal = -1;
  bool existingGoalFromPreviousEvent = false;
};

class ZORGoalStatWinHolidayEventGame final : public ZORGoalStatWinEventGame {
 protected:
  std::optional<int32_t> CurrentWeek() const override;
  ZORDealBaseType dealType() const override { return ZORDealBaseType::HolidayEvent; }
  const char* givenKey() const override { return "HolidayEventGoal"; }
};

class ZORGoalStatWinTravelEventGame final : public ZORGoalStatWinEventGame {
 protected:
  std::optional<int32_t> CurrentWeek() const override;
  ZORDealBaseType dealType() const override { return ZORDealBaseType::TravelEvent; }
  const char* givenKey() const override { return "TravelEventGoal"; }
};

// This game doesn't use the class.
class ZORGoalStatWinWeeklyEventGame final : public ZORGoalStatWinEventGame {
 protected:
  std::optional<int32_t> CurrentWeek() const override;
  ZORDealBaseType dealType() const override { return ZORDealBaseType::WeeklyEvent; }
  const char* givenKey() const override { return "WeeklyEventGoal"; }
};

}  // namespace ZOR
