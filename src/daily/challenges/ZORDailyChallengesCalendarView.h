#pragma once

#include <vector>

#include "daily/challenges/ZORDailyChallengeDayIcon.h"
#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "engine/scene/Component.h"

namespace engine {
class ToggleGroup;
}

namespace ZOR {

class ZAVITimeProvider;
class ZORDailyChallengesArchives;

// One month of daily challenges in a grid, from Sunday to Saturday. One day is always selected.
class ZORDailyChallengesCalendarView : public engine::Component {
 public:
  static constexpr int32_t MAX_DAYS_PER_MONTH = 31;

  engine::Callback<engine::DateTime> newDaySelectedCallback;  // called when the player selects another day

  void Init(engine::Ref<ZAVITimeProvider> argTimeProvider, engine::Ref<ZORDailyChallengesArchives> argArchives);
  engine::DateTime selectedDay() const { return _selectedDay; }
  // Also updates all days, since a new day may have begun or the player may have won a crown.
  virtual void SelectDay(engine::DateTime day);
  const engine::Ref<ZORDailyChallengeDayIcon>& GetDayIconForDate(engine::DateTime date) const {
    return _days[static_cast<size_t>(date.day() - 1)];
  }
  // Always 31; days that the month doesn't have are hidden.
  const std::vector<engine::Ref<ZORDailyChallengeDayIcon>>& days() const { return _days; }

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnRectChanged() override { FitRows(); }

 private:
  void Populate();
  void FitRows();
  void OnDayButtonToggledOn(engine::DateTime day);

  // Set in the template.
  engine::Ref<engine::ToggleGroup> calendarGrid;
  engine::Ref<ZORDailyChallengeDayIcon> calendarDayTemplate;

  engine::Ref<ZAVITimeProvider> timeProvider;
  engine::Ref<ZORDailyChallengesArchives> dailyChallengeArchives;
  std::vector<engine::Ref<engine::SceneObject>> spacers;  // empty cells before the month's first day
  std::vector<engine::Ref<ZORDailyChallengeDayIcon>> _days;
  engine::DateTime _selectedDay;
  int32_t numRows = 5;
};

}  // namespace ZOR
