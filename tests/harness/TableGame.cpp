#include "harness/TableGame.h"

#include <gtest/gtest.h>

#include "cards/ZORDealAsset.h"
#include "cards/ZORDeck.h"
#include "engine/core/Text.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowUIManager.h"

namespace ZOR {

TableGame::TableGame(std::string_view deal, const engine::Screen::Device& screen) : Game("scenes/Main", screen) {
  EXPECT_TRUE(RunUntil([] { return QuarrowGameManager::AsGM()->isInitialized(); }));
  Deal(deal);
}

engine::Ref<QuarrowGameLogic> TableGame::logic() const {
  return QuarrowGameManager::AsGM()->gameLogic;
}

engine::Ref<ZORCard> TableGame::Card(std::string_view name) const {
  for (const engine::Ref<ZORCard>& card : playfield()->deck()->myCards()) {
    if (card->ToSimpleString() == name) return card;
  }
  return nullptr;
}

void TableGame::Deal(std::string_view deal) {
  const std::string order = engine::ReplaceAll(deal, "--", "7S");
  logic()->DealGame(QuarrowDeal::CreateTutorialDeal(ZORDealAsset::GetEncodedStringForDeal(order), {}), false);
  Step();
  EXPECT_TRUE(RunUntil([this] { return logic()->gameState() == ZORGameLogic::State::Normal; }));
  Run(0.5);
  QuarrowUIManager::gameInstance()->DismissAllViewsImmediately();  // new players are shown how to play
  Run(0.3);
}

void TableGame::Look(int32_t face, int32_t back, int32_t background, int32_t spots) {
  logic()->ChangeCardVisuals(looks().GetCardFaceForId(face), looks().GetCardBackForId(back), false);
  logic()->ChangeBackground(looks().GetBackgroundForId(background));
  logic()->ChangeCardSpotBackground(looks().GetCardSpotBackgroundForId(spots));
  Step();
}

void TableGame::Resize(const engine::Screen::Device& screen) {
  engine::Screen::Simulate(screen);
  Run(0.1);
}

}  // namespace ZOR
