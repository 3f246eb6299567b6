#include <gtest/gtest.h>

#include "engine/assets/Assets.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"
#include "engine/scene/Fields.h"
#include "engine/text/Font.h"
#include "engine/text/RichText.h"
#include "engine/text/TextMaterial.h"
#include "engine/ui/Label.h"
#include "engine/ui/LinearLayout.h"
#include "harness/TestCanvas.h"

namespace engine {
namespace {

// Returns the style and the letters of each part of a text, as in "[b 20 large][ small]".
std::string Describe(std::string_view marked) {
  RichText text;
  text.Parse(marked, nullptr);
  std::string result;
  for (size_t i = 0; i < text.runs.size(); ++i) {
    const RichText::Run& run = text.runs[i];
    const size_t end = i + 1 < text.runs.size() ? text.runs[i + 1].start : text.text.size();
    result += "[";
    if (Has(run.style, TextStyle::Bold)) result += "b ";
    if (Has(run.style, TextStyle::Italic)) result += "i ";
    if (Has(run.style, TextStyle::Underline)) result += "u ";
    if (run.size > 0) result += std::to_string(static_cast<int>(run.size)) + " ";
    if (run.scale != 1) result += std::to_string(static_cast<int>(run.scale * 100)) + "% ";
    if (run.color) result += run.color->ToText() + " ";
    if (run.link >= 0) result += "link:" + text.links[static_cast<size_t>(run.link)] + " ";
    result += text.text.substr(run.start, end - run.start) + "]";
  }
  return result;
}

TEST(RichText, MarksCloseEachOnItsOwn) {
  const std::pair<const char*, const char*> cases[] = {
      {"plain", "[plain]"},
      {"a<b>b<i>c</b>d</i>e", "[a][b b][b i c][i d][e]"},
      {"<size=80>big</size> <size=120%>bigger</size>", "[80 big][ ][120% bigger][]"},
      {"time <color=#34D82B>1:02", "[time ][#34D82BFF 1:02]"},
      {"<#FF0000>x<color=white>y</color>z", "[#FF0000FF x][#FFFFFFFF y][#FF0000FF z]"},
      {"see <link=\"terms of use\"><u>terms</u></link>.", "[see ][u link:terms of use terms][.]"},
      {"1 < 2 > 0, <3, <what>, <size=big>", "[1 < 2 > 0, <3, <what>, <size=big>]"},
      {"one<br>two", "[one\n][two]"},
      {"</b>a</color>", "[a][]"},
  };
  for (const auto& [marked, expected] : cases) EXPECT_EQ(Describe(marked), expected) << marked;
  EXPECT_EQ(RichText::ToUpperCase("stra\u00dfe <size=80%>x</size> < y"), "STRASSE <size=80%>X</size> < Y");
}

struct Labels : TestCanvas {
  Ref<Label> AddLabel(float width, float height, std::string text) {
    const auto label = Add<Label>({100, 100, width, height});
    label->fontSize(40);
    label->text(std::move(text));
    return label;
  }
  // Returns the part of the screen in which something is drawn.
  Rect FindInk() {
    const auto picture = game.Picture();
    glm::vec2 min(1000), max(0);
    for (int y = 0; y < 1000; ++y) {
      for (int x = 0; x < 1000; ++x) {
        if (picture->GetPixel(x, y).r < 0.3f) continue;
        min = glm::min(min, glm::vec2(x, y));
        max = glm::max(max, glm::vec2(x + 1, y + 1));
      }
    }
    return Rect::FromCorners(min, max);
  }
};

TEST_F(Labels, MeasureWhatTheyWillDraw) {
  const auto label = AddLabel(500, 200, "Hamburg\nIII");
  const Rect expected = label->textBounds();
  game.Step();
  const Rect drawn = FindInk();
  const glm::vec2 corner = glm::vec2(100) + label->rectTransform()->size() * 0.5f;
  EXPECT_NEAR(drawn.x, corner.x + expected.x, 1.5f);
  EXPECT_NEAR(drawn.y, corner.y + expected.y, 1.5f);
  EXPECT_NEAR(drawn.width, expected.width, 2);
  EXPECT_NEAR(drawn.height, expected.height, 2);
  label->alignment(Alignment::BottomRight);
  game.Step();
  EXPECT_NEAR(FindInk().xMax(), 600, 5);
}

TEST_F(Labels, SizesAreRightAtOnceAfterAChange) {
  const auto label = AddLabel(300, 200, "wide");
  const float one = label->preferredWidth(), line = label->preferredHeight();
  label->text("wide wide wide wide");
  EXPECT_GT(label->preferredWidth(), 4 * one);
  EXPECT_EQ(label->lineCount(), 2);
  EXPECT_NEAR(label->preferredHeight(), 2 * line, 0.5f);
  EXPECT_NEAR(label->GetPreferredSize(label->preferredWidth()).y, line, 0.5f) << "its own width must be enough for it";
  label->fontSize(20);
  EXPECT_EQ(label->lineCount(), 1);
  label->text("<size=40>w</size>ide");
  EXPECT_NEAR(label->preferredHeight(), line, 0.5f);
  label->wrapping(false);
  label->text("wide wide wide wide wide wide wide wide");
  EXPECT_EQ(label->lineCount(), 1);
}

TEST_F(Labels, TextThatMustFitShrinksOrEndsInDots) {
  const auto label = AddLabel(200, 60, "something too long for this");
  label->autoSize(true);
  label->minFontSize(8);
  label->maxFontSize(60);
  EXPECT_LT(label->fontSize(), 30);
  EXPECT_GT(label->fontSize(), 12);
  EXPECT_LE(label->textBounds().height, 60);
  label->text("short");
  EXPECT_GT(label->fontSize(), 40);
  label->text("Unbreakablebutverylongword");
  EXPECT_EQ(label->lineCount(), 1) << "a word is not broken while it can shrink";
  EXPECT_LT(label->preferredHeight(), 30) << "and asks for no more room than it then takes";
  label->minFontSize(label->fontSize() + 2);
  EXPECT_EQ(label->lineCount(), 1) << "it shrinks a little further than others";

  label->autoSize(false);
  label->overflow(TextOverflow::Ellipsis);
  label->text("something too long for this");
  EXPECT_TRUE(label->isTruncated());
  EXPECT_LE(label->textBounds().width, 200);
  label->text("some");
  EXPECT_FALSE(label->isTruncated());
}

// In each case the first line has room for a part of the last word, but the whole word must go to the second line.
TEST_F(Labels, LinesEndBetweenWordsWithoutSpacesToo) {
  const struct {
    std::string before, last;
    float letters;  // how many letters fit into a line
  } cases[] = {
      {"勝つたびに", "じょうろがもらえます。", 12}, {"이길 때 ", "물뿌리개를", 7}, {"完成", "游戏", 3.4f},
      {"あとで", "お知らせします。", 8.5f},         {"1日", "21時間", 3.9f},
  };
  for (const auto& one : cases) {
    SCOPED_TRACE(one.last);
    const auto label = AddLabel(one.letters * 40, 300, one.before + one.last);
    const auto alone = AddLabel(one.letters * 40, 300, one.last);
    EXPECT_EQ(label->lineCount(), 2);
    EXPECT_NEAR(label->textBounds().width, alone->textBounds().width, 2.0f);
  }
}

TEST_F(Labels, CenteredLinesHaveAboutTheSameLength) {
  const auto label = AddLabel(560, 200, "New best score, time and moves!");
  label->alignment(Alignment::Left);
  EXPECT_GT(label->textBounds().width, 450.0f);
  label->alignment(Alignment::Center);
  EXPECT_EQ(label->lineCount(), 2);
  EXPECT_LT(label->textBounds().width, 400.0f);
  // Lines of equal length would be too short for this word, so the text gets the label's whole width.
  label->text("An extraordinarilylongwordthatnolinecouldhold");
  EXPECT_GT(label->textBounds().width, 500.0f);

  label->text("New puzzle:\nOff to the Moon");
  label->rectTransform()->sizeDelta({400, label->preferredHeight()});
  EXPECT_GT(label->textBounds().width, 250.0f) << "the second line has gone";
}

TEST_F(Labels, LettersOfAnotherTypefaceHaveRoomForAllTheirLines) {
  const auto japanese = Assets::Load<Font>("fonts/Japanese");
  Font::fallbacks({japanese});
  const auto label = AddLabel(600, 400, "行き詰まったら\n最初の");
  label->overflow(TextOverflow::Ellipsis);
  label->rectTransform()->sizeDelta({600, label->preferredHeight() + 1.0f});
  EXPECT_EQ(label->lineCount(), 2);
  Font::fallbacks({});
}

TEST_F(Labels, ALineLongerThanAnyTextureShowsToItsEnd) {
  const auto label = AddLabel(500, 100, std::string(200, 'M'));
  label->wrapping(false);
  label->alignment(Alignment::Right);
  game.Run(0.1);
  const Rect letters = label->textBounds();
  EXPECT_GT(letters.width, 3000.0f);
  const auto picture = game.Picture();
  int inked = 0;
  for (int x = 300; x < 600; ++x) inked += picture->GetPixel(x, 150).r > 0.5f;
  EXPECT_GT(inked, 50);
}

// Texts from servers may contain any size.
TEST_F(Labels, LettersStayNearTheSizeOfTheLabel) {
  const float usual = AddLabel(1000, 100, "A")->GetPreferredSize(-1).y;
  for (const char* huge : {"<size=100000%>A", "<size=1e30>A", "<size=1000%>A"}) {
    EXPECT_NEAR(AddLabel(1000, 100, huge)->GetPreferredSize(-1).y, usual * 10, 1) << huge;
  }
  EXPECT_NEAR(AddLabel(1000, 100, "<size=0.001%>A")->GetPreferredSize(-1).y, usual / 10, 1);
}

TEST_F(Labels, FiguresOfOneWidthKeepAClockStill) {
  const auto clock = AddLabel(500, 100, "1:11");
  const auto font = Make<Font>();
  FieldList(*font).Find("tabularFigures")->type->setNumber(FieldList(*font).Find("tabularFigures")->value, 0, 1);
  const float proportional = clock->preferredWidth();
  clock->text("8:00");
  EXPECT_NE(clock->preferredWidth(), proportional);
  clock->font(font);
  const float width = clock->preferredWidth();
  clock->text("1:11");
  EXPECT_EQ(clock->preferredWidth(), width);
}

TEST_F(Labels, ALinkIsFoundUnderTheFinger) {
  const auto label = AddLabel(600, 100, "Read the <link=\"terms\">terms</link> first");
  label->alignment(Alignment::Left);
  const auto before = label->GetPreferredSize();
  EXPECT_GT(before.x, 100);
  label->text("Read the ");
  const float start = label->preferredWidth();
  label->text("Read the <link=\"terms\">terms</link> first");
  EXPECT_EQ(label->FindLink({100 + start + 20, 150}, camera), "terms");
  EXPECT_EQ(label->FindLink({100 + start - 20, 150}, camera), std::nullopt);
  EXPECT_EQ(label->FindLink({100 + start + 20, 190}, camera), std::nullopt) << "above the line";
  EXPECT_EQ(label->FindLink({690, 150}, camera), std::nullopt);
}

TEST_F(Labels, PicturesStandInTheLineInTheirColour) {
  const auto texture = Texture::Create(20, 10);
  texture->Fill(Color::White);
  texture->Apply();
  const auto set = Make<SpriteSet>();
  set->entries.push_back({.name = "Hearts", .sprite = Sprite::Create(texture)});
  const auto label = AddLabel(600, 100, "<sprite name=\"Hearts\" color=#FF0000>");
  label->spriteSet(set);
  label->fontSize(100);
  const Rect place = label->textBounds();
  EXPECT_NEAR(label->textBounds().height, 97, 2);
  game.Step();
  const glm::vec2 left = glm::vec2(400, 150) + glm::vec2(place.x + 10, place.center().y);
  EXPECT_EQ(game.PixelAt(left), (Color{1, 0, 0, 1}));
  label->fontSize(10);
  label->text("<sprite name=\"None\">");
  EXPECT_GT(label->preferredWidth(), 60) << "an unknown one is shown as it is written";
}

TEST_F(Labels, LettersSideBySideKeepTheirOwnColours) {
  const auto label = AddLabel(600, 200, "I<color=#00FF00>I</color>I");
  label->fontSize(200);
  label->color(Color{1, 0, 0, 1});
  game.Step();
  const Rect letters = label->textBounds();
  const glm::vec2 left = glm::vec2(400, 200) + glm::vec2(letters.x, letters.center().y);
  EXPECT_EQ(game.PixelAt(left + glm::vec2(10, 0)), (Color{1, 0, 0, 1}));
  EXPECT_EQ(game.PixelAt(left + glm::vec2(letters.width * 0.5f, 0)), (Color{0, 1, 0, 1}));
  EXPECT_EQ(game.PixelAt(left + glm::vec2(letters.width - 10, 0)), (Color{1, 0, 0, 1}));
}

// A new text is drawn in the room of an earlier one. While the new text moves by parts of a pixel, nothing of the
// earlier one may show at its edges.
TEST_F(Labels, NothingOfAnEarlierTextShinesThrough) {
  const auto label = AddLabel(500, 200, "HHHHHH");
  game.Step();
  label->text("I");
  for (int i = 0; i < 5; ++i) {
    label->transform()->localPosition(label->transform()->localPosition() + glm::vec3(0.2f, 0.0f, 0.0f));
    game.Step();
    EXPECT_LT(FindInk().width, 7.0f);
  }
}

TEST_F(Labels, OutlineAndColoursStayWhenTheLabelFades) {
  const auto material = Make<TextMaterial>();
  material->outlineColor = Color{0, 0, 1, 1};
  material->outlineWidth = 0.1f;
  const auto label = AddLabel(600, 200, "<color=#00FF00>I</color>");
  label->fontSize(200);
  label->textMaterial(material);
  game.Step();
  const Rect letter = label->textBounds();
  const glm::vec2 middle = glm::vec2(400, 200) + letter.center();
  EXPECT_EQ(game.PixelAt(middle), (Color{0, 1, 0, 1}));
  EXPECT_EQ(game.PixelAt(middle + glm::vec2(letter.width * 0.5f + 8, 0)), (Color{0, 0, 1, 1}));
  label->alpha(0.5f);
  game.Step();
  EXPECT_NEAR(game.PixelAt(middle).g, 0.5f, 0.02f);
}

}  // namespace
}  // namespace engine
