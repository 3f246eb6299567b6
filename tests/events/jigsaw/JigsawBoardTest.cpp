#include <gtest/gtest.h>

#include "engine/render/ParticleSystem.h"
#include "engine/ui/Label.h"
#include "events/jigsaw/JigsawGame.h"
#include "events/jigsaw/ZORJigsawPuzzleAssets.h"
#include "events/jigsaw/ZORJigsawThumbnailToggle.h"
#include "harness/ScreenGame.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/game/toolbar/ZORToolbarController.h"
#include "ui/manager/toasts/ZORToastManagerToastType.h"

namespace ZOR {
namespace {

TEST(JigsawBoardTest, ANewPlayerBuildsAPictureAndGoesOnToTheNext) {
  JigsawGame game({.width = 1080, .height = 1920});
  game.manager()->ShowPuzzleUI("Test");
  game.Step();
  EXPECT_FALSE(game.ui()->toolBar->object()->isActive()) << "the toolbar lies in front of the board";
  game.Run(1.0);
  game.SavePicture("jigsaw_introduction");
  EXPECT_EQ(ScreenGame::Flaws(), "");
  game.Tap(glm::vec2(540, 300));
  game.Run(1.5);
  game.SavePicture("jigsaw_box");
  game.Run(0.5);
  game.SavePicture("jigsaw_box_opens");
  EXPECT_FALSE(game.ui()->IsInputEnabled());
  game.Settle();
  game.SavePicture("jigsaw_first");
  ASSERT_EQ(game.event()->holdingAreaPieceCount(), 3);

  game.TapPiece(1);
  game.Run(0.15);
  game.SavePicture("jigsaw_flight");
  game.Settle();
  EXPECT_EQ(game.event()->GetTotalCompletedPieces(), 1);
  game.PlaceAll();
  game.event()->AwardNewPieces(6);
  game.manager()->jigsawController->OnPiecesSyncedMergedFromCloud();
  game.Settle();
  game.SavePicture("jigsaw_six");
  game.PlaceAll();
  game.Run(1.5);
  EXPECT_TRUE(game.event()->GetCurrentPuzzleData()->IsPuzzleCompleted());
  game.SavePicture("jigsaw_complete");
  game.Tap("PlayGold");
  game.Run(1.0);
  game.SavePicture("jigsaw_badge");
  game.Run(1.2);
  game.SavePicture("jigsaw_badge2");
  game.Settle();
  game.SavePicture("jigsaw_next");
  EXPECT_EQ(game.event()->currentPuzzleIndex(), 1);
  EXPECT_EQ(game.event()->rewardsStatus()->GetCurrentRewardStatusValue(), 1);
}

// A finished puzzle is celebrated once. When the player comes back later, the puzzle is still there, with the button
// for the next one.
TEST(JigsawBoardTest, AFinishedPictureIsCelebratedOnceAndThenWaits) {
  JigsawGame game({.width = 1080, .height = 1920});
  const auto hasPaper = [] {
    return !engine::Scenes::FindComponents<engine::ParticleSystem>(engine::Among::Active).empty();
  };
  const auto progress = [&game] {
    const auto toggle = game.manager()->jigsawController->currentlyDisplayedElement()->GetPuzzleToggle(0);
    return toggle->GetComponentInChildren<engine::Label>(engine::Among::Active);
  };
  game.OpenBoard();
  game.PlaceAll();
  game.event()->AwardNewPieces(6);
  game.manager()->jigsawController->OnPiecesSyncedMergedFromCloud();
  game.Settle();
  for (int32_t slot = 0; slot < 6; slot++) {
    if (game.event()->holdingAreaPieces()[slot] >= 0) game.TapPiece(slot);
  }
  ASSERT_TRUE(game.event()->GetCurrentPuzzleData()->IsPuzzleCompleted());
  game.Run(0.8);
  ASSERT_TRUE(progress()) << "until the celebration";
  EXPECT_EQ(progress()->text(), "100%");
  game.Run(0.8);
  EXPECT_TRUE(hasPaper());
  game.ui()->DismissAllViewsImmediately();
  game.Run(1.0);
  game.manager()->SetAutoPlacementEnabled(true);
  game.OpenBoard();
  EXPECT_FALSE(progress());
  EXPECT_FALSE(hasPaper());
  EXPECT_TRUE(game.Find("PlayGold"));
}

TEST(JigsawBoardTest, ItsThumbnailsStandInTheMiddleWhenTheDeviceWasTurnedUnderABadge) {
  JigsawGame game({.width = 720, .height = 1280});
  game.OpenBoard();
  game.event()->AwardNewPieces(6);
  game.manager()->jigsawController->OnPiecesSyncedMergedFromCloud();
  game.PlaceAll();
  game.PlaceAll();
  game.Tap("PlayGold");
  game.Run(0.5);
  game.Resize({.width = 1280, .height = 720});
  game.Resize({.width = 720, .height = 1280});
  game.Settle();
  const auto layout = game.manager()->jigsawController->currentlyDisplayedElement();
  const auto place = [&](int32_t puzzle) { return game.PlaceOf(layout->GetPuzzleToggle(puzzle)->object()).x; };
  EXPECT_NEAR(place(0) + place(1), 720.0f, 2.0f);
}

// Pieces that fly to a closed board would never arrive, and taps would stay switched off for ever.
TEST(JigsawBoardTest, PiecesOfAnotherDeviceDontFlyToABoardThatCloses) {
  JigsawGame game;
  game.OpenBoard();
  game.PlaceAll();
  game.event()->AwardNewPieces(6);
  game.Tap("Home");
  game.manager()->jigsawController->OnPiecesSyncedMergedFromCloud();
  game.Settle();
  EXPECT_TRUE(game.ui()->IsInputEnabled());
  game.OpenBoard();
  EXPECT_EQ(game.event()->holdingAreaPieceCount(), 6);
}

TEST(JigsawBoardTest, TheResultsTellOfNewPiecesAndLeadToTheBoard) {
  {
    JigsawGame game({.width = 1280, .height = 720});
    ZORLocalization::SetLanguage("DE", false);
    game.manager()->HandleEventPuzzleViewed();
    game.WinToResults();
    game.Run(1.0);
    game.SavePicture("jigsaw_results_lying");
    EXPECT_EQ(ScreenGame::Flaws(), "");
  }
  JigsawGame game({.width = 1080, .height = 1920});
  game.manager()->HandleEventPuzzleViewed();
  game.WinToResults();
  game.SavePicture("jigsaw_results");
  EXPECT_EQ(ScreenGame::Flaws(), "");
  EXPECT_EQ(game.event()->GetNumPiecesNotPlaced(), 9);
  game.Tap("Build");
  game.Settle();
  game.SavePicture("jigsaw_after_results");
  EXPECT_TRUE(game.manager()->IsEventViewDisplayed());
  EXPECT_EQ(game.event()->holdingAreaPieceCount(), 6);
}

TEST(JigsawBoardTest, PiecesOfAWinFlyToTheButtonOfEvents) {
  JigsawGame game({.width = 1080, .height = 1920});
  game.manager()->HandleEventPuzzleViewed();
  game.event()->engagedWithEventStartedPrompt = true;
  game.SavePicture("jigsaw_table");
  game.Win();
  ASSERT_TRUE(game.RunUntil([&] { return static_cast<bool>(game.ui()->pieceEarnedController); }, 60.0));
  for (int i = 0; i < 6; i++) {
    game.Run(i == 0 ? 0.4 : 0.6);
    game.SavePicture("jigsaw_won" + std::to_string(i));
  }
  ASSERT_TRUE(game.RunUntil([&] { return game.ui()->IsResultsUIShowing(); }, 20.0));
  game.Run(2.0);
  game.SavePicture("jigsaw_won_results");
}

TEST(JigsawBoardTest, ANewDealRemindsOfPiecesThatWait) {
  JigsawGame game;
  ZOREventsHubManager::instance()->RemoveEventLockoutForNewUsers();
  game.manager()->hasSeenEarnedPieceAnimation = true;
  game.event()->AwardNewPieces(6);
  game.Deal(AlmostWonGame::DEAL, AlmostWonGame::Type::Random);
  EXPECT_TRUE(game.ui()->IsToastOfTypeQueuedOrShowing(ZORToastManagerToastType::EventPlayfieldButton));
}

// Pictures of puzzles take much memory, and nobody sees them while the board is closed.
TEST(JigsawBoardTest, UnloadsItsPicturesWhenItIsClosed) {
  JigsawGame game;
  const auto* assets = game.event()->GetPuzzleAssetsForIndex(0);
  const std::weak_ptr<engine::Texture> picture = assets->puzzleImage();
  game.OpenBoard();
  engine::Assets::UnloadUnused();
  EXPECT_EQ(picture.lock(), assets->puzzleImage());
  game.Tap("Home");
  game.Run(1.5);
  engine::Assets::UnloadUnused();
  EXPECT_TRUE(picture.expired());
}

TEST(JigsawBoardTest, FitsEveryScreenAndLanguage) {
  OnEveryScreen([](const engine::Screen::Device& shape, const std::string& language) {
    if (language != "EN" && shape.width != 720) return;
    JigsawGame game(shape);
    ZORLocalization::SetLanguage(language, false);
    game.OpenBoard();
    EXPECT_EQ(ScreenGame::Flaws(), "") << shape.width << " x " << shape.height << " " << language;
    game.SavePicture("jigsaw_" + std::to_string(shape.width) + "x" + std::to_string(shape.height) + language);
  });
}

}  // namespace
}  // namespace ZOR
