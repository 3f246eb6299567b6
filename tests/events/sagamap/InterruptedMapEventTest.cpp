#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "engine/device/Input.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/core/ZOREventsPlayfieldButtonController.h"
#include "events/holiday/HolidayGame.h"
#include "events/travel/JourneyGame.h"
#include "foundation/ZORDictionaryStorage.h"
#include "ui/game/toolbar/ZORToolbarController.h"

namespace ZOR {
namespace {

using Event = ZORSagaMapEventInstance;

int32_t AnyLevel(const Event&) {
  return 2;  // this level brings no badge
}
int32_t LevelWithBadge(const Event& event) {
  return event.badgeLevels().front();
}
int32_t LevelBeforeBarrier(const Event& event) {
  return event.blockerDefinition().blockerLevel() - 1;
}
int32_t LastLevel(const Event& event) {
  return event.GetNumberOfLevelsInEvent();
}

template <class Game>
class InterruptedMapEventTest : public MapEventTest {
 protected:
  // A moment at which the event is interrupted.
  struct Moment {
    const char* name;
    int32_t (*level)(const Event&);
    bool isWon;
    void (*reach)(Game&);
  };
  static std::vector<Moment> Moments() {
    return {
        {"in a deal", &AnyLevel, false, [](Game& game) { game.BeginLevel(); }},
        {"while the last card flies", &AnyLevel, true,
         [](Game& game) { game.BeginLevel(), game.AlmostTriumph(), game.Tap(game.Card("6D")->object()); }},
        {"in a victory", &AnyLevel, true, [](Game& game) { game.BeginLevel(), game.Triumph(); }},
        {"while the pin walks", &AnyLevel, true, [](Game& game) { game.WinAndGoOn(), game.Run(1.5); }},
        {"while a badge flies", &LevelWithBadge, true, [](Game& game) { game.WinAndGoOn(), game.Run(1.5); }},
        {"before a barrier", &LevelBeforeBarrier, true, [](Game& game) { game.WinAndGoOn(), game.Settle(); }},
        {"while a barrier breaks", &LevelBeforeBarrier, true,
         [](Game& game) { game.WinAndGoOn(), game.Settle(), game.Tap("Play"), game.Run(0.5); }},
        {"on the map", &AnyLevel, false, [](Game& game) { game.manager().ShowEventView("Test"), game.Settle(); }},
        {"over another deal's results", &AnyLevel, false,
         [](Game& game) { game.event().MarkEventAttempted(), game.WinToResults(); }},
        {"after the last win", &LastLevel, true, [](Game& game) { game.WinAndGoOn(), game.Run(1.5); }},
    };
  }

  // Plays until this moment and returns how many levels are won by then.
  static int32_t Reach(const Moment& moment, Game& game) {
    const int32_t level = moment.level(game.event());
    game.event().SetEventProgress(level - 1);
    moment.reach(game);
    return moment.isWon ? level : level - 1;
  }

