#include "cards/ZORCard.h"

#include "CardTable.h"
#include "tween/ZORPositionTweener.h"
#include "tween/ZORScaleTweener.h"

namespace ZOR {

using Side = ZORCard::Side;

class ZORCardTest : public CardTable {
 protected:
  engine::Ref<ZORCard> card = MakeCard();
  bool LooksAway() const { return card->transform()->forward().z < 0.0f; }
};

TEST_F(ZORCardTest, TurnsWhereItIsSeenFromTheEdge) {
  card->UpdateNormalScale(200.0f);
  const auto flip = card->FlipToSide(Side::Back, {.animate = true, .duration = 0.2f});
  EXPECT_EQ(card->sideShown(), Side::Back);
  EXPECT_EQ(card->FlipToSide(Side::Back, {.animate = true}), flip);  // the running flip goes on
  Run(0.0f);
  Run(0.08f);
  EXPECT_FALSE(LooksAway());
  EXPECT_LT(card->transform()->localScale().x, 100.0f);
  Run(0.04f);
  EXPECT_TRUE(LooksAway());
  Run(0.1f);
  EXPECT_FALSE(card->IsAnimatingFlip());
  EXPECT_EQ(card->transform()->localScale(), glm::vec3(200.0f, 200.0f, 1.0f));
}

TEST_F(ZORCardTest, EndsARunningFlipWhenItIsTurnedAtOnce) {
  card->FlipToSide(Side::Back, {.animate = true});
  Run(0.0f);
  Run(0.05f);
  card->FlipToSide(Side::Front);
  EXPECT_FALSE(card->IsAnimatingFlip());
  EXPECT_EQ(card->transform()->localScale(), glm::vec3(1.0f));
  Run(1.0f);
  EXPECT_FALSE(LooksAway());
}

TEST_F(ZORCardTest, KeepsItsShadowBehindItself) {
  const auto shadow = card->shadowComponents().renderer->transform();
  for (const Side side : {Side::Front, Side::Back}) {
    card->FlipToSide(side);
    EXPECT_GT(shadow->position().z, card->transform()->position().z);
  }
}

TEST_F(ZORCardTest, WipesAColourInFromTheLeft) {
  const engine::Color from = engine::Color::White, to{0.5f, 0.5f, 0.5f, 1.0f};
  card->StartHorizColorWipeAnimation(from, to, 1.0f, 0.5f);
  struct {
    float step;
    engine::Color left, right;
  } const moments[] = {{0.25f, from, from}, {0.5f, Mix(from, to, 0.5f), from}, {0.25f, to, from}, {0.5f, to, to}};
  for (const auto& moment : moments) {
    card->DoUpdate({moment.step, moment.step});
    EXPECT_EQ(card->GetLeftVertexColor(), moment.left);
    EXPECT_EQ(card->GetRightVertexColor(), moment.right);
  }
}

TEST_F(ZORCardTest, ShakesInFrontOfItsNeighbour) {
  const auto stack = Add<ZORCardStack>("Stack");
  const auto cards = Fill(*stack, 2);
  cards[0]->transform()->localPosition({0.0f, 0.0f, 7.0f});
  cards[1]->DoInvalidMoveShake();
  EXPECT_FLOAT_EQ(cards[1]->transform()->localPosition().z, 4.9f);
  Run(0.0f);
  Run(0.03f);
  EXPECT_NE(cards[1]->transform()->localPosition().x, 0.0f);
  Run(1.0f);
  EXPECT_EQ(cards[1]->transform()->localPosition(), glm::vec3(0.0f));
}

TEST_F(ZORCardTest, KnowsWhereItsMovementEnds) {
  const auto move = [this](ZORTweenerBase::PlayStyle style) {
    ZORPositionTweener::GetPooledTween({1, 0, 0}, {2, 0, 0}, card->transform(), false, {.playStyle = style})->Start();
    const float end = card->GetLocalPositionAfterAnimationCompletes().x;
    card->CancelAllAnimations();
    EXPECT_FALSE(card->IsMoving());
    return end;
  };
  EXPECT_EQ(move(ZORTweenerBase::PlayStyle::Once), 2.0f);
  EXPECT_EQ(move(ZORTweenerBase::PlayStyle::PingPongOnce), 1.0f);
}

TEST(ZORCardNamesTest, WritesCardsForLabels) {
  EXPECT_EQ(ZORCard::FormatCardToTMPLabel(ZORCardSuit::Hearts, ZORCardRank::Queen),
            "<color=#FF0016>Q<sprite name=\"Hearts\" color=#FF0016></color>");
  EXPECT_EQ(ZORCard::FormatCardToTMPLabel(ZORCardSuit::Clubs, ZORCardRank::Ten, false), "10<sprite name=\"Clubs\">");
  EXPECT_EQ(ZORCard::GetCardRankName(ZORCardRank::None), "0");
}

}  // namespace ZOR
