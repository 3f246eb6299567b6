#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <iostream>

#include "engine/core/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/Phone.h"
#include "engine/device/Reports.h"
#include "engine/render/Camera.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "events/sagamap/ZOREventsHubSagaMapScreenController.h"
#include "events/travel/ZORTravelEventsManager.h"
#include "goals/ZORGoalsManager.h"
#include "harness/ScreenGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowFairPlayer.h"
#include "quarrow/QuarrowTableauCardStack.h"
#include "services/ads/ZORBannerAd.h"
#include "services/ads/ZORNativeAdsDisplay.h"
#include "ui/game/header/ZORHeaderController.h"
#include "ui/game/toolbar/ZORToolbarController.h"

namespace ZOR {
namespace {

engine::Ref<QuarrowUIManager> UI() {
  return QuarrowUIManager::gameInstance();
}

// The game as most players have it: without ads.
class GameWithoutAds : public AlmostWonGame {
 public:
  explicit GameWithoutAds(const engine::Screen::Device& screen = {}) : AlmostWonGame(Type::Random, screen) {}

  // None shows, and nothing keeps room for one.
  void ExpectNoAd() {
    EXPECT_FALSE(ZORNativeAdsDisplay::displaying());
    for (const auto& strip : engine::Scenes::FindComponents<ZORBannerAd>(engine::Among::Active)) {
      EXPECT_EQ(strip->transform()->localScale().y, 0.0f);
    }
    EXPECT_EQ(UI()->toolBar->GetHeight(), toolbarHeight);
    EXPECT_EQ(UI()->inGameHeader->GetHeight(), headerHeight);
  }

  // With all its moves, as a good player makes them.
  void PlayDeal() {
    int numShuffles = 0;
    for (auto moves = FindSolution(logic()->GetBoard()); !moves.empty() && numShuffles < 3;) {
      for (const QuarrowMove& move : moves) {
        if (move.IsNone()) {
          ++numShuffles;
          logic()->AttemptToPerformMiniShuffle();
          Run(3.0);
          break;
        }
        const auto cell = playfield()->tableaus()[static_cast<size_t>(move.from)];
        Tap(glm::vec2(playfield()->gameCamera()->WorldToScreenPoint(cell->transform()->position())));
        Run(0.6);
        if (logic()->IsDoingWinningSequence()) return;
      }
      moves = FindSolution(logic()->GetBoard());
    }
  }

  const float toolbarHeight = UI()->toolBar->GetHeight();
  const float headerHeight = UI()->inGameHeader->GetHeight();
};

// Longer with the environment variable MINUTES.
TEST(OffersTest, PlayShowsNoAd) {
  const char* minutes = std::getenv("MINUTES");
  GameWithoutAds game;
  const engine::DateTime end = engine::Clock::UtcNow().AddMinutes(minutes ? std::atoi(minutes) : 2);
  int deals = 0;
  while (engine::Clock::UtcNow() < end && !testing::Test::HasFailure()) {
    game.PlayDeal();
    game.ExpectNoAd();
    ++deals;
    // Past everything that comes, by its foremost button.
    for (int steps = 0; steps < 40; ++steps) {
      game.Run(1.5);
      game.ExpectNoAd();
      if (UI()->GetTopDisplayedView()) EXPECT_EQ(ScreenGame::Flaws(), "");
      if (minutes && UI()->GetTopDisplayedView()) game.SavePicture("hour " + std::to_string(deals) + "-" + std::to_string(steps));
      if (!UI()->GetTopDisplayedView() && !game.logic()->IsDoingWinningSequence()) break;
      const auto next = game.Find("Next");
      const auto button = next ? next : game.Find("Button1");
      button ? game.Tap(button) : game.Tap(glm::vec2(engine::Screen::size()) * 0.2f);
    }
    if (!game.logic()->IsGameInProgress()) game.logic()->DealNextGame();
    game.Run(3.0);
  }
  std::cout << deals << " deals" << std::endl;
}

}  // namespace
}  // namespace ZOR
