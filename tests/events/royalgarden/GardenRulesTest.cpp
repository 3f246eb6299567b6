#include "engine/assets/Assets.h"
#include "engine/core/Random.h"
#include "events/royalgarden/SensibleGardener.h"
#include "events/royalgarden/ZORRoyalGardenDefinition.h"
#include "events/royalgarden/ZORRoyalGardenScreenLayout.h"
#include "foundation/ZORDictionaryStorage.h"
#include "harness/Game.h"

namespace ZOR {
namespace {

using Data = ZORRoyalGardenMiniGameData;
using Logic = ZORRoyalGardenMiniGameLogic;

TEST(GardenRulesTest, EveryNewGardenCanBeFinishedAndIsTheSameOnBothSides) {
  Game game;
  const auto definition = engine::Assets::Load<ZORRoyalGardenDefinition>("events/royalgarden/Garden");
  ASSERT_TRUE(definition);
  engine::Random::General().Seed(1);
  for (int32_t tier = 0; tier < 3; tier++) {
    for (int i = 0; i < 200; i++) {
      Data garden;
      Logic::CreateNewGame(*definition, garden, tier);
      ASSERT_TRUE(garden.IsValid()) << tier;
      EXPECT_EQ(garden.gridWidth, 5 + tier);
      EXPECT_LE(garden.GetTotalNumBoardPiecePositions(), garden.GetNumberOfBoardCells() / 2);
      int32_t flowers = 0;
      for (int32_t x = 0; x < garden.gridWidth; x++) {
        for (int32_t y = 0; y < garden.gridHeight; y++) flowers += garden.GetPieceAtPosition(x, y) != nullptr;
      }
      EXPECT_EQ(flowers, garden.GetTotalNumBoardPiecePositions()) << "two flowers on one cell, or one outside";
      EXPECT_FALSE(garden.AreAllPiecesRevealed());
      for (const auto& piece : garden.boardPieces) {
        for (const auto cell : piece.positions) garden.revealedSpots.Set(cell.x, cell.y, true);
      }
      EXPECT_TRUE(garden.AreAllPiecesRevealed());
    }
  }
}

TEST(GardenRulesTest, EveryPlantedGardenHasAPathToABenchAndIsDoneInAWeekend) {
  Game game;
  const auto definition = engine::Assets::Load<ZORRoyalGardenDefinition>("events/royalgarden/Garden");
  constexpr int32_t PAVING = 3, BENCH = 5;
  constexpr float MOST_WINS[] = {2.0f, 6.0f, 11.0f};
  float cans = 0.0f;
  for (size_t tier = 0; tier < 3; tier++) {
    const auto gardens = definition->tierDatas()[tier].LoadFromResources<ZORRoyalGardenTierDefinition>();
    ASSERT_EQ(gardens->levelDatas.size(), 60u);
    float sum = 0.0f;
    for (const auto& level : gardens->levelDatas) {
      Data garden;
      garden.SetSize(static_cast<int32_t>(level.rows.front().size()), static_cast<int32_t>(level.rows.size()));
      Logic::LoadGardenFromData(level, garden);
      EXPECT_TRUE(definition->CanShow(garden));
      const auto& things = garden.boardDecorations;
      EXPECT_TRUE(std::any_of(things.begin(), things.end(), [&](const auto& one) {
        return one.decorationIndex == PAVING && one.topLeftPosition.y == garden.gridHeight - 1;
      }));
      EXPECT_TRUE(
          std::any_of(things.begin(), things.end(), [](const auto& one) { return one.decorationIndex == BENCH; }));
      for (; !garden.AreAllPiecesRevealed(); sum++) WaterSensibly(garden, definition->shapes());
    }
    cans += sum / 60.0f;
    const float wins = (cans - 9.0f) / 6.0f;
    RecordProperty("cans after " + std::to_string(tier + 1), std::to_string(cans));
    EXPECT_LE(wins, MOST_WINS[tier]) << cans;
    EXPECT_GE(wins, MOST_WINS[tier] * 0.5f) << cans;
  }
}

TEST(GardenRulesTest, ADrawingBecomesAGardenAndBack) {
  ZORRoyalGardenLevelData drawing{.rows = {"aa0+", ".b1."}, .shapes = {0, 3}};
  Data garden;
  garden.SetSize(4, 2);
  Logic::LoadGardenFromData(drawing, garden);
  ASSERT_EQ(garden.boardPieces.size(), 2u);
  EXPECT_EQ(garden.boardPieces[0].positions.size(), 2u);
  EXPECT_EQ(garden.GetPieceAtPosition(1, 1)->shapeIndex, 3);
  EXPECT_EQ(garden.GetDecorationAtPosition(2, 0)->decorationIndex, 0);
  EXPECT_FALSE(garden.GetDecorationAtPosition(3, 0));
  ZORRoyalGardenLevelData again;
  again.PopulateFromGameData(garden, {{2, 1}, {1, 1}});
  EXPECT_EQ(again.rows, drawing.rows);
  EXPECT_EQ(again.shapes, drawing.shapes);
}

TEST(GardenRulesTest, SavedGardensComeBackAndDamagedOnesAreEmpty) {
  Game game;
  Data garden;
  garden.SetSize(3, 2);
  garden.boardPieces = {{{{2, 1}, {1, 1}}, 4}};
  garden.boardDecorations = {{{0, 0}, 1}};
  garden.revealedSpots.Set(2, 1, true);
  ZORDictionaryStorage storage;
  garden.SaveMyData(storage);
  EXPECT_EQ(storage.GetString("revealedSpots", ""), "000001");
  Data loaded;
  loaded.LoadMyData(storage);
  EXPECT_EQ(loaded.revealedSpots, garden.revealedSpots);
  ASSERT_EQ(loaded.boardPieces.size(), 1u);
  EXPECT_EQ(loaded.boardPieces[0].positions, garden.boardPieces[0].positions);
  EXPECT_EQ(loaded.boardDecorations.size(), 1u);

  storage.SetInt("gridWidth", 2);  // the garden gets too small for one of its flowers
  loaded.LoadMyData(storage);
  EXPECT_FALSE(loaded.IsValid());
  storage.SetInt("gridWidth", 2000000000);
  loaded.LoadMyData(storage);
  EXPECT_EQ(loaded.GetNumberOfBoardCells(), 0);
}

TEST(GardenRulesTest, TheGardenFitsBetweenTheBarsOfItsScreen) {
  ZORRoyalGardenScreenLayoutParameters parameters;
  const auto layout =
      ZORRoyalGardenScreenLayoutValues::LayoutForOrientation({.canvas = {2048.0f, 2730.667f}}, parameters);
  EXPECT_NEAR(layout.worldCameraOrthographicSize, 5.667f, 0.001f);
  EXPECT_NEAR(layout.worldSpaceCameraPosition.y, -4.75f, 0.001f);
  EXPECT_NEAR(layout.gameAreaCanvasWidth, 2048.0f, 0.1f);
}

}  // namespace
}  // namespace ZOR
