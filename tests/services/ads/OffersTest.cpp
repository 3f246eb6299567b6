#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <functional>
#include <iostream>
#include <utility>
#include <vector>

#include "engine/core/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/Phone.h"
#include "engine/device/Reports.h"
#include "engine/render/Camera.h"
#include "engine/render/Texture.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/sagamap/ZOREventsHubSagaMapScreenController.h"
#include "events/sagamap/ZORSagaMapBlockerDefinition.h"
#include "events/sagamap/ZORSagaMapEventInstance.h"
#include "events/travel/ZORTravelEventsManager.h"
#include "goals/ZORGoalsManager.h"
#include "harness/ScreenGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowFairPlayer.h"
#include "quarrow/QuarrowMoveFinder.h"
#include "quarrow/QuarrowStatistics.h"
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

// The game without ads, which most players have.
class GameWithoutAds : public AlmostWonGame {
 public:
  explicit GameWithoutAds(const Preparation& prepare = nullptr) : AlmostWonGame(Type::Random, {}, prepare) {}

  // Checks that no ad shows and that no room is kept for one.
  void ExpectNoAd() {
    EXPECT_FALSE(ZORNativeAdsDisplay::displaying());
    for (const auto& strip : engine::Scenes::FindComponents<ZORBannerAd>(engine::Among::Active)) {
      EXPECT_EQ(strip->transform()->localScale().y, 0.0f);
    }
    EXPECT_FLOAT_EQ(UI()->toolBar->GetHeight(), toolbarHeight);
    EXPECT_FLOAT_EQ(UI()->inGameHeader->GetHeight(), headerHeight);
  }

  // Plays the deal like a good player. Returns whether it was won, since not every deal can be.
  bool PlayDeal() {
    bool isShuffled = false;
    while (true) {
      const QuarrowBoard board = logic()->GetBoard();
      if (board.HasGameBeenWon()) return RunUntil([this] { return logic()->IsDoingWinningSequence(); });
      const auto solution = FindSolution(board);
      const auto useful = GetUsefulMovesList(board);
      const QuarrowMove move = !solution.empty() ? solution.front() : useful.empty() ? QuarrowMove() : useful[0];
      if (!move.IsNone()) {
        const auto cell = playfield()->tableaus()[static_cast<size_t>(move.from)];
        Tap(glm::vec2(playfield()->gameCamera()->WorldToScreenPoint(cell->transform()->position())));
        Run(1.0);
      } else if (std::exchange(isShuffled, true)) {
        return false;
      } else {
        logic()->AttemptToPerformMiniShuffle();
        Run(3.0);
      }
    }
  }

  const float toolbarHeight = UI()->toolBar->GetHeight();
  const float headerHeight = UI()->inGameHeader->GetHeight();
};

// The environment variable MINUTES makes the test longer.
TEST(OffersTest, PlayShowsNoAd) {
  const char* minutes = std::getenv("MINUTES");
  GameWithoutAds game;
  const engine::DateTime end = engine::Clock::UtcNow().AddMinutes(minutes ? std::atoi(minutes) : 2);
  int deals = 0, wins = 0;
  while (engine::Clock::UtcNow() < end && !testing::Test::HasFailure()) {
    const bool isWon = game.PlayDeal();
    game.ExpectNoAd();
    wins += isWon;
    ++deals;
    if (!isWon) {
      game.Tap("Play");
      game.Run(1.0);
      game.Tap("RandomDeal");
    }
    // Taps through everything that follows the deal.
    int steps = 0;
    for (; steps < 40 && (UI()->GetTopDisplayedView() || game.logic()->IsDoingWinningSequence()); ++steps) {
      game.Run(1.5);
      game.ExpectNoAd();
      if (minutes && UI()->GetTopDisplayedView()) {
        game.SavePicture("hour " + std::to_string(deals) + "-" + std::to_string(steps));
      }
      const char* ways[] = {"Next", "Done", "Continue", "Button1", "Close"};
      const auto way =
          std::find_if(std::begin(ways), std::end(ways), [](const char* name) { return Game::Find(name); });
      way != std::end(ways) ? game.Tap(*way) : game.Tap(glm::vec2(engine::Screen::size()) * 0.2f);
    }
    EXPECT_LT(steps, 40) << "no way on after deal " << deals;
    if (!game.logic()->IsGameInProgress()) game.logic()->DealNextGame();
    game.Run(3.0);
  }
  std::cout << deals << " deals, " << wins << " won" << std::endl;
}

