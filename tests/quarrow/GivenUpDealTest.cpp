#include <gtest/gtest.h>

#include <algorithm>

#include "daily/ZORDailyChallengesManager.h"
#include "daily/challenges/ZORDailyChallengesController.h"
#include "engine/assets/Assets.h"
#include "engine/core/Clock.h"
#include "engine/core/Format.h"
#include "engine/device/Input.h"
#include "engine/scene/Frame.h"
#include "engine/ui/Label.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/jigsaw/ZORJigsawEventsManager.h"
#include "events/travel/ZORTravelEventsManager.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORTimers.h"
#include "goals/ZORGoal.h"
#include "goals/ZORGoalLibrary.h"
#include "goals/ZORGoalsManager.h"
#include "goals/ZORObjectiveGoal.h"
#include "goals/statistics/ZORGoalStatBase.h"
#include "harness/FreshGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameLogicState.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowHintManager.h"
#include "quarrow/QuarrowStatistics.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/localisation/GameLocKeys.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/popups/ZORMessageBoxElements.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"
#include "ui/game/toolbar/ZORToolbarController.h"
#include "ui/game/toolbar/ZORToolbarElements.h"

namespace ZOR {
namespace {

class GivenUpDealTest : public testing::Test {
 protected:
  static engine::Ref<QuarrowUIManager> ui() { return QuarrowUIManager::gameInstance(); }

  void GiveUp(AlmostWonGame& game) {
    ui()->ShowPlayMenu();
    game.Run(1.0);
    game.Tap("GiveUp");
    game.Run(1.0);
    game.SavePicture("give up");
    game.Tap("Button2");
    game.Run(1.5);
  }

  static void WinTwice(AlmostWonGame& game) {
    game.WinToResults();
    game.Deal(AlmostWonGame::DEAL, AlmostWonGame::Type::Random);
    game.WinToResults();
  }

