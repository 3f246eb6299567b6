#include "appearance/customize/ZORCustomizeItem.h"
#include "cards/ZORCustomizationOptions.h"
#include "engine/assets/Assets.h"
#include "engine/core/Clock.h"
#include "engine/core/Format.h"
#include "engine/scene/Scenes.h"
#include "events/jigsaw/ZORJigsawEventsData.h"
#include "events/jigsaw/ZORPuzzleDetailController.h"
#include "events/jigsaw/ZORPuzzleGalleryController.h"
#include "events/jigsaw/ZORPuzzleManager.h"
#include "events/jigsaw/ZORPuzzlePieceAwardSequence.h"
#include "events/jigsaw/ZORPuzzleProgress.h"
#include "events/jigsaw/ZORPuzzleUpdateResult.h"
#include "foundation/ZORDictionaryStorage.h"
#include "gamelogic/ZORGameWonResult.h"
#include "harness/ScreenGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {
namespace {

// The game has three puzzles of 3 x 3 pieces, and each of them brings a background.
struct PuzzleCollectionTest : testing::Test {
  PuzzleCollectionTest() {
    const auto shapes = engine::Assets::Load<ZORJigsawEventsData>("events/jigsaw/Puzzles");
    for (int32_t i = 0; i < 3; i++) {
      const auto puzzle = engine::Make<ZORPuzzleDescriptor>();
      puzzle->uniqueId = 10 + i;
      puzzle->imageCustomizationId = 1 + i;
      puzzle->puzzleDescription = LocKey::ZOR::JIGSAW_EVENT_SUMMER_05;
      puzzle->puzzleShape = shapes->GetPuzzleShapeForSize(3, 3);
      puzzles.push_back(puzzle);
    }
    manager = Make();
    manager->DoFirstUpdate();
  }
  engine::Ref<ZORPuzzleManager> Make() {
    const auto made = engine::SceneObject::Create("Puzzles")->AddComponent<ZORPuzzleManager>();
    for (const auto& puzzle : puzzles) made->puzzleDescriptors.push_back(puzzle.get());
    return made;
  }
  // The backgrounds for these puzzles have no pictures yet, so they get pictures of the jigsaw event.
  void LendPictures() const {
    for (const auto& puzzle : puzzles) {
      const auto look = game.looks().GetBackgroundForId(puzzle->imageCustomizationId);
      look->PopulateInfo(look->UniqueId(), look->name, look->DisplayOrder(), false, look->IsActive(), true);
      look->assetBundleName = "puzzles/harbour/summer";
      look->resourceName = puzzle == puzzles[0] ? "day" : "near";
      look->miniAsset = look->resourceName + "_thumb";
    }
  }
  static QuarrowUIManager& UI() { return *QuarrowUIManager::gameInstance(); }
  bool HasBackground(int32_t id) const { return game.looks().GetBackgroundForId(id)->IsActive(); }
  void NextDay() { engine::Clock::Hold(today = today.AddDays(1)); }

