#include "cards/atlas/ZORTexturePacker.h"

#include <gtest/gtest.h>

#include "engine/core/Random.h"

namespace ZOR {
namespace {

ZORTexturePackerResults Pack(const std::vector<glm::vec2>& sizes, int32_t width = 4, int32_t height = 4,
                             int32_t maxSize = 2048) {
  return ZORTexturePacker::PackRectangles(sizes, width, height, 1, maxSize, false);
}

TEST(ZORTexturePacker, GrowsUntilAllFit) {
  struct {
    std::vector<glm::vec2> sizes;
    int32_t width, height;
    std::vector<ZORRect> rects;
  } const cases[] = {
      {{{10, 10}}, 16, 16, {{0, 0, 10, 10}}},
      {{{10, 10}, {10, 10}}, 32, 16, {{0, 0, 10, 10}, {11, 0, 10, 10}}},
      {{{16, 16}}, 16, 16, {{0, 0, 16, 16}}},  // no room for padding, so none
      {{{67.9f, 100.9f}, {67, 100}, {67, 100}}, 256, 128, {{0, 0, 67, 100}, {68, 0, 67, 100}, {136, 0, 67, 100}}},
  };
  for (const auto& c : cases) {
    const ZORTexturePackerResults results = Pack(c.sizes);
    EXPECT_EQ(results.width, c.width);
    EXPECT_EQ(results.height, c.height);
    EXPECT_EQ(results.packedRects, c.rects);
  }
}

TEST(ZORTexturePacker, EndsAtTheLargestSize) {
  EXPECT_EQ(Pack({{10, 10}}, 64, 64, 32).width, 0);
  EXPECT_EQ(Pack({{40, 40}}, 4, 4, 32).packedRects.size(), 0u);
  const ZORTexturePackerResults turned = Pack({{10, 10}}, 64, 16, 32);
  EXPECT_EQ(turned.width, 16);
  EXPECT_EQ(turned.height, 64);
  const ZORTexturePackerResults fractions = ZORTexturePacker::PackRectangles({{10, 10}}, 4, 4, 1, 2048, true);
  EXPECT_EQ(fractions.packedRects[0], (ZORRect{0, 0, 0.625f, 0.625f}));
}

TEST(ZORTexturePacker, NeverLaysOneOverAnother) {
  using enum ZORTexturePackerFreeRectChoiceHeuristic;
  for (const auto method :
       {RectBestShortSideFit, RectBestLongSideFit, RectBestAreaFit, RectBottomLeftRule, RectContactPointRule}) {
    engine::Random random(static_cast<int32_t>(method));
    ZORTexturePacker packer(256, 256);
    std::vector<ZORRect> placed;
    float area = 0;
    for (int misses = 0; misses < 50;) {
      const ZORRect rect = packer.Insert(random.Next(5, 40), random.Next(5, 40), method);
      if (rect.height == 0) {
        ++misses;
        continue;
      }
      EXPECT_TRUE(rect.x >= 0 && rect.y >= 0 && rect.xMax() <= 256 && rect.yMax() <= 256);
      for (const ZORRect& other : placed) ASSERT_FALSE(rect.Overlaps(other));
      placed.push_back(rect);
      area += rect.width * rect.height;
    }
    EXPECT_GT(area, 0.8f * 256 * 256);
  }
}

}  // namespace
}  // namespace ZOR