  // Closes all screens with Escape and deals an ordinary deal.
  static void ExpectThatPlayGoesOn(Game& game) {
    EXPECT_TRUE(game.RunUntil([] { return Game::ui()->IsInputEnabled(); }, 20.0));
    for (int i = 0; i < 6 && game.ui()->IsViewDisplayed(); ++i) {
      game.PressKey(engine::Key::Escape);
      game.Run(1.0);
    }
    EXPECT_FALSE(game.map());
    EXPECT_FALSE(game.ui()->IsViewDisplayed());
    if (game.logic()->IsGameInProgress())  // the next level is being dealt
      EXPECT_TRUE(game.RunUntil([&] { return game.logic()->CanCardsBeTouchedRightNow(); }));
    game.Tap("Play");
    game.Run(1.0);
    game.Tap("RandomDeal");
    EXPECT_TRUE(game.RunUntil([&] { return game.logic()->CanCardsBeTouchedRightNow(); }));
  }
};

using Games = testing::Types<JourneyGame, HolidayGame>;
TYPED_TEST_SUITE(InterruptedMapEventTest, Games);

TYPED_TEST(InterruptedMapEventTest, TheTablesButtonLeadsBackToTheEventInPlay) {
  TypeParam game;
  game.BeginLevel();
  const auto button = ZOREventsHubManager::instance()->eventsPlayfieldButton().As<ZOREventsPlayfieldButtonController>();
  EXPECT_EQ(button->GetDisplayedEvent().get(), &game.event());
}

TYPED_TEST(InterruptedMapEventTest, PlayOnTheMapLeadsBackToTheLevelAsItWasLeft) {
  TypeParam game;
  game.BeginLevel();
  const auto deal = game.logic()->currDeal();
  game.manager().ShowEventView("Test");
  game.Settle();
  game.Tap("Play");
  game.Settle();
  EXPECT_FALSE(game.map());
  EXPECT_EQ(game.logic()->currDeal(), deal);
  EXPECT_FALSE(game.ui()->toolBar->currentlyDisplayedElement()->GetToolbarButtonIsInteractable(ZORToolbarButtons::Undo))
      << "there is no move yet";
}

// Sets the clock to a few seconds after the event's end, when the next event may have begun already.
TYPED_TEST(InterruptedMapEventTest, EndsAtAnyMomentWithoutLockingThePlayerIn) {
  for (const auto& moment : this->Moments()) {
    SCOPED_TRACE(moment.name);
    this->BeginAnew();
    TypeParam game;
    const int32_t won = this->Reach(moment, game);
    const engine::Ref<Event> event(&game.event());
    engine::Clock::Hold(event->GetEventEndTime().AddSeconds(5).ToUniversalTime());
    ASSERT_TRUE(game.RunUntil([&] { return game.manager().expiredEvent().get() == event.get(); }));
    game.Run(3.0);
    if (game.logic()->IsDoingWinningSequence()) game.LeaveTable();
    game.Settle();
    game.SavePicture("ended " + game.manager().EVENTS_TYPE_PREFIX() + " " + moment.name);
    EXPECT_FALSE(game.map());
    EXPECT_EQ(game.manager().expiredEvent()->GetEventProgress(), won);
    this->ExpectThatPlayGoesOn(game);
  }
}

// The game looks at the clock only once a second, so "Play" can still be tapped just after the event's end. The player
// may also have set the clock back.
TYPED_TEST(InterruptedMapEventTest, PlayLeadsToTheHubWhileTheEventIsNotOn) {
  for (const bool isOnMap : {true, false}) {
    for (const bool isOver : {true, false}) {
      SCOPED_TRACE(testing::Message() << isOnMap << isOver);
      this->BeginAnew();
      TypeParam game;
      game.event().MarkEventAttempted();
      if (isOnMap) game.manager().ShowEventView("Test");
      game.Settle();
      const engine::DateTime time =
          isOver ? game.event().GetEventEndTime().AddSeconds(1) : game.event().GetEventStartTime().AddHours(-1);
      engine::Clock::Hold(time.ToUniversalTime());
      game.manager().DealNextEventGame();
      game.Run(1.0);
      EXPECT_FALSE(game.map());
      EXPECT_TRUE(game.ui()->WillAnyViewBeShowing()) << "and not the old table";
      EXPECT_FALSE(game.manager().IsPlayingEventDeal());
      this->ExpectThatPlayGoesOn(game);
    }
  }
}

TYPED_TEST(InterruptedMapEventTest, GoesOnAfterAKillAtAnyMoment) {
  for (const auto& moment : this->Moments()) {
    SCOPED_TRACE(moment.name);
    this->BeginAnew();
    int32_t won = 0;
    {
      TypeParam game;
      won = this->Reach(moment, game);
    }
    TypeParam game;
    EXPECT_EQ(game.event().GetEventProgress(), won);
    EXPECT_EQ(game.event().rewardsStatus()->GetCurrentRewardStatusValue(), game.manager().GetBadgeStatusForLevel(won));
    game.manager().ShowEventView("Test");
    game.Settle();
    EXPECT_TRUE(game.map());
    this->ExpectThatPlayGoesOn(game);
  }
}

TYPED_TEST(InterruptedMapEventTest, GoesOnWithoutSoundAfterATurnAndTheBackKeyAtAnyMoment) {
  for (const auto& moment : this->Moments()) {
    SCOPED_TRACE(moment.name);
    this->BeginAnew();
    TypeParam game;
    ZORGameManagerBase::instance()->baseSettings().SetIsAudioEnabled(false);
    const int32_t won = this->Reach(moment, game);
    game.Resize({1920, 1080});
    game.Run(0.3);
    game.PressKey(engine::Key::Escape);
    game.Run(0.3);
    game.Resize({1080, 1920});
    game.Run(1.0);
    if (game.logic()->IsDoingWinningSequence()) game.LeaveTable();
    game.Settle();
    EXPECT_EQ(game.event().GetEventProgress(), won);
    this->ExpectThatPlayGoesOn(game);
  }
}

// Merges the progress of another device into a journey. Holidays use the same code and need no tests of their own.
class MergedJourneyTest : public InterruptedMapEventTest<JourneyGame> {};

TEST_F(MergedJourneyTest, LeavesNobodyAtAnEmptyTableWhenAnotherDeviceHasWonAll) {
  for (const auto& moment : Moments()) {
    SCOPED_TRACE(moment.name);
    BeginAnew();
    JourneyGame game;
    const int32_t levels = game.event().GetNumberOfLevelsInEvent();
    ZORDictionaryStorage cloud;
    game.event().SetEventProgress(levels);
    game.manager().SaveMyData(cloud);
    Reach(moment, game);
    game.manager().MergeNewDataFromCloud(cloud, nullptr);
    game.Run(1.0);
    if (game.logic()->IsDoingWinningSequence()) game.LeaveTable();
    game.Settle();
    EXPECT_EQ(game.event().GetEventProgress(), levels);
    EXPECT_TRUE(game.logic()->IsGameInProgress() || game.ui()->IsViewDisplayed());
    ExpectThatPlayGoesOn(game);
  }
}

// "Try again" deals the level that the other device has reached. Replaying the deal brings the same cards, but as an
// ordinary deal.
TEST_F(MergedJourneyTest, TryAgainDealsTheLevelThatAnotherDeviceHasReached) {
  for (const bool wantsCards : {false, true}) {
    BeginAnew();
    JourneyGame game;
    ZORDictionaryStorage cloud;
    game.event().SetEventProgress(8);
    game.manager().SaveMyData(cloud);
    game.event().SetEventProgress(0);
    game.BeginLevel();
    const int32_t before = game.logic()->currDealBase()->gameId();
    game.manager().MergeNewDataFromCloud(cloud, nullptr);
    wantsCards ? game.logic()->DealReplay() : game.manager().ReplayOrEaseDealObjective();
    const auto deal = game.logic()->currDealBase();
    EXPECT_EQ(deal->gameId(), wantsCards ? before : game.manager().currentDealObjective()->dealNumber());
    EXPECT_EQ(deal->type(), wantsCards ? ZORDealBaseType::Random : ZORDealBaseType::TravelEvent);
  }
}

}  // namespace
}  // namespace ZOR
