#include "care/notifications/ZORNotificationPrompt.h"

#include <algorithm>

#include "care/ZORNotificationManager.h"
#include "engine/core/Numbers.h"
#include "foundation/ZORDateTime.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {
namespace {

constexpr int32_t MAX_NUM_TIMES_SHOWN = 3;
constexpr int32_t MIN_DAYS_BETWEEN_PROMPTS = 7;
constexpr std::string_view NUM_TIMES_DISPLAYED_KEY = "NumTimesDisplayed";
constexpr std::string_view LAST_TIME_DISPLAYED_KEY = "LastTimeDisplayed";
constexpr std::string_view EARLIEST_DISPLAY_DATE_KEY = "EarliestDisplayDate";

}  // namespace

bool ZORNotificationPrompt::ShouldShow() const {
  const engine::DateTime now = ZORDateTime::Now();
  return CanTurnOn() && numTimesDisplayed < MAX_NUM_TIMES_SHOWN && now >= earliestDisplayDate &&
         now - lastTimeDisplayed >= engine::TimeSpan::FromDays(MIN_DAYS_BETWEEN_PROMPTS);
}

bool ZORNotificationPrompt::AttemptToShow(engine::Callback<> argOnDismissed) {
  if (!ShouldShow()) return false;
  lastTimeDisplayed = ZORDateTime::Now();
  engine::CountUp(numTimesDisplayed);
  const int32_t time = numTimesDisplayed;
  OnShown(time);
  const engine::Callback<> decline(this, &ZORNotificationPrompt::OnDeclined);
  const auto box =
      ZAVUIManagerBase::instance()->ShowPrompt(prompt(), decline, {this, [this, time] { OnAccepted(time); }});
  box->SetCancelAction(decline);
  box->SetOnDismissedCompleteAction(std::move(argOnDismissed));
  return true;
}

void ZORNotificationPrompt::ForbidPromptUntilDate(engine::DateTime allowedDate) {
  earliestDisplayDate = std::max(earliestDisplayDate, allowedDate);
}

void ZORNotificationPrompt::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetInt(NUM_TIMES_DISPLAYED_KEY, numTimesDisplayed);
  writer.SetDateTime(LAST_TIME_DISPLAYED_KEY, lastTimeDisplayed);
  writer.SetDateTime(EARLIEST_DISPLAY_DATE_KEY, earliestDisplayDate);
}

void ZORNotificationPrompt::LoadMyData(ZAVIStorageReader& reader) {
  numTimesDisplayed = reader.GetInt(NUM_TIMES_DISPLAYED_KEY, 0);
  lastTimeDisplayed = ZORDateTime::UnlessFarAhead(reader.GetDateTime(LAST_TIME_DISPLAYED_KEY, {}));
  earliestDisplayDate = ZORDateTime::UnlessFarAhead(reader.GetDateTime(EARLIEST_DISPLAY_DATE_KEY, {}));
}

}  // namespace ZOR
