#include <algorithm>
#include <cmath>

#include "engine/assets/Assets.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Palette.h"
#include "harness/TestCanvas.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {
namespace {

using engine::Color;
using engine::Palette;

class DarkPaperTest : public TestCanvas {
 protected:
  static Color Read(const char* text) {
    Color color;
    EXPECT_TRUE(Color::Parse(text, color)) << text;
    return color;
  }
  static float Luminance(const Color& color) {
    const auto linear = [](float c) { return c <= 0.04045f ? c / 12.92f : std::pow((c + 0.055f) / 1.055f, 2.4f); };
    return 0.2126f * linear(color.r) + 0.7152f * linear(color.g) + 0.0722f * linear(color.b);
  }
  static float Contrast(const Color& ink, const Color& paper) {
    const Color seen = Mix(paper, ink, ink.a).WithAlpha(1.0f);
    const auto [dark, light] = std::minmax({Luminance(seen), Luminance(paper)});
    return (light + 0.05f) / (dark + 0.05f);
  }
  engine::Ref<Palette> palette = engine::Assets::Load<Palette>("widgets/DarkPaper");
};

TEST_F(DarkPaperTest, ReplacesLightPaperAndGoesAgain) {
  const auto sheet = Add<engine::Image>({0, 0, 1000, 1000});
  sheet->color(Read("#FCFAF4"));
  const auto shown = [&] {
    game.Step();
    return game.PixelAt({500, 500}).ToText();
  };
  const std::string light = shown();
  Palette::Use(palette);
  EXPECT_LT(Luminance(Read(shown().c_str())), 0.05f);
  EXPECT_EQ(sheet->color(), Read("#FCFAF4"));
  Palette::Use(nullptr);
  EXPECT_EQ(shown(), light);
}

TEST_F(DarkPaperTest, AllInksCanBeReadOnIt) {
  Palette::Use(palette);
  for (const char* paper : {"#FCFAF4", "#F1EDE1"}) {
    for (const char* ink : {"#1B2A2E", "#1B2A2EA6", "#66716F", "#55615F", "#0E5C2E", "#1E7F45", "#B86E00", "#C42E3B",
                            "#D2323F", "#1A66C6"}) {
      EXPECT_GE(Contrast(Palette::Shown(Read(ink)), Palette::Shown(Read(paper))), 4.5f) << ink << " on " << paper;
    }
  }
}

TEST_F(DarkPaperTest, ADisabledGoldButtonLooksPaleButCanBeRead) {
  Add<engine::Image>({0, 0, 1000, 1000})->color(Read("#FCFAF4"));
  const auto button = engine::Instantiate(engine::Assets::LoadTemplate("widgets/ButtonGold"), canvas->transform())
                          ->GetComponent<ZAVTMPButton>();
  button->label->text("MMMMMMMM");
  for (const auto& used : {engine::Ref<Palette>(), palette}) {
    Palette::Use(used);
    button->interactable(true);
    game.Run(0.3);
    const Color gold = game.PixelAt({150, 500});
    button->interactable(false);
    game.Run(0.3);
    const Color paper = game.PixelAt({150, 500});
    float contrast = 0.0f;
    for (float x = 300.0f; x < 700.0f; ++x) contrast = std::max(contrast, Contrast(game.PixelAt({x, 500}), paper));
    EXPECT_GE(contrast, 4.5f) << paper.ToText();
    EXPECT_LT(Contrast(paper, Palette::Shown(Read("#FCFAF4"))), Contrast(gold, Palette::Shown(Read("#FCFAF4"))));
  }
  Palette::Use(nullptr);
}

}  // namespace
}  // namespace ZOR