// A barrier on a journey's map stays for twelve hours, or until an offer opens it.
TEST(OffersTest, ABarrierOpensAtOnce) {
  GameWithoutAds game([] { engine::Clock::Hold(engine::DateTime(2026, 3, 4, 12)); });
  ZORGoalsManager::instance()->SetGoalAnimationsEnabled(false);
  ZORTravelEventsManager& journeys = *ZORTravelEventsManager::instance();
  const auto journey = journeys.activeEvent();
  journey->SetEventProgress(11);
  journeys.DealNextEventGame();
  game.Deal(AlmostWonGame::DEAL, ZORDealBaseType::TravelEvent);
  ASSERT_TRUE(game.RunUntil([] { return !UI()->inGameHeader->IsObjectiveHeaderAnimationPlaying(); }));
  game.Run(0.5);
  game.Win();
  game.Run(1.0);
  game.Tap(glm::vec2(engine::Screen::size()) * 0.2f);
  const auto isMapOpen = [] {
    return engine::Scenes::FindComponent<ZOREventsHubSagaMapScreenController>() && UI()->IsInputEnabled();
  };
  ASSERT_TRUE(game.RunUntil(isMapOpen, 30.0));
  game.Run(2.0);
  EXPECT_TRUE(journey->blockerDefinition().IsLevelBlocked(13));
  game.SavePicture("offer of a barrier");
  game.Tap("Play");
  EXPECT_TRUE(game.RunUntil([&] {
    engine::Phone::Settle();
    return !journey->blockerDefinition().IsLevelBlocked(13) && UI()->IsInputEnabled();
  }));
  EXPECT_EQ(engine::Reports::Sent("TreasureData", "RVRewarded").size(), 1u);
  game.SavePicture("offer of a barrier paid");
  game.Run(1.0);
  game.Tap("Play");
  game.Run(3.0);
  EXPECT_TRUE(game.logic()->IsGameInProgress());
}

// A tap on any button of these screens changes what the player sees, or leads out of the game.
TEST(OffersTest, EveryButtonDoesSomething) {
  GameWithoutAds game;
  const struct {
    const char* name;
    std::function<void()> open;
  } places[] = {
      {"table", [] {}},
      {"results",
       [&game] {
         game.BeginAt(9'000);  // far from a new level, whose screen would come first
         game.Deal(AlmostWonGame::DEAL, ZORDealBaseType::Random);
         game.Win();
         for (int i = 0; i < 20 && !UI()->IsResultsUIShowing(); ++i) {
           game.Run(1.0);
           // Closes the screen that shows a reached goal.
           game.Find("Done") ? game.Tap("Done") : game.Tap(glm::vec2(engine::Screen::size()) * 0.2f);
         }
         game.Run(1.0);
       }},
      {"play menu", [] { UI()->ShowPlayMenu(); }},
      {"settings", [] { UI()->ShowSettingsMenu(); }},
      {"statistics", [] { UI()->ShowStatisticsMenu(); }},
      {"daily challenges", [] { UI()->ShowDailyChallengesUI(); }},
      {"trophies", [] { UI()->ShowTrophyRoom(); }},
      {"goals", [] { UI()->ShowGoalsUI(nullptr, false); }},
      {"events", [] { ZOREventsHubManager::instance()->ShowEventsHub(); }},
      {"rewards", [] { ZOREventsHubManager::instance()->ShowEventsRewardCollection(); }},
  };
  const auto wait = [&game] {
    for (int steps = 0; steps < 5; ++steps) game.Step(0.2);  // long frames make the test faster
  };
  const auto openAgain = [&game, wait](const std::function<void()>& open) {
    UI()->DismissAllViewsImmediately();
    if (!game.logic()->IsGameInProgress()) game.Deal(AlmostWonGame::DEAL, ZORDealBaseType::Random);
    game.Run(0.1);
    open();
    wait();
  };
  const auto pixels = [&game] {
    const auto seen = game.Picture()->pixels();
    return std::vector<uint8_t>(seen.begin(), seen.end());
  };
  for (const auto& place : places) {
    for (size_t number = 0;; ++number) {
      openAgain(place.open);
      std::vector<engine::Ref<engine::Button>> buttons;
      const auto view = UI()->GetTopDisplayedView();
      for (const auto& button : engine::Scenes::FindComponents<engine::Button>(engine::Among::Active)) {
        const auto owner = button->GetComponentInParent<ZAVIUIView>();
        const glm::vec2 spot = Game::PlaceOf(button->object());
        const bool isOnScreen = engine::Screen::safeArea().Contains(spot);
        if (button->enabled() && button->IsInteractable() && isOnScreen && (!view || owner == view))
          buttons.push_back(button);
      }
      if (number >= buttons.size()) break;
      const std::string name = std::string(place.name) + ": " + buttons[number]->object()->name();
      const size_t links = engine::Device::openedLinks().size();
      const auto before = pixels();
      game.Tap(buttons[number]->object());
      game.Run(0.5);
      EXPECT_TRUE(pixels() != before || engine::Device::openedLinks().size() > links) << name;
    }
  }
}

}  // namespace
}  // namespace ZOR
