#pragma once

#include <vector>

#include "cards/ZORCard.h"
#include "cards/ZORCardStack.h"
#include "cards/ZORDeck.h"
#include "cards/atlas/ZORCardLoaderLogic.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/SceneObject.h"
#include "harness/FreshGame.h"
#include "tween/ZORTweenManager.h"

namespace ZOR {

// A deck whose cards have no pictures.
struct PlainDeck : ZORDeck {
  engine::Ref<ZORCard> CreateCard(ZORCardRank rank, ZORCardSuit suit) override {
    const auto card = engine::SceneObject::Create("Card", transform())->AddComponent<ZORCard>();
    card->Init(rank, suit);
    return card;
  }
};

// Makes cards without pictures for tests of cards and stacks. Nothing is drawn.
class CardTable : public FreshGame {
 protected:
  engine::Ref<ZORCard> MakeCard(ZORCardRank rank = ZORCardRank::Ace, ZORCardSuit suit = ZORCardSuit::Spades) {
    const auto card = Add<ZORCard>("Card");
    card->Init(rank, suit);
    card->SetCardGeometry(
        ZORCardLoaderLogic::CreateDoubleSidedQuad(*card->object(), ZORCardLoaderLogic::Collider::None));
    card->SetShadowGeometry(ZORMeshComponents::AddTo(*engine::SceneObject::Create("Shadow", card->transform())));
    return card;
  }
  // Adds new cards to the stack and returns its cards, from the lowest to the top one.
  std::vector<engine::Ref<ZORCard>> Fill(ZORCardStack& stack, int count) {
    for (int i = 0; i < count; ++i) stack.AddAlways(MakeCard(ZORCardRank{i + 1}));
    return stack.cards();
  }
  void Run(float seconds) { tweens->DoUpdate({seconds, seconds}); }

  engine::Ref<ZORTweenManager> tweens = Add<ZORTweenManager>("Tweens");
};

}  // namespace ZOR
