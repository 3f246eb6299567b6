#include "engine/scene/Scenes.h"
#include "events/core/ZOREventsPromptController.h"
#include "events/jigsaw/JigsawGame.h"
#include "events/jigsaw/ZORJigsawFtueController.h"
#include "events/jigsaw/ZORJigsawRewardCollectionPuzzleReward.h"
#include "harness/FreshGame.h"
#include "harness/Memory.h"
#include "harness/ScreenGame.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/framework/widgets/ZORFadingPicture.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"

namespace ZOR {
namespace {

using engine::DateTime;
using engine::Screen;

constexpr Screen::Device UPRIGHT{.width = 720, .height = 1280};
constexpr Screen::Device LYING{.width = 1280, .height = 720};

// Plays as a player would, by taps. The saved files stay between two starts of the game.
class JigsawJourneyTest : public FreshGame {
 protected:
  static void ShowRewards(JigsawGame& game) {
    ZOREventsHubManager::instance()->ShowEventsRewardCollection();
    game.Run(1.0);
  }
};

TEST_F(JigsawJourneyTest, ThePromptAndTheHubLeadToTheBoard) {
  JigsawGame game(UPRIGHT);
  const auto hub = ZOREventsHubManager::instance();
  hub->RemoveEventLockoutForNewUsers();
  EXPECT_TRUE(hub->AttemptToShowStartupPrompt());
  game.Run(1.0);
  game.SavePicture("jigsaw_prompt");
  EXPECT_EQ(ScreenGame::Flaws(), "");
  const auto prompt = engine::Scenes::FindComponent<ZOREventsPromptController>();
  game.Tap(prompt->currentlyDisplayedElement()->playButton->object());
  game.Run(1.5);
  EXPECT_TRUE(game.manager()->IsEventViewDisplayed());
  game.Tap(glm::vec2(360, 200));  // closes the introduction
  game.Settle();
  game.Tap("Home");
  EXPECT_TRUE(ZORFadingPicture::IsAnyFading()) << "the board fades into the hub";
  game.Settle();
  EXPECT_TRUE(hub->IsEventsHubDisplayed());
  EXPECT_FALSE(game.manager()->AttemptToShowStartupPrompt()) << "once for each event";
  game.SavePicture("jigsaw_hub");
  EXPECT_EQ(ScreenGame::Flaws(), "");
  game.Tap("PlayFirst");
  game.Settle();
  EXPECT_TRUE(game.manager()->IsEventViewDisplayed());
  game.Tap("Home");
  game.Settle();
  game.Tap("Close");
  game.Run(1.0);
  game.SavePicture("jigsaw_button");
  game.ui()->ShowPlayMenu();
  game.Run(1.0);
  game.SavePicture("jigsaw_menu");
}

TEST_F(JigsawJourneyTest, FromAWinToThreePicturesAmongTheRewards) {
  {
    JigsawGame game(UPRIGHT);
    game.manager()->HandleEventPuzzleViewed();
    // The first update is repeated when a start has failed, and the win must still count once.
    ZOREventsHubManager::instance()->DoFirstUpdate();
    game.WinToResults();
    game.Tap("Build");
    game.Settle();
    game.Build();
    EXPECT_EQ(game.event()->currentPuzzleIndex(), 1);

    game.Tap("PlayGold");  // deals the next cards
    game.Run(2.0);
    EXPECT_FALSE(game.manager()->IsEventViewDisplayed());
    game.Deal(AlmostWonGame::DEAL, AlmostWonGame::Type::Random);
    game.Win();
    EXPECT_TRUE(game.RunUntil([&] { return static_cast<bool>(game.ui()->pieceEarnedController); }, 60.0));
    EXPECT_TRUE(game.RunUntil([&] { return game.ui()->IsResultsUIShowing(); }, 30.0));
    EXPECT_EQ(game.event()->GetNumPiecesNotPlaced(), 6);
    game.Run(1.0);
    game.Tap("Build");
    game.Settle();
    game.event()->AwardNewPieces(41 - 6);  // the other two puzzles have 41 pieces, of which 6 are won already
    game.Build();
    EXPECT_EQ(game.event()->currentPuzzleIndex(), 2);
    game.Build();
    EXPECT_TRUE(game.event()->IsEventCompleted());
    game.SavePicture("jigsaw_all");
  }
  JigsawGame game(UPRIGHT);
  EXPECT_EQ(game.manager()->GetNumPuzzlesCompleted(), 3);
  EXPECT_TRUE(ZOREventsHubManager::instance()->ShouldBadgeRewardCollection());
  ShowRewards(game);
  EXPECT_EQ(engine::Scenes::FindComponents<ZORJigsawRewardCollectionPuzzleReward>(engine::Among::Active).size(), 1u);
  game.SavePicture("jigsaw_rewards");
}

TEST_F(JigsawJourneyTest, TouchesCountAfterTheDeviceWasTurnedOrTheBoardLeftAtAnyMoment) {
  JigsawGame game(UPRIGHT);
  game.OpenBoard();
  game.event()->AwardNewPieces(41);
  int32_t placed = 0;
  const auto tapNextPiece = [&] {
    if (game.event()->holdingAreaPieceCount() == 0) game.Tap("Box");
    game.Settle();
    int32_t slot = 0;
    while (game.event()->holdingAreaPieces()[slot] < 0) slot++;
    game.TapPiece(slot);
    placed++;
  };
  for (const float moment : {0.0f, 0.1f, 0.4f, 0.9f}) {
    tapNextPiece();
    game.Run(moment);
    game.Resize(LYING);
    game.Settle();
    EXPECT_EQ(game.event()->GetTotalCompletedPieces(), placed) << "turned after " << moment;
    EXPECT_EQ(ScreenGame::Flaws(), "");

    tapNextPiece();
    game.Run(moment);
    game.Tap("Home");
    game.Settle();
    EXPECT_EQ(game.event()->GetTotalCompletedPieces(), placed) << "left after " << moment;
    EXPECT_FALSE(game.manager()->IsEventViewDisplayed());
    game.Resize(UPRIGHT);
    game.OpenBoard();
  }
  EXPECT_TRUE(game.ui()->IsInputEnabled());
}

TEST_F(JigsawJourneyTest, PiecesPlaceThemselvesAndAnIdleBoardAllocatesNothing) {
  JigsawGame game(UPRIGHT);
  game.OpenBoard();
  if (CanCountAllocations()) {
    EXPECT_EQ(AllocationsOf([&game] { game.Step(); }), 0u);
  }
  game.event()->AwardNewPieces(4);
  game.Tap("Switch");
  game.Run(0.7);
  game.Tap("Home");  // while pieces fly to their places
  game.Settle();
  game.OpenBoard();
  game.Run(5.0);
  game.Settle();
  EXPECT_EQ(game.event()->GetTotalCompletedPieces(), 7);
}

TEST_F(JigsawJourneyTest, AnEventEndsWithTheBoardOpenDuringAWinAndWhileTheGameIsClosed) {
  {
    JigsawGame game(UPRIGHT);
    game.OpenBoard();
    game.TapPiece(0);
    game.Run(0.1);
    engine::Clock::Hold(DateTime(2026, 3, 8, 10, 1));
    const auto last = game.event();
    ASSERT_TRUE(game.RunUntil([&] { return game.event() != last; }, 3.0));
    game.Run(2.0);
    EXPECT_FALSE(game.manager()->IsEventViewDisplayed());
    EXPECT_TRUE(game.ui()->IsInputEnabled());
    EXPECT_EQ(game.event()->GetTotalCompletedPieces(), 0) << "the next one";
    EXPECT_EQ(game.manager()->GetTotalNumPiecesCollected(), 3);

    game.event()->engagedWithEventStartedPrompt = true;
    engine::Clock::Hold(DateTime(2026, 3, 10, 9, 30));
    game.Win();
    EXPECT_TRUE(game.RunUntil([&] { return static_cast<bool>(game.ui()->pieceEarnedController); }, 60.0));
    game.Run(0.8);
    engine::Clock::Hold(DateTime(2026, 3, 10, 10, 1));
    EXPECT_TRUE(game.RunUntil([&] { return !game.ui()->pieceEarnedController; }, 5.0));
    game.Run(8.0);  // until the results or a reached goal show
    EXPECT_TRUE(game.ui()->IsInputEnabled());
    EXPECT_EQ(ScreenGame::Flaws(), "");
  }
  JigsawGame game(UPRIGHT);  // starts on 2 March again, when the first event is running
  EXPECT_GE(game.manager()->GetTotalNumPiecesEarned(), 3 + 9);
}

TEST(JigsawEndTest, ThePlayMenuOpensWhenItEndsBetweenTwoDeals) {
  for (const char* over : {"Info", "Settings", "Badges"}) {
    SCOPED_TRACE(over);
    JigsawGame game(UPRIGHT);
    game.manager()->HandleEventPuzzleViewed();
    game.manager()->hasJigsawPointerDismissed = true;
    game.WinToResults();
    game.Tap("Build");
    game.Settle();
    EXPECT_TRUE(game.manager()->IsEventViewDisplayed());
    game.Tap(over);
    game.Run(1.0);
    engine::Clock::Hold(DateTime(2026, 3, 8, 10, 1));
    game.Run(3.0);
    EXPECT_FALSE(game.manager()->IsEventViewDisplayed());
    ASSERT_TRUE(game.ui()->playMenu);
    EXPECT_EQ(game.ui()->GetTopDisplayedView(), game.ui()->playMenu);
    EXPECT_FALSE(game.ui()->GetShowingUI<ZORJigsawFtueController>()) << "what it explains is over";
    EXPECT_EQ(ScreenGame::Flaws(), "");
    game.SavePicture("jigsaw_ended_between_deals");
  }
}

TEST_F(JigsawJourneyTest, NoPieceIsLostWhenTheGameIsKilledAfterAWin) {
  for (const float moment : {0.1f, 1.0f}) {
    int32_t pieces = 0;
    {
      JigsawGame game(UPRIGHT);
      game.manager()->HandleEventPuzzleViewed();
      game.event()->engagedWithEventStartedPrompt = true;
      pieces = game.event()->GetTotalNumPiecesAwarded();
      game.Win();
      if (moment > 0.5f) game.RunUntil([&] { return static_cast<bool>(game.ui()->pieceEarnedController); }, 60.0);
      game.Run(moment);
    }
    JigsawGame game(UPRIGHT);
    EXPECT_EQ(game.event()->GetTotalNumPiecesAwarded(), pieces + 6) << moment;
  }
}

}  // namespace
}  // namespace ZOR
