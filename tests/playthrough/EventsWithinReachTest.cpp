#include <algorithm>
#include <array>
#include <iomanip>
#include <iostream>
#include <map>
#include <string>

#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/holiday/braintraining/ZORBrainTrainingEventInstance.h"
#include "events/holiday/braintraining/ZORBrainTrainingEventsManager.h"
#include "events/jigsaw/ZORJigsawEventInstance.h"
#include "events/jigsaw/ZORJigsawEventsManager.h"
#include "events/royalgarden/SensibleGardener.h"
#include "events/royalgarden/ZORRoyalGardenDefinition.h"
#include "events/royalgarden/ZORRoyalGardenEventsManager.h"
#include "events/sagamap/ZORSagaMapEventManagerBase.h"
#include "foundation/ZORDateTime.h"
#include "goals/ZORObjectiveGoal.h"
#include "goals/statistics/ZORGoalStatsOfPlay.h"
#include "goals/statistics/ZORGoalStatsOfWins.h"
#include "harness/Game.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowFairPlayer.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowGoalStatsOfBoard.h"
#include "quarrow/QuarrowUIManager.h"

namespace ZOR {
namespace {

// Plays every event for some weeks, day by day and by its own rules, but without a table: the fair player with real
// deals, what they ask for, barriers and gardens. He wins so often each evening in each event, however often he loses
// before, and waits where a barrier stands.
class Season {
 public:
  // How many badges each event brought, by its kind.
  std::map<std::string, std::vector<int32_t>> badges;
  std::map<std::string, std::pair<int32_t, int32_t>> played;  // deals, and those that were won

  Season(int32_t weeks, int32_t winsADay) {
    const engine::DateTime first(2026, 3, 1, 19);
    Game game("scenes/Main", {}, [first] { engine::Clock::Hold(first); });
    game.RunUntil([] { return QuarrowGameManager::AsGM()->isInitialized(); });
    std::map<std::pair<std::string, int64_t>, int32_t> badgesOfEvents;
    for (int32_t day = 0; day < weeks * 7; day++) {
      engine::Clock::Hold(first.AddDays(day));
      game.Step(1.1);
      game.Step(1.1);
      QuarrowUIManager::gameInstance()->DismissAllViewsImmediately();
      for (const auto& manager : ZOREventsHubManager::instance()->eventManagers()) {
        const auto event = manager->activeEvent();
        if (!event || event->GetEventStartTime() < first) continue;  // the first one had begun before
        counts = &played[manager->EVENTS_TYPE_PREFIX()];
        for (int32_t win = 0; win < winsADay && !event->IsEventCompleted() && Win(*manager); win++) counts->second++;
        badgesOfEvents[{manager->EVENTS_TYPE_PREFIX(), event->GetEventStartTime().ticks()}] =
            event->rewardsStatus()->GetCurrentRewardStatusValue();
        if (event->GetEventEndTime() > first.AddDays(weeks * 7)) {  // the last one isn't over yet
          badgesOfEvents.erase({manager->EVENTS_TYPE_PREFIX(), event->GetEventStartTime().ticks()});
        }
      }
    }
    for (const auto& [event, number] : badgesOfEvents) badges[event.first].push_back(number);
  }

 private:
  // False when there is nothing left to win today.
  bool Win(ZOREventManagerBase& manager) {
    if (auto* const map = dynamic_cast<ZORSagaMapEventManagerBase*>(&manager)) return WinLevel(*map);
    if (auto* const training = dynamic_cast<ZORBrainTrainingEventsManager*>(&manager)) return Train(*training);
    while (!Play(QuarrowDeal::CreateRandomDeal()->GetBoard()).HasGameBeenWon()) {
    }
    dynamic_cast<ZORSupplyEventManagerBase&>(manager).OnDealComplete();
    if (auto* const garden = dynamic_cast<ZORRoyalGardenEventsManager*>(&manager)) Water(*garden);
    if (auto* const jigsaw = dynamic_cast<ZORJigsawEventsManager*>(&manager)) {
      jigsaw->AwardExtraPieces(
          jigsaw->activeEvent()->shouldReceiveExtraPiecesAfterReset ? jigsaw->GetNumExtraPiecesToAward() : 0);
      jigsaw->activeEvent()->PlaceAllPieces();
    }
    return true;
  }

  QuarrowBoard Play(const QuarrowBoard& deal) {
    counts->first++;
    return PlayOnce(deal, QuarrowShuffles::One, random, moves);
  }

  bool WinLevel(ZORSagaMapEventManagerBase& manager) {
    const auto event = manager.activeEvent();
    const ZORSagaMapBlockerDefinition& barrier = event->blockerDefinition();
    const bool isBlocked = barrier.IsLevelBlocked(event->highestUnlockedLevel());
    if (isBlocked && barrier.blockerUnblockTime() > ZORDateTime::Now()) return false;
    manager.AssignNextDealObjective();
    event->MarkEventAttempted();
    auto objective = manager.currentDealObjective();
    for (int32_t tries = 1; !MeetOnce(*objective, manager.GetEventDealType()); tries++) {
      if (tries % 2 == 0) objective = (manager.*&Alternatives::GetAlternativeDealObjective)();
    }
    manager.currentDealObjective()->backingGoal()->currentGoalState(ZORGoal::GoalState::Achieved);
    manager.OnDealComplete();
    return true;
  }

