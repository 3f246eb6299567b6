#include "gamelogic/SmallTable.h"

namespace ZOR {
namespace {

class ZORTouchInputManagerTest : public SmallTableTest {
 protected:
  ZORTouchInputManagerTest() { Deal(); }

  // Returns a place where a finger touches the card even if other cards lie on it.
  glm::vec2 FreePartOf(const engine::Ref<ZORCard>& card) const { return PlaceOf(card) + glm::vec2(0.0f, 65.0f); }
  glm::vec2 PlaceOf(const engine::Ref<TableStack>& stack) const {
    return glm::vec2(app->gameCamera->WorldToScreenPoint(stack->transform()->position()));
  }
  using SmallTableTest::PlaceOf;
  static float Pixels(float inches) { return inches * engine::Screen::dpi(); }
};

TEST_F(ZORTouchInputManagerTest, ATapPlaysACardWithAllThatLiesOnIt) {
  const auto low = AddCard(0), middle = AddCard(0), top = AddCard(0);
  game.Tap(FreePartOf(middle));
  EXPECT_EQ(low->myStack(), stacks[0]);
  EXPECT_EQ(middle->myStack(), stacks[1]);
  EXPECT_EQ(top->myStack(), stacks[1]);
  game.Run(0.5);
  EXPECT_EQ(top->transform()->localPosition(), stacks[1]->GetPositionForCardIndex(1));

  stacks[1]->type = ZORCardStackType::WASTE;
  game.Tap(FreePartOf(middle));
  EXPECT_EQ(middle->myStack(), stacks[1]);
  EXPECT_EQ(top->myStack(), stacks[0]);
}

TEST_F(ZORTouchInputManagerTest, AFingerDragsOnceItHasGoneFarEnough) {
  const auto card = AddCard(0);
  const glm::vec2 start = PlaceOf(card);
  game.Press(start);
  game.Move(start + glm::vec2(Pixels(0.09f), 0.0f));
  EXPECT_FALSE(input->IsDraggingCardGroup());
  game.Move(start + glm::vec2(Pixels(0.1f), 0.0f));
  EXPECT_TRUE(input->IsDraggingCardGroup());
  game.Move(start + glm::vec2(300.0f, 40.0f));
  const glm::vec3 held = card->transform()->localPosition();
  EXPECT_NEAR(held.x, -200.0f + 300.0f, Pixels(0.1f));
  EXPECT_NEAR(held.y, 40.0f, 1.0f);
  EXPECT_EQ(held.z, 3.0f);
  game.Release();
  game.Run(0.5);
  EXPECT_EQ(card->myStack(), stacks[1]);  // the card lay over two stacks, and covered more of this one
  EXPECT_EQ(card->transform()->localPosition(), stacks[1]->GetPositionForCardIndex(0));
}

TEST_F(ZORTouchInputManagerTest, CardsThatNoStackTakesReturn) {
  AddCard(0);
  const auto card = AddCard(0);
  const glm::vec3 home = card->transform()->localPosition();
  stacks[1]->isOpen = false;
  game.Drag(PlaceOf(card), PlaceOf(stacks[1]));
  EXPECT_NE(card->transform()->localPosition(), home);
  game.Run(0.5);
  EXPECT_EQ(card->transform()->localPosition(), home);
  EXPECT_EQ(card->myStack(), stacks[0]);
}

TEST_F(ZORTouchInputManagerTest, ADealThatBeginsDuringADragTakesTheCardsFromTheFinger) {
  const auto card = AddCard(0);
  game.Press(PlaceOf(card));
  game.Move(PlaceOf(stacks[2]));
  ASSERT_TRUE(input->IsDraggingCardGroup());
  logic->DealGame(engine::Make<TableDeal>(), false);
  EXPECT_FALSE(input->IsTouchingCardGroup());
  EXPECT_EQ(card->transform()->localPosition(), stacks[0]->GetPositionForCardIndex(0));
  game.Release();
  game.Run(0.5);
  EXPECT_EQ(card->myStack(), stacks[0]);
}

TEST_F(ZORTouchInputManagerTest, NothingMovesWhileCardsMayNotBeTouched) {
  const auto card = AddCard(0);
  logic->DealGame(engine::Make<TableDeal>(), false);
  game.Drag(PlaceOf(card), PlaceOf(stacks[2]));
  game.Tap(PlaceOf(card));
  EXPECT_EQ(card->myStack(), stacks[0]);
}

// Tests the setting in which a first tap selects a card and a second tap says where the card goes.
TEST_F(ZORTouchInputManagerTest, TwoTapsMoveACardWhereThePlayerWantsIt) {
  struct Input : ZORTouchInputManager {
    ZORTapToMoveOption GetCurrTapToMoveOption() const override { return option; }
    bool OnDoubleTapToFoundation(engine::Ref<ZORCard>) override { return ++numDoubleTaps > 0; }
    ZORTapToMoveOption option = ZORTapToMoveOption::On;
    int numDoubleTaps = 0;
  };
  input->object()->Destroy();
  const auto choosing = Add<Input>();
  const auto card = AddCard(0);
  game.Tap(PlaceOf(card));
  game.Run(1.0);
  EXPECT_EQ(card->myStack(), stacks[0]);
  game.Tap(PlaceOf(stacks[2]));
  EXPECT_EQ(card->myStack(), stacks[2]);
  game.Run(1.0);

  choosing->option = ZORTapToMoveOption::Off;
  game.Tap(PlaceOf(card));
  game.Run(0.3);
  game.Tap(PlaceOf(card));
  EXPECT_EQ(choosing->numDoubleTaps, 1);
  game.Run(0.6);
  game.Tap(PlaceOf(card));
  EXPECT_EQ(choosing->numDoubleTaps, 1);
  EXPECT_EQ(card->myStack(), stacks[2]);
}

}  // namespace
}  // namespace ZOR
