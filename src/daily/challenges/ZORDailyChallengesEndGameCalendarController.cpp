#include "daily/challenges/ZORDailyChallengesEndGameCalendarController.h"

#include "app/ZORServerTimeManager.h"
#include "daily/ZORDailyChallengesManager.h"
#include "daily/challenges/ZORDailyChallengesCalendarView.h"
#include "daily/challenges/ZORThemedDailyChallengeUI.h"
#include "daily/challenges/ZORTrophyMeterView.h"
#include "engine/ui/Label.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {
ENGINE_COMPONENT(ZORDailyChallengesEndGameCalendarController)
ENGINE_COMPONENT(ZORDailyChallengesEndGameCalendarElements)

void ZORDailyChallengesEndGameCalendarElements::Fields(engine::FieldVisitor& fields) {
  ZORPresentedElement::Fields(fields);
  fields.Needs("headerLabel", headerLabel);
  fields.Needs("calendar", calendar);
  fields.Needs("trophyMeter", trophyMeter);
  fields.Needs("themedElements", themedElements);
}

void ZORDailyChallengesEndGameCalendarController::SetWonDay(engine::DateTime day) {
  hasDayItsCrown = hasMeterItsCrown = false;
  Set(wonDay, day.date());
}

void ZORDailyChallengesEndGameCalendarController::ForgetWonDay() {
  wonDay = {};
  ForEachLayout([](ZORDailyChallengesEndGameCalendarElements& layout) { layout.themedElements->UnloadCurrentTheme(); });
}

engine::Ref<ZORDailyChallengeDayIcon> ZORDailyChallengesEndGameCalendarController::dayIcon() const {
  return currentlyDisplayedElement()->calendar->GetDayIconForDate(wonDay);
}

void ZORDailyChallengesEndGameCalendarController::ShowState(ZORDailyChallengesEndGameCalendarElements& layout) {
  if (wonDay == engine::DateTime()) return;
  const auto archives = ZORDailyChallengesManager::instance()->archives();
  layout.headerLabel->text(ZORLocalization::GetMonthName(wonDay.month(), true));
  layout.themedElements->SetTheme(wonDay.month());
  layout.calendar->Init(ZORServerTimeManager::instance(), archives);
  layout.calendar->SelectDay(wonDay);
  if (!hasDayItsCrown) {
    layout.calendar->GetDayIconForDate(wonDay)->SetData(wonDay, ZORDailyChallengeStatus::Viewed);
  }
  layout.trophyMeter->dailyChallengeArchives = archives;
  layout.trophyMeter->SetStateImmediate(wonDay, hasMeterItsCrown ? 0 : -1);
}

}  // namespace ZOR
