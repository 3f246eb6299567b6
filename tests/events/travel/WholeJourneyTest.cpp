#include <cstdlib>
#include <optional>

#include "engine/core/Random.h"
#include "events/core/TestEvents.h"
#include "events/core/ZOREventDealObjective.h"
#include "events/core/ZOREventsRewardCollectionData.h"
#include "events/sagamap/ZORSagaMapBlockerDefinition.h"
#include "events/travel/JourneyGame.h"
#include "events/travel/ZORTravelEventsManager.h"
#include "events/travel/ZORTravelSouvenirEventsManager.h"
#include "quarrow/QuarrowMiniShuffle.h"
#include "quarrow/QuarrowMoveFinder.h"
#include "ui/framework/popups/ZORMessageBoxController.h"

namespace ZOR {
namespace {

constexpr int32_t MOVES = 102, WITHOUT_SHUFFLE = 108;  // goals that decide how a deal is to be played

// Somebody who plays a whole journey by the rules: what a level asks for, badges and barriers included.
template <class Manager>
class Traveller : public JourneyGame<Manager> {
 public:
  using Game = JourneyGame<Manager>;
  using Game::event, Game::logic, Game::manager, Game::Run;
  using Game::Game;

  void PlayLevel() {
    ASSERT_TRUE(this->RunUntil([this] { return logic()->CanCardsBeTouchedRightNow(); }, 20.0))
        << event().highestUnlockedLevel();
    const auto way = FindWay();
    ASSERT_TRUE(way) << "level " << event().highestUnlockedLevel();
    for (const QuarrowMove& move : *way) {
      if (move.IsNone()) {
        logic()->PerformMiniShuffle();
        Run(4.0);
      } else {
        logic()->HandleMoveMade({.fromStackIdx = move.from, .toStackIdx = move.to, .numCards = 1});
        Run(0.25);
      }
    }
    EXPECT_TRUE(logic()->HasGameBeenWon());
    EXPECT_TRUE(this->RunUntil([this] { return logic()->IsDoingWinningSequence(); }));
    this->PassVictory();
    this->Settle();
  }
  // By the button of the map, once more if the scrapbook lies over it.
  void GoOn() {
    const int32_t level = event().highestUnlockedLevel();
    for (int taps = 0; taps < 2 && !logic()->IsGameInProgress(); taps++) {
      ASSERT_TRUE(this->map()) << level;
      this->Tap("Play");
      Run(1.0);
      this->Settle();
    }
    EXPECT_TRUE(manager().IsPlayingEventDeal() && logic()->IsGameInProgress()) << level;
  }

 private:
  bool IsMet(const std::vector<QuarrowMove>& way) const {
    const auto& objective = dynamic_cast<const ZOREventDealObjective&>(*manager().currentDealObjective());
    if (objective.goalId() == MOVES) return static_cast<int32_t>(way.size()) <= objective.statValue();
    return objective.goalId() != WITHOUT_SHUFFLE || std::ranges::none_of(way, &QuarrowMove::IsNone);
  }
  std::optional<std::vector<QuarrowMove>> FindWay() {
    engine::Random random(1);
    const QuarrowBoard dealt = logic()->GetBoard();
    for (int tries = 0; tries < 50'000; tries++) {
      QuarrowBoard board = dealt;
      std::vector<QuarrowMove> way;
      bool canShuffle = true;
      while (!board.HasGameBeenWon()) {
        const QuarrowUsefulMoves moves = GetUsefulMovesList(board);
        if (moves.empty() && !canShuffle) break;
        way.push_back(moves.empty() ? QuarrowMove() : moves[random.Next(0, moves.size())]);
        if (!moves.empty()) {
          board.Move(way.back());
        } else {
          canShuffle = false;
          PerformMiniShuffle(board, dealt);
        }
      }
      if (board.HasGameBeenWon() && IsMet(way)) return way;
    }
    return std::nullopt;
  }
};

// From the hub to the third badge: two barriers, one of which opens by itself, and a level that is won only at the
// third attempt. In the everyday check just the levels where something happens, with WHOLE_JOURNEY all of them.
template <class Manager>
void PlayToTheEnd(engine::DateTime now) {
  constexpr int32_t MISSED = 5, BEFORE_BARRIER = 12, BEFORE_LAST_BARRIER = 24, LAST = 30;
  const bool isWhole = std::getenv("WHOLE_JOURNEY");
  {
    Traveller<Manager> game(now, {.width = 540, .height = 960});
    const auto next = [&](int32_t level) {
      if (!isWhole) game.event().SetEventProgress(level - 1);
    };
    next(MISSED);
    game.manager().HandleEventSelected();
    game.Run(1.0);
    game.Settle();
    while (!game.event().IsEventCompleted()) {
      const int32_t level = game.event().highestUnlockedLevel();
      SCOPED_TRACE(level);
      if (level == MISSED) {
        const auto missed = engine::Make<TestMovesStat>();
        missed->isMissed = true;
        game.manager().currentDealObjective()->backingGoal()->stats.push_back(missed);
        for (const bool willEase : {false, true}) {
          EXPECT_EQ(game.manager().WillNextDealEase(), willEase);
          game.PlayLevel();
          EXPECT_EQ(game.event().highestUnlockedLevel(), level);
          EXPECT_TRUE(engine::Scenes::FindComponent<ZORMessageBoxController>());
          game.Tap("Button1");
          game.Run(2.0);
        }
      }
      game.PlayLevel();
      if (testing::Test::HasFatalFailure()) return;
      ASSERT_EQ(game.event().highestUnlockedLevel(), level + 1);
      if (level == LAST) break;
      if (level == BEFORE_BARRIER || level == BEFORE_LAST_BARRIER) {
        EXPECT_TRUE(game.event().blockerDefinition().IsLevelBlocked(level + 1));
        game.SavePicture("barrier");
      }
      if (level == BEFORE_BARRIER) engine::Clock::Hold(engine::Clock::UtcNow().AddHours(12.1));
      if (level == MISSED) next(BEFORE_BARRIER);
      if (level == BEFORE_BARRIER + 1) next(BEFORE_LAST_BARRIER);
      if (level == BEFORE_LAST_BARRIER + 1) next(LAST);
      game.GoOn();
      if (testing::Test::HasFatalFailure()) return;
    }
  }
  Traveller<Manager> game(now.AddDays(1), {.width = 540, .height = 960});
  std::vector<ZOREventsRewardCollectionData> rewards;
  game.manager().AddRewardCollectionData(rewards);
  ASSERT_EQ(rewards.size(), 1u);
  EXPECT_EQ(rewards[0].rewardsStatus->GetCurrentRewardStatusValue(), 3);
}

class WholeJourneyTest : public FreshGame {};

TEST_F(WholeJourneyTest, LeadsToTheThirdBadge) {
  PlayToTheEnd<ZORTravelEventsManager>(engine::DateTime(2026, 3, 3, 12));
}

TEST_F(WholeJourneyTest, LeadsToTheThirdSouvenir) {
  PlayToTheEnd<ZORTravelSouvenirEventsManager>(engine::DateTime(2026, 3, 6, 12));
}

}  // namespace
}  // namespace ZOR
