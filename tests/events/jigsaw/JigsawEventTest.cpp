#include <numeric>

#include "events/core/EventKindTest.h"
#include "events/jigsaw/ZORJigsawEventDefinition.h"
#include "events/jigsaw/ZORJigsawEventsManager.h"
#include "events/jigsaw/ZORPuzzleShape.h"

namespace ZOR {
namespace {

using engine::DateTime;
using Event = engine::Ref<ZORJigsawEventInstance>;

const DateTime MONDAY(2026, 3, 2, 12);  // the event began on Sunday at ten

class JigsawEventTest : public EventKindTest<ZORJigsawEventsManager> {
 protected:
  JigsawEventTest() : EventKindTest(MONDAY) {}

  Event Begin() {
    hub->DoFirstUpdate();
    return manager->activeEvent();
  }
  // Places all pieces that were won, and collects the reward of each finished picture.
  static void Build(const Event& event) {
    while (!event->TransferPiecesToHoldingArea(false, nullptr).empty()) {
      for (const int32_t piece : event->GetPiecesInHoldingArea()) event->PlacePieceByPuzzleIndex(piece);
      const auto puzzle = event->GetCurrentPuzzleData();
      if (puzzle->IsPuzzleCompleted() && !puzzle->rewardCollected) event->HandleRewardCollected();
    }
  }
};

TEST_F(JigsawEventTest, ThePicturesAreFinishedAfterOneWinFourAndEight) {
  const Event event = Begin();
  ASSERT_TRUE(event);
  ASSERT_EQ(event->numPuzzles(), 3);
  EXPECT_FALSE(event->GetCurrentPuzzleData()->IsEdgePiece(event->GetCurrentPuzzleData()->pendingAwardedPieces.front()));
  std::vector<int32_t> finished;
  for (int32_t win = 0; !event->IsEventCompleted(); win++) {
    ASSERT_LT(win, 9);
    if (win > 0) manager->OnDealComplete();
    const int32_t before = event->rewardsStatus()->GetCurrentRewardStatusValue();
    Build(event);
    if (event->rewardsStatus()->GetCurrentRewardStatusValue() > before) finished.push_back(win);
  }
  EXPECT_EQ(finished, (std::vector<int32_t>{1, 4, 8}));
  EXPECT_FALSE(event->IsEventCardInteractable());
  EXPECT_EQ(manager->GetNumPuzzlesCompleted(), 3);
  EXPECT_EQ(manager->GetTotalNumPiecesEarned(), 9 + 16 + 25);
  manager->OnDealComplete();
  EXPECT_EQ(manager->GetTotalNumPiecesEarned(), 9 + 16 + 25);
}

TEST_F(JigsawEventTest, EachPieceIsWonOnceAndWaitsInOnePlace) {
  const Event event = Begin();
  const auto puzzle = event->GetCurrentPuzzleData();
  EXPECT_EQ(event->TransferPiecesToHoldingArea(false, nullptr).size(), 3u);
  EXPECT_EQ(event->AwardNewPieces(8),
            (ZORJigsawEventInstance::PieceLists{
                puzzle->pendingAwardedPieces, event->GetPuzzleDataForIndex(1)->pendingAwardedPieces, {}}));
  EXPECT_EQ(puzzle->NumPending(), 6);
  EXPECT_EQ(event->GetPuzzleDataForIndex(1)->NumPending(), 2);
  event->TransferPiecesToHoldingArea(false, nullptr);
  EXPECT_EQ(event->holdingAreaPieceCount(), 6);
  const int32_t piece = event->holdingAreaPieces()[4];
  EXPECT_TRUE(event->PlacePieceByPuzzleIndex(piece));
  EXPECT_FALSE(event->PlacePieceByPuzzleIndex(piece));
  EXPECT_EQ(event->TransferPiecesToHoldingArea(false, nullptr).size(), 1u) << "one place was free";
  EXPECT_EQ(event->GetEventHubBadgeNumber(), 10);
}

TEST_F(JigsawEventTest, KeepsTheBoardAndDropsDamagedPuzzles) {
  Event event = Begin();
  event->TransferPiecesToHoldingArea(false, nullptr);
  event->PlacePieceByPuzzleIndex(event->holdingAreaPieces()[1]);
  event->AwardNewPieces(4);
  const std::vector<int32_t> held = event->holdingAreaPieces();
  const auto placed = event->GetCurrentPuzzleData()->completedPieceList;
  SaveAndRestart();
  event = manager->activeEvent();
  ASSERT_TRUE(event);
  EXPECT_EQ(event->holdingAreaPieces(), held);
  EXPECT_EQ(event->GetCurrentPuzzleData()->completedPieceList, placed);
  EXPECT_EQ(event->GetCurrentPuzzleData()->NumPending(), 4);

  const std::string key = "PuzzleEventsActive_0";
  const std::string twice = std::to_string(held[0]) + " " + std::to_string(held[0]) + " -1 -1 -1 -1 ";
  const std::vector<std::pair<std::string, std::string>> texts = {{"HoldingAreaPieces", twice},
                                                                  {"HoldingAreaPieces", "99 -1 -1 -1 -1 -1 "},
                                                                  {"HoldingAreaPieces", "1 "},
                                                                  {"PuzzleEventPuzzle0.completedPieceListKey", "-5 "},
                                                                  {"PuzzleEventPuzzle1.PuzzleEventPieces", "77 "}};
  for (const auto& [name, text] : texts) {
    ZORDictionaryStorage damaged;
    hub->SaveMyData(damaged);
    damaged.SetString(key + name, text);
    hub->LoadMyData(damaged);
    EXPECT_FALSE(manager->activeEvent()) << name << " = " << text;
    hub->LoadMyData(store);
  }
  for (const auto& [name, number] : {std::pair("PuzzleIndex", 3),
                                     {"NumPuzzlesInEvent", 2'000'000'000},
                                     {"PuzzleEventPuzzle0.PuzzleEventRows", -3}}) {
    ZORDictionaryStorage damaged;
    hub->SaveMyData(damaged);
    damaged.SetInt(key + name, number);
    hub->LoadMyData(damaged);
    EXPECT_FALSE(manager->activeEvent()) << name;
    hub->DoFirstUpdate();
    EXPECT_TRUE(manager->activeEvent()) << "the week's event begins anew";
    hub->LoadMyData(store);
  }
}

TEST_F(JigsawEventTest, WhatWasWonCountsWhenTheEventEnds) {
  const Event event = Begin();
  event->AwardNewPieces(20);
  At({2026, 3, 8, 11});
  EXPECT_NE(manager->activeEvent(), event) << "the next one has begun";
  EXPECT_FALSE(manager->IsAwardedPuzzlePiecePending());
  const auto& archives = manager->eventArchiveCollection().GetEventArchives();
  ASSERT_EQ(archives.size(), 1u);
  EXPECT_EQ(archives[0]->rewardsStatus->GetCurrentRewardStatusValue(), 1);
  EXPECT_EQ(manager->GetTotalNumPiecesCollected(), 23);
  SaveAndRestart();
  EXPECT_EQ(manager->GetNumPuzzlesCompleted(), 1);
  EXPECT_EQ(manager->GetTotalNumPiecesCollected(), 23);
}

TEST_F(JigsawEventTest, CustomerSupportGivesBackWeeksThatAreOver) {
  Begin();
  for (const char* wrong : {"0", "-2", "abc", ""})
    EXPECT_FALSE(manager->HandleRestoreParameters({{"jigsaw", wrong}})) << wrong;
  EXPECT_FALSE(manager->HandleRestoreParameters({{"other", "3"}}));
  EXPECT_TRUE(hub->HandleMultiRestoreParameters({{"jigsaw", "3"}}));
  const auto& archives = manager->eventArchiveCollection().GetEventArchives();
  ASSERT_EQ(archives.size(), 3u);
  EXPECT_EQ(archives[0]->startTime, DateTime(2026, 2, 22, 10)) << "not the one that is on";
  EXPECT_TRUE(archives[0]->eventCompleted);
  EXPECT_EQ(manager->GetNumPuzzlesCompleted(), 9);
  EXPECT_EQ(manager->GetTotalNumPiecesCollected(), 150);
  EXPECT_TRUE(manager->HandleRestoreParameters({{"jigsaw", "2000000000"}}));
  EXPECT_EQ(archives.back()->startTime.year(), 2023);
}

TEST_F(JigsawEventTest, MergesTheFurtherBoardAndTheFullerBoxOfTwoDevices) {
  Event event = Begin();
  event->AwardNewPieces(9);
  Build(event);  // finishes the first picture and begins the second one
  ZORDictionaryStorage cloud;
  hub->SaveMyData(cloud);
  const int32_t further = event->GetTotalCompletedPieces();

  manager->ResetPlayerAccountData();
  event = manager->activeEvent();
  event->AwardNewPieces(20);
  hub->MergeNewDataFromCloud(cloud, nullptr);
  EXPECT_EQ(event->currentPuzzleIndex(), 1);
  EXPECT_EQ(event->GetTotalCompletedPieces(), further);
  EXPECT_EQ(event->GetTotalNumPiecesAwarded(), 23);
  EXPECT_EQ(event->rewardsStatus()->GetCurrentRewardStatusValue(), 1);
}

TEST_F(JigsawEventTest, EachWeekHasThreePicturesAndAllPiecesFitTheirNeighbours) {
  const auto events = engine::Assets::Load<ZOREventDefinitionCollectionSO>("events/jigsaw/Events");
  ASSERT_EQ(events->GetEventDefinitions().size(), 53u);
  for (const auto& event : events->GetEventDefinitions()) {
    EXPECT_EQ(static_cast<const ZORJigsawEventDefinition&>(*event).jigsawPuzzleAssets().size(), 3u);
  }
  const auto event = Begin();
  for (int32_t i = 0; i < 3; i++) {
    const auto puzzle = event->GetPuzzleDataForIndex(i);
    for (int32_t piece = 0; piece < puzzle->GetNumberOfPieces(); piece++) {
      const int32_t row = piece / puzzle->eventPuzzleCols, column = piece % puzzle->eventPuzzleCols;
      for (int32_t other = 0; other < piece; other++) {
        if (puzzle->eventPuzzleLayout[other] != puzzle->eventPuzzleLayout[piece]) continue;
        const int32_t otherRow = other / puzzle->eventPuzzleCols, otherColumn = other % puzzle->eventPuzzleCols;
        EXPECT_EQ((row + column) % 2, (otherRow + otherColumn) % 2) << "tabs would meet tabs in puzzle " << i;
        EXPECT_EQ(puzzle->IsEdgePiece(piece), puzzle->IsEdgePiece(other));
      }
    }
  }
}

}  // namespace
}  // namespace ZOR
