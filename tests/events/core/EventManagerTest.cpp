#include <algorithm>

#include "engine/assets/Assets.h"
#include "engine/core/Clock.h"
#include "events/core/EventKindTest.h"
#include "events/core/TestEvents.h"
#include "events/core/ZOREventCalendar.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/core/ZOREventsRewardCollectionData.h"

namespace ZOR {
namespace {

using engine::DateTime;
using engine::DayOfWeek;
using Event = ZOREventManagerBase::Event;

// The hub has two kinds of events: one begins on Sundays and lasts two days, the other begins on Tuesdays and lasts
// three.
class EventManagerTest : public EventHubTest {
 protected:
  EventManagerTest() { Start(); }

  void Start() override { Start(TestHub::Kinds::Two); }
  void Start(TestHub::Kinds kinds) {
    engine::Clock::zone("Europe/Berlin");
    engine::Clock::Hold(now.ToUniversalTime());
    Add<StillApp>();
    events = std::make_unique<TestHub>(kinds);
    hub = events->hub;
    sundays = events->sundays;
    tuesdays = events->tuesdays;
  }
  void At(DateTime time) {
    now = time;
    engine::Clock::Hold(now.ToUniversalTime());
    hub->DoUpdate({1.5f, 1.5f});
  }

  DateTime now{2026, 1, 1};  // local time
  std::unique_ptr<TestHub> events;
  engine::Ref<TestEventsManager<1>> sundays;
  engine::Ref<TestEventsManager<2>> tuesdays;
};

// In each hour of twenty years there is exactly one event in which wins of ordinary deals count, and at least one with
// a map. No week is left out, and no event replaces another one in the archives.
TEST_F(EventManagerTest, TwentyYearsHaveAnEventAtAnyTime) {
  Restart();
  now = {2026, 1, 11, 11, 30};
  Start(TestHub::Kinds::Season);
  const auto& managers = hub->eventManagers();
  const auto countOn = [&](size_t first) {
    return std::count_if(managers.begin() + static_cast<std::ptrdiff_t>(first),
                         managers.begin() + static_cast<std::ptrdiff_t>(first) + 3,
                         [](const auto& manager) { return manager->activeEvent() != nullptr; });
  };
  std::vector<int> numStarted(managers.size());
  for (size_t i = 0; i < managers.size(); i++) {
    managers[i]->onEventStarted += {managers[i], [&, i](const Event& event) {
                                      EXPECT_EQ(event->GetEventStartTime().hour(), 10);
                                      ++numStarted[i];
                                    }};
  }
  hub->DoFirstUpdate();
  int hoursWithout = 0;
  for (DateTime time = now; time.year() < 2046; time = time.AddHours(1)) {
    At(time);
    if (countOn(0) != 1 || countOn(3) < 1) ++hoursWithout;
  }
  EXPECT_EQ(hoursWithout, 0);
  for (size_t i = 0; i < managers.size(); i++) {
    const auto& archives = managers[i]->eventArchiveCollection().GetEventArchives();
    EXPECT_GE(numStarted[i], 20 * 52) << i;
    EXPECT_EQ(archives.size() + (managers[i]->activeEvent() ? 1 : 0), static_cast<size_t>(numStarted[i])) << i;
    for (size_t j = 1; j < archives.size(); j++) {
      EXPECT_NEAR((archives[j]->startTime - archives[j - 1]->startTime).totalDays(), 7.0, 0.01);
    }
  }
}

// Two events of these kinds at the same time would both count the same win.
TEST_F(EventManagerTest, KindsThatOrdinaryDealsFeedTakeTurns) {
  const auto calendar = engine::Assets::Load<ZOREventCalendar>("events/Calendar");
  int numFed = 0;
  for (const auto& kind : calendar->kinds()) {
    if (!kind.isFedByOrdinaryDeals) continue;
    ++numFed;
    const DateTime start = kind.schedule.GetNextPeriod(now).start;
    for (const auto& other : calendar->kinds()) {
      if (!other.isFedByOrdinaryDeals || &other == &kind) continue;
      EXPECT_LE(other.schedule.GetLatestPeriod(start).end, start) << other.name << " still runs when " << kind.name;
    }
  }
  EXPECT_EQ(numFed, 3);
}

TEST_F(EventManagerTest, AnEventEndsBeforeTheNextBeginsAndNeverComesBack) {
  At({2026, 3, 2, 12});  // a Monday
  hub->DoFirstUpdate();
  const Event first = sundays->activeEvent();
  ASSERT_TRUE(first);
  EXPECT_EQ(first->GetEventStartTime(), DateTime(2026, 3, 1, 10));
  first->SetEventProgress(3);

  engine::Clock::Hold(DateTime(2026, 3, 3, 11).ToUniversalTime());
  hub->DoUpdate({0.01f, 0.01f});
  EXPECT_FALSE(sundays->activeEvent());
  EXPECT_EQ(sundays->expiredEvent(), first);
  At({2026, 3, 3, 11});
  EXPECT_TRUE(tuesdays->activeEvent());

  At({2026, 3, 2, 12});  // the player sets the clock back
  EXPECT_FALSE(sundays->activeEvent());
  SaveAndRestart();
  EXPECT_FALSE(sundays->activeEvent());
  ASSERT_EQ(sundays->eventArchiveCollection().GetEventArchives().size(), 1u);
  EXPECT_EQ(sundays->eventArchiveCollection().GetEventArchives()[0]->eventProgress, 3);
}

TEST_F(EventManagerTest, AClockThatWasYearsAheadDelaysNoEvent) {
  for (const bool isRestarted : {false, true}) {
    At({2026, 3, 2, 12});
    hub->DoFirstUpdate();
    sundays->activeEvent()->rewardsStatus()->SetCurrentRewardStatusValue(2);
    At({2046, 3, 7, 12});
    now = {2026, 3, 2, 13};
    engine::Clock::Hold(now.ToUniversalTime());
    isRestarted ? SaveAndRestart() : At(now);
    ASSERT_TRUE(sundays->activeEvent());
    EXPECT_TRUE(sundays->activeEvent()->IsEventInProgress());
    ASSERT_TRUE(tuesdays->upcomingEvent());
    EXPECT_EQ(tuesdays->upcomingEvent()->GetEventStartTime(), DateTime(2026, 3, 3, 10));
    At({2026, 3, 3, 13});
    EXPECT_EQ(sundays->GetNumRewardsEarned(), 1);
    Restart();
    store.DeleteAll();
    Start();
  }
}

// The device begins in an old year, until the network tells it the time.
TEST_F(EventManagerTest, ProgressIsKeptWhenAnEmptyBatteryResetsTheClock) {
  const DateTime monday(2026, 3, 2, 12);
  At(monday);
  hub->DoFirstUpdate();
  sundays->activeEvent()->SetEventProgress(3);
  for (const DateTime time : {DateTime(2010, 1, 4, 12), monday}) {
    now = time;
    SaveAndRestart();
  }
  ASSERT_TRUE(sundays->activeEvent());
  EXPECT_EQ(sundays->activeEvent()->GetEventProgress(), 3);
}

TEST_F(EventManagerTest, GoesOnWhenThePlayerTravelsToAnotherTimeZone) {
  At({2026, 3, 1, 11});  // a Sunday, an hour after the event has begun
  hub->DoFirstUpdate();
  const Event event = sundays->activeEvent();
  ASSERT_TRUE(event);
  for (const char* zone : {"America/New_York", "Asia/Tokyo", "Europe/Berlin"}) {
    engine::Clock::zone(zone);
    hub->DoUpdate({1.5f, 1.5f});
    EXPECT_EQ(sundays->activeEvent(), event) << zone;
  }
  EXPECT_TRUE(sundays->eventArchiveCollection().GetEventArchives().empty());
}

// In Berlin Sunday's event is over, in New York it is still the morning of its last day.
TEST_F(EventManagerTest, DoesNotBeginAgainAfterARestartFurtherWest) {
  At({2026, 3, 1, 11});
  hub->DoFirstUpdate();
  sundays->activeEvent()->SetEventProgress(3);
  At({2026, 3, 3, 11});
  ASSERT_FALSE(sundays->activeEvent());
  hub->SaveMyData(store);
  Restart();
  Start();
  engine::Clock::zone("America/New_York");
  hub->LoadMyData(store);
  hub->DoFirstUpdate();
  EXPECT_FALSE(sundays->activeEvent());
  ASSERT_TRUE(sundays->expiredEvent());
  EXPECT_EQ(sundays->expiredEvent()->GetEventStartTime(), DateTime(2026, 3, 1, 10));
  ASSERT_EQ(sundays->eventArchiveCollection().GetEventArchives().size(), 1u);
  EXPECT_EQ(sundays->eventArchiveCollection().GetEventArchives()[0]->startTime, DateTime(2026, 3, 1, 10));
  ASSERT_TRUE(tuesdays->activeEvent());
  EXPECT_EQ(tuesdays->activeEvent()->GetEventEndTime(), DateTime(2026, 3, 6, 10));
  ASSERT_TRUE(tuesdays->upcomingEvent());
  EXPECT_EQ(tuesdays->upcomingEvent()->GetEventStartTime(), DateTime(2026, 3, 10, 10));
}

TEST_F(EventManagerTest, DoesNotBeginAgainAfterAFlightWest) {
  At({2026, 2, 16, 12});
  hub->DoFirstUpdate();
  At({2026, 3, 2, 12});
  ASSERT_TRUE(sundays->activeEvent());
  At({2026, 3, 3, 11});
  engine::Clock::zone("America/New_York");
  engine::Clock::Wait(-1.0);  // the network corrects the clock
  hub->DoUpdate({1.5f, 1.5f});
  EXPECT_FALSE(sundays->activeEvent());
  EXPECT_TRUE(tuesdays->activeEvent());
}

// On a PC with two operating systems, the clock may be some hours behind until the PC is online.
TEST_F(EventManagerTest, AClockThatIsSomeHoursBehindEndsNothingThatIsInPlay) {
  At({2026, 2, 16, 12});
  hub->DoFirstUpdate();
  At({2026, 3, 1, 14});
  const Event event = sundays->activeEvent();
  ASSERT_TRUE(event);
  event->MarkEventAttempted();
  At({2026, 3, 1, 9});
  EXPECT_EQ(sundays->activeEvent(), event);
}

// Earlier versions saved the times of events with a time zone. Such times are loaded as the same local time, and saved
// without a zone.
TEST_F(EventManagerTest, LoadsTimesThatWereSavedWithAZone) {
  At({2026, 3, 2, 12});
  hub->DoFirstUpdate();
  sundays->activeEvent()->SetEventProgress(3);
  hub->SaveMyData(store);
  const DateTime start = DateTime(2026, 3, 1, 10).WithKind(DateTime::Kind::Local);
  ASSERT_EQ(store.GetDateTime("TestEvents1Active_0StartTime", {}), start);
  store.SetDateTime("TestEvents1Active_0StartTime", start);
  store.SetDateTime("TestEvents1Active_0EndTime", start.AddDays(2));
  Restart();
  Start();
  hub->LoadMyData(store);
  hub->DoFirstUpdate();
  ASSERT_TRUE(sundays->activeEvent());
  EXPECT_EQ(sundays->activeEvent()->GetEventProgress(), 3);
  hub->SaveMyData(store);
  engine::Clock::zone("America/New_York");
  EXPECT_EQ(store.GetDateTime("TestEvents1Active_0StartTime", {}), start);
}

TEST_F(EventManagerTest, KeepsProgressAndDropsUnknownEvents) {
  At({2026, 3, 2, 12});
  hub->DoFirstUpdate();
  sundays->activeEvent()->SetEventProgress(4);
  sundays->activeEvent()->MarkEventAttempted();
  sundays->activeEvent()->rewardsStatus()->SetCurrentRewardStatusValue(2);
  SaveAndRestart();
  ASSERT_TRUE(sundays->activeEvent());
  EXPECT_EQ(sundays->activeEvent()->GetEventProgress(), 4);
  EXPECT_EQ(sundays->activeEvent()->rewardsStatus()->GetCurrentRewardStatusValue(), 2);
  EXPECT_TRUE(hub->hasEventEverBeenAttempted());

  store.SetInt("TestEvents1NumArchives", 2'000'000'000);
  store.SetInt("TestEvents2Active_0EventDefinition", 4711);
  hub->LoadMyData(store);
  EXPECT_TRUE(sundays->eventArchiveCollection().GetEventArchives().empty());
  EXPECT_FALSE(tuesdays->activeEvent());
}

// Another device is a time zone ahead, where Sunday's event has ended.
TEST_F(EventManagerTest, ShowsABadgeOnceWhileItsEventIsOverOnAnotherDeviceOnly) {
  At({2026, 3, 3, 9});
  hub->DoFirstUpdate();
  sundays->activeEvent()->rewardsStatus()->SetCurrentRewardStatusValue(1);
  sundays->activeEvent()->MarkEventStartedPopupSeen();
  ZORDictionaryStorage cloud;
  hub->SaveFreeToOrvaneCloudData(cloud);
  sundays->eventArchiveCollection().AddOrUpdateEventArchive(engine::Make<ZOREventArchive>(*sundays->activeEvent()));
  ZORDictionaryStorage cloudLater;
  hub->SaveFreeToOrvaneCloudData(cloudLater);

  hub->ResetPlayerAccountData();
  EXPECT_FALSE(sundays->activeEvent()->HasSeenEventStartedPopup());
  for (ZORDictionaryStorage* data : {&cloud, &cloudLater}) {
    hub->MergeNewDataFromCloud(*data, nullptr);
    std::vector<ZOREventsRewardCollectionData> rewards;
    sundays->AddRewardCollectionData(rewards);
    ASSERT_EQ(rewards.size(), 1u);
    EXPECT_TRUE(rewards[0].rewardsStatus->IsRewardEarned());
    EXPECT_EQ(sundays->GetNumRewardsEarned(), 1);
    EXPECT_TRUE(sundays->activeEvent()->HasSeenEventStartedPopup());
  }
}

TEST_F(EventManagerTest, KeepsBadgesThatAnotherDeviceSendsWeeksLater) {
  At({2026, 3, 2, 12});
  hub->DoFirstUpdate();
  sundays->activeEvent()->rewardsStatus()->SetCurrentRewardStatusValue(2);
  ZORDictionaryStorage cloud;
  hub->SaveFreeToOrvaneCloudData(cloud);

  sundays->activeEvent()->rewardsStatus()->SetCurrentRewardStatusValue(0);
  for (const int32_t day : {9, 16, 23}) At({2026, 3, day, 12});
  EXPECT_EQ(sundays->GetNumRewardsEarned(), 0);
  hub->MergeNewDataFromCloud(cloud, nullptr);
  EXPECT_EQ(sundays->GetNumRewardsEarned(), 1);
}

TEST_F(EventManagerTest, AnEventsYearIsThatOfItsEndAndABadgesDayThatOfItsWin) {
  At({2026, 3, 2, 12});
  hub->DoFirstUpdate();
  const Event event = sundays->activeEvent();
  event->SetEventTimes({2026, 12, 27, 10}, {2027, 1, 3, 10});
  EXPECT_EQ(event->GetYear(), 2027);
  std::vector<ZOREventsRewardCollectionData> rewards;
  sundays->AddRewardCollectionData(rewards);
  EXPECT_EQ(rewards[0].GetDay(), DateTime(2026, 12, 27, 10));
  event->rewardsStatus()->SetRewardEarnedDateTime({2027, 1, 2, 12});
  EXPECT_EQ(rewards[0].GetDay(), DateTime(2027, 1, 2, 12));
  event->SetEventTimes({2033, 12, 25, 10}, {2034, 1, 1, 10});
  EXPECT_EQ(event->GetYear(), 2033) << "Christmas";
}

TEST_F(EventManagerTest, TheHubListsWhatCanBePlayedByItsEnd) {
  At({2026, 3, 3, 9});  // an hour before Sunday's event ends and Tuesday's begins
  hub->DoFirstUpdate();
  EXPECT_EQ(hub->GetSortedListOfEventsForEventsHub(),
            (std::vector<Event>{sundays->activeEvent(), tuesdays->upcomingEvent()}));
  At({2026, 3, 3, 11});
  EXPECT_EQ(hub->GetSortedListOfEventsForEventsHub(),
            (std::vector<Event>{tuesdays->activeEvent(), sundays->upcomingEvent()}));
}

TEST_F(EventManagerTest, NoPromptsForNewPlayersOrAfterThreeIgnoredEvents) {
  At({2026, 3, 2, 12});
  StillApp::instance()->baseSettings().eventsEnabled = true;
  hub->DoFirstUpdate();
  EXPECT_TRUE(hub->AttemptToShowStartupPrompt());
  EXPECT_EQ(sundays->prompted, 1);
  for (int week = 0; week < 3; week++) {
    At(DateTime(2026, 3, 2, 12).AddDays(7 * week));
    EXPECT_FALSE(sundays->IsEventSuppressed());
    sundays->NewEventPromptTryLaterPressed();
    sundays->NewEventPromptTryLaterPressed();
  }
  EXPECT_TRUE(sundays->IsEventSuppressed());
  sundays->NewEventPromptPlayNowPressed();
  EXPECT_FALSE(sundays->IsEventSuppressed());

  hub->ResetPlayerAccountData();
  EXPECT_TRUE(sundays->IsEventSuppressed());
  const DateTime start = now;
  At(start.AddDays(7));
  EXPECT_FALSE(sundays->IsEventSuppressed());
  At(start.AddDays(-3000));
  SaveAndRestart();
  StillApp::instance()->baseSettings().eventsEnabled = true;
  EXPECT_FALSE(sundays->IsEventSuppressed()) << "the clock was wrong when the player came";
  At(start);
  EXPECT_FALSE(sundays->IsEventSuppressed()) << "and that date comes";
}

TEST_F(EventManagerTest, TheArchiveGoesBackToThePlayersFirstYear) {
  At({2026, 3, 2, 12});
  ZOREventArchiveCollection& archives = sundays->eventArchiveCollection();
  archives.Clear();
  EXPECT_EQ(archives.GetOldestViewableYear(now), DateTime(2026, 1, 1));
  EXPECT_EQ(archives.GetOldestViewableYear(now.AddDays(365)), now) << "not later than now";
  int32_t id = 0;
  for (const DateTime start : {DateTime(2025, 5, 4), DateTime(2023, 11, 5), DateTime()}) {  // the last one is damaged
    const auto archive = engine::Make<ZOREventArchive>(engine::Make<ZOREventRewardsStatus>());
    archive->eventDefinitionId = ++id;
    archive->startTime = start;
    archives.AddOrUpdateEventArchive(archive);
  }
  EXPECT_EQ(archives.GetOldestViewableYear(now), DateTime(2023, 1, 1));
}

TEST_F(EventManagerTest, SomeEventsExistOnlyForTheirOldBadges) {
  using Purpose = ZOREventManagerBase::Purpose;
  const DateTime sunday(2026, 3, 8, 10);
  const auto event = sundays->GetEventDefinitionByDate(sunday);
  ASSERT_TRUE(event);
  event.As<TestEventDefinition>()->isForBadgeOnly = true;
  EXPECT_FALSE(sundays->GetEventDefinitionByDate(sunday));
  EXPECT_EQ(sundays->GetEventDefinitionByDate(sunday, Purpose::Badge), event);
}

TEST_F(EventManagerTest, TheTimeLeftIsToldInTheUnitsThatMatter) {
  At({2026, 3, 2, 12});
  hub->DoFirstUpdate();
  const Event event = sundays->activeEvent();
  using enum ZOREventsHubManager::TimeLeft;
  struct Case {
    int seconds;
    const char *onButton, *inResults, *inGarden;
  };
  for (const auto& [seconds, onButton, inResults, inGarden] : {Case{59, "59s", "0h 0m", "Time left 0h 0m 59s"},
                                                               {60, "1m 0s", "0h 1m", "Time left 0h 1m 0s"},
                                                               {3600, "1h 0m", "1h 0m", "Time left 1h 0m 0s"},
                                                               {86400 + 60, "1d 0h", "1d 0h", "Time left 1d 0h 1m"}}) {
    engine::Clock::Hold(event->GetEventEndTime().AddSeconds(-seconds).ToUniversalTime());
    EXPECT_EQ(hub->GetTimeLeftString(*event, ForButton), onButton);
    EXPECT_EQ(hub->GetTimeLeftString(*event, ForResults), inResults);
    EXPECT_EQ(hub->GetTimeLeftString(*event, ForGarden), inGarden);
  }
  engine::Clock::Hold(event->GetEventEndTime().AddSeconds(-90).ToUniversalTime());
  EXPECT_EQ(hub->GetTimeLeftString(*event, WithLabel), "Time left 0d 0h 1m 30s");
}

}  // namespace
}  // namespace ZOR
