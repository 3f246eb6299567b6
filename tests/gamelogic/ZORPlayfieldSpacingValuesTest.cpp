#include "gamelogic/ZORPlayfieldSpacingValues.h"

#include "harness/ScreenGame.h"

namespace ZOR {
namespace {

constexpr ZORLayout PORTRAIT{.orientation = ZORLayoutOrientations::Portrait};
constexpr ZORLayout LANDSCAPE{.orientation = ZORLayoutOrientations::Landscape};

TEST(ZORPlayfieldSpacingValues, GrowWithTheWidthOfTheScreen) {
  const struct {
    int width, height;
    float value;
  } cases[] = {
      {1440, 1080, 10.0f}, {1600, 1080, 13.333f}, {1920, 1080, 20.0f}, {2400, 1080, 20.0f}, {1080, 1920, 10.0f}};
  for (const auto& c : cases) {
    ScreenGame game({.width = c.width, .height = c.height});
    EXPECT_NEAR(ZORPlayfieldSpacingValues::GetSpacingValue({{}, 10.0f, 20.0f}), c.value, 0.001f) << c.width;
  }
}

TEST(ZORPlayfieldSpacingValues, AreThoseOfTheFirstMatchOrTheLastEntry) {
  ScreenGame game({.width = 1920, .height = 1080});
  const auto best = [](const std::vector<PlayfieldSpacingValue>& values) {
    return ZORPlayfieldSpacingValues::GetValueForBestMatch(values);
  };
  EXPECT_EQ(best({{PORTRAIT, 1, 1}, {LANDSCAPE, 2, 2}, {{}, 3, 3}}), 2.0f);
  EXPECT_EQ(best({{PORTRAIT, 1, 1}, {PORTRAIT, 2, 2}}), 2.0f);
}

}  // namespace
}  // namespace ZOR