  TableGame game{AlmostWonGame::DEAL};
  engine::DateTime today{2025, 6, 4, 12};
  std::vector<std::shared_ptr<ZORPuzzleDescriptor>> puzzles;
  engine::Ref<ZORPuzzleManager> manager;
};

TEST_F(PuzzleCollectionTest, EachDayBringsTwoPiecesAndEachPuzzleABackground) {
  EXPECT_EQ(manager->GetNumMissingPieces(), 4) << "the first one is almost complete";
  EXPECT_EQ(manager->GetNumPiecesEarned(), 0);
  EXPECT_FALSE(HasBackground(1));
  const auto first = manager->AwardNewPieceIfPossible();
  EXPECT_TRUE(first->pieceAdded && first->bonusPieceAdded);
  EXPECT_NE(first->pieceAddedIndex, first->bonusPieceIndex);
  EXPECT_FALSE(manager->AwardNewPieceIfPossible()->pieceAdded) << "once a day";
  NextDay();
  EXPECT_TRUE(manager->AwardNewPieceIfPossible()->puzzleProgress->IsCompleted());
  EXPECT_TRUE(HasBackground(1));
  EXPECT_FALSE(HasBackground(2));
  EXPECT_EQ(manager->GetNumMissingPieces(), 9);
  for (int32_t day = 0; day < 5; day++) {
    NextDay();
    EXPECT_EQ(manager->AwardNewPieceIfPossible()->bonusPieceAdded, day < 4) << "the last piece comes alone";
  }
  EXPECT_EQ(manager->GetNumPuzzlesCompleted(), 2);
  EXPECT_EQ(manager->GetNumPiecesEarned(), 13);
}

TEST_F(PuzzleCollectionTest, SupportGivesPuzzlesBackAndASaveKeepsThem) {
  const auto restore = [this](const std::string& puzzles) {
    manager->AttemptPuzzleRestoreFromUrl(puzzles, ZORPuzzleManager::PUZZLE_RESTORE_MD5_SALT.CalcHash(puzzles));
  };
  restore("4");
  restore("x");
  manager->AttemptPuzzleRestoreFromUrl("2", "0");
  EXPECT_EQ(manager->GetNumPuzzlesCompleted(), 0);
  restore("2");
  EXPECT_EQ(manager->GetNumPuzzlesCompleted(), 2);
  EXPECT_TRUE(manager->CanAwardNewPieceNow()) << "the day's own pieces are still to come";
  manager->AwardNewPieceIfPossible();

  ZORDictionaryStorage store;
  manager->SaveMyData(store);
  manager->object()->Destroy();
  manager = Make();
  manager->LoadMyData(store);
  manager->DoFirstUpdate();
  EXPECT_EQ(manager->GetNumPuzzlesCompleted(), 2);
  EXPECT_EQ(manager->GetNumMissingPieces(), 7);
  EXPECT_FALSE(manager->CanAwardNewPieceNow());

  // A puzzle that was complete when the game was saved gives way to the next puzzle.
  store.SetString("currPuzzleProgresscompletedPieceListKey", "0 1 2 3 4 5 6 7 8 ");
  manager->LoadMyData(store);
  manager->DoFirstUpdate();
  EXPECT_FALSE(manager->HasIncompletePuzzles());
  EXPECT_FALSE(manager->currPuzzleProgress());
  restore("3");
}

TEST_F(PuzzleCollectionTest, TheGalleryLeadsToEachPuzzleThatThePlayerKnows) {
  LendPictures();
  manager->AwardNewPieceIfPossible();
  NextDay();
  manager->AwardNewPieceIfPossible();  // completes the first puzzle
  NextDay();
  manager->AwardNewPieceIfPossible();
  for (const engine::Screen::Device& shape : {engine::Screen::Device{.width = 720, .height = 1280},
                                              {.width = 1280, .height = 720},
                                              {.width = 1536, .height = 2048}}) {
    game.Resize(shape);
    for (const char* language : {"EN", "DE", "JA"}) {
      ZORLocalization::SetLanguage(language, false);
      const std::string name = engine::Format("puzzles {0} {1}x{2}", language, shape.width, shape.height);
      UI().ShowPuzzleGallery("");
      game.Run(1.0);
      game.SavePicture(name + " gallery");
      EXPECT_EQ(ScreenGame::Flaws(), "") << name;
      const auto cells = engine::Scenes::FindComponents<ZORCustomizeItem>(engine::Among::Active);
      ASSERT_EQ(cells.size(), 3u);
      game.Tap(
          engine::Scenes::FindComponent<ZORPuzzleGalleryController>()->currentlyDisplayedElement()->items[0]->object());
      game.Run(1.0);
      game.SavePicture(name + " detail");
      EXPECT_EQ(ScreenGame::Flaws(), "") << name;
      const auto detail = engine::Scenes::FindComponent<ZORPuzzleDetailController>();
      ASSERT_TRUE(detail);
      EXPECT_FALSE(detail->currentlyDisplayedElement()->playButton->object()->isActiveInTree()) << "today's are here";
      const glm::vec2 size(engine::Screen::size());
      game.Drag(size * glm::vec2(0.45f, 0.6f), size * glm::vec2(0.05f, 0.6f));
      game.Run(0.5);
      game.SavePicture(name + " complete");
      EXPECT_TRUE(detail->currentlyDisplayedElement()->previewButton->object()->isActiveInTree());
      EXPECT_EQ(ScreenGame::Flaws(), "") << name;
      UI().DismissAllViewsImmediately();
      game.Run(0.2);
    }
  }
}

TEST_F(PuzzleCollectionTest, NewPiecesFlyToTheirPlacesAndAFinishedPuzzleWaitsForThePlayer) {
  LendPictures();
  for (const bool isImpatient : {false, true}) {
    ZORGameWonResult won({});
    won.puzzleResult = manager->AwardNewPieceIfPossible();
    const auto step = ZORPuzzlePieceAwardSequence::Create(won);
    bool isOver = false;
    UI().ShowProgressionUI(false);  // hides the experience bar, as the game does after a win
    game.Run(1.0);
    step->StartSequence({manager, [&isOver] { isOver = true; }});
    for (int i = 0; i < 12 && !isOver; i++) {
      game.Run(0.4);
      game.SavePicture(engine::Format("puzzles award {0} {1}", isImpatient, i));
      if (isImpatient && i == 1) step->AdvanceAnimation(false);
    }
    if (won.puzzleResult->puzzleProgress->IsCompleted()) {
      EXPECT_FALSE(isOver);
      EXPECT_EQ(ScreenGame::Flaws(), "");
      game.Tap("Preview");
      game.Run(1.5);
      game.SavePicture("puzzles preview");
      UI().GetTopmostUI()->HandleBackButtonPressed();
      game.Run(1.5);
      game.SavePicture("puzzles preview over");
      EXPECT_FALSE(isOver);
      game.Tap("Continue");
    }
    EXPECT_TRUE(game.RunUntil([&] { return isOver; }, 5.0)) << isImpatient;
    game.Run(0.5);
    EXPECT_FALSE(UI().IsViewDisplayed());
    NextDay();
  }
}

TEST_F(PuzzleCollectionTest, RemindsOfTheNextPiecesUntilAllAreThere) {
  manager->SetPuzzlePieceNotificationsEnabled(true);
  EXPECT_FALSE(manager->puzzlePieceNotificationsEnabled()) << "nothing shows the pieces";
  ZORDictionaryStorage store;
  manager->LoadMyData(store);
  manager->DoFirstUpdate();
  manager->SetPuzzlePieceNotificationsEnabled(true);
  EXPECT_TRUE(game.RunUntil([&] { return manager->puzzlePieceNotificationsEnabled(); }, 2.0));
  const auto reminders = manager->GetLocalNotificationsToSchedule();
  ASSERT_EQ(reminders.size(), 5u);
  EXPECT_EQ(reminders[0].fireDate, today.date().AddDays(1).AddHours(20));
  EXPECT_EQ(reminders[4].fireDate, today.date().AddDays(30).AddHours(20));
  while (manager->HasIncompletePuzzles()) manager->AwardNewPiece();
  EXPECT_TRUE(manager->GetLocalNotificationsToSchedule().empty());
}

TEST_F(PuzzleCollectionTest, AFirstPuzzleMayBeCompleteFromTheStart) {
  manager->object()->Destroy();
  manager = Make();
  manager->firstPuzzleStartNumPiecesLeft = 0;
  manager->DoFirstUpdate();
  EXPECT_EQ(manager->GetNumPuzzlesCompleted(), 1);
  EXPECT_EQ(manager->GetNumMissingPieces(), 9);
}

// Each change of the screen's size calls AdvanceAnimation(true). While the player resizes the window, this happens in
// each frame.
TEST_F(PuzzleCollectionTest, ATurnedDeviceDoesNotEndTheAward) {
  LendPictures();
  ZORGameWonResult won({});
  won.puzzleResult = manager->AwardNewPieceIfPossible();
  const auto step = ZORPuzzlePieceAwardSequence::Create(won);
  bool isOver = false;
  step->StartSequence({manager, [&isOver] { isOver = true; }});
  game.Run(0.8);
  for (int i = 0; i < 3; i++) {
    step->AdvanceAnimation(true);
    game.Run(0.05);
  }
  EXPECT_FALSE(isOver) << "the player still sees the new pieces";
  EXPECT_TRUE(game.RunUntil([&] { return isOver; }, 3.0));
}

}  // namespace
}  // namespace ZOR
