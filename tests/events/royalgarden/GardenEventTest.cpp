#include "events/core/EventKindTest.h"
#include "events/royalgarden/ZORRoyalGardenBoardView.h"
#include "events/royalgarden/ZORRoyalGardenContextualUITooltipController.h"
#include "events/royalgarden/ZORRoyalGardenEventsManager.h"

namespace ZOR {
namespace {

using engine::DateTime;
using Event = engine::Ref<ZORRoyalGardenEventInstance>;

class GardenEventTest : public EventKindTest<ZORRoyalGardenEventsManager> {
 protected:
  GardenEventTest() : EventKindTest({2026, 3, 7, 12}) {}  // a Saturday

  Event Begin() {
    hub->DoFirstUpdate();
    manager->PrepareToShow();
    return manager->activeEvent();
  }
  // Spends this number of watering cans, and finishes the garden if they are enough.
  void Water(const Event& event, int32_t cans) {
    event->AwardWateringCans(cans);
    auto& garden = event->gardenGameData();
    for (int32_t cell = 0; cell < garden.GetNumberOfBoardCells() && cans > 0; cell++) {
      const int32_t x = cell % garden.gridWidth, y = cell / garden.gridWidth;
      if (garden.IsRevealed(x, y)) continue;
      EXPECT_TRUE(manager->SpendWateringCan());
      garden.revealedSpots.Set(x, y, true);
      cans--;
    }
    if (!garden.AreAllPiecesRevealed()) return;
    manager->OnBoardWonImmediate();
    manager->PrepareToShow();
  }
};

TEST_F(GardenEventTest, AWinBringsSixCansAndCountsAsTakingPartOnceEightAreSpent) {
  const Event event = Begin();
  ASSERT_TRUE(event);
  EXPECT_EQ(event->unusedWateringCans(), manager->startingWateringCans());
  for (int win = 0; win < 2; win++) manager->OnDealComplete();
  EXPECT_EQ(event->unusedWateringCans(), manager->startingWateringCans() + 12);
  EXPECT_EQ(manager->NumberOfAwardedWateringCansPending(), 6) << "those of the last win";
  for (int can = 0; can < 7; can++) manager->SpendWateringCan();
  EXPECT_FALSE(manager->IsUserEngagedInEvent());
  manager->SpendWateringCan();
  EXPECT_TRUE(manager->IsUserEngagedInEvent());
  manager->HandleEventPromptsCheckBoxToggle(true);
  EXPECT_FALSE(manager->IsUserEngagedInEvent());
}

TEST_F(GardenEventTest, KeepsGardensAndReplacesDamagedOnes) {
  Event event = Begin();
  Water(event, 20);
  Water(event, 3);
  const auto garden = event->gardenGameData();
  SaveAndRestart();
  event = manager->activeEvent();
  ASSERT_TRUE(event);
  EXPECT_EQ(event->currentTierIndex(), 1);
  EXPECT_EQ(event->gardenGameData().revealedSpots, garden.revealedSpots);
  ASSERT_TRUE(event->GetGardenDataForIndex(0));
  EXPECT_TRUE(event->GetGardenDataForIndex(0)->rewardCollected);
  EXPECT_FALSE(event->GetGardenDataForIndex(2));

  const std::string key = "RoyalGardensEventsActive_0";
  for (const auto& [name, number] : {std::pair("GardenIndex", 2'000'000'000),
                                     {"RoyalGardenCurrentTierIndex", -7},
                                     {"UnusedWateringCans", -1},
                                     {"RoyalGardenGameData.gridWidth", 2},
                                     {"RoyalGardenGameData.gridHeight", 2'000'000'000}}) {
    ZORDictionaryStorage damaged;
    hub->SaveMyData(damaged);
    damaged.SetInt(key + name, number);
    hub->LoadMyData(damaged);
    manager->PrepareToShow();
    event = manager->activeEvent();
    ASSERT_TRUE(event) << name;
    EXPECT_GE(event->unusedWateringCans(), 0) << name;
    EXPECT_TRUE(event->completedAllTiers() || !event->gardenGameData().AreAllPiecesRevealed()) << name;
    hub->LoadMyData(store);
  }

  ZORDictionaryStorage damaged;
  hub->SaveMyData(damaged);
  damaged.SetString(key + "RoyalGardenCompletedGameData0.boardDecoration0",
                    R"({"topLeftPosition":{"x":0,"y":0},"decorationIndex":99})");
  hub->LoadMyData(damaged);
  EXPECT_FALSE(manager->activeEvent()->GetGardenDataForIndex(0)->IsValid()) << "nobody can look back at it";
}

TEST_F(GardenEventTest, MergesTheFurtherGardenAndAllCansOfTwoDevices) {
  Event event = Begin();
  Water(event, 20);
  Water(event, 4);
  ZORDictionaryStorage cloud;
  hub->SaveMyData(cloud);

  manager->ResetPlayerAccountData();
  manager->PrepareToShow();
  event = manager->activeEvent();
  Water(event, 6);
  event->AwardWateringCans(100);
  hub->MergeNewDataFromCloud(cloud, nullptr);
  EXPECT_EQ(event->currentTierIndex(), 1);
  EXPECT_EQ(event->GetTotalUsedWateringCans(), 24);
  const int32_t cans = manager->startingWateringCans() + 6 + 100 - 24;
  EXPECT_EQ(event->unusedWateringCans(), cans);
  EXPECT_EQ(manager->GetNumGardensCompleted(), 1);
  EXPECT_TRUE(event->GetGardenDataForIndex(0)) << "it can be looked at here, too";

  hub->MergeNewDataFromCloud(cloud, nullptr);
  EXPECT_EQ(event->unusedWateringCans(), cans) << "the same again changes nothing";
}

TEST_F(GardenEventTest, AYearLaterTheSameGardenIsAnotherEvent) {
  Water(Begin(), 20);
  At(DateTime(2027, 3, 6, 12));
  ASSERT_TRUE(manager->HasActiveEvent());
  EXPECT_EQ(manager->activeEvent()->GetEventStartTime(), DateTime(2027, 3, 5, 10));
  EXPECT_EQ(manager->activeEvent()->currentTierIndex(), 0);
  EXPECT_EQ(manager->GetNumGardensCompleted(), 1);
}

TEST_F(GardenEventTest, CustomerSupportGivesBackWeekendsThatAreOver) {
  Begin();
  EXPECT_FALSE(manager->HandleRestoreParameters({{"royalGarden", "0"}}));
  EXPECT_TRUE(hub->HandleMultiRestoreParameters({{"royalGarden", "2"}}));
  EXPECT_EQ(manager->GetNumGardensCompleted(), 6);
  EXPECT_EQ(manager->eventArchiveCollection().GetEventArchives()[0]->startTime, DateTime(2026, 2, 27, 10));
}

TEST(GardenPlacesTest, CellsHaveTheRightBordersAndBubblesPointTheRightWay) {
  using Board = ZORRoyalGardenBoardView;
  std::string edges;
  for (int32_t y = 0; y <= 2; y++) {
    for (int32_t x = 0; x <= 3; x++) {
      edges += std::to_string(static_cast<int32_t>(Board::GetEdgeType(3, 2, x, y))) + " ";
    }
  }
  EXPECT_EQ(edges, "1 3 3 2 5 15 15 10 4 12 12 8 ");

  using Bubble = ZORRoyalGardenContextualUITooltipController;
  using enum ZORTooltipDirection;
  constexpr std::pair<glm::vec2, ZORTooltipDirection> PLACES[] = {
      {{0, 200}, DownMiddle},  {{0, 150}, UpMiddle},  {{90, 200}, DownMiddle},    {{101, 200}, DownAndLeft},
      {{-101, 0}, UpAndRight}, {{101, 0}, UpAndLeft}, {{-101, 200}, DownAndRight}};
  for (const auto& [place, direction] : PLACES) {
    EXPECT_EQ(Bubble::ChooseDirection(place, {1000, 1000}), direction) << place.x << ", " << place.y;
  }
}

}  // namespace
}  // namespace ZOR
