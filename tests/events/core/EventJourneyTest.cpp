#include "cards/ZORDealBase.h"
#include "engine/assets/Assets.h"
#include "engine/assets/DefinitionType.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Label.h"
#include "events/core/TestEvents.h"
#include "events/core/ZOREventsRewardCollectionReward.h"
#include "gamelogic/ZORStatisticsRecords.h"
#include "harness/FreshGame.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameLogicState.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowMoveFinder.h"
#include "quarrow/QuarrowStatistics.h"
#include "quarrow/QuarrowTableauCardStack.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/localisation/GameLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/popups/ZORMessageBoxElements.h"
#include "ui/game/header/ZORHintsBannerController.h"

namespace ZOR {
namespace {

// Plays as a player would, by taps. The saved files stay between two starts of the game.
class EventJourneyTest : public FreshGame {
 protected:
  static void Press(EventGame& game, const char* button) {
    game.Tap(button);
    game.Run(1.0);
  }
  static void OpenHub(EventGame& game) {
    QuarrowUIManager::gameInstance()->ShowPlayMenu();
    game.Run(1.0);
    Press(game, "Events");
  }
  // Plays until no move is left and a message says so.
  static void GetStuck(EventGame& game) {
    const QuarrowGameLogic& logic = *game.logic();
    game.ReadObjective();
    ASSERT_TRUE(game.RunUntil([&] { return logic.CanCardsBeTouchedRightNow(); }));
    while (!logic.IsOutOfMoves()) {
      const QuarrowUsefulMoves moves = GetUsefulMovesList(logic.GetBoard());
      if (moves.empty()) {
        Press(game, "Shuffle");
        ASSERT_TRUE(game.RunUntil([&] { return logic.CanCardsBeTouchedRightNow(); }));
      } else {
        const int cell = moves[0].from;
        game.Tap(logic.GetTableau(QuarrowBoard::Row(cell), QuarrowBoard::Column(cell))->object());
      }
      game.Run(1.0);
    }
    ASSERT_TRUE(game.RunUntil([] { return QuarrowUIManager::gameInstance()->IsViewDisplayed(); }));
    game.Run(1.0);
  }
  static int32_t NumberOfDeal(const EventGame& game) { return game.logic()->currDealBase()->gameId(); }
  static int CountBadges() {
    return static_cast<int>(
        engine::Scenes::FindComponents<ZOREventsRewardCollectionRewardBase>(engine::Among::Active).size());
  }
};

TEST_F(EventJourneyTest, APlayerWinsABadgeFromTheHubDespiteStuckDeals) {
  {
    EventGame game;
    OpenHub(game);
    Press(game, "Play");
    EXPECT_EQ(NumberOfDeal(game), 101);
    GetStuck(game);
    Press(game, "Button2");
    EXPECT_EQ(NumberOfDeal(game), 101) << "once more";
    GetStuck(game);
    Press(game, "Button2");
    EXPECT_EQ(NumberOfDeal(game), 201) << "an easier one";
    for (const int next : {102, 103}) {
      game.AlmostWin();
      game.WinDeal();
      EXPECT_EQ(NumberOfDeal(game), next);
    }
  }
  EventGame game;
  EXPECT_EQ(game.events->deals->activeEvent()->GetEventProgress(), 2);
  OpenHub(game);
  Press(game, "Rewards");
  EXPECT_EQ(CountBadges(), 1);
  Press(game, "Close");
  EXPECT_FALSE(game.events->hub->ShouldBadgeRewardCollection()) << "it has been looked at";
}

TEST_F(EventJourneyTest, AStuckDealIsUndoneOnlyIfTheObjectiveStaysWithinReach) {
  struct Case {
    const char* goal;
    int32_t undos;  // undos that the player has used before
    bool takesBack;
  };
  for (const Case& one : {Case{"WinWithoutUndo", 0, false}, {"WinWithUndos", 3, false}, {"WinWithUndos", 2, true}}) {
    SCOPED_TRACE(one.goal);
    EventGame game;
    game.events->deals->DealNextEventGame();
    const auto goal = game.events->deals->currentDealObjective()->backingGoal();
    const auto file = engine::Assets::Load<ZORObjectiveGoal>(std::string("events/goals/") + one.goal);
    goal->stats = engine::DefinitionType::Copy(*file)->stats;
    game.logic()->logicState().undosUsed = one.undos;
    GetStuck(game);
    game.SavePicture(std::string("stuck ") + one.goal + std::to_string(one.undos));
    EXPECT_FALSE(QuarrowUIManager::gameInstance()->hintBanner->object()->isActive()) << "it recommends to undo a few";
    Press(game, "Button1");
    EXPECT_EQ(game.logic()->logicState().undosUsed, one.undos + one.takesBack);
    EXPECT_TRUE(goal->CanBeAchievedThisDeal(*game.logic()));
  }
}

TEST_F(EventJourneyTest, TheOfferOfAnotherDealWarnsWhenARowOfWinsWouldEnd) {
  EventGame game;
  game.events->deals->DealNextEventGame();
  game.events->deals->ReplayOrEaseDealObjective();
  game.Deal(AlmostWonGame::DEAL, AlmostWonGame::Type::Random);
  game.events->deals->DealNextEventGame();  // the next deal of the event will be an easier one
  const std::string row = QuarrowStatistics::GetStatKeyForGameMode(false, QuarrowStatistics::STAT_CURR_WIN_STREAK);
  game.logic()->stats()->GetSingleIntRecord(row)->SetValue(2);
  GetStuck(game);
  game.SavePicture("a different deal would end a row");
  const auto box = QuarrowUIManager::gameInstance()->GetShowingUI<ZORMessageBoxController>();
  ASSERT_TRUE(box);
  const std::string price = ZORLocalization::Get(LocKey::Game::END_DEAL_PROMPT_BODY);
  EXPECT_TRUE(box->currentlyDisplayedElement()->mainText->text().ends_with(price));
}

TEST_F(EventJourneyTest, AfterAHintTheObjectiveCanBeMetInTheNextTry) {
  EventGame game;
  game.events->deals->DealNextEventGame();
  const auto goal = game.events->deals->currentDealObjective()->backingGoal();
  const auto file = engine::Assets::Load<ZORObjectiveGoal>("events/goals/WinWithoutHint");
  goal->stats = engine::DefinitionType::Copy(*file)->stats;
  game.ReadObjective();
  ASSERT_TRUE(game.RunUntil([&] { return game.logic()->CanCardsBeTouchedRightNow(); }));
  Press(game, "Hint");
  ASSERT_TRUE(game.RunUntil([] { return QuarrowUIManager::gameInstance()->IsViewDisplayed(); }));
  game.Run(1.0);
  Press(game, "Button2");
  EXPECT_TRUE(goal->CanBeAchievedThisDeal(*game.logic()));
  EXPECT_TRUE(game.RunUntil([&] { return game.logic()->CanCardsBeTouchedRightNow(); }));
}

// The phone may end the game at any moment.
TEST_F(EventJourneyTest, GoesOnAfterEachKill) {
  std::unique_ptr<TestHub> events;
  const auto restart = [&] {
    auto game = std::make_unique<Game>("scenes/Main", engine::Screen::Device{},
                                       [&] { events = std::make_unique<TestHub>(TestHub::Kinds::WholeGame); });
    EXPECT_TRUE(game->RunUntil([] { return QuarrowGameManager::AsGM()->isInitialized(); }));
    game->Run(1.0);
    return game;
  };
  const auto deal = [] { return QuarrowGameManager::AsGM()->gameLogic->currDealBase(); };
  {
    EventGame game;
    game.events->deals->DealNextEventGame();
    game.Run(3.0);
  }
  {
    const auto game = restart();  // killed during the deal
    EXPECT_EQ(deal()->type(), ZORDealBaseType::TravelEvent);
    EXPECT_EQ(events->deals->GetCurrentDealNumber(), 101);
    EXPECT_TRUE(events->deals->IsPlayingEventDeal());
    events->deals->ReplayOrEaseDealObjective();
    game->Run(0.2);
  }
  {
    const auto game = restart();  // killed while the level was being dealt again
    EXPECT_TRUE(events->deals->WillNextDealEase());
    events->deals->ReplayOrEaseDealObjective();
    game->Run(3.0);
    EXPECT_EQ(deal()->gameId(), 201);
  }
  {
    EventGame game;
    game.events->deals->DealNextEventGame();
    game.AlmostWin();
    game.Win();
  }
  const auto game = restart();  // killed during the celebration
  EXPECT_EQ(events->deals->activeEvent()->GetEventProgress(), 1);
  events->deals->DealNextEventGame();
  EXPECT_EQ(deal()->gameId(), 102);
}

}  // namespace
}  // namespace ZOR
