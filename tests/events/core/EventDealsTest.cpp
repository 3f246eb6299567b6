#include <gtest/gtest.h>

#include "cards/ZORCardStackBackground.h"
#include "engine/assets/Assets.h"
#include "engine/core/Clock.h"
#include "engine/render/MeshRenderer.h"
#include "engine/ui/Button.h"
#include "events/core/TestEvents.h"
#include "foundation/ZORDictionaryStorage.h"
#include "gamelogic/ZORHintManager.h"
#include "goals/ZORGoal.h"
#include "goals/ZORGoalLibrary.h"
#include "goals/ZORGoalsManager.h"
#include "goals/statistics/ZORGoalStatBase.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameLogicState.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowTableauCardStack.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"

namespace ZOR {
namespace {

using GoalState = ZORGoal::GoalState;
using Type = ZORDealBaseType;

QuarrowUIManager& UI() {
  return *QuarrowUIManager::gameInstance();
}

int32_t NumberOfDeal(const EventGame& game) {
  return game.logic()->currDealBase()->gameId();
}

TEST(EventDealsTest, ALostLevelIsTriedAgainAndThenMadeEasier) {
  EventGame game;
  TestDealEventsManager& event = *game.events->deals;
  ASSERT_TRUE(event.activeEvent());
  event.DealNextEventGame();
  game.RunUntil([&] { return game.logic()->CanCardsBeTouchedRightNow(); });
  EXPECT_EQ(game.logic()->currDealBase()->type(), Type::TravelEvent);
  EXPECT_EQ(NumberOfDeal(game), 101);
  EXPECT_TRUE(event.activeEvent()->HasEventBeenAttempted());
  EXPECT_EQ(event.currentDealObjective()->backingGoal()->currentGoalState(), GoalState::InProgress);

  event.ReplayOrEaseDealObjective();
  EXPECT_EQ(NumberOfDeal(game), 101);
  EXPECT_TRUE(event.WillNextDealEase());
  const auto rowOfWins = ZORGoalsManager::instance()->GetActiveGoalAtIndex(0);
  rowOfWins->stats =
      ZORGoalLibrary::CreateRuntimeGoalFromTemplate(*engine::Assets::Load<ZORGoal>("goals/WinStreak3"))->stats;
  rowOfWins->stats.front()->SetProgressCurrentValue(2);
  game.logic()->logicState().movesMade = 1;
  event.ReplayOrEaseDealObjective();
  EXPECT_EQ(rowOfWins->GetProgressCurValue(true), 0) << "the level with its first cards is lost";
  EXPECT_EQ(NumberOfDeal(game), 201);
  EXPECT_EQ(event.currentDealObjective()->backingGoal()->currentGoalState(), GoalState::InProgress);
  EXPECT_FALSE(event.WillNextDealEase());

  game.AlmostWin();
  game.WinDeal();
  EXPECT_EQ(event.activeEvent()->GetEventProgress(), 1);
  EXPECT_EQ(NumberOfDeal(game), 102) << "its map leads on";
  EXPECT_EQ(event.activeEvent()->rewardsStatus()->GetCurrentRewardStatusValue(), 0);
  game.AlmostWin();
  game.WinDeal();
  EXPECT_EQ(event.activeEvent()->rewardsStatus()->GetCurrentRewardStatusValue(), 1);
  EXPECT_TRUE(event.activeEvent()->rewardsStatus()->IsNewlyEarned());
}

TEST(EventDealsTest, HearOfEachMoveAndAreLostWhenTheirGoalIs) {
  EventGame game;
  TestDealEventsManager& event = *game.events->deals;
  event.DealNextEventGame();
  game.Deal("AS 2S 3S 4S -- 6S 5S AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C 6C -- AD 2D 3D 4D 5D 6D --", Type::TravelEvent);
  game.ReadObjective();
  game.Tap(game.Card("5S")->object());
  game.Run(0.5);
  EXPECT_EQ(event.stat().moves, 1);
  event.stat().isFailed = true;
  game.Run(0.1);
  EXPECT_FALSE(game.logic()->IsGameInProgress());
  EXPECT_EQ(event.stat().moves, 0);
}

TEST(EventDealsTest, GoalsMayChangeWhatTapsCardsAndHintsDo) {
  EventGame game;
  TestDealEventsManager& event = *game.events->deals;
  event.DealNextEventGame();
  game.Deal("AS 2S 3S 4S -- 6S 5S AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C 6C -- AD 2D 3D 4D 5D 6D --", Type::TravelEvent);
  game.ReadObjective();
  event.stat().takesTaps = true;
  event.stat().revealed.clear();
  game.Tap(game.Card("5S")->object());
  game.Run(0.5);
  EXPECT_EQ(event.stat().moves, 0);
  for (const ZORCardSide side : {ZORCardSide::Back, ZORCardSide::Front}) game.Card("5S")->FlipToSide(side);
  EXPECT_EQ(event.stat().revealed, "5S");
  const auto moves =
      game.logic()->hintManagerBase()->GetUsefulObjectiveMoves({{.fromStackIdx = 1}, {.fromStackIdx = 2}});
  ASSERT_EQ(moves.size(), 1u);
  EXPECT_EQ(moves.front().fromStackIdx, 2);
}

TEST(EventDealsTest, AreInNormalModeAndNeedAnObjective) {
  EventGame game;
  QuarrowGameManager::AsGM()->gameSettings().hardModeEnabled = true;
  TestDealEventsManager& event = *game.events->deals;
  event.DealNextEventGame();
  EXPECT_FALSE(std::dynamic_pointer_cast<QuarrowDeal>(game.logic()->currDealBase())->hardModeEnabled());

  event.hasObjectives = false;
  event.currentDealObjective()->backingGoal()->currentGoalState(GoalState::Awarded);
  const auto before = game.logic()->currDealBase();
  game.logic()->DealTravelEventGame();
  EXPECT_EQ(game.logic()->currDealBase(), before) << "there is nothing to ask for";
}

// The celebration goes on after the end of the event, but there is no map to return to.
TEST(EventDealsTest, LeadToThePlayMenuWhenTheEventEndsInTheVictory) {
  EventGame game;
  TestDealEventsManager& event = *game.events->deals;
  event.DealNextEventGame();
  game.AlmostWin();
  game.Tap(game.Card("6D")->object());
  ASSERT_TRUE(game.RunUntil([&] { return game.logic()->IsDoingWinningSequence(); }));
  engine::Clock::Hold(event.activeEvent()->GetEventEndTime().AddSeconds(5).ToUniversalTime());
  ASSERT_TRUE(game.RunUntil([&] { return !event.activeEvent(); }));
  EXPECT_TRUE(game.logic()->IsDoingWinningSequence());
  EXPECT_EQ(event.expiredEvent()->GetEventProgress(), 1);
  EXPECT_TRUE(game.RunUntil([&] { return UI().IsViewDisplayed(UI().playMenu); }, 30.0));
}

TEST(EventDealsTest, AreClearedAwayWhenTheEventEnds) {
  EventGame game;
  TestDealEventsManager& event = *game.events->deals;
  event.DealNextEventGame();
  game.Run(3.0);
  engine::Clock::Hold(event.activeEvent()->GetEventEndTime().AddSeconds(5).ToUniversalTime());
  game.Run(2.0);
  EXPECT_FALSE(event.activeEvent());
  EXPECT_FALSE(game.logic()->IsGameInProgress());
  for (const auto& cell : game.playfield()->tableaus()) {
    if (cell->column() == 0) continue;  // the picture for an Ace always shows in the first column
    EXPECT_FALSE(cell->gapImage()->meshComponents().renderer->enabled()) << "what fits in gaps of the old deal";
  }
  EXPECT_FALSE(Game::Find("Shuffle")->GetComponent<engine::Button>()->interactable());
}

// Another device has already won the level that is in play here.
TEST(EventDealsTest, GoOnAtTheLevelThatAnotherDeviceHasReached) {
  EventGame game;
  TestDealEventsManager& event = *game.events->deals;
  ZORDictionaryStorage cloud;
  event.activeEvent()->SetEventProgress(2);
  game.events->hub->SaveFreeToOrvaneCloudData(cloud);
  event.activeEvent()->SetEventProgress(0);
  event.DealNextEventGame();
  game.Run(3.0);
  ASSERT_EQ(NumberOfDeal(game), 101);
  game.events->hub->MergeNewDataFromCloud(cloud, nullptr);
  game.Run(3.0);
  EXPECT_EQ(event.activeEvent()->rewardsStatus()->GetCurrentRewardStatusValue(), 1);
  EXPECT_TRUE(game.logic()->IsGameInProgress());
  EXPECT_EQ(NumberOfDeal(game), 103);
}

}  // namespace
}  // namespace ZOR
