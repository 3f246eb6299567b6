#include "engine/core/Clock.h"
#include "engine/scene/SceneObject.h"
#include "events/jigsaw/ZORPuzzleManager.h"
#include "events/jigsaw/ZORPuzzleProgress.h"
#include "events/jigsaw/ZORPuzzleUpdateResult.h"
#include "foundation/ZORDictionaryStorage.h"
#include "harness/TableGame.h"

namespace ZOR {
namespace {

// Three puzzles of 3 x 3, which bring the second background, the third and the fourth.
struct PuzzleCollectionTest : testing::Test {
  PuzzleCollectionTest() {
    shape->numPuzzlePieceRows = shape->numPuzzlePieceCols = 3;
    for (int32_t i = 0; i < 3; i++) {
      const auto puzzle = engine::Make<ZORPuzzleDescriptor>();
      puzzle->uniqueId = 10 + i;
      puzzle->imageCustomizationId = 1 + i;
      puzzle->puzzleShape = shape.get();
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
  bool HasBackground(int32_t id) const { return game.looks().GetBackgroundForId(id)->IsActive(); }
  void NextDay() { engine::Clock::Hold(today = today.AddDays(1)); }

  TableGame game{AlmostWonGame::DEAL};
  engine::DateTime today{2025, 6, 4, 12};
  const std::shared_ptr<ZORPuzzleShape> shape = engine::Make<ZORPuzzleShape>();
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

  // One that was complete when it was saved gives way to the next.
  store.SetString("currPuzzleProgresscompletedPieceListKey", "0 1 2 3 4 5 6 7 8 ");
  manager->LoadMyData(store);
  manager->DoFirstUpdate();
  EXPECT_FALSE(manager->HasIncompletePuzzles());
  EXPECT_FALSE(manager->currPuzzleProgress());
  restore("3");
}

}  // namespace
}  // namespace ZOR
