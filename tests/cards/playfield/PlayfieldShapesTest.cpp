#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "cards/playfield/ZORAspectRatioLerpedValue.h"
#include "cards/playfield/ZORBackgroundDefinition.h"
#include "cards/playfield/ZORLayoutsReader.h"
#include "engine/assets/Assets.h"

namespace ZOR {

using engine::Rect;

TEST(ZORBackgroundDefinitionTest, ShowsThePartThatFitsTheScreen) {
  using Place = ZORBackgroundDefinition::BgLandscapeCropMode;
  struct {
    float width, height, zoom;
    Place place;
    Rect shown;
  } const cases[] = {
      {1080, 1920, 1, Place::Bottom, {0.21875f, 0, 0.5625f, 1}},
      {1920, 1080, 1, Place::Bottom, {0, 0, 1, 0.5625f}},
      {1920, 1080, 1, Place::Center, {0, 0.21875f, 1, 0.5625f}},
      {1920, 1080, 1, Place::Top, {0, 0.4375f, 1, 0.5625f}},
      {1080, 1920, 2, Place::Bottom, {0.359375f, 0, 0.28125f, 1}},
  };
  for (const auto& c : cases) {
    ZORBackgroundDefinition background;
    background.verticalJustification = c.place;
    background.xScalePortrait = c.zoom;
    EXPECT_EQ(background.GetUVRectForBackground(c.width, c.height), c.shown);
  }
}

TEST(ZORAspectRatioLerpedValueTest, ChangesEvenlyBetweenScreens) {
  ZORAspectRatioLerpedValue value;
  ASSERT_TRUE(engine::FieldText<ZORAspectRatioLerpedValue>::Parse("2 20, 1 10", value));
  for (const auto& [ratio, expected] : {std::pair{0.5f, 10.0f}, {1.5f, 15.0f}, {2.0f, 20.0f}, {3.0f, 20.0f}}) {
    EXPECT_FLOAT_EQ(value.GetValue(ratio), expected);
  }
  EXPECT_FLOAT_EQ(value.GetValue(Rect{0, 0, 1080, 1620}), value.GetValue(Rect{0, 0, 1620, 1080}));
  EXPECT_FALSE(engine::FieldText<ZORAspectRatioLerpedValue>::Parse("wide", value));
}

TEST(ZORLayoutsReaderTest, ReadsLayoutsUpToABrokenOne) {
  const std::string folder = testing::TempDir() + "layouts";
  std::filesystem::create_directories(folder);
  std::ofstream(folder + "/some.xml") << R"(<all><group>
      <layout name="Old" id="2"/>
      <layout name="New" id="2" normalWeight="3"><tableau cards="OO" x="0.5" y="up" blockedBy=",3,,x,5"/></layout>
    </group>
    <layout name="Broken" id="4"><tableau cards="oo" x="1"/></layout></all>)";
  engine::Assets::Folders().push_back(folder);
  ZORLayoutsReader reader;
  EXPECT_THROW(reader.LoadLayouts("some"), std::runtime_error);
  engine::Assets::Folders().pop_back();

  EXPECT_EQ(reader.NumLayouts(), 1);
  const ZORLayoutsReader::Layout& layout = *reader.GetLayout(2);
  EXPECT_EQ(layout.name, "New");
  EXPECT_EQ(layout.cards[0].position, glm::vec2(0.5f, 0.0f));
  EXPECT_EQ(layout.cards[0].blockedByList, (std::vector<int32_t>{3, -1, 5}));
  reader.SetLayoutOverrideWeights({{2, 0}, {7, 1}});
  EXPECT_EQ(layout.weight(), 0);
}

}  // namespace ZOR
