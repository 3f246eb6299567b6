#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "events/core/ZOREventsPromptController.h"
#include "events/sagamap/ZOREventsHubSagaMapLevelMarker.h"
#include "events/sagamap/ZOREventsHubSagaMapLevelNode.h"
#include "events/sagamap/ZOREventsHubSagaMapProceduralVerticalScroller.h"
#include "events/sagamap/ZOREventsHubSagaMapWorldSpaceController.h"
#include "events/travel/JourneyGame.h"
#include "foundation/ZORDictionaryStorage.h"
#include "harness/Memory.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/audio/ZORMusicManager.h"

namespace ZOR {
namespace {

class InterruptedJourneyTest : public MapEventTest {};

// --- The clock ---

TEST_F(InterruptedJourneyTest, ABarrierOpensByTheClockWhileTheGameIsClosed) {
  {
    JourneyGame game;
    game.event().SetEventProgress(11);
    game.WinAndGoOn();
    game.Settle();
  }
  {
    JourneyGame game({}, {2026, 3, 4, 9});  // the clock was set back
    game.manager().HandleEventSelected();
    game.Settle();
    EXPECT_TRUE(game.Find("Plate")) << "still closed";
    EXPECT_TRUE(game.Find("Video")) << "and offered";
  }
  JourneyGame game({}, {2026, 3, 5, 1});
  game.manager().HandleEventSelected();
  game.Settle();
  EXPECT_FALSE(game.Find("Video"));
  game.Tap("Play");
  EXPECT_TRUE(game.RunUntil([&] { return game.logic()->IsGameInProgress() && game.manager().IsPlayingEventDeal(); }));
  EXPECT_EQ(game.event().blockerDefinition().blockerLevel(), 25);
}

TEST_F(InterruptedJourneyTest, ABarrierWaitsUntilItsMapIsSeen) {
  JourneyGame game;
  game.event().SetEventProgress(11);
  game.WinAndGoOn();
  game.Settle();
  game.PressKey(engine::Key::Escape);
  game.Run(1.0);
  game.Tap("Rewards");
  game.Run(1.0);
  engine::Clock::Hold(engine::Clock::Now().AddHours(13));
  game.Run(2.0);
  EXPECT_TRUE(game.event().blockerDefinition().IsLevelBlocked(13));
  game.PressKey(engine::Key::Escape);
  game.Run(2.0);
  EXPECT_FALSE(game.event().blockerDefinition().IsLevelBlocked(13));
}

// The screens of goals and of results can deal the next level without showing the map. A barrier must stop the player
// there, too.
TEST_F(InterruptedJourneyTest, NothingLeadsPastABarrierAfterARestart) {
  {
    JourneyGame game;
    game.event().SetEventProgress(11);
    game.WinAndGoOn();
    game.Settle();
  }
  JourneyGame game;
  game.logic()->DealEventGame(ZORDealBaseType::TravelEvent);
  game.Settle();
  EXPECT_TRUE(game.map());
  EXPECT_FALSE(game.manager().IsPlayingEventDeal());
}

TEST_F(InterruptedJourneyTest, ABarrierThatOpenedWhileTheGameWasClosedStaysOpen) {
  {
    JourneyGame game;
    game.event().SetEventProgress(11);
    game.WinAndGoOn();
    game.Settle();
  }
  JourneyGame game({}, {2026, 3, 5, 1});
  game.WinAndGoOn();
  game.Settle();
  EXPECT_EQ(game.event().highestUnlockedLevel(), 14);
  EXPECT_EQ(game.event().blockerDefinition().blockerLevel(), 25);
}

TEST_F(InterruptedJourneyTest, ItsLastDayIsAnnouncedOnceAndLeadsToTheMap) {
  JourneyGame game({}, {2026, 3, 8, 9});
  game.event().MarkEventAttempted();
  EXPECT_FALSE(game.manager().AttemptToShowStartupPrompt()) << "25 hours are left";
  engine::Clock::Hold({2026, 3, 8, 11});
  EXPECT_TRUE(game.manager().AttemptToShowStartupPrompt());
  game.Settle();
  game.SavePicture("journey ends soon");
  game.Tap("Play");
  game.Settle();
  EXPECT_TRUE(game.map());
  game.Tap("Home");
  game.Settle();
  EXPECT_FALSE(game.manager().AttemptToShowStartupPrompt());
}

TEST_F(InterruptedJourneyTest, AnOpenPromptTellsWhenTheJourneyHasEnded) {
  JourneyGame game({}, {2026, 3, 9, 9});
  game.event().MarkEventAttempted();
  EXPECT_TRUE(game.manager().AttemptToShowStartupPrompt());
  game.Settle();
  engine::Clock::Hold(game.event().GetEventEndTime().AddSeconds(5).ToUniversalTime());
  ASSERT_TRUE(game.RunUntil([&] { return !game.manager().activeEvent(); }));
  game.Settle();
  const auto prompt = game.ui()->GetShowingUI<ZOREventsPromptController>();
  ASSERT_TRUE(prompt);
  EXPECT_EQ(prompt->prompt().event, game.manager().expiredEvent());
  EXPECT_FALSE(prompt->prompt().showTimer);
  game.SavePicture("journey ended under its prompt");
}

TEST_F(InterruptedJourneyTest, WithoutOffersThereAreNoBarriers) {
  JourneyGame game;
  game.event().SetEventProgress(11);
  game.WinAndGoOn();
  game.Settle();
  EXPECT_TRUE(game.Find("Video"));
  game.ui()->DismissAllViewsImmediately();
  ZORAdManager::instance()->Destroy();
  game.manager().ShowEventView("Test");
  game.Settle();
  EXPECT_FALSE(game.Find("Video"));
  EXPECT_FALSE(game.Find("Plate")) << "nor does it count down";
  game.Tap("Play");
  EXPECT_TRUE(game.RunUntil([&] { return game.manager().IsPlayingEventDeal() && game.logic()->IsGameInProgress(); }));
}

// Without the internet no video can be shown, so the barrier opens as a gift.
TEST_F(InterruptedJourneyTest, ABarrierOpensWithoutTheInternet) {
  JourneyGame game;
  game.event().SetEventProgress(11);
  game.WinAndGoOn();
  game.Settle();
  engine::Device::facts().reachability = engine::Reachability::None;
  game.Tap("Play");
  EXPECT_TRUE(game.RunUntil([&] { return game.manager().IsPlayingEventDeal() && game.logic()->IsGameInProgress(); }));
}

// --- Who has seen enough ---

// Returns how long the celebration of a badge keeps the player from going on. The player touches the screen at this
// interval.
template <class JourneyGame>
double SecondsOfBadge(double secondsBetweenTouches) {
  JourneyGame game;
  game.event().SetEventProgress(9);
  game.WinAndGoOn();
  EXPECT_TRUE(game.RunUntil([&] { return static_cast<bool>(game.map()); }));
  const double start = engine::Clock::time();
  while (!game.ui()->IsInputEnabled()) {
    game.Run(secondsBetweenTouches);
    if (!game.ui()->IsInputEnabled()) game.Tap({540, 1200});
  }
  const double seconds = engine::Clock::time() - start;
  for (int i = 0; i < 2 && game.map(); i++) {  // the first tap may close the scrapbook
    game.Settle();
    game.Tap("Play");
    game.Run(0.5);
  }
  EXPECT_TRUE(game.RunUntil([&] { return game.manager().IsPlayingEventDeal() && game.logic()->IsGameInProgress(); }));
  return seconds;
}

TEST_F(InterruptedJourneyTest, ATouchEndsTheShowOfABadge) {
  EXPECT_GT(SecondsOfBadge<JourneyGame>(5.0), 4.0);
  BeginAnew();
  EXPECT_LT(SecondsOfBadge<JourneyGame>(0.6), 3.3);
  BeginAnew();
  EXPECT_GT(SecondsOfBadge<SouvenirGame>(5.0), 3.0);
  BeginAnew();
  EXPECT_LT(SecondsOfBadge<SouvenirGame>(0.6), 1.5);
}

TEST_F(InterruptedJourneyTest, WithFewerAnimationsASouvenirComesWithoutItsCoins) {
  for (const bool isReduced : {false, true}) {
    BeginAnew();
    SouvenirGame game;
    ZORGameManagerBase::instance()->baseSettings().isReducedAnimationsEnabled = isReduced;
    game.event().SetEventProgress(9);
    game.WinAndGoOn();
    EXPECT_TRUE(game.RunUntil([&] { return static_cast<bool>(game.map()); }));
    game.Run(1.2);
    EXPECT_EQ(game.IsScrapbookShowing(), isReduced);
    game.Settle();
    EXPECT_TRUE(game.IsScrapbookShowing());
  }
}

// --- Another device ---

template <class JourneyGame>
void ExpectMapToFollow(int32_t clouds) {
  JourneyGame game;
  ZORDictionaryStorage cloud;
  game.event().SetEventProgress(11);
  game.manager().SaveMyData(cloud);
  game.event().SetEventProgress(4);
  game.manager().ShowEventView("Test");
  game.Settle();
  game.manager().MergeNewDataFromCloud(cloud, nullptr);
  game.Settle();
  EXPECT_EQ(game.event().rewardsStatus()->GetCurrentRewardStatusValue(), 1);
  const auto world = game.map()->sagaMapWorldSpaceController();
  const auto level = world->scroller()->GetNodeForLevel(12);
  ASSERT_TRUE(level);
  EXPECT_EQ(world->scroller()->levelMarker()->transform()->position(), level->GetMarkerPosition()->position());
  EXPECT_EQ(world->GetCloudLevel(), clouds);
  game.Tap("Play");
  EXPECT_TRUE(game.RunUntil([&] { return game.manager().IsPlayingEventDeal() && game.logic()->IsGameInProgress(); }));
}

TEST_F(InterruptedJourneyTest, AnOpenMapMovesToTheLevelThatAnotherDeviceHasReached) {
  ExpectMapToFollow<JourneyGame>(-1);
  BeginAnew();
  ExpectMapToFollow<SouvenirGame>(20);
}

// --- Its tune ---

TEST_F(InterruptedJourneyTest, ItsTunePlaysWhileTheMapIsOpenAndSoundsAreOn) {
  JourneyGame game;
  const auto isPlaying = [&game] {
    game.Run(2.0);
    return ZORMusicManager::instance()->isPlaying();
  };
  ZORUserSettings& settings = ZORGameManagerBase::instance()->baseSettings();
  settings.SetIsAudioEnabled(false);
  game.manager().ShowEventView("Test");
  EXPECT_FALSE(isPlaying());
  settings.SetIsAudioEnabled(true);  // the map's music starts at once
  EXPECT_TRUE(isPlaying());
  game.Tap("Settings");
  EXPECT_FALSE(isPlaying()) << "they cover the map";
  settings.SetIsAudioEnabled(false);
  game.PressKey(engine::Key::Escape);
  EXPECT_FALSE(isPlaying());
  settings.SetIsAudioEnabled(true);
  EXPECT_TRUE(isPlaying());
  game.Tap("Home");
  EXPECT_FALSE(isPlaying());
}

// --- What it costs ---

TEST_F(InterruptedJourneyTest, AnIdleFrameAllocatesNothing) {
  if (!CanCountAllocations()) GTEST_SKIP();
  JourneyGame game;
  game.event().SetEventProgress(4);
  const auto expectIdle = [&](const char* where) {
    game.Run(10.0);
    size_t allocations = 1;  // of the best of five frames, since a text changes once a second
    for (int i = 0; i < 5; ++i) allocations = std::min(allocations, AllocationsOf([&game] { game.Step(); }));
    EXPECT_EQ(allocations, 0u) << where;
  };
  game.manager().ShowEventView("Test");
  expectIdle("on the map");
  game.Tap("Play");
  expectIdle("in a deal");
}

TEST_F(InterruptedJourneyTest, AHundredVisitsLeaveNothingBehind) {
  JourneyGame game;
  // The game keeps only its latest reports. The list of reports is filled first, so that it doesn't grow during the
  // test.
  for (int i = 0; i < 400; ++i) ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, "Full");
  const auto visit = [&game](int times) {
    for (int i = 0; i < times; ++i) {
      game.manager().ShowEventView("Test");
      game.Run(0.6);
      game.Tap("Home");
      game.Run(0.4);
      game.Tap("Close");
      game.Run(0.4);
    }
    return BytesKept(game);
  };
  const size_t before = visit(15);
  EXPECT_LT(visit(100), before + 200'000) << "of some megabytes that each takes";
}

}  // namespace
}  // namespace ZOR
