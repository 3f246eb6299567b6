#include "harness/TableGame.h"

#include <gtest/gtest.h>

#include "cards/ZORDealAsset.h"
#include "cards/ZORDeck.h"
#include "daily/streak/ZORDailyStreakManager.h"
#include "engine/assets/Assets.h"
#include "engine/core/Text.h"
#include "engine/device/Notifications.h"
#include "engine/ui/PointerSystem.h"
#include "foundation/ZORPlatformStrings.h"
#include "goals/ZORGoalsManager.h"
#include "goals/progression/ZORProgressionManager.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowUIManager.h"
#include "winning/ZORWinningAnimations.h"

namespace ZOR {

TableGame::TableGame(std::string_view deal, const engine::Screen::Device& screen, Type type, const Preparation& prepare,
                     const std::string& scene)
    : Game(scene, screen, prepare) {
  // The settings only show a row when its address is known.
  for (const auto& [file, address] : {std::pair{"SupportAddress", "help@kestrine.example"},
                                      {"MoreGamesAddress", "https://store.kestrine.example/games"},
                                      {"LikeUsAddress", "https://social.kestrine.example/"},
                                      {"LegalPages", "https://legal.kestrine.example"}}) {
    engine::Assets::Load<ZORPlatformStrings>(std::string("settings/") + file)->values[0].productionValue = address;
  }
  EXPECT_TRUE(RunUntil([] { return QuarrowGameManager::AsGM()->isInitialized(); }));
  Deal(deal, type);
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

void TableGame::Deal(std::string_view cards, Type type) {
  const auto deal = engine::Make<QuarrowDeal>(type);
  deal->LoadEncodedDealOrder(ZORDealAsset::GetEncodedStringForDeal(engine::ReplaceAll(cards, "--", "7S")));
  logic()->DealGame(deal, false);
  Step();
  EXPECT_TRUE(RunUntil([this] { return logic()->gameState() == ZORGameLogic::State::Normal; }));
  Run(0.5);
  QuarrowUIManager::gameInstance()->DismissAllViewsImmediately();  // closes the tutorial that opens for new players
  // Switching goal animations off removes the notice of today's goals.
  for (const bool isOn : {false, true}) ZORGoalsManager::instance()->SetGoalAnimationsEnabled(isOn);
  Run(0.3);
}

void TableGame::WinDealInPlay() {
  EXPECT_TRUE(RunUntil([this] { return logic()->gameState() == ZORGameLogic::State::Normal; }));
  const std::shared_ptr<QuarrowDeal> deal = logic()->currDeal();
  deal->FindSolutionIfNeeded();
  for (const ZORMoveData& move : deal->GetSolutionMoves()) {
    if (move.numCards > 0) {
      logic()->HandleMoveMade(move);
    } else {
      logic()->PerformMiniShuffle();
      EXPECT_TRUE(RunUntil([this] { return !logic()->IsMiniShuffleAnimating(); }));
    }
  }
  EXPECT_TRUE(RunUntil([this] { return logic()->IsDoingWinningSequence(); }));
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

AlmostWonGame::AlmostWonGame(Type type, const engine::Screen::Device& screen, const Preparation& prepare,
                             const std::string& scene)
    : TableGame(DEAL, screen, type, prepare, scene) {
  BeginAt(9'000);
  Celebrate("Triangle");
  engine::Notifications::permission(engine::NotificationPermission::Allowed);
  const auto streak = ZORDailyStreakManager::instance();
  streak->LogDailyWinStreak(ZORDateTime::Now(), false, false);
  streak->SetLastSeenWinAnimationsDay(ZORDateTime::Now());
}

void AlmostWonGame::BeginAt(uint32_t experience) {
  const auto progression = ZORProgressionManager::instance();
  progression->ResetPlayerAccountData();
  progression->AddExpToPlayer(experience, false, false);
}

void AlmostWonGame::Celebrate(std::string_view animation) {
  logic()->winningAnimations->ClearCachedAnimation();
  for (const auto& each : logic()->winningAnimations->weightedWinningAnimations()) {
    each->weight(each->animationName() == animation ? 1 : 0);
  }
}

void AlmostWonGame::Win() {
  RunUntil([] { return !engine::PointerSystem::current()->IsFirstMoment(); }, 0.5);
  Tap(Card("6D")->object());
  EXPECT_TRUE(RunUntil([this] { return logic()->IsDoingWinningSequence(); }));
}

void AlmostWonGame::WinToResults() {
  Win();
  Run(1.0);
  const auto ui = QuarrowUIManager::gameInstance();
  if (!ui->IsResultsUIShowing()) Tap(glm::vec2(engine::Screen::size()) * 0.2f);
  EXPECT_TRUE(RunUntil([&] { return ui->IsResultsUIShowing() && !ui->IsViewAnimating(); }));
}

}  // namespace ZOR
