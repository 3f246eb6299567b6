#include "cards/ZORDealBase.h"
#include "engine/core/Clock.h"
#include "engine/scene/Scenes.h"
#include "events/core/TestEvents.h"
#include "events/core/ZOREventsPromptController.h"
#include "events/holiday/ZORHolidayEventDefinition.h"
#include "events/holiday/ZORHolidayEventsManager.h"
#include "events/sagamap/ZOREventsHubSagaMapScreenController.h"
#include "goals/ZORGoalsManager.h"
#include "harness/FreshGame.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/game/header/ZORHeaderController.h"

namespace ZOR {
namespace {

const engine::DateTime MONDAY_BEFORE_CHRISTMAS(2026, 12, 21, 12);

// The whole game in the week of Christmas.
class HolidayGame : public AlmostWonGame {
 public:
  explicit HolidayGame(const engine::Screen::Device& screen = {}, engine::DateTime now = MONDAY_BEFORE_CHRISTMAS)
      : AlmostWonGame(Type::Random, screen, [now] { engine::Clock::Hold(now); }) {
    ZORGoalsManager::instance()->SetGoalAnimationsEnabled(false);  // a goal that is reached would wait for the player
    BeginAt(10'500);                                               // far from a new level, which would hold it up
  }

  static ZORHolidayEventsManager& manager() { return *ZORHolidayEventsManager::instance(); }
  static ZORHolidayEventInstance& event() { return *manager().activeHoliday(); }
  static engine::Ref<ZOREventsHubSagaMapScreenController> map() {
    return engine::Scenes::FindComponent<ZOREventsHubSagaMapScreenController>();
  }
  static engine::Ref<QuarrowUIManager> ui() { return QuarrowUIManager::gameInstance(); }

  void Settle() {  // until touches count again
    Run(0.5);
    EXPECT_TRUE(RunUntil([] { return ui()->IsInputEnabled(); }, 20.0));
    Run(0.5);
  }
  void PlayLevel(int32_t level) {
    event().SetEventProgress(level - 1);
    manager().DealNextEventGame();
  }
  // The deal in play becomes one that a tap wins, and the player goes on to what follows.
  void WinLevel(const std::string& picture = {}) {
    Deal(DEAL, logic()->currDealBase()->type());
    EXPECT_TRUE(RunUntil([] { return !ui()->inGameHeader->IsObjectiveHeaderAnimationPlaying(); }));
    Run(0.2);
    Win();
    Run(1.0);
    if (!picture.empty()) SavePicture(picture);
    Tap(glm::vec2(engine::Screen::size()) * 0.2f);
    EXPECT_TRUE(RunUntil([this] { return !logic()->IsDoingWinningSequence(); }, 30.0));
    Settle();
  }
};

class HolidayTest : public FreshGame {};

TEST_F(HolidayTest, LeadsFromLevelToLevelAndGoesOnAfterARestart) {
  {
    HolidayGame game;
    EXPECT_EQ(game.event().eventDefinitionId(), 20261220) << "a feast takes the place of its week";
    game.manager().HandleEventSelected();
    EXPECT_EQ(game.logic()->currDealBase()->type(), ZORDealBaseType::HolidayEvent) << "the first level needs no map";
    game.Run(2.0);
    game.SavePicture("holiday objective comes in");
    game.WinLevel("holiday objective achieved");
    EXPECT_EQ(game.event().highestUnlockedLevel(), 2);
    ASSERT_TRUE(game.map());
    game.SavePicture("holiday second level");
  }
  HolidayGame game;
  EXPECT_EQ(game.event().highestUnlockedLevel(), 2);
  EXPECT_EQ(game.event().challengeLevels().size(), 4u);
  game.manager().HandleEventSelected();
  game.Settle();
  EXPECT_TRUE(game.map()) << "who has begun comes to the map";
}

TEST_F(HolidayTest, UncoversPicturesAndAnnouncesChallenges) {
  HolidayGame game;
  game.PlayLevel(5);
  game.WinLevel();
  game.SavePicture("holiday picture");
  game.PlayLevel(9);
  EXPECT_EQ(game.manager().GetHeaderTypeForCurrentObjective(), ZORHolidayEventsManager::HeaderType{0});
  game.WinLevel();
  game.SavePicture("holiday before challenge");
  game.Tap("Play");
  game.Run(2.0);
  EXPECT_TRUE(game.manager().IsPlayingChallengeLevel());
  game.SavePicture("holiday challenge");
  EXPECT_EQ(game.manager().GetHeaderTypeForCurrentObjective(), ZORHolidayEventsManager::HeaderType{1});
}

}  // namespace
}  // namespace ZOR
