#pragma once

#include "engine/core/DateTime.h"
#include "ui/framework/views/ZORMultiLayoutUI.h"

namespace engine {
class Label;
}

namespace ZOR {

class ZORDailyChallengeDayIcon;
class ZORDailyChallengesCalendarView;
class ZORThemedDailyChallengeUI;
class ZORTrophyMeterView;

class ZORDailyChallengesEndGameCalendarElements final : public ZORPresentedElement {
 public:
  engine::Ref<engine::Label> headerLabel;  // the month
  engine::Ref<ZORDailyChallengesCalendarView> calendar;
  engine::Ref<ZORTrophyMeterView> trophyMeter;
  engine::Ref<ZORThemedDailyChallengeUI> themedElements;

  void Fields(engine::FieldVisitor& fields) override;
};

// The month of a daily challenge that was just won. At first, the new crown is missing on the day and in the meter: the
// victory's animation adds it to each when the crown has flown there. A turned device shows the same.
class ZORDailyChallengesEndGameCalendarController final
    : public ZORMultiLayoutUI<ZORDailyChallengesEndGameCalendarElements> {
 public:
  void SetWonDay(engine::DateTime day);
  // Frees the pictures, since the calendar is hidden until the next win.
  void ForgetWonDay();
  void AddCrownToDay() { Set(hasDayItsCrown, true); }
  void AddCrownToMeter() { Set(hasMeterItsCrown, true); }
  // Where the crown flies to, in the layout that shows now.
  engine::Ref<ZORDailyChallengeDayIcon> dayIcon() const;
  engine::Ref<ZORTrophyMeterView> trophyMeter() const { return currentlyDisplayedElement()->trophyMeter; }

 protected:
  void ShowState(ZORDailyChallengesEndGameCalendarElements& layout) override;

 private:
  engine::DateTime wonDay;
  bool hasDayItsCrown = false;
  bool hasMeterItsCrown = false;
};

}  // namespace ZOR
