#include "cards/atlas/ZORTexturePacker.h"

#include <gtest/gtest.h>

#include "cards/atlas/ZORTexturePackerResultsAndroidProxy.h"
#include "engine/core/Random.h"
#include "engine/render/Texture.h"
#include "engine/scene/SceneObject.h"
#include "harness/Game.h"
#include "harness/StillApp.h"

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
      {{{16, 16}}, 16, 16, {{0, 0, 16, 16}}},  // without padding, for which there is no room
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

TEST(ZORTexturePacker, DrawsTexturesSideBySide) {
  const Game game;
  std::vector<std::shared_ptr<engine::Texture>> textures;
  for (const engine::Color color : {engine::Color{1, 0, 0, 1}, engine::Color{0, 1, 0, 0.5f}}) {
    textures.push_back(engine::Texture::Create(10, 6));
    textures.back()->Fill(color);
    textures.back()->SetPixel(0, 0, engine::Color::White);
    textures.back()->Apply();
  }
  const auto atlas = engine::Texture::Create(1, 1);
  const ZORTexturePackerResults results = ZORTexturePacker::PackTextures(*atlas, textures, false);
  EXPECT_EQ(atlas->size(), glm::vec2(16, 16));
  EXPECT_EQ(results.packedRects, (std::vector<ZORRect>{{0, 0, 0.625f, 0.375f}, {0, 0.4375f, 0.625f, 0.375f}}));
  EXPECT_EQ(atlas->GetPixel(0, 0), engine::Color::White);
  EXPECT_EQ(atlas->GetPixel(9, 5), (engine::Color{1, 0, 0, 1}));
  EXPECT_EQ(atlas->GetPixel(0, 7), engine::Color::White);
  EXPECT_NEAR(atlas->GetPixel(9, 12).a, 0.5f, 0.01f);
  EXPECT_EQ(atlas->GetPixel(10, 3).a, 0);
}

TEST(ZORTexturePacker, ChecksThatTheDeviceReadsBackWhatItDrew) {
  Game game;
  engine::SceneObject::Create("App")->AddComponent<StillApp>();
  std::vector<ZORTexturePackerFunctionalityCheckResults> heard;
  for (const int32_t tries : {20, 0}) {
    ZORTexturePacker::PerformTexturePackerFunctionalityCheck(
        tries, ZORTexturePacker::OnCheckCompleted([&heard](const auto& results) { heard.push_back(results); }));
  }
  game.Step();
  ASSERT_EQ(heard.size(), 2u);
  EXPECT_TRUE(heard[0].isFunctionalityAvailable);
  EXPECT_EQ(heard[0].numTries, 1);
  EXPECT_FALSE(heard[1].isFunctionalityAvailable);
}

TEST(ZORTexturePacker, TellsThePlugInWhereEachRectangleLies) {
  const auto proxy = engine::Make<ZORTexturePackerResultsAndroidProxy>(Pack({{10, 10}, {10, 6}}));
  EXPECT_EQ(proxy->Invoke("GetWidth", {}).As<int32_t>(), 32);
  proxy->Invoke("NormalizePackedRects", {});
  EXPECT_EQ(proxy->Invoke("GetPackedTextureX", {}).As<std::vector<float>>(), (std::vector<float>{0, 11 / 32.0f}));
}

}  // namespace
}  // namespace ZOR
