#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "cards/playfield/ZORAspectRatioLerpedValue.h"
#include "cards/playfield/ZORBackgroundDefinition.h"
#include "cards/playfield/ZORLayoutsReader.h"
#include "engine/assets/Assets.h"
#include "engine/core/Xml.h"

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

namespace {

// Writes the text to an asset file with the name "some", which exists as long as this object.
struct LayoutFile {
  explicit LayoutFile(std::string_view xml) {
    const std::string folder = testing::TempDir() + "layouts";
    std::filesystem::create_directories(folder);
    std::ofstream(folder + "/some.xml") << xml;
    engine::Assets::Folders().push_back(folder);
  }
  ~LayoutFile() { engine::Assets::Folders().pop_back(); }
};

}  // namespace

TEST(ZORLayoutsReaderTest, ReadsLayoutsUpToABrokenOne) {
  const LayoutFile file(R"(<all><group>
      <layout name="Old" id="2"/>
      <layout name="New" id="2" normalWeight="3"><tableau cards="OO" x="0.5" y="up" blockedBy=",3,,x,5"/></layout>
    </group>
    <layout name="Broken" id="4"><tableau cards="oo" x="1"/></layout></all>)");
  ZORLayoutsReader reader;
  EXPECT_THROW(reader.LoadLayouts("some"), std::runtime_error);

  EXPECT_EQ(reader.NumLayouts(), 1);
  const ZORLayoutsReader::Layout& layout = *reader.GetLayout(2);
  EXPECT_EQ(layout.name, "New");
  EXPECT_EQ(layout.cards[0].position, glm::vec2(0.5f, 0.0f));
  EXPECT_EQ(layout.cards[0].blockedByList, (std::vector<int32_t>{3, -1, 5}));
  reader.SetLayoutOverrideWeights({{2, 0}, {7, 1}});
  EXPECT_EQ(layout.weight(), 0);
}

TEST(ZORLayoutsReaderTest, AGameCanHaveLayoutsOfItsOwn) {
  struct Themed : ZORLayoutsReader::Layout {
    std::string theme;
  };
  struct Reader : ZORLayoutsReader {
    std::unique_ptr<Layout> CreateLayout() const override { return std::make_unique<Themed>(); }
    std::unique_ptr<Layout> ParseLayoutNode(const engine::Xml& element) const override {
      std::unique_ptr<Layout> layout = ZORLayoutsReader::ParseLayoutNode(element);
      static_cast<Themed&>(*layout).theme = element.Attribute("theme");
      return layout;
    }
  } reader;
  const LayoutFile file(R"(<all><layout name="Castle" id="1" theme="snow"/></all>)");
  reader.LoadLayouts("some");
  EXPECT_EQ(static_cast<const Themed*>(reader.GetLayout(1))->theme, "snow");
}

}  // namespace ZOR
