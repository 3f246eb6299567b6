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

// A month of daily challenges, week by week from Sunday, whose rows share out the height of its grid. One day is
// selected. Its cells are made once.
class ZORDailyChallengesCalendarView : public engine::Component {
 public:
  static constexpr int32_t MAX_DAYS_PER_MONTH = 31;

  engine::Callback<engine::DateTime> newDaySelectedCallback;  // the player has chosen another day

  void Init(engine::Ref<ZAVITimeProvider> argTimeProvider, engine::Ref<ZORDailyChallengesArchives> argArchives);
  engine::DateTime selectedDay() const { return _selectedDay; }
  // Draws its month anew: another day may have begun, and crowns may have been won.
  virtual void SelectDay(engine::DateTime day);
  const engine::Ref<ZORDailyChallengeDayIcon>& GetDayIconForDate(engine::DateTime date) const {
    return _days[static_cast<size_t>(date.day() - 1)];
  }
  const std::vector<engine::Ref<ZORDailyChallengeDayIcon>>& days() const { return _days; }  // as many as there can be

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
  std::vector<engine::Ref<engine::SceneObject>> spacers;  // before the first day
  std::vector<engine::Ref<ZORDailyChallengeDayIcon>> _days;
  engine::DateTime _selectedDay;
  int32_t numRows = 5;
};

}  // namespace ZOR
