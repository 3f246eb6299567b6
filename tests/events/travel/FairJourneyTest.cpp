#include "engine/core/Random.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/core/ZOREventsPromptController.h"
#include "events/core/ZOREventsRewardCollectionReward.h"
#include "events/travel/JourneyGame.h"
#include "harness/FreshGame.h"
#include "quarrow/QuarrowFairPlayer.h"
#include "quarrow/QuarrowMoveFinder.h"
#include "quarrow/QuarrowTableauCardStack.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {
namespace {

// Plays a whole journey by taps alone, with its real deals, objectives, barriers and questions.
template <class Journey>
class FairTraveller : public Journey {
 public:
  using Journey::event, Journey::logic, Journey::map, Journey::ui, Journey::Find, Journey::Step, Journey::Tap;

  int wins = 0;
  int retries = 0;
  int barriers = 0;

  // Answers a question, opens the next level or plays a deal. Returns false once the journey is over.
  bool GoOn() {
    if (event().IsEventCompleted()) return false;
    if (!Answer()) {
      if (map()) {
        Tap("Play");
        Wait(1.0);
      } else {
        PlayDeal();
      }
    }
    return true;
  }

 private:
  // Runs long frames, so that the test of a whole journey takes less time.
  void Wait(double seconds) {
    for (double time = 0.0; time < seconds; time += FRAME) Step(FRAME);
  }
  void WaitUntil(const std::function<bool()>& condition) {
    for (double time = 0.0; time < 60.0 && !condition(); time += FRAME) Step(FRAME);
    EXPECT_TRUE(condition());
  }

  bool Answer() {
    if (ui()->IsViewAnimating()) Wait(1.0);
    if (const auto prompt = engine::Scenes::FindComponent<ZOREventsPromptController>()) {
      ++barriers;
      Tap(prompt->currentlyDisplayedElement()->playButton->object());
    } else if (engine::Scenes::FindComponent<ZORMessageBoxController>()) {
      ++retries;
      Tap(Find("Button2") ? "Button2" : "Button1");
    } else {
      return false;
    }
    Wait(2.0);
    return true;
  }

  // Plays until the deal is won, a shuffle has changed the cards, or a screen opens.
  void PlayDeal() {
    const auto isFree = [this] { return logic()->CanCardsBeTouchedRightNow() || ui()->IsViewDisplayed(); };
    WaitUntil(isFree);
    std::vector<QuarrowMove> moves = FindSolution(logic()->GetBoard());
    if (moves.empty()) {  // makes any move until the game says that none is left
      const QuarrowUsefulMoves useful = GetUsefulMovesList(logic()->GetBoard());
      moves.push_back(useful.empty() ? QuarrowMove() : useful[0]);
    }
    for (const QuarrowMove& move : moves) {
      if (ui()->IsViewDisplayed()) return;
      if (move.IsNone()) {
        Tap("Shuffle");
        return Wait(1.0);
      }
      Tap(logic()->GetTableau(QuarrowBoard::Row(move.from), QuarrowBoard::Column(move.from))->object());
      WaitUntil([&] { return isFree() || logic()->IsDoingWinningSequence(); });
    }
    if (!logic()->IsDoingWinningSequence()) return;
    ++wins;
    Wait(1.0);
    Tap(glm::vec2(engine::Screen::size()) * 0.2f);
    WaitUntil([this] { return !logic()->IsDoingWinningSequence() && ui()->IsInputEnabled(); });
    Wait(1.0);
  }

  static constexpr double FRAME = 0.05;
};

template <class Journey>
class FairJourneyTest : public FreshGame {};
using Journeys = testing::Types<JourneyGame, SouvenirGame>;
TYPED_TEST_SUITE(FairJourneyTest, Journeys);

TYPED_TEST(FairJourneyTest, LeadsPastTwoBarriersToTheThirdReward) {
  {
    FairTraveller<TypeParam> game;
    engine::Random::General().Seed(8);
    game.manager().HandleEventSelected();
    while (engine::Clock::time() < 3000.0 && game.GoOn()) {
    }
    EXPECT_TRUE(game.event().IsEventCompleted());
    EXPECT_GE(game.wins, 30) << "and some that missed their objective";
    EXPECT_EQ(game.barriers, 2);
    EXPECT_GT(game.retries, 0);
  }
  TypeParam game;
  EXPECT_TRUE(game.event().IsEventCompleted());
  ZOREventsHubManager::instance()->ShowEventsRewardCollection();
  game.Run(1.0);
  const auto rewards = engine::Scenes::FindComponents<ZOREventsRewardCollectionRewardBase>(engine::Among::Active);
  EXPECT_EQ(rewards.size(), 1u);
  EXPECT_EQ(game.event().rewardsStatus()->GetCurrentRewardStatusValue(), 3);
  game.SavePicture("journey rewards");
}

}  // namespace
}  // namespace ZOR
