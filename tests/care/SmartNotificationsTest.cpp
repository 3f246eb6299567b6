#include "app/ZORInternalAdsConfigs.h"
#include "care/ZORSmartNotificationScheduler.h"
#include "care/notifications/ZORNotificationReceivedHistoryArchive.h"
#include "care/notifications/ZORSmartNotificationSystemConfiguration.h"
#include "engine/core/Clock.h"
#include "foundation/ZORDictionaryStorage.h"
#include "harness/FreshGame.h"
#include "harness/StillApp.h"

namespace ZOR {
namespace {

using Codes = ZORRequestCodes;
using Tag = ZORSmartNotificationTag;
using Date = ZORSmartNotificationDateSetting;

class SmartNotificationsTest : public FreshGame {
 protected:
  SmartNotificationsTest() {
    Add<StillApp>();
    engine::Clock::Hold(noon);
    schedule->timeslots = {{.id = 1, .startTime = {9, 0}, .endTime = {10, 0}, .weekday = 1.0f, .weekend = 1.0f},
                           {.id = 2, .startTime = {10, 30}, .endTime = {11, 0}, .weekday = 1.0f, .weekend = 1.0f},
                           {.id = 3, .startTime = {19, 0}, .endTime = {20, 0}, .weekday = 1.0f, .weekend = 1.0f}};
    schedule->days = {{.notificationLimit = 2}, {.notificationLimit = 1}, {.notificationLimit = 1}};
    items->items = {{.tag = Tag::Goals, .id = Codes::NewGoals},
                    {.tag = Tag::Goals, .id = Codes::GoalsLeft},
                    {.tag = Tag::Streak, .id = Codes::DailyStreak_Generic_1},
                    {.tag = Tag::Comeback, .id = Codes::SpecialEvents, .date = Date::Same},
                    {.tag = Tag::None, .id = Codes::ComeBack_1, .date = Date::Ignore}};
    config->timeSchedule = schedule.get();
    config->smartCollection = items.get();
    config->smartTags = {{.tag = Tag::Goals}, {.tag = Tag::Streak, .normal = 2.0f}, {.tag = Tag::Comeback}};
  }
  static ZORNotification Of(Codes code, engine::DateTime date) {
    ZORNotification notification;
    notification.requestCode = static_cast<int32_t>(code);
    notification.title = "Hello";
    notification.fireDate = date;
    return notification;
  }
  // Returns for each notification how many days from today it will show.
  std::map<Codes, int32_t> Schedule(std::vector<ZORNotification> available) {
    std::map<Codes, int32_t> days;
    for (const auto& one : scheduler->ScheduleNotificationsFromAvailable(std::move(available))) {
      days[static_cast<Codes>(one.requestCode)] = (one.fireDate.date() - noon.date()).days();
      times[static_cast<Codes>(one.requestCode)] = one.fireDate;
    }
    return days;
  }