  // Who misses an objective twice gets another one.
  struct Alternatives : ZORObjectiveEventManagerBase {
    using ZORObjectiveEventManagerBase::GetAlternativeDealObjective;
  };

  // He takes no hints and no move back.
  bool MeetOnce(const ZORDealObjectiveBase& objective, ZORDealBaseType type) {
    constexpr float SECONDS_A_MOVE = 4.5f;
    const auto deal = QuarrowDeal::CreateDealWithIndex(objective.dealNumber() - 1, type, false);
    const QuarrowBoard end = Play(deal->GetBoard());
    const auto count = static_cast<int32_t>(moves.size());
    return std::ranges::all_of(objective.backingGoal()->stats, [&](const auto& stat) {
      int32_t value = 0;
      if (dynamic_cast<const ZORGoalStatWinCount*>(stat.get())) value = end.HasGameBeenWon() ? 1 : 0;
      if (dynamic_cast<const ZORGoalStatMoves*>(stat.get())) value = count;
      if (dynamic_cast<const ZORGoalStatTime*>(stat.get())) value = static_cast<int32_t>(count * SECONDS_A_MOVE);
      if (dynamic_cast<const QuarrowGoalStatShuffle*>(stat.get())) {
        value = static_cast<int32_t>(std::ranges::count_if(moves, &QuarrowMove::IsNone));
      }
      stat->SetProgressCurrentValue(value);
      return stat->IsAchieved();
    });
  }

  // A memory game takes as long as a deal, so it is as good as a win.
  bool Train(ZORBrainTrainingEventsManager& manager) {
    using Side = ZORBrainTrainingEventInstance::Side;
    constexpr int32_t PAIRS = 12;
    if (manager.activeEvent()->HasCollectedAllPoints(Side::CardGame)) {
      for (int32_t pair = 0; pair < PAIRS; pair++) manager.AttemptToAwardMiniGamePoints(1);
      return true;
    }
    for (bool isWon = false; !isWon;) {
      const QuarrowBoard end = Play(QuarrowDeal::CreateRandomDeal()->GetBoard());
      for (int32_t row = 0; row < end.GetNumSuitsComplete(); row++) manager.AttemptToAwardCardPoint();
      isWon = end.HasGameBeenWon();
    }
    return true;
  }

  static void Water(ZORRoyalGardenEventsManager& manager) {
    const auto event = manager.activeEvent();
    while (!event->completedAllTiers()) {
      manager.PrepareToShow();
      auto& garden = event->gardenGameData();
      while (!garden.AreAllPiecesRevealed() && event->SpendWateringCan()) {
        WaterSensibly(garden, manager.royalGardenDefinition().shapes());
      }
      if (!garden.AreAllPiecesRevealed()) return;
      event->CompleteGarden();
    }
  }

  engine::Random random{7};
  std::vector<QuarrowMove> moves;
  std::pair<int32_t, int32_t>* counts = nullptr;
};

const std::map<std::string, int32_t> BADGES = {{"PuzzleEvents", 3},         {"BrainTrainingEvents", 4},
                                               {"RoyalGardensEvents", 3},   {"TravelEvents", 3},
                                               {"TravelSouvenirEvents", 3}, {"HolidayEvents", 5}};

TEST(EventsWithinReachTest, TwoWinsADayBringTheFirstBadgeAndSixTheLast) {
  constexpr int32_t WEEKS = 4;
  const Season calm(WEEKS, 2), keen(WEEKS, 6);
  for (const auto& [kind, last] : BADGES) {
    ASSERT_GE(std::ssize(calm.badges.at(kind)), WEEKS - 1) << kind;
    EXPECT_GE(std::ranges::min(calm.badges.at(kind)), 1) << kind;
    EXPECT_EQ(std::ranges::min(keen.badges.at(kind)), last) << kind;
  }
}

// For whoever changes what badges take, or how long events last: ./check EventsWithinReach
TEST(EventsWithinReachTest, DISABLED_TellHowManyWinsADayEachBadgeTakes) {
  constexpr int32_t MOST = 12;
  std::map<std::string, std::array<int32_t, 5>> needed;  // 0 when even the most are too few
  std::map<std::string, std::pair<int32_t, int32_t>> played;
  for (int32_t wins = MOST; wins > 0; wins--) {
    const Season season(13, wins);
    for (const auto& [kind, last] : BADGES) {
      for (int32_t badge = 1; badge <= std::min(last, std::ranges::min(season.badges.at(kind))); badge++) {
        needed[kind][badge - 1] = wins;
      }
    }
    played = season.played;
  }
  std::cout << std::left << std::setw(24) << "Wins a day for badge"
            << "1   2   3   4   5   deals for a win\n";
  for (const auto& [kind, last] : BADGES) {
    std::cout << std::setw(24) << kind;
    for (int32_t badge = 0; badge < 5; badge++) {
      const int32_t wins = needed[kind][badge];
      std::cout << std::setw(4) << (badge >= last ? "" : wins == 0 ? ">" + std::to_string(MOST) : std::to_string(wins));
    }
    std::cout << std::fixed << std::setprecision(1) << static_cast<double>(played[kind].first) / played[kind].second
              << '\n';
  }
}

}  // namespace
}  // namespace ZOR
