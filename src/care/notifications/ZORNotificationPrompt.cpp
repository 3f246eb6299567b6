#include "care/notifications/ZORNotificationPrompt.h"

#include <algorithm>
#include <vector>

#include "care/ZORNotificationManager.h"
#include "daily/ZORDailyChallengesManager.h"
#include "daily/challenges/ZORDailyChallengeNotificationPrompt.h"
#include "engine/core/Numbers.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "goals/ZORDailyGoalsNotificationPrompt.h"
#include "goals/ZORGoalsManager.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {
namespace {

constexpr int32_t MAX_NUM_TIMES_SHOWN = 3;
constexpr int32_t MIN_DAYS_BETWEEN_PROMPTS = 7;
constexpr int32_t DAYS_OF_PEACE_AFTER_NO = 60;
constexpr std::string_view NUM_TIMES_DISPLAYED_KEY = "NumTimesDisplayed";
constexpr std::string_view LAST_TIME_DISPLAYED_KEY = "LastTimeDisplayed";
constexpr std::string_view EARLIEST_DISPLAY_DATE_KEY = "EarliestDisplayDate";

std::vector<engine::Ref<ZORNotificationPrompt>> All() {
  std::vector<engine::Ref<ZORNotificationPrompt>> all;
  if (const auto goals = Available<ZORGoalsManager>()) all.emplace_back(goals->notificationPrompt());
  if (const auto challenges = Available<ZORDailyChallengesManager>())
    all.emplace_back(challenges->notificationPrompt());
  return all;
}

}  // namespace

bool ZORNotificationPrompt::ShouldShow() const {
  const engine::DateTime now = ZORDateTime::Now();
  return ZORNotificationManager::instance() && CanTurnOn() && numTimesDisplayed < MAX_NUM_TIMES_SHOWN &&
         now >= earliestDisplayDate && now - lastTimeDisplayed >= engine::TimeSpan::FromDays(MIN_DAYS_BETWEEN_PROMPTS);
}

bool ZORNotificationPrompt::AttemptToShow(engine::Callback<> argOnDismissed) {
  if (!ShouldShow()) return false;
  lastTimeDisplayed = ZORDateTime::Now();
  engine::CountUp(numTimesDisplayed);
  const int32_t time = numTimesDisplayed;
  OnShown(time);
  HandleShown();
  const engine::Callback<> decline(this, [this] {
    OnDeclined();
    HandleDeclined();
  });
  const auto box =
      ZAVUIManagerBase::instance()->ShowPrompt(prompt(), decline, {this, [this, time] { OnAccepted(time); }});
  box->SetCancelAction(decline);
  box->SetOnDismissedCompleteAction(std::move(argOnDismissed));
  return true;
}

void ZORNotificationPrompt::ForbidPromptUntilDate(engine::DateTime allowedDate) {
  earliestDisplayDate = std::max(earliestDisplayDate, allowedDate);
}

void ZORNotificationPrompt::ForbidAllUntilDate(engine::DateTime allowedDate) {
  for (const auto& prompt : All()) prompt->ForbidPromptUntilDate(allowedDate);
}

bool ZORNotificationPrompt::AreAllForbidden() {
  const auto prompts = All();
  return !prompts.empty() && std::ranges::all_of(prompts, [](const auto& prompt) {
    return ZORDateTime::Now() < prompt->earliestDisplayDate;
  });
}

void ZORNotificationPrompt::HandleShown() {
  ForbidAllUntilDate(ZORDateTime::Now().AddDays(MIN_DAYS_BETWEEN_PROMPTS));
}

void ZORNotificationPrompt::HandleDeclined() {
  ForbidAllUntilDate(ZORDateTime::Now().AddDays(DAYS_OF_PEACE_AFTER_NO));
}

void ZORNotificationPrompt::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetInt(NUM_TIMES_DISPLAYED_KEY, numTimesDisplayed);
  writer.SetDateTime(LAST_TIME_DISPLAYED_KEY, lastTimeDisplayed);
  writer.SetDateTime(EARLIEST_DISPLAY_DATE_KEY, earliestDisplayDate);
}

void ZORNotificationPrompt::LoadMyData(ZAVIStorageReader& reader) {
  numTimesDisplayed = reader.GetInt(NUM_TIMES_DISPLAYED_KEY, 0);
  lastTimeDisplayed = ZORDateTime::UnlessFarAhead(reader.GetDateTime(LAST_TIME_DISPLAYED_KEY, {}));
  earliestDisplayDate = reader.GetDateTime(EARLIEST_DISPLAY_DATE_KEY, {});
  const engine::DateTime lastNo = earliestDisplayDate.AddDays(-DAYS_OF_PEACE_AFTER_NO);
  if (ZORDateTime::UnlessFarAhead(lastNo) != lastNo) earliestDisplayDate = {};
}

}  // namespace ZOR
