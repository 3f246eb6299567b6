#include "daily/challenges/ZORDailyChallengesEndGameCalendarController.h"

#include "app/ZORServerTimeManager.h"
#include "daily/ZORDailyChallengesManager.h"
#include "daily/challenges/ZORDailyChallengesCalendarView.h"
#include "daily/challenges/ZORThemedDailyChallengeUI.h"
#include "daily/challenges/ZORTrophyMeterView.h"
#include "engine/ui/Label.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {
namespace {

using Controller = ZORDailyChallengesEndGameCalendarController;
using Elements = ZORDailyChallengesEndGameCalendarElements;

}  // namespace

ENGINE_COMPONENT(ZORDailyChallengesEndGameCalendarController)
ENGINE_COMPONENT(ZORDailyChallengesEndGameCalendarElements)

void Elements::Fields(engine::FieldVisitor& fields) {
  ZORPresentedElement::Fields(fields);
  fields.Needs("headerLabel", headerLabel);
  fields.Needs("calendar", calendar);
  fields.Needs("trophyMeter", trophyMeter);
  fields.Needs("themedElements", themedElements);
}

void Controller::SetWonDay(engine::DateTime day) {
  hasDayItsCrown = hasMeterItsCrown = false;
  Set(wonDay, day.date());
}

void Controller::ForgetWonDay() {
  wonDay = {};
  ForEachLayout([](Elements& layout) { layout.themedElements->UnloadCurrentTheme(); });
}

engine::Ref<ZORDailyChallengeDayIcon> Controller::dayIcon() const {
  return currentlyDisplayedElement()->calendar->GetDayIconForDate(wonDay);
}

void Controller::ShowState(Elements& layout) {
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
