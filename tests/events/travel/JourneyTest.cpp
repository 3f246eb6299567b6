#include "engine/assets/Assets.h"
#include "engine/device/Input.h"
#include "engine/device/Reports.h"
#include "events/core/TestEvents.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/core/ZOREventsPromptController.h"
#include "events/travel/JourneyGame.h"
#include "events/travel/ZORTravelEventDefinition.h"
#include "harness/FreshGame.h"
#include "ui/framework/popups/ZORMessageBoxController.h"

namespace ZOR {
namespace {

class JourneyTest : public FreshGame {};

TEST_F(JourneyTest, LeadsFromLevelToLevelAndGoesOnAfterARestart) {
  {
    JourneyGame game;
    game.manager().HandleEventSelected();
    EXPECT_EQ(game.logic()->currDealBase()->type(), ZORDealBaseType::TravelEvent) << "the first level needs no map";
    game.WinLevel();
    EXPECT_EQ(game.event().highestUnlockedLevel(), 2);
    ASSERT_TRUE(game.map());
    game.SavePicture("journey second level");
    const int32_t before = game.logic()->currDealBase()->gameId();
    game.Tap("Home");
    game.Settle();
    game.PressKey(engine::Key::Escape);
    game.Settle();
    EXPECT_EQ(game.ui()->inGameHeader->currentHeaderContentMode(), HeaderContentMode::Stats)
        << "over the empty table there is no task";
    game.SavePicture("journey left between levels");
    game.manager().HandleEventSelected();
    game.Settle();
    game.Tap("Play");
    game.Run(2.0);
    EXPECT_FALSE(game.map());
    EXPECT_TRUE(game.logic()->IsGameInProgress());
    EXPECT_NE(game.logic()->currDealBase()->gameId(), before);
    EXPECT_EQ(game.ui()->inGameHeader->currentHeaderContentMode(), HeaderContentMode::Objective);
  }
  JourneyGame game;
  EXPECT_EQ(game.event().highestUnlockedLevel(), 2);
  game.manager().HandleEventSelected();
  game.Settle();
  EXPECT_TRUE(game.map()) << "who has begun comes to the map";
}

TEST_F(JourneyTest, LeadsThroughAnotherLandEachWeek) {
  for (const char* journeys : {"events/travel/Events", "events/travel/SouvenirEvents"}) {
    const auto& year = engine::Assets::Load<ZOREventDefinitionCollectionSO>(journeys)->GetEventDefinitions();
    auto last = year.back();  // the last week of a year comes before the first week of the next
    for (const auto& journey : year) {
      EXPECT_NE(journey.As<ZORJourneyDefinition>()->GetMapLook(), last.As<ZORJourneyDefinition>()->GetMapLook())
          << journeys << " " << journey->definitionId();
      last = journey;
    }
  }
}

TEST_F(JourneyTest, PaysABadgeEveryTenLevelsAndEndsWithThem) {
  JourneyGame game;
  game.event().SetEventProgress(9);
  game.manager().DealNextEventGame();
  game.WinLevel();
  EXPECT_EQ(game.event().rewardsStatus()->GetCurrentRewardStatusValue(), 1);
  ASSERT_TRUE(game.map());
  game.SavePicture("journey first badge");
  game.event().SetEventProgress(29);
  game.WinAndGoOn();
  ASSERT_TRUE(game.RunUntil([&] { return !game.map(); }, 20.0));
  const glm::vec2 place = game.PlaceOf(game.Find("Close"));
  game.Settle();
  EXPECT_EQ(game.PlaceOf(game.Find("Close")), place) << "the map fades into them, so they don't move";
  EXPECT_TRUE(game.event().IsEventCompleted());
  EXPECT_FALSE(game.map());
  EXPECT_TRUE(game.ui()->IsViewDisplayed()) << "the hub and the rewards";
  game.SavePicture("journey completed");
}

TEST_F(JourneyTest, AsksToTryAgainInPlaceOfTheMapWhenAWinMissedItsObjective) {
  JourneyGame game;
  game.manager().DealNextEventGame();
  const int32_t deal = game.logic()->currDealBase()->gameId();
  const auto missed = engine::Make<TestMovesStat>();
  missed->isMissed = true;
  game.manager().currentDealObjective()->backingGoal()->stats.push_back(missed);
  game.WinLevel();
  EXPECT_EQ(game.event().highestUnlockedLevel(), 1);
  EXPECT_FALSE(game.map());
  ASSERT_TRUE(engine::Scenes::FindComponent<ZORMessageBoxController>());
  EXPECT_EQ(engine::Reports::Sent("TreasureData", "PopupShown").back().content["parameter_popup_name"].AsText(),
            "TravelEventObjectiveFailed");
  game.SavePicture("journey missed objective");
  game.Tap("Button1");
  game.Run(3.0);
  EXPECT_TRUE(game.logic()->IsGameInProgress());
  EXPECT_TRUE(game.manager().WillNextDealEase()) << deal;
}

TEST_F(JourneyTest, EndsOnTheMapWithoutLockingThePlayerIn) {
  JourneyGame game;
  game.event().MarkEventAttempted();
  game.event().SetEventProgress(4);
  game.manager().HandleEventSelected();
  game.Settle();
  ASSERT_TRUE(game.map());
  engine::Clock::Hold(game.event().GetEventEndTime().AddSeconds(5).ToUniversalTime());
  ASSERT_TRUE(game.RunUntil([&] { return !game.manager().activeEvent(); }));
  game.Settle();
  EXPECT_FALSE(game.map());
  EXPECT_TRUE(engine::Scenes::FindComponent<ZOREventsPromptController>()) << "the player hears of it";
}

TEST_F(JourneyTest, AMapAndTheTableFadeIntoEachOther) {
  JourneyGame game;
  const glm::vec2 button = game.PlaceOf(game.Find("Shuffle")), corner(5.0f, engine::Screen::height() - 5.0f);
  const auto red = [&](glm::vec2 place) { return game.PixelAt(place).r; };
  const auto events = ZOREventsHubManager::instance()->GetPlayfieldButtonRectTransform();
  ASSERT_TRUE(events);
  game.event().MarkEventAttempted();
  game.manager().HandleEventSelected();
  game.Step();
  EXPECT_FALSE(events->object()->isActive()) << "the events' button would lie on the map";
  game.Settle();
  const float sand = red(button), bar = red(corner);
  game.Tap("Settings");
  game.Run(1.0);
  game.PressKey(engine::Key::Escape);
  game.Run(0.15);
  EXPECT_EQ(red(corner), bar) << "nothing lies between the settings and the map";
  game.Settle();

  game.Tap("Play");
  EXPECT_NEAR(red(button), sand, 0.2f) << "nor do the table's buttons lie on it";
  game.Run(0.1);
  const float between = red(button);
  game.Run(0.4);
  EXPECT_LT(red(button), between - 0.1f);
  EXPECT_LT(between, sand - 0.1f);
}

TEST_F(JourneyTest, LooksRightEverywhere) {
  const engine::Screen::Device screens[] = {{720, 1280}, {1080, 2376}, {1536, 2048}, {2340, 1080}};
  for (const auto& screen : screens) {
    JourneyGame game(screen);
    game.event().MarkEventAttempted();
    game.event().SetEventProgress(11);
    game.manager().HandleEventSelected();
    game.Settle();
    EXPECT_TRUE(game.map());
    game.SavePicture("journey " + std::to_string(screen.width) + "x" + std::to_string(screen.height));
  }
}

}  // namespace
}  // namespace ZOR
