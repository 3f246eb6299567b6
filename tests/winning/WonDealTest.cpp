#include <glm/geometric.hpp>

#include "app/ZORUserSettings.h"
#include "cards/ZORCustomizationOptions.h"
#include "cards/ZORLooks.h"
#include "cards/atlas/ZORCardDefinition.h"
#include "daily/streak/ZORDailyStreakAnimationSequence.h"
#include "daily/streak/ZORDailyStreakManager.h"
#include "engine/core/Clock.h"
#include "engine/device/Input.h"
#include "engine/render/Camera.h"
#include "engine/scene/Frame.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/core/ZOREventsPlayfieldButtonController.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORTimers.h"
#include "goals/ZORGoal.h"
#include "goals/ZORGoalsManager.h"
#include "harness/FreshGame.h"
#include "harness/ScreenGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameLogicState.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowStatistics.h"
#include "quarrow/QuarrowTableauCardStack.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/game/results/ZORResultsController.h"
#include "winning/ZORCollectWinningAnimationSequence.h"
#include "winning/ZORGoalCompletedSequence.h"
#include "winning/ZORQuickVictoryAnimationSequence.h"
#include "winning/ZORWinningAnimations.h"
#include "winning/ZORWinningSequenceQueue.h"
#include "winning/kinds/ZORWinningAnimationPath.h"

namespace ZOR {
namespace {

class WonGame : public AlmostWonGame {
 public:
  using AlmostWonGame::AlmostWonGame;

