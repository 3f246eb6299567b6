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
  engine::Ref<engine::Label> headerLabel;  // shows the name of the month
  engine::Ref<ZORDailyChallengesCalendarView> calendar;
  engine::Ref<ZORTrophyMeterView> trophyMeter;
  engine::Ref<ZORThemedDailyChallengeUI> themedElements;

  void Fields(engine::FieldVisitor& fields) override;
};

// The calendar that appears after a won daily challenge. At first, the new crown is missing from the day and from the
// trophy meter. AddCrownToDay and AddCrownToMeter add the crown when it has flown there.
class ZORDailyChallengesEndGameCalendarController final
    : public ZORMultiLayoutUI<ZORDailyChallengesEndGameCalendarElements> {
 public:
  void SetWonDay(engine::DateTime day);
  // Called when the calendar is hidden. Also unloads the month's picture.
  void ForgetWonDay();
  void AddCrownToDay() { Set(hasDayItsCrown, true); }
  void AddCrownToMeter() { Set(hasMeterItsCrown, true); }
  // The places to which the new crown flies.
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
