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

// The month of a daily challenge that was won just now, for whoever brings the new crown there: first the day and then
// the meter lack it. It shows the same when the device is turned meanwhile.
class ZORDailyChallengesEndGameCalendarController final
    : public ZORMultiLayoutUI<ZORDailyChallengesEndGameCalendarElements> {
 public:
  void SetWonDay(engine::DateTime day);
  // It is hidden until the next win, and holds no pictures meanwhile.
  void ForgetWonDay();
  void AddCrownToDay() { Set(hasDayItsCrown, true); }
  void AddCrownToMeter() { Set(hasMeterItsCrown, true); }
  // Where the crown belongs, and the meter, as they show now.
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
