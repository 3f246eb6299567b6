#pragma once

#include "events/core/TestEvents.h"
#include "events/holiday/ZORHolidayEventsManager.h"
#include "events/sagamap/MapEventGame.h"

namespace ZOR {

inline const engine::DateTime MONDAY_BEFORE_CHRISTMAS(2026, 12, 21, 12);

// The whole game in the week of Christmas, unless the test says otherwise.
class HolidayGame : public MapEventGame<ZORHolidayEventsManager> {
 public:
  explicit HolidayGame(const engine::Screen::Device& screen = {}, engine::DateTime now = MONDAY_BEFORE_CHRISTMAS)
      : MapEventGame(screen, now) {}

  static ZORHolidayEventInstance& event() { return *manager().activeHoliday(); }
  static const ZORHolidayEventDealObjective& objective() {
    return static_cast<const ZORHolidayEventDealObjective&>(*manager().currentDealObjective());
  }

  void PlayLevel(int32_t level) {
    event().SetEventProgress(level - 1);
    objective().backingGoal()->currentGoalState(ZORGoal::GoalState::Awarded);
    manager().DealNextEventGame();
  }
  // Wins the deal in play without meeting its objective.
  void MissObjective() {
    const auto missed = engine::Make<TestMovesStat>();
    missed->isMissed = true;
    objective().backingGoal()->stats.push_back(missed);
    WinLevel();
  }
};

}  // namespace ZOR