  // From its first move on, a deal can be lost.
  static void Begin(AlmostWonGame& game) { game.logic()->logicState().movesMade = 1; }
};

// The play menu opens as soon as the deal was given up.
TEST_F(GivenUpDealTest, CannotBeGivenUpAgain) {
  AlmostWonGame game;
  GiveUp(game);
  game.SavePicture("given up");
  EXPECT_FALSE(game.logic()->IsGameInProgress());
  EXPECT_TRUE(Game::Find("RandomDeal"));
  EXPECT_FALSE(Game::Find("GiveUp"));
  EXPECT_FALSE(ui()->toolBar->currentlyDisplayedElement()->GetToolbarButtonIsInteractable(ZORToolbarButtons::Hint))
      << "there are no cards";
}

// The player closes the menu and opens it again at once.
TEST_F(GivenUpDealTest, ThePlayMenuCanBeReopenedAtOnce) {
  AlmostWonGame game;
  ui()->ShowEndDealMessageBox();
  game.Run(1.0);
  game.Tap("Button2");
  game.Run(1.0);
  EXPECT_TRUE(ui()->IsViewDisplayed(ui()->playMenu));
  game.Tap("Close");
  game.Run(0.1);
  game.Tap("Play");
  game.Run(1.0);
  EXPECT_TRUE(ui()->IsViewDisplayed(ui()->playMenu));
}

TEST_F(GivenUpDealTest, TheQuestionSaysWhenTheDealWouldCountAsLost) {
  using Game = AlmostWonGame;
  const std::pair<void (*)(Game&), bool> STEPS[] = {{[](Game&) {}, false},
                                                    {Begin, true},
                                                    {[](Game& game) { game.logic()->DealReplay(); }, true},
                                                    {[](Game& game) {
                                                       game.logic()->LoseGame(false);
                                                       game.logic()->DealReplay();
                                                       Begin(game);
                                                     },
                                                     false}};
  Game game;
  for (const auto& [step, hasPrice] : STEPS) {
    step(game);
    ASSERT_TRUE(game.RunUntil([&] { return game.logic()->CanCardsBeTouchedRightNow(); }));
    ui()->ShowEndDealMessageBox();
    const auto box = ui()->GetShowingUI<ZORMessageBoxController>();
    EXPECT_EQ(box->currentlyDisplayedElement()->mainText->object()->isActive(), hasPrice);
    game.Run(1.0);
    game.SavePicture("give up");
    game.Tap("Button1");
    game.Run(1.0);
  }
}

TEST_F(GivenUpDealTest, AGivenUpChallengeCanBeChosenInTheCalendarAgain) {
  AlmostWonGame game;
  ZORDailyChallengesManager::instance()->hasViewedDailyChallengeMenu = true;
  game.logic()->DealDailyChallenge(ZORDateTime::Now());
  ASSERT_TRUE(game.RunUntil([&] { return game.logic()->CanCardsBeTouchedRightNow(); }));
  GiveUp(game);
  game.SavePicture("given up, daily");
  const auto calendar = ui()->GetShowingUI<ZORDailyChallengesController>();
  ASSERT_TRUE(calendar);
  EXPECT_EQ(calendar->currentlyDisplayedElement()->playButton->label->text(), ZORLocalization::Get(LocKey::ZOR::PLAY));
  game.Tap("Close");
  game.Run(1.0);
  EXPECT_TRUE(ui()->IsViewDisplayed(ui()->playMenu)) << "and not the empty table";
}

// Each case is played on a deal that the player hasn't seen yet.
TEST_F(GivenUpDealTest, ADealIsLostFromItsFirstMoveOnAndOnlyOnce) {
  using enum AlmostWonGame::Type;
  enum Step { Move, Undo, Replay, GiveUp, MissObjective, Win, SeeSolution, TakeAnother, TakeItAgain, EventEnds };
  struct Row {
    AlmostWonGame::Type type;
    std::vector<Step> steps;
    int32_t numLosses;
  };
  const Row ROWS[] = {
      {Random, {TakeAnother}, 0},
      {Random, {Replay, TakeAnother}, 0},
      {Random, {GiveUp}, 0},
      {Random, {Move, TakeAnother}, 1},
      {Random, {Move, Undo, TakeAnother}, 1},
      {Random, {Move, Replay, TakeAnother}, 1},
      {Random, {Replay, Move, Replay, Move, TakeAnother}, 1},
      {Random, {Move, GiveUp, Replay, Move, TakeAnother}, 1},
      {Random, {Move, Replay, GiveUp, Replay, Move, GiveUp}, 1},
      {Random, {Win, Replay, Move, TakeAnother}, 0},
      {Random, {Win, Replay, Move, Replay, GiveUp}, 0},
      {Numbered, {TakeAnother, TakeItAgain, Move, TakeAnother}, 1},
      {Numbered, {Move, TakeAnother, TakeItAgain, Move, TakeAnother}, 1},
      {Numbered, {Move, TakeItAgain, GiveUp}, 1},
      {Numbered, {Move, TakeItAgain, TakeItAgain, TakeAnother}, 1},
      {Numbered, {Move, SeeSolution, Replay, Move, TakeAnother}, 0},
      {Numbered, {SeeSolution, TakeItAgain, Move, TakeAnother}, 1},
      {Daily, {TakeAnother, TakeItAgain, Move, TakeAnother}, 1},
      {Daily, {Move, TakeAnother, TakeItAgain, Move, TakeAnother}, 1},
      {Daily, {Move, TakeItAgain, TakeAnother}, 1},
      {Daily, {Win, TakeItAgain, Move, GiveUp}, 0},
      {Daily, {Move, TakeAnother, Move, TakeItAgain}, 2},
      {Daily, {SeeSolution, TakeItAgain, Move, TakeAnother}, 1},
      {TravelEvent, {GiveUp, Replay, GiveUp}, 1},  // a level of an event is lost even without a move, but only once
      {TravelEvent, {MissObjective, Replay, Move, MissObjective}, 1},
      {TravelEvent, {TakeAnother, TakeItAgain, Move, TakeAnother}, 2},
      {TravelEvent, {Replay, Replay, Move, TakeAnother}, 1},
      {TravelEvent, {Move, EventEnds, Replay, Move, TakeAnother}, 0},
      {Tutorial, {Move, TakeAnother}, 0},
  };
  AlmostWonGame game(Random, {}, [] { engine::Clock::Hold({2026, 6, 10, 12}); });
  const auto logic = game.logic();
  logic->UpdateTutorialDealToExitTutorial();
  constexpr const char* TWO_MOVES_FROM_ITS_END =
      "AS 2S 3S 4S 5S -- -- 6S AH 2H 3H 4H 5H 6H AC 2C 3C 4C 5C 6C -- AD 2D 3D 4D 5D -- 6D";
  int32_t number = 0;
  const auto take = [&](AlmostWonGame::Type type) {
    if (type == Numbered) return logic->DealNumberedGame(number);
    if (type == Daily) return logic->DealDailyChallenge(ZORDateTime::Today().AddDays(-number));
    if (type == TravelEvent) return logic->DealEventGame(type);
    type == Random ? logic->DealNewRandomGame() : game.Deal(TWO_MOVES_FROM_ITS_END, type);
  };
  const auto choose = [&](AlmostWonGame::Type type) {
    ui()->WhenDealMayEnd({logic, [&take, type] { take(type); }});
    game.Run(1.0);
    if (ui()->GetShowingUI<ZORMessageBoxController>()) game.Tap("Button2");
  };
  const auto isReady = [&] { return logic->gameState() == ZORGameLogic::State::Normal; };
  const auto winsInARow = engine::Assets::Load<ZORGoal>("goals/WinStreak3");
  const ZORGoal& inTime = *engine::Assets::Load<ZORObjectiveGoal>("events/goals/WinInTime");
  for (const auto& [type, steps, numLosses] : ROWS) {
    SCOPED_TRACE(engine::Format("{0} {1}", engine::NameOf(type), testing::PrintToString(steps)));
    ++number;
    logic->DealNewRandomGame();
    ZORTravelEventsManager::instance()->ResetPlayerAccountData();  // back to the first level
    take(type);
    ASSERT_TRUE(game.RunUntil(isReady));
    const int32_t numLost = logic->stats()->GetNumGamesEverLost();
    const auto goal = ZORGoalsManager::instance()->GetActiveGoalAtIndex(2);
    goal->stats = ZORGoalLibrary::CreateRuntimeGoalFromTemplate(*winsInARow)->stats;
    goal->currentGoalState(ZORGoal::GoalState::InProgress);
    goal->stats.front()->SetProgressCurrentValue(2);
    for (const Step step : steps) {
      if (step == Move) logic->HandleMoveMade(logic->hintManager()->GetUsefulMovesList().front());
      if (step == Undo) logic->PerformUndo();
      if (step == Replay) logic->DealReplay();
      if (step == GiveUp) GivenUpDealTest::GiveUp(game);
      if (step == MissObjective) {
        ZORTravelEventsManager::instance()->currentDealObjective()->backingGoal()->stats = inTime.stats;
        logic->logicState().gameplayTimer->SetTime(600.0f);
        inTime.stats.front()->Evaluate(*logic);  // some levels look at their objective only after the win
        game.Run(0.5);
        EXPECT_FALSE(logic->IsGameInProgress());
      }
      if (step == Win) game.WinDealInPlay();
      if (step == SeeSolution) logic->ReplaySolutionForCurentDeal();
      if (step == SeeSolution) logic->StopReplay();
      if (step == SeeSolution) ui()->DismissAllViewsImmediately();  // closes the message that offers the deal
      if (step == TakeAnother) choose(Random);
      if (step == TakeItAgain) choose(type);
      if (step == EventEnds) engine::Clock::Wait(7 * 24 * 3600.0);
      if (step == EventEnds) game.Run(1.0);  // until the game has noticed the end
      game.Run(0.5);
      ASSERT_TRUE(game.RunUntil(isReady));
    }
    EXPECT_EQ(logic->stats()->GetNumGamesEverLost() - numLost, numLosses);
    if (numLosses == 0) EXPECT_GE(goal->GetProgressCurValue(false), 2) << "the goal of wins in a row";
    ui()->DismissAllViewsImmediately();
  }
}

// Another deal would end a row of two wins, so the game asks first. Later there is no row to lose.
TEST_F(GivenUpDealTest, AnotherDealAsksBeforeARowOfWinsEnds) {
  AlmostWonGame game;
  WinTwice(game);
  game.Deal(AlmostWonGame::DEAL, AlmostWonGame::Type::Random);
  Begin(game);
  const auto inPlay = game.logic()->currDeal();
  const auto chooseRandomDeal = [&] {
    ui()->ShowPlayMenu();
    game.Run(1.0);
    game.Tap("RandomDeal");
    game.Run(1.0);
  };
  chooseRandomDeal();
  game.SavePicture("a row would end");
  game.Tap("Button1");
  game.Run(1.0);
  EXPECT_EQ(game.logic()->currDeal(), inPlay);
  EXPECT_TRUE(game.logic()->IsGameInProgress());

  chooseRandomDeal();
  game.Tap("Button2");
  game.Run(2.0);
  const auto next = game.logic()->currDeal();
  EXPECT_NE(next, inPlay);
  EXPECT_TRUE(game.logic()->IsGameInProgress());
  EXPECT_FALSE(ui()->IsViewDisplayed());
  EXPECT_EQ(game.logic()->stats()->GetNumGamesEverLost(), 1);

  chooseRandomDeal();
  EXPECT_NE(game.logic()->currDeal(), next);
}

// The second press could answer "Yes": this button may appear under the finger, and the Enter key presses it, too.
TEST_F(GivenUpDealTest, ADoublePressDoesNotAnswerTheQuestionThatItOpens) {
  using Game = AlmostWonGame;
  struct Row {
    void (*open)();
    void (*press)(Game& game);
    double pause;
    void (*pressAgain)(Game& game);
  };
  static constexpr auto ENTER = [](Game& game) { game.PressKey(engine::Key::Return); };
  static constexpr auto YES = [](Game& game) { game.Tap("Button2"); };
  const Row ROWS[] = {{[] { ui()->ShowNumberedDealMenu(); }, ENTER, 0.2, ENTER},
                      {[] { ui()->ShowPlayMenu(); }, [](Game& game) { game.Tap("RandomDeal"); }, 0.2, YES},
                      {[] { ui()->ShowPlayMenu(); }, [](Game& game) { game.Tap("GiveUp"); }, 0.2, ENTER},
                      {[] { ui()->ShowNumberedDealMenu(); }, ENTER, 1.0, ENTER}};
  Game game;
  WinTwice(game);
  game.Deal(Game::DEAL, Game::Type::Random);
  Begin(game);
  for (const auto& [open, press, pause, pressAgain] : ROWS) {
    SCOPED_TRACE(pause);
    open();
    game.Run(1.0);
    press(game);
    game.Run(pause);
    pressAgain(game);
    game.Run(1.0);
    const bool isRead = pause >= 1.0;
    EXPECT_EQ(static_cast<bool>(ui()->GetShowingUI<ZORMessageBoxController>()), !isRead);
    EXPECT_EQ(game.logic()->stats()->GetNumGamesEverLost(), isRead ? 1 : 0);
    ui()->DismissAllViewsImmediately();
  }
}

// Input is off, for example, while a plane flies over the table and brings another deal.
TEST_F(GivenUpDealTest, CardsCannotBePlayedWhileInputIsOff) {
  AlmostWonGame game;
  const auto card = game.Card("6D")->object();
  ui()->DisableInput();
  game.Tap(card);
  game.Run(1.0);
  EXPECT_EQ(game.logic()->logicState().movesMade, 0);
  ui()->EnableInput();
  game.Tap(card);
  game.Run(1.0);
  EXPECT_EQ(game.logic()->logicState().movesMade, 1);
}

// Before the player's first move, another deal doesn't end the row of wins, so the game gives no warning.
TEST_F(GivenUpDealTest, EveryWayToAnotherDealAsksBeforeARowEnds) {
  using Game = AlmostWonGame;
  const std::pair<const char*, void (*)(Game&)> WAYS[] = {
      {"the play menu",
       [](Game& game) {
         ui()->ShowPlayMenu();
         game.Run(1.0);
         game.Tap("RandomDeal");
       }},
      {"a number",
       [](Game& game) {
         ui()->ShowNumberedDealMenu();
         game.Run(1.0);
         game.Tap("Deal");
       }},
      {"the first daily challenge", [](Game&) { ui()->ShowCalendarOrDealDailyChallenge(); }},
      {"the calendar",
       [](Game& game) {
         ui()->ShowDailyChallengesUI();
         game.Run(1.0);
         ui()->GetShowingUI<ZORDailyChallengesController>()->onPlay();
       }},
      {"a welcome back", [](Game&) { ui()->ShowWelcomeBackPopup(); }},
      {"a puzzle", [](Game&) { ZORJigsawEventsManager::instance()->OnDealPlayNow(); }},
      {"a goal",
       [](Game&) {
         const auto logic = ZORGameLogic::instance();
         ui()->ShowDealForfeitPopup({logic, [logic] { logic->DealNewRandomGame(); }}, false);
       }},
      {"a journey", [](Game& game) {
         ZOREventsHubManager::instance()->ShowEventsHub();
         game.Run(1.0);
         const auto journeys = ZORTravelEventsManager::instance();
         ZOREventsHubManager::instance()->HandleEventSelected(journeys->ZOREventManagerBase::activeEvent());
       }}};
  Game game(Game::Type::Random, {}, [] { engine::Clock::Hold({2026, 6, 10, 12}); });
  game.logic()->UpdateTutorialDealToExitTutorial();
  WinTwice(game);
  const auto box = [] { return ui()->GetShowingUI<ZORMessageBoxController>(); };
  const std::string price = ZORLocalization::Get(LocKey::Game::END_DEAL_PROMPT_BODY);
  for (const auto& [way, go] : WAYS) {
    SCOPED_TRACE(way);
    game.Deal(Game::DEAL, Game::Type::Random);
    const auto inPlay = game.logic()->currDeal();
    Begin(game);
    go(game);
    game.Run(1.0);
    ASSERT_TRUE(box());
    EXPECT_TRUE(box()->currentlyDisplayedElement()->mainText->text().ends_with(price));
    game.Tap("Button1");
    game.Run(1.0);
    EXPECT_EQ(game.logic()->currDeal(), inPlay);
    EXPECT_TRUE(game.logic()->IsGameInProgress());

    ui()->DismissAllViewsImmediately();
    game.logic()->logicState().movesMade = 0;
    go(game);
    game.Run(1.0);
    if (box()) {
      EXPECT_FALSE(box()->currentlyDisplayedElement()->mainText->text().ends_with(price));
      game.Tap("Button2");
    }
    EXPECT_TRUE(game.RunUntil([&] { return game.logic()->currDeal() != inPlay && !ui()->IsViewDisplayed(); }));
    EXPECT_EQ(game.logic()->stats()->GetNumGamesEverLost(), 0);
  }
}

TEST_F(GivenUpDealTest, TheSameNumberAgainIsDealtWithoutAQuestion) {
  AlmostWonGame game;
  const auto logic = game.logic();
  logic->UpdateTutorialDealToExitTutorial();
  WinTwice(game);
  logic->DealNumberedGame(7);
  ASSERT_TRUE(game.RunUntil([&] { return logic->CanCardsBeTouchedRightNow(); }));
  Begin(game);
  for (const char* number : {"7", "8"}) {
    bool isDealt = false;
    ui()->WhenDealMayEnd({logic, [&isDealt] { isDealt = true; }}, {ZORDealBaseType::Numbered, number});
    EXPECT_EQ(isDealt, std::string(number) == "7");
  }
}

// Normal and hard mode make two deals of one day. The game only asks before the player leaves one deal for the other.
TEST_F(GivenUpDealTest, ADayInTheOtherModeIsAnotherDeal) {
  AlmostWonGame game;
  game.logic()->UpdateTutorialDealToExitTutorial();
  WinTwice(game);
  ZORDailyChallengesManager::instance()->hasViewedDailyChallengeMenu = true;
  game.logic()->DealDailyChallenge(ZORDateTime::Today());
  for (const bool isOtherMode : {true, false}) {
    ASSERT_TRUE(game.RunUntil([&] { return game.logic()->CanCardsBeTouchedRightNow(); }));
    Begin(game);
    QuarrowGameManager::AsGM()->gameSettings().hardModeEnabled = isOtherMode;
    ui()->ShowDailyChallengesUI();
    game.Run(1.0);
    ui()->GetShowingUI<ZORDailyChallengesController>()->onPlay();
    game.Run(1.0);
    EXPECT_EQ(static_cast<bool>(ui()->GetShowingUI<ZORMessageBoxController>()), isOtherMode);
    ui()->DismissAllViewsImmediately();
  }
  EXPECT_EQ(game.logic()->stats()->GetNumGamesEverLost(), 0);
}

// The deal was won before, so it can't be lost any more. But the player's moves would be gone.
TEST_F(GivenUpDealTest, PlayingForAGoalAsksOnceAMoveWasMade) {
  AlmostWonGame game;
  WinTwice(game);
  game.logic()->DealReplay();
  for (const bool isBegun : {false, true}) {
    if (isBegun) Begin(game);
    bool isDealt = false;
    ui()->ShowDealForfeitPopup({game.logic(), [&isDealt] { isDealt = true; }}, false);
    EXPECT_EQ(isDealt, !isBegun);
  }
  EXPECT_EQ(ui()->GetShowingUI<ZORMessageBoxController>()->currentlyDisplayedElement()->mainText->text(),
            ZORLocalization::Get(LocKey::ZOR::DEAL_IN_PROGRESS_MESSAGE));
}

// A deal has other cards in hard mode, but a level of a journey is the same in both modes.
TEST_F(GivenUpDealTest, PlayingForAGoalAgainIsALossOnlyIfTheCardsAreOthers) {
  struct Row {
    const char* goal;
    bool isOtherMode, isLost;
  };
  for (const auto& [name, isOtherMode, isLost] : {Row{"goals/WinEasyNumber", false, false},
                                                  {"goals/WinEasyNumber", true, true},
                                                  {"goals/WinDailyChallenge", false, false},
                                                  {"goals/WinTravelEvent", true, false}}) {
    SCOPED_TRACE(name);
    AlmostWonGame game(AlmostWonGame::Type::Random, {}, [] { engine::Clock::Hold({2026, 6, 10, 12}); });
    game.logic()->UpdateTutorialDealToExitTutorial();
    WinTwice(game);
    const auto goals = ZORGoalsManager::instance();
    const auto goal = goals->GetActiveGoalAtIndex(0);
    const auto wanted = engine::Assets::Load<ZORGoal>(name);
    goal->stats = ZORGoalLibrary::CreateRuntimeGoalFromTemplate(*wanted)->stats;
    goal->displayFormatString = wanted->displayFormatString;
    goal->currentGoalState(ZORGoal::GoalState::InProgress);
    ui()->ShowGoalsUI(nullptr, false);
    game.Run(3.0);
    ui()->DismissAllViewsImmediately();  // closes the introduction of goals
    goals->DealGameForGoalAtIndex(0);
    ASSERT_TRUE(game.RunUntil([&] { return game.logic()->CanCardsBeTouchedRightNow(); }));
    bool isAsked = true;
    ui()->ShowDealForfeitPopup({game.logic(), [&isAsked] { isAsked = false; }}, goals->IsDealOfGoalInPlay(0));
    EXPECT_FALSE(isAsked) << "no move would be gone";
    Begin(game);
    const auto inPlay = game.logic()->currDeal();
    QuarrowGameManager::AsGM()->gameSettings().hardModeEnabled = isOtherMode;
    ui()->ShowGoalsUI(nullptr, false);
    game.Run(3.0);
    game.Tap(::Game::Find("Goal1")->transform()->Find("Flip/Open/Play")->object());
    game.Run(1.0);
    game.SavePicture(isLost ? "the goal's number in the other mode" : "begun anew for its goal");
    const auto box = ui()->GetShowingUI<ZORMessageBoxController>();
    ASSERT_TRUE(box);
    const std::string price = ZORLocalization::Get(LocKey::Game::END_DEAL_PROMPT_BODY);
    EXPECT_EQ(box->currentlyDisplayedElement()->mainText->text().ends_with(price), isLost);
    game.Tap("Button2");
    game.Run(2.0);
    EXPECT_EQ(game.logic()->currDeal() != inPlay, isLost);
    EXPECT_EQ(game.logic()->logicState().movesMade, 0);
    EXPECT_EQ(game.logic()->stats()->GetNumGamesEverLost(), isLost ? 1 : 0);
  }
}

// There are two kinds of journeys, and the goal counts both.
TEST_F(GivenUpDealTest, AGoalCountsLevelsOfBothKindsOfJourneys) {
  AlmostWonGame game(AlmostWonGame::Type::Random, {}, [] { engine::Clock::Hold({2026, 6, 10, 12}); });
  game.logic()->UpdateTutorialDealToExitTutorial();
  const auto goals = ZORGoalsManager::instance();
  const auto goal = goals->GetActiveGoalAtIndex(0);
  goal->stats =
      ZORGoalLibrary::CreateRuntimeGoalFromTemplate(*engine::Assets::Load<ZORGoal>("goals/WinTravelEvent"))->stats;
  for (const auto type :
       {AlmostWonGame::Type::Random, AlmostWonGame::Type::TravelEvent, AlmostWonGame::Type::TravelSouvenirEvent}) {
    game.Deal(AlmostWonGame::DEAL, type);
    const bool isJourney = type != AlmostWonGame::Type::Random;
    EXPECT_EQ(goals->IsCurrentGameValidForGoalAtIndex(0), isJourney);
    EXPECT_EQ(goal->stats.front()->EvaluateGameWin(*game.logic()), isJourney);
  }
}

// The goal accepts any deal, so the game must not choose the unsolved challenge that is in play.
TEST_F(GivenUpDealTest, ADealForAGoalIsNotTheChallengeInPlay) {
  AlmostWonGame game;
  game.logic()->UpdateTutorialDealToExitTutorial();
  game.logic()->DealDailyChallenge(ZORDateTime::Today());
  ASSERT_TRUE(game.RunUntil([&] { return game.logic()->CanCardsBeTouchedRightNow(); }));
  Begin(game);
  const int32_t numLost = game.logic()->stats()->GetNumGamesEverLost();
  game.logic()->DealGameForDealDescription({});
  game.Run(2.0);
  EXPECT_NE(game.logic()->currDeal()->date(), ZORDateTime::Today());
  EXPECT_EQ(game.logic()->stats()->GetNumGamesEverLost(), numLost + 1);
}

// The calendar helps players to choose their next deal. This player has chosen one already.
TEST_F(GivenUpDealTest, ReplacingADailyChallengeOpensNoCalendar) {
  AlmostWonGame game;
  WinTwice(game);
  ZORDailyChallengesManager::instance()->hasViewedDailyChallengeMenu = true;
  game.logic()->DealDailyChallenge(ZORDateTime::Now());
  ASSERT_TRUE(game.RunUntil([&] { return game.logic()->CanCardsBeTouchedRightNow(); }));
  Begin(game);
  ui()->ShowPlayMenu();
  game.Run(1.0);
  game.Tap("RandomDeal");
  game.Run(1.0);
  game.Tap("Button2");
  game.Run(2.0);
  EXPECT_TRUE(game.logic()->IsGameInProgress());
  EXPECT_FALSE(ui()->IsViewDisplayed());
}

// "Play now" in the hub doesn't look as if it gave up the deal in play.
TEST_F(GivenUpDealTest, BeginningAJourneyFromTheHubAsksOnceAMoveWasMade) {
  AlmostWonGame game(AlmostWonGame::Type::Random, {}, [] { engine::Clock::Hold({2026, 6, 10, 12}); });
  Begin(game);
  const auto journeys = ZORTravelEventsManager::instance();
  const auto hub = ZOREventsHubManager::instance();
  hub->ShowEventsHub();
  game.Run(1.0);
  hub->HandleEventSelected(journeys->ZOREventManagerBase::activeEvent());
  game.Run(1.0);
  game.SavePicture("moves would be gone for a journey");
  EXPECT_FALSE(journeys->IsPlayingEventDeal());
  game.Tap("Button2");
  EXPECT_TRUE(game.RunUntil([&] { return journeys->IsPlayingEventDeal() && !ui()->IsViewDisplayed(); }));
  game.Run(1.0);
  game.SavePicture("a journey in place of the moves");
}

// The event's prompt opens only the map. The game asks whether to give up the deal when the player deals a level.
TEST_F(GivenUpDealTest, OpeningAMapAsksNothing) {
  AlmostWonGame game(AlmostWonGame::Type::Random, {}, [] { engine::Clock::Hold({2026, 3, 8, 11}); });
  game.logic()->UpdateTutorialDealToExitTutorial();
  WinTwice(game);
  const auto journeys = ZORTravelEventsManager::instance();
  const auto event = journeys->activeEvent();
  event->MarkEventAttempted();
  event->SetEventProgress(12);
  event->blockerDefinition().SetBlockerState(ZORSagaMapBlockerState::InProgress);
  event->blockerDefinition().SetBlockerUnblockTime(ZORDateTime::Now().AddHours(12));
  event->UpdateBlockerLevel();
  game.Deal(AlmostWonGame::DEAL, AlmostWonGame::Type::Random);
  Begin(game);
  const auto inPlay = game.logic()->currDeal();
  journeys->AttemptToShowStartupPrompt();
  game.Run(3.0);
  game.Tap("Play");
  game.Run(2.0);
  EXPECT_FALSE(ui()->GetShowingUI<ZORMessageBoxController>());
  EXPECT_TRUE(journeys->IsEventViewDisplayed());
  EXPECT_TRUE(game.logic()->IsGameInProgress());
  EXPECT_EQ(game.logic()->currDeal(), inPlay);

  // A goal that asks for the level behind the barrier leads to the map, too.
  const auto goals = ZORGoalsManager::instance();
  const auto goal = goals->GetActiveGoalAtIndex(0);
  goal->currentGoalState(ZORGoal::GoalState::InProgress);
  for (const auto& [name, isAsked] : {std::pair{"WinTravelEvent", false}, std::pair{"WinStreak3", true}}) {
    goal->stats =
        ZORGoalLibrary::CreateRuntimeGoalFromTemplate(*engine::Assets::Load<ZORGoal>(std::string("goals/") + name))
            ->stats;
    EXPECT_EQ(goals->ShouldShowForfeitPromptForGoal(0), isAsked);
  }
}

class DealOfYesterdayTest : public FreshGame {};

TEST_F(DealOfYesterdayTest, CountsAsLostOnlyIfItWasBegun) {
  using Game = AlmostWonGame;
  const std::pair<void (*)(Game&), int32_t> GAMES[] = {
      {[](Game&) {}, 0},
      {[](Game& game) { game.logic()->logicState().movesMade = 1; }, 1},
      {[](Game& game) {
         game.logic()->logicState().movesMade = 1;
         game.logic()->DealReplay();
       },
       1},
      {[](Game& game) {
         game.WinDealInPlay();
         game.logic()->DealReplay();
         game.logic()->logicState().movesMade = 1;
       },
       0},
      {[](Game& game) {
         game.logic()->logicState().movesMade = 1;
         game.logic()->LoseGame(false);
       },
       0},
  };
  for (const auto& [play, numLosses] : GAMES) {
    int32_t numLost = 0;
    {
      Game game;
      game.logic()->UpdateTutorialDealToExitTutorial();
      game.Deal(Game::DEAL, Game::Type::Random);
      play(game);
      numLost = game.logic()->stats()->GetNumGamesEverLost();
      engine::Frame::Pause(true);
    }
    ::Game game("scenes/Main");
    ASSERT_TRUE(game.RunUntil([] { return QuarrowGameManager::AsGM()->isInitialized(); }));
    const auto logic = QuarrowGameManager::AsGM()->gameLogic;
    if (!logic->IsGameInProgress()) {
      logic->DealReplay();
      logic->logicState().movesMade = 1;
    }
    logic->DealNewRandomGame();
    EXPECT_EQ(logic->stats()->GetNumGamesEverLost() - numLost, numLosses);
  }
}

}  // namespace
}  // namespace ZOR
