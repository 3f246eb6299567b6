#include "harness/TableGame.h"

#include <gtest/gtest.h>

#include "cards/ZORCard.h"
#include "cards/ZORDealAsset.h"
#include "cards/ZORDeck.h"
#include "engine/assets/Assets.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowTableauCardStack.h"

namespace ZOR {

TableGame::TableGame(std::string_view deal, const engine::Screen::Device& screen)
    : Game("scenes/Main", screen), looks(engine::Assets::Load<ZORCustomizationOptions>("cards/Looks")) {
  const auto app = QuarrowGameManager::AsGM();
  app->gameLogic->object()->Destroy();
  EXPECT_TRUE(RunUntil([&] { return app->isInitialized(); }, 5.0));
  const auto table = playfield();
  table->DoFirstUpdate();
  table->UpdateCameraOrthographicSize();
  _face = ZAVUIManagerBase::isTablet() ? 8 : 7;
  app->cardLoader->Init(table->GetCardSizePixelsForOrientation(ZORLayoutOrientations::Portrait),
                        table->GetCardSizePixelsForOrientation(ZORLayoutOrientations::Landscape));
  app->cardLoader->onCardAtlasChanged += {table, [this] {
                                            if (!playfield()->deck()->myCards().empty())
                                              playfield()->RebuildDeckVisuals(*art().face, *art().back, *art().shadow);
                                          }};
  app->cardLoader->LoadForLayout(ZAVUIManagerBase::currentLayout().orientation, art());
  constexpr ZORCardSuit kSuits[] = {ZORCardSuit::Spades, ZORCardSuit::Diamonds, ZORCardSuit::Clubs,
                                    ZORCardSuit::Hearts};
  table->InitializeDeck(app->cardLoader, kSuits, ZORCard::allRanks);
  table->RebuildDeckVisuals(*art().face, *art().back, *art().shadow);
  table->ChangeBackground(looks->GetBackgroundForIdOrDefault(0));
  table->ChangeCardSpotBackground(looks->GetCardSpotBackgroundForIdOrDefault(0));
  table->UpdatePlayfield();
  table->ChangeLayout(1);
  Deal(deal);
}

ZORCardArt TableGame::art() const {
  return {looks->GetCardFaceForIdOrDefault(_face), looks->GetCardBackForIdOrDefault(_back),
          engine::Ref<ZORCardShadowDefinition>(looks->GetShadowDefinitions().front())};
}

engine::Ref<QuarrowPlayfield> TableGame::playfield() const {
  return engine::Scenes::FindComponent<QuarrowPlayfield>();
}

engine::Ref<ZORCard> TableGame::Card(std::string_view name) const {
  for (const auto& card : playfield()->deck()->myCards()) {
    if (card->ToSimpleString() == name) return card;
  }
  return nullptr;
}

void TableGame::Deal(std::string_view deal) {
  const auto dealt = engine::Make<QuarrowDeal>(ZORDealBase::Type::Random);
  dealt->LoadEncodedDealOrder(ZORDealAsset::GetEncodedStringForDeal(deal));
  playfield()->ClearAllStacks();
  playfield()->AddDealCardsToStacks(*dealt);
  playfield()->PositionAllCards();
  Step();
}

void TableGame::Look(int32_t face, int32_t back, int32_t background, int32_t spots) {
  _face = face;
  _back = back;
  QuarrowGameManager::AsGM()->cardLoader->Configure(art());
  playfield()->ChangeBackground(looks->GetBackgroundForIdOrDefault(background));
  playfield()->ChangeCardSpotBackground(looks->GetCardSpotBackgroundForIdOrDefault(spots));
  Step();
}

void TableGame::Resize(const engine::Screen::Device& screen) {
  engine::Screen::Simulate(screen);
  Step();
  Step();
  playfield()->UpdatePlayfield();
  playfield()->PositionAllCards();
  QuarrowGameManager::AsGM()->cardLoader->LoadForLayout(ZAVUIManagerBase::currentLayout().orientation, art());
  Step();
}

void TableGame::ShadeLockedCards() {
  for (const auto& cell : playfield()->tableaus()) {
    if (cell->IsLocked(QuarrowLoneAces::Locked)) cell->GetTopCard()->SetVertexColor({0.5f, 0.5f, 0.5f, 1.0f});
  }
  Step();
}

}  // namespace ZOR