  template <class Step>
  bool IsPlaying() const {
    return dynamic_cast<Step*>(logic()->winningSequencesQueue->currWinningSequence().get());
  }
  bool HasResults() const { return ui()->IsResultsUIShowing(); }
  engine::Ref<QuarrowUIManager> ui() const { return QuarrowUIManager::gameInstance(); }
};

using WonDeal = FreshGame;

TEST_F(WonDeal, IsCelebratedBeforeTheResultsAndTheNextDeal) {
  WonGame game;
  game.Win();
  EXPECT_FALSE(game.ui()->IsToolbarButtonsActive());
  EXPECT_TRUE(game.RunUntil([&] { return game.IsPlaying<ZORWinningAnimationBase>(); }, 4.0));
  EXPECT_FALSE(game.ui()->IsHUDSetToShow());
  game.Run(3.0);
  EXPECT_TRUE(game.Card("KS")->GetVisibility());
  ASSERT_TRUE(game.RunUntil([&] { return game.HasResults(); }, 6.0));
  EXPECT_FALSE(game.Card("KS")->GetVisibility());
  game.Run(1.0);
  EXPECT_TRUE(game.ui()->IsHUDSetToShow());

  // A second tap on "Next" must not deal again.
  const glm::vec2 next = game.PlaceOf(Game::Find("Next"));
  game.Tap(next);
  const auto deal = game.logic()->currDeal();
  game.Tap(next);
  ASSERT_TRUE(game.RunUntil([&] { return game.logic()->CanCardsBeTouchedRightNow(); }));
  EXPECT_EQ(game.logic()->currDeal(), deal);
  EXPECT_FALSE(game.HasResults());
}

// The first win of a day is announced, even if the player has won without a mini-shuffle.
TEST_F(WonDeal, TheFirstWinOfADayIsAnnounced) {
  WonGame game;
  const auto isSaid = [](LocKey::ZOR text) {
    const auto labels = engine::Scenes::FindComponents<engine::Label>(engine::Among::Active);
    return std::ranges::any_of(
        labels, [words = ZORLocalization::Get(text)](const auto& label) { return label->text() == words; });
  };
  // The very first win is a record, and the game announces a record instead of the first win of the day. So the game is
  // won once before.
  game.WinToResults();
  game.Run(3.0);
  game.BeginAt(9'000);
  game.Deal(AlmostWonGame::DEAL, TableGame::Type::Random);
  game.logic()->logicState().gameplayTimer->SetTime(60.0f);
  game.Win();
  game.Run(1.5);
  game.SavePicture("first win of the day");
  EXPECT_TRUE(isSaid(LocKey::ZOR::BONUS_EXP_EARNED_FIRST_WIN_OF_THE_DAY));
}

TEST_F(WonDeal, OneTapLeadsToTheResultsAndTheirMenuToThePlayMenu) {
  WonGame game;
  game.Win();
  game.Run(0.5);
  game.Tap({540, 300});
  ASSERT_TRUE(game.HasResults());
  EXPECT_FALSE(Game::Find("Quick Win"));
  game.Run(1.0);
  game.Tap("Menu");
  game.Run(0.5);
  EXPECT_FALSE(game.HasResults());
  EXPECT_TRUE(Game::Find("RandomDeal"));
}

TEST_F(WonDeal, TheEventsButtonIsBackWhenResultsFollowTheStreak) {
  WonGame game(WonGame::Type::Random, engine::Screen::Device{}, [] { engine::Clock::Hold({2026, 6, 10, 12}); });
  ZORDailyStreakManager::instance()->ResetPlayerAccountData();  // makes this win the first one of the day
  const auto button = ZOREventsHubManager::instance()->eventsPlayfieldButton().As<ZOREventsPlayfieldButtonController>();
  game.Win();
  ASSERT_TRUE(game.RunUntil([&] { return game.IsPlaying<ZORDailyStreakAnimationSequence>(); }, 10.0));
  EXPECT_FALSE(button->IsButtonVisibleForCurrentLayout());
  ASSERT_TRUE(game.RunUntil([&] { return game.HasResults(); }, 10.0));
  EXPECT_TRUE(button->IsButtonVisibleForCurrentLayout());
}

// During some events, the results show another picture in place of the Aces, but not on this day.
TEST_F(WonDeal, ResultsShowTheAcesThatWerePlayed) {
  WonGame game(WonGame::Type::Random, engine::Screen::Device{}, [] { engine::Clock::Hold({2026, 3, 7, 12}); });
  const ZORLooks dark = game.logic()->playCustomizationOptions->GetDarkModeLooks();
  game.logic()->ChangeCardVisuals(dark.cardFace, dark.cardBack, false);
  game.Win();
  game.Run(0.5);
  game.Tap({540, 300});
  ASSERT_TRUE(game.HasResults());
  const auto aces = Game::Find("Aces");
  ASSERT_TRUE(aces);
  EXPECT_EQ(aces->transform()->Find("Clubs/Card")->GetComponent<engine::RawImage>()->texture(),
            dark.cardFace->LoadAsset("card_c1").asset());
}

TEST_F(WonDeal, AHintSaysThatATapEndsTheCelebration) {
  WonGame game;
  game.Win();
  const auto isTold = [] { return static_cast<bool>(Game::Find("TapToSkip(Clone)")); };
  EXPECT_FALSE(isTold());
  ASSERT_TRUE(game.RunUntil([&] { return game.IsPlaying<ZORWinningAnimationBase>(); }, 4.0));
  game.Run(1.0);
  EXPECT_TRUE(isTold());
  game.Tap({540, 120});
  game.Run(0.1);
  EXPECT_TRUE(game.HasResults());
  EXPECT_FALSE(isTold());
}

TEST_F(WonDeal, TheHintComesAgainWhileGoalsArePaid) {
  for (const bool areCardsSkipped : {true, false}) {
    WonGame game;
    const auto goals = ZORGoalsManager::instance();
    goals->OnGoalsTutorialWasShown();
    goals->GetActiveGoalAtIndex(0)->currentGoalState(ZORGoal::GoalState::Achieved);
    game.Win();
    ASSERT_TRUE(game.RunUntil([&] { return game.IsPlaying<ZORWinningAnimationBase>(); }, 4.0));
    game.Run(1.0);
    if (areCardsSkipped) game.Tap({540, 120});
    ASSERT_TRUE(game.RunUntil([&] { return game.IsPlaying<ZORGoalCompletedSequence>(); }, 12.0));
    game.Run(0.5);
    EXPECT_TRUE(Game::Find("TapToSkip(Clone)"));
  }
}

// When the cards begin to celebrate, they lie neither under the words nor under the experience bar, on any screen.
TEST_F(WonDeal, TheCardsMakeRoomForTheWords) {
  for (const engine::Screen::Device& shape : kScreenShapes) {
    SCOPED_TRACE(std::to_string(shape.width) + " x " + std::to_string(shape.height));
    WonGame game(ZORDealBaseType::Random, shape);
    game.Win();
    game.Run(0.55);
    ASSERT_TRUE(game.IsPlaying<ZORQuickVictoryAnimationSequence>());
    const auto onScreen = [](const engine::Ref<engine::SceneObject>& object) {
      const auto corners = object->rectTransform()->GetWorldCorners();
      const auto camera = object->GetComponentInParent<engine::Canvas>()->rootCanvas()->worldCamera();
      return engine::Rect::FromCorners(glm::vec2(camera->WorldToScreenPoint(corners[0])),
                                       glm::vec2(camera->WorldToScreenPoint(corners[2])));
    };
    const auto words = Game::Find("Quick Win")->transform()->Find("Words")->object();
    const auto bar = Game::Find("Medal")->transform()->parent()->parent()->object();
    const glm::vec2 size = game.playfield()->GetCurrentCardRect().size() * 0.98f;
    for (const char* name : {"AS", "6S", "AD", "6D"}) {
      const glm::vec2 place = Game::PlaceOf(game.Card(name)->object());
      const engine::Rect card = engine::Rect::FromCorners(place - size / 2.0f, place + size / 2.0f);
      EXPECT_FALSE(card.Overlaps(onScreen(words))) << name << " lies under the words";
      EXPECT_FALSE(card.Overlaps(onScreen(bar))) << name << " lies under the bar";
    }
  }
}

// After each of these two wins, the game would like to offer hard mode.
TEST_F(WonDeal, OnlyTheFirstOfTwoWinsBringsAQuestion) {
  WonGame game;
  for (int i = 0; i < 12; ++i) {
    game.logic()->stats()->UpdateGameWonStatistics(engine::Make<QuarrowDeal>(ZORDealBaseType::Random),
                                                   QuarrowGameLogicState());
  }
  for (const bool isFirst : {true, false}) {
    game.logic()->ResetTutorialToBeginning();
    game.logic()->UpdateTutorialDealToExitTutorial();
    game.Deal(AlmostWonGame::DEAL, ZORDealBaseType::Random);
    game.WinToResults();
    game.Run(4.0);
    EXPECT_EQ(static_cast<bool>(game.ui()->GetShowingUI<ZORMessageBoxController>()), isFirst);
    game.ui()->DismissAllViewsImmediately();
  }
}

TEST_F(WonDeal, ResultsFadeOutWhileAPopupIsOpen) {
  AlmostWonGame game;
  game.WinToResults();
  const auto ui = QuarrowUIManager::gameInstance();
  const auto results = ui->GetShowingUI<ZORResultsController>()->GetComponent<engine::CanvasGroup>();
  ui->ShowNewFeaturesPopup();
  game.Run(0.5);
  EXPECT_EQ(results->alpha(), 0.0f);
  game.PressKey(engine::Key::Escape);
  game.Run(0.8);
  EXPECT_EQ(results->alpha(), 1.0f);

  // The player's answer leads to another deal, so the results must not come back.
  ui->ShowNewFeaturesPopup();
  game.Run(0.5);
  ui->DismissView(ui->GetTopDisplayedView());
  ui->DismissResultsUI();
  game.Run(0.1);
  EXPECT_EQ(results->alpha(), 0.0f) << "they came back to leave";
}

TEST_F(WonDeal, TheLastCardLandsAlsoWhenThePlayerLeavesMeanwhile) {
  WonGame game;
  game.Tap(game.logic()->GetTableau(3, 6)->object());
  game.Run(0.1);
  engine::Frame::Pause(true);
  engine::Frame::Pause(false);
  game.Run(0.1);
  EXPECT_TRUE(game.IsPlaying<ZORQuickVictoryAnimationSequence>());
  const auto card = game.Card("6D");
  const auto wayFromItsCell = [&game](std::string_view name) {
    const auto other = game.Card(name);
    return glm::vec2(other->transform()->localPosition() - other->myStack()->GetPositionForCardIndex(0));
  };
  EXPECT_LT(glm::distance(wayFromItsCell("6D"), wayFromItsCell("5D")), 0.5f) << "all make room for the words";
  EXPECT_LT(glm::distance(card->transform()->localScale(), card->GetNormalScale()), 0.01f);
}

TEST_F(WonDeal, ATurnOfTheDeviceEndsTheCelebration) {
  WonGame game;
  game.Win();
  game.RunUntil([&] { return game.IsPlaying<ZORWinningAnimationBase>(); });
  game.Run(1.0);
  game.Resize({.width = 1920, .height = 1080});
  EXPECT_TRUE(game.HasResults());
}

TEST_F(WonDeal, CelebrationAndResultsCanBeSwitchedOff) {
  WonGame game;
  auto& settings = QuarrowGameManager::AsGM()->gameSettings();
  settings.skipWinningCardAnimations = true;
  settings.showResultsScreen = false;
  game.Win();
  ASSERT_TRUE(game.RunUntil([&] { return !game.logic()->IsDoingWinningSequence(); }, 6.0));
  game.Run(0.5);
  EXPECT_FALSE(game.HasResults());
  EXPECT_TRUE(Game::Find("RandomDeal"));
}

TEST_F(WonDeal, AChallengeAcceptedOverThePlayMenuClosesTheMenu) {
  WonGame game;
  auto& settings = QuarrowGameManager::AsGM()->gameSettings();
  settings.skipWinningCardAnimations = true;
  settings.showResultsScreen = false;
  game.logic()->UpdateTutorialDealToExitTutorial();
  const auto ui = QuarrowUIManager::gameInstance();
  for (int i = 0; i < 3; ++i) {
    ui->DismissAllViewsImmediately();
    game.Deal(AlmostWonGame::DEAL, AlmostWonGame::Type::Random);
    game.Win();
    ASSERT_TRUE(game.RunUntil([&] { return !game.logic()->IsDoingWinningSequence(); }));
    game.Run(3.0);
  }
  EXPECT_EQ(Game::Find("Title")->GetComponent<engine::Label>()->text(), "A challenge every day");
  game.Tap("Button2");
  game.Run(4.0);
  EXPECT_EQ(game.logic()->currDeal()->type(), ZORDealBaseType::Daily);
  EXPECT_FALSE(ui->WillAnyViewBeShowing());
}

// Cards on the same path keep their distance, however many corners they have turned.
TEST_F(WonDeal, CardsOnAPathKeepTheirDistance) {
  WonGame game;
  game.Celebrate("Triangle");
  game.Win();
  game.RunUntil([&] { return game.IsPlaying<ZORWinningAnimationBase>(); });
  const auto distance = [&game] {
    return glm::distance(glm::vec2(game.Card("AH")->transform()->position()),
                         glm::vec2(game.Card("2D")->transform()->position()));
  };
  const engine::Rect room = game.playfield()->GetWinningRect();
  // The way from a card to the sixth one behind it.
  const float expected = 6 * 0.05f * 0.65f * std::min(room.width, room.height);
  int numSeen = 0;
  for (int i = 0; i < 36; ++i) {
    game.Run(0.11);
    if (i > 5 && std::abs(distance() - expected) < 0.5f) ++numSeen;
  }
  EXPECT_GT(numSeen, 18);  // of 30; near corners the distance is shorter
}

TEST_F(WonDeal, RowsLightUpFromLeftToRight) {
  WonGame game;
  game.Win();
  game.Run(0.25);
  const auto brightnessOf = [&game](const char* card) { return game.Card(card)->GetLeftVertexColor().r; };
  EXPECT_EQ(brightnessOf("AS"), 1.0f);
  EXPECT_LT(brightnessOf("6S"), 1.0f);
  game.Run(0.3);
  EXPECT_EQ(brightnessOf("6S"), 1.0f);
}

// The animation "Wheels" begins with the cards in the middle. So a picture of the table fades out, or the cards there
// would disappear at once.
TEST_F(WonDeal, TheTableFadesWhenTheCardsAreNeededElsewhere) {
  WonGame game;
  game.Celebrate("Wheels");
  game.Win();
  game.RunUntil([&] { return game.IsPlaying<ZORWinningAnimationBase>(); });
  game.Run(0.1);
  EXPECT_TRUE(Game::Find("Fading table"));
  game.Run(0.3);
  EXPECT_FALSE(Game::Find("Fading table"));
}

TEST_F(WonDeal, ASkippedCelebrationFadesOut) {
  WonGame game;
  game.Win();
  game.RunUntil([&] { return game.IsPlaying<ZORWinningAnimationBase>(); });
  game.Run(1.5);
  game.Tap(glm::vec2(engine::Screen::size()) * 0.2f);
  EXPECT_TRUE(Game::Find("FadingPicture(Clone)"));
  game.Run(0.5);
  EXPECT_FALSE(Game::Find("FadingPicture(Clone)"));
}

TEST_F(WonDeal, AnAnimationWithoutSidesEndsAtOnce) {
  WonGame game;
  const auto shape =
      engine::Make<ZORWinningAnimationPathShape>(0, 1, game.playfield()->deck(), ZORWinningAnimationRects{});
  shape->Initialize({}, game.playfield()->deck(), {});
  int numEnds = 0;
  shape->StartSequence(engine::Callback<>([&numEnds] { ++numEnds; }));
  EXPECT_EQ(numEnds, 1);
}

// An animation in the list whose kind doesn't exist would be replaced by another one.
TEST_F(WonDeal, KnowsEachAnimationOfTheList) {
  WonGame game;
  std::string errors;
  ZORLogger::onErrorLogged() += engine::Callback<const std::string&>([&errors](const std::string& e) { errors += e; });
  const auto& all = game.logic()->winningAnimations->weightedWinningAnimations();
  EXPECT_FALSE(all.empty());
  for (const auto& definition : all) definition->GetWinningAnimation(game.playfield()->deck(), {});
  EXPECT_EQ(errors, "");

  ZORWinningAnimationObject unknown;
  unknown.animType = static_cast<ZORWinningAnimationObject::AnimType>(9);
  EXPECT_TRUE(unknown.GetWinningAnimation(game.playfield()->deck(), {}));
  EXPECT_EQ(errors, "[KSError] Invalid AnimType (9)");
}

TEST_F(WonDeal, TheNoticeOfANewAnimationLastsFourSeconds) {
  WonGame game;
  int numEnds = 0;
  const auto begin = [&numEnds] {
    auto step = engine::Make<ZORCollectWinningAnimationSequence>("Star");
    step->StartSequence(engine::Callback<>([&numEnds] { ++numEnds; }));
    return step;
  };
  const auto notice = begin();
  game.Run(3.9);
  EXPECT_EQ(numEnds, 0);
  game.Run(0.2);
  EXPECT_EQ(numEnds, 1);
  notice->CancelSequence(true, true);  // the notice has ended already
  EXPECT_EQ(numEnds, 1);

  begin()->CancelSequence(true, true);
  EXPECT_EQ(numEnds, 2);
  begin()->CancelSequence(false, true);
  game.Run(4.1);
  EXPECT_EQ(numEnds, 2);

  EXPECT_FALSE(notice->canBeSkipped());
  game.logic()->winningAnimations->hasShownWinningAnimationCollectionNewFeaturePrompt = true;
  EXPECT_TRUE(notice->canBeSkipped());
}

}  // namespace
}  // namespace ZOR
