#include <gtest/gtest.h>

#include <cmath>

#include "events/sagamap/ZOREventsHubSagaMapProceduralVerticalScroller.h"
#include "events/sagamap/ZORSagaMapGeometry.h"

namespace ZOR {
namespace {

TEST(SagaMapTilesTest, FindTheTileOfALevelWithoutGoingThroughAll) {
  const ZORSagaMapTiles even(1, {3, 3});
  EXPECT_EQ(even.GetStartingNodeIndexBasedOnElementIndex(1), 1);
  EXPECT_EQ(even.GetStartingNodeIndexBasedOnElementIndex(10), 28);
  EXPECT_EQ(even.GetElementIndexBasedOnNodeIndex(27), 9);
  EXPECT_EQ(even.GetElementIndexBasedOnNodeIndex(30), 10);
  for (const ZORSagaMapTiles& tiles : {even, ZORSagaMapTiles(2, {3, 1, 4}), ZORSagaMapTiles(1, {2})}) {
    for (int32_t node = 0; node < 2000; ++node) {
      const int32_t element = tiles.GetElementIndexBasedOnNodeIndex(node);
      ASSERT_LE(tiles.GetStartingNodeIndexBasedOnElementIndex(element), node);
      ASSERT_GT(tiles.GetStartingNodeIndexBasedOnElementIndex(element + 1), node);
    }
  }
}

TEST(SagaMapWindowTest, LiesRoundItsTargetWithinTheMap) {
  using Window = ZORSagaMapWindow;
  EXPECT_EQ(GetSagaMapWindow(0, 5, 10), (Window{0, 4}));
  EXPECT_EQ(GetSagaMapWindow(2, 5, 10), (Window{0, 4}));
  EXPECT_EQ(GetSagaMapWindow(3, 5, 10), (Window{1, 5}));
  EXPECT_EQ(GetSagaMapWindow(9, 5, 10), (Window{6, 10}));
  EXPECT_EQ(GetSagaMapWindow(10, 5, 10), (Window{6, 10}));
  EXPECT_EQ(GetSagaMapWindow(1, 7, 2), (Window{0, 2}));
}

TEST(SagaMapRoadTest, WindsFromSideToSide) {
  constexpr int32_t PLACES[] = {2, 4, 3, 1, 0, 1, 3, 4, 3};
  for (int32_t level = 1; level <= 9; ++level) {
    EXPECT_EQ(static_cast<int32_t>(ZOREventsHubSagaMapProceduralVerticalScroller::GetNodeLocation(level)),
              PLACES[level - 1]);
  }
}

// A finger pulls the map by 12 units a second and lets go. Returns how far the map glides on.
float Flick(int framesPerSecond) {
  ZORSagaMapGlide glide;
  const ZORSagaMapGlide::Settings settings;
  const float seconds = 1.0f / static_cast<float>(framesPerSecond);
  float way = 0.0f;
  for (int i = 0; i < framesPerSecond / 2; ++i) way += glide.Follow(12.0f * seconds, seconds, settings);
  EXPECT_NEAR(way, 6.0f, 0.01f);
  way = 0.0f;
  for (int i = 0; i < 100 * framesPerSecond && glide.isMoving(); ++i) way += glide.Coast(seconds, settings);
  EXPECT_FALSE(glide.isMoving());
  return way;
}

TEST(SagaMapGlideTest, GoesEquallyFarAtAnyFrameRate) {
  const float usual = Flick(60);
  EXPECT_GT(usual, 4.0f);
  for (const int rate : {10, 30, 120, 144}) EXPECT_NEAR(Flick(rate) / usual, 1.0f, 0.2f) << rate;
}

TEST(SagaMapGlideTest, MeasuresAFingerThatIsReportedEverySecondFrame) {
  ZORSagaMapGlide glide;
  for (int i = 0; i < 60; ++i) glide.Follow(i % 2 == 0 ? 0.2f : 0.0f, 1.0f / 120.0f, {});
  EXPECT_NEAR(glide.speed(), 0.2f, 0.04f);
  // The map must not glide on when the finger has stopped before letting go.
  for (int i = 0; i < 30; ++i) glide.Follow(0.0f, 1.0f / 120.0f, {});
  EXPECT_LT(glide.speed(), 0.001f);
}

TEST(SagaMapGlideTest, LimitsTheSpeedWhenAFingerIsTooFast) {
  ZORSagaMapGlide glide;
  EXPECT_FLOAT_EQ(glide.Follow(0.3f, 1.0f / 60.0f, {}), 0.3f);
  EXPECT_FLOAT_EQ(glide.Follow(-2.5f, 1.0f / 60.0f, {}), -1.0f);
}

}  // namespace
}  // namespace ZOR
