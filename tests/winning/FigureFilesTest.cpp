#include <glm/geometric.hpp>

#include "cards/CardTable.h"
#include "engine/core/Log.h"
#include "engine/scene/Transform.h"
#include "harness/FreshGame.h"
#include "winning/kinds/ZORWinningAnimationModel3DParser.h"
#include "winning/kinds/ZORWinningAnimationSVGParser.h"

namespace ZOR {
namespace {

using Reading = ZORWinningAnimationSVGParser::Reading;

class FigureFiles : public FreshGame {
 protected:
  FigureFiles() {
    deck->RebuildDeck(std::array{ZORCardSuit::Spades, ZORCardSuit::Diamonds, ZORCardSuit::Clubs, ZORCardSuit::Hearts});
  }
  ZORWinningAnimationCardDestinations Parse(const std::string& images, Reading reading = Reading::Current) {
    return ZORWinningAnimationSVGParser::ParseShape(
        "<svg xmlns=\"http://www.w3.org/2000/svg\" xmlns:xlink=\"http://www.w3.org/1999/xlink\">" + images + "</svg>",
        *deck, CARD, reading);
  }
  static std::string Image(const std::string& transform, const std::string& card = "1s") {
    return "<image xlink:href=\"cards/2X/l" + card + "@2x.png\" width=\"43\" height=\"64\" transform=\"" + transform +
           "\"/>";
  }

  static constexpr engine::Rect CARD{-43.0f, -64.0f, 86.0f, 128.0f};
  engine::Ref<PlainDeck> deck = Add<PlainDeck>();
};

TEST_F(FigureFiles, PlaceCardsByTheTransformsOfADrawing) {
  struct Case {
    const char* transform;
    Reading reading;
    glm::vec2 position;
    float turn;
    float scale;
  };
  constexpr auto NEW = Reading::Current, OLD = Reading::Legacy;
  const Case cases[] = {
      {"", NEW, {21.5f, -32.0f}, 0.0f, 0.5f},
      {"translate(10)", NEW, {31.5f, -32.0f}, 0.0f, 0.5f},
      {"translate(10, 20) scale(2)", NEW, {53.0f, -84.0f}, 0.0f, 1.0f},
      {"rotate(90)", NEW, {-32.0f, -21.5f}, 270.0f, 0.5f},
      {"rotate(90 100 50)", NEW, {118.0f, 28.5f}, 270.0f, 0.5f},
      {"matrix(1, 0, 0, 1, 10, 20)", NEW, {31.5f, -52.0f}, 0.0f, 0.5f},
      {"matrix(1 0 0 1) unknown(5)", NEW, {21.5f, -32.0f}, 0.0f, 0.5f},
      {"matrix(1 0 0 1 10 20)", OLD, {31.5f, -52.0f}, 0.0f, 0.5f},
      {"matrix(1,0,0,1,10,20)", OLD, {31.5f, -52.0f}, 0.0f, 0.5f},
      {"translate(10)", OLD, {21.5f, -32.0f}, 0.0f, 0.5f},
  };
  for (const Case& each : cases) {
    SCOPED_TRACE(each.transform);
    const auto cards = Parse(Image(each.transform), each.reading);
    ASSERT_EQ(cards.size(), 1u);
    EXPECT_LT(glm::distance(glm::vec2(cards[0]->position), each.position), 0.01f);
    EXPECT_NEAR(engine::ToEuler(cards[0]->rotation).z, each.turn, 0.01f);
    EXPECT_NEAR(cards[0]->scale.x, each.scale, 0.001f);
    EXPECT_NEAR(cards[0]->scale.y, each.scale, 0.001f);
  }
}

// If a card in the file has a mistake, only the cards before it are used.
TEST_F(FigureFiles, EndAtTheFirstBrokenCard) {
  const std::string good = "<g transform=\"scale(9)\">" + Image("", "12h") + "</g>";
  EXPECT_EQ(Parse(good)[0]->card, deck->GetCard(ZORCardRank::Queen, ZORCardSuit::Hearts));
  for (const std::string& broken : {Image("", "14h"), Image("", "1x"), std::string("<image href=\"2x/l1s@2x\"/>")}) {
    EXPECT_EQ(Parse(good + broken + good).size(), 1u) << broken;
  }
  EXPECT_EQ(Parse(good + Image("matrix(1 0 0 1)"), Reading::Legacy).size(), 1u);
  EXPECT_EQ(Parse("<g>").size(), 0u);
  EXPECT_EQ(ZORWinningAnimationSVGParser::ParseCardSize("<svg/>", CARD), glm::vec3(0.0f));
}

TEST_F(FigureFiles, BringSculpturesFromModellingPrograms) {
  const auto cards = ZORWinningAnimationModel3DParser::ParseModel(
      "1s 0 0 0 0 0 0 1 1 1\r\n  13h  1 2 3 0 0 1.5708 1 2 3 more\n12x 0 0 0 0 0 0 1 1 1\n2s 0 0 0 0 0 0 1 1 1\n",
      *deck);
  ASSERT_EQ(cards.size(), 2u);
  EXPECT_EQ(cards[0]->name, "1s");
  EXPECT_EQ(cards[1]->card, deck->GetCard(ZORCardRank::King, ZORCardSuit::Hearts));
  EXPECT_EQ(cards[1]->position, glm::vec3(1.0f, 3.0f, 2.0f));
  EXPECT_EQ(cards[1]->scale, glm::vec3(1.0f, 3.0f, 2.0f));
  EXPECT_NEAR(engine::ToEuler(cards[1]->rotation).y, 270.0f, 0.01f);
}

}  // namespace
}  // namespace ZOR