  const engine::DateTime noon{2025, 6, 4, 12};
  const std::shared_ptr<ZORSmartNotificationScheduleDefinition> schedule =
      engine::Make<ZORSmartNotificationScheduleDefinition>();
  const std::shared_ptr<ZORSmartNotificationCollectionDefinition> items =
      engine::Make<ZORSmartNotificationCollectionDefinition>();
  const std::shared_ptr<ZORSmartNotificationSystemConfiguration> config =
      engine::Make<ZORSmartNotificationSystemConfiguration>();
  std::map<Codes, engine::DateTime> times;
  int32_t sent = 0;
  const std::shared_ptr<ZORSmartNotificationScheduler> scheduler = engine::Make<ZORSmartNotificationScheduler>(
      config.get(), engine::Callback<const ZORNotification&>([this](const ZORNotification&) { sent++; }));
};

TEST_F(SmartNotificationsTest, AreSpreadOverTheDaysTheUrgentOnesFirst) {
  const engine::DateTime own = noon.AddDays(3);
  const std::map<Codes, int32_t> days = Schedule(
      {Of(Codes::NewGoals, own), Of(Codes::GoalsLeft, own), Of(Codes::DailyStreak_Generic_1, own),
       Of(Codes::SpecialEvents, own), Of(Codes::ComeBack_1, own), Of(Codes::AlmostCompletedAchievements, own)});
  EXPECT_EQ(sent, 6);
  EXPECT_EQ(days.at(Codes::DailyStreak_Generic_1), 1);
  EXPECT_EQ(days.at(Codes::NewGoals) + days.at(Codes::GoalsLeft), 3) << "one a day";
  EXPECT_EQ(days.at(Codes::SpecialEvents), 3);
  for (const Codes code : {Codes::ComeBack_1, Codes::AlmostCompletedAchievements}) EXPECT_EQ(times[code], own);
  const Codes goal = days.at(Codes::NewGoals) == 1 ? Codes::NewGoals : Codes::GoalsLeft;
  EXPECT_GE(std::abs((times[goal] - times[Codes::DailyStreak_Generic_1]).totalHours()), 1.0);
}

TEST_F(SmartNotificationsTest, FollowWhatThePlayerLikes) {
  const auto isFirst = [&](Codes code) {
    const engine::DateTime own = noon.AddDays(1);
    schedule->days = {{.notificationLimit = 1}};
    return Schedule({Of(Codes::NewGoals, own), Of(Codes::DailyStreak_Generic_1, own)}).contains(code);
  };
  EXPECT_TRUE(isFirst(Codes::DailyStreak_Generic_1));
  for (int time = 0; time < 3; time++) scheduler->IncrementHistoryForTag(Tag::Goals);
  scheduler->IncrementHistoryForNotificationData(
      {{"parameter_notification_id", static_cast<int32_t>(Codes::NewGoals)}});
  EXPECT_TRUE(isFirst(Codes::NewGoals)) << "4, of which one came with many uses in a day";

  ZORDictionaryStorage store;
  scheduler->SaveMyData(store);
  scheduler->LoadMyData(store);
  EXPECT_TRUE(isFirst(Codes::NewGoals));
  for (int day : {4, 8, 12}) {
    engine::Clock::Hold(noon.AddDays(day));
    scheduler->OnAppResume();
  }
  engine::Clock::Hold(noon);
  EXPECT_TRUE(isFirst(Codes::DailyStreak_Generic_1)) << "quiet days";
}

TEST_F(SmartNotificationsTest, TheHoursOfPlayCountForFourWeeks) {
  ZORSmartNotificationHistoryArchive archive;
  for (const auto& [slot, times] : {std::pair(1, 9), {2, 7}, {3, 5}, {4, 3}}) {
    for (int time = 0; time < times; time++) archive.IncrementHistoryForTimeslot(PriorityBoostType::PlayTime, slot);
  }
  using Boosts = std::map<int32_t, int32_t>;
  EXPECT_EQ(archive.MakeTimeslotPriorityModData(), Boosts({{1, 2}, {2, 2}, {3, 2}, {4, 1}}));
  archive.CleanOutOldData(noon.AddDays(28));
  EXPECT_EQ(archive.MakeTimeslotPriorityModData().at(1), 2);
  archive.CleanOutOldData(noon.AddDays(29));
  EXPECT_EQ(archive.MakeTimeslotPriorityModData().at(1), 0);
}

TEST_F(SmartNotificationsTest, TheNextStartReportsTheNotificationsOfTheLastDays) {
  std::vector<ZORNotification> notifications;
  for (int day = -7; day <= 1; day++) notifications.push_back(Of(static_cast<Codes>(day + 10), noon.AddDays(day)));
  ZORNotificationReceivedHistoryArchive last, next;
  last.OnDidScheduleLocalNotifications(notifications);
  ZORDictionaryStorage store;
  last.SaveMyData(store);
  next.LoadMyData(store);
  ZOREventParameters parameters;
  next.AddOnStartParameters(parameters);
  EXPECT_EQ(parameters["notification_received"],
            "10: 2025-06-04 12:00:00 +00,9: 2025-06-03 12:00:00 +00,8: 2025-06-02 12:00:00 +00,"
            "7: 2025-06-01 12:00:00 +00,6: 2025-05-31 12:00:00 +00,");
}

TEST(InternalAdsTest, AreListedAsJson) {
  const auto ad = engine::Make<ZORInternalAd>();
  ad->creative = "harbour";
  ad->clickurl = "https://store.example/\"harbour\"";
  ZORInternalAdsConfigs configs;
  EXPECT_EQ(configs.ToImageAdsJSONString(), "");
  configs.ads = {{.adBaseData = ad.get(), .impressionUrl = "i"}, {}};
  EXPECT_EQ(configs.ToImageAdsJSONString(),
            R"({ "ads":[{"creative":"harbour","lcreative":"","creativeTablet":"","lcreativeTablet":"",)"
            R"("clickurl":"https://store.example/\"harbour\"","altclickurl":"","kochavaurl":"","impurl":"i"}] })");
}

}  // namespace
}  // namespace ZOR
