#include "cards/ZORCardStack.h"

#include "CardTable.h"
#include "cards/ZORCardToken.h"

namespace ZOR {

class ZORCardStackTest : public CardTable {
 protected:
  engine::Ref<ZORCardStack> stack = Add<ZORCardStack>("Stack");
  engine::Ref<ZORCardStack> other = Add<ZORCardStack>("Other");
};

TEST_F(ZORCardStackTest, HoldsEachCardOnce) {
  const auto cards = Fill(*stack, 3);
  EXPECT_FALSE(stack->AddAlways(cards[0]));
  EXPECT_FALSE(other->RemoveAlways(cards[0]));
  EXPECT_EQ(stack->cards(), cards);
  EXPECT_EQ(cards[0]->myStack(), stack);
  EXPECT_FALSE(stack->CanAdd({MakeCard(), cards[2]}));
  EXPECT_FALSE(stack->CanRemove({MakeCard(), cards[2]}));
}

TEST_F(ZORCardStackTest, TurnsTheOrderRoundWhenAllCardsGoOver) {
  const auto cards = Fill(*stack, 3);
  ZORCardStack::TransferAllCardsAlways(*stack, *other);
  EXPECT_TRUE(stack->IsEmpty());
  EXPECT_EQ(other->cards(), ZORCardStack::Cards(cards.rbegin(), cards.rend()));
  EXPECT_EQ(cards[0]->myStack(), other);
}

TEST_F(ZORCardStackTest, ShowsOnlyItsTopCards) {
  class TopTwo : public ZORCardStack {
    int32_t MaxCardShadowStackCount() const override { return 2; }
  };
  const auto pile = Add<TopTwo>("Pile");
  const auto seen = [&pile] {
    std::string text;
    for (const auto& card : pile->cards()) text += card->GetVisibility() ? "x" : "-";
    return text;
  };
  Fill(*pile, 5);
  EXPECT_EQ(seen(), "---xx");
  pile->RemoveAlways(pile->GetTopCard());
  EXPECT_EQ(seen(), "--xx");
}

TEST_F(ZORCardStackTest, RemovesDestroyedCards) {
  const auto cards = Fill(*stack, 2);
  cards[1]->object()->Destroy();
  stack->RemoveAllCards();
  EXPECT_TRUE(stack->IsEmpty());
}

TEST_F(ZORCardStackTest, TokensFollowTheirCard) {
  const auto first = MakeCard(), second = MakeCard();
  const auto token = Add<ZORCardToken>("Token");
  token->Attach(first);
  first->SetVisibility(false);
  EXPECT_FALSE(token->object()->isActive());
  token->Attach(second);
  EXPECT_TRUE(token->object()->isActive());
  first->SetVisibility(false);
  EXPECT_TRUE(token->object()->isActive());
  EXPECT_LT(token->transform()->forward().z, 0.0f);  // the token faces the same way as the card's back
  token->Detach();
  EXPECT_FALSE(token->transform()->IsChildOf(second->transform()));
}

}  // namespace ZOR
