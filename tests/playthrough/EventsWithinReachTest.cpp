#include <algorithm>
#include <array>
#include <iomanip>
#include <iostream>
#include <map>
#include <string>

#include "engine/core/Clock.h"
#include "events/core/ZOREventsHubManager.h"
#include "harness/Game.h"
#include "playthrough/FairEventPlayer.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowUIManager.h"

namespace ZOR {
namespace {

// Plays all events for some weeks. Each of them gets the same number of wins every evening.
class Season {
 public:
  // The badges that each event has brought, by the kind of event.
  std::map<std::string, std::vector<int32_t>> badges;
  std::map<std::string, std::pair<int32_t, int32_t>> played;  // the numbers of deals and of wins, by the kind of event

  Season(int32_t weeks, int32_t winsADay) {
    const engine::DateTime first(2026, 3, 1, 19), last = first.AddDays(weeks * 7);
    Game game("scenes/Main", {}, [first] { engine::Clock::Hold(first); });
    game.RunUntil([] { return QuarrowGameManager::AsGM()->isInitialized(); });
    std::map<std::pair<std::string, int64_t>, int32_t> badgesOfEvents;
    for (engine::DateTime evening = first; evening < last; evening = evening.AddDays(1)) {
      engine::Clock::Hold(evening);
      game.Step(1.1);
      game.Step(1.1);
      QuarrowUIManager::gameInstance()->DismissAllViewsImmediately();
      for (const auto& manager : ZOREventsHubManager::instance()->eventManagers()) {
        const auto event = manager->activeEvent();
        const bool isWhole = event && event->GetEventStartTime() > first && event->GetEventEndTime() < last;
        if (!isWhole) continue;
        auto& [deals, wins] = played[manager->EVENTS_TYPE_PREFIX()];
        const int32_t before = player.deals;
        for (int32_t win = 0; win < winsADay && player.Win(*manager); win++) wins++;
        deals += player.deals - before;
        badgesOfEvents[{manager->EVENTS_TYPE_PREFIX(), event->GetEventStartTime().ticks()}] =
            event->rewardsStatus()->GetCurrentRewardStatusValue();
      }
    }
    for (const auto& [event, number] : badgesOfEvents) badges[event.first].push_back(number);
  }

 private:
  FairEventPlayer player;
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

// Run this test after changing what badges need or how long events last: ./check EventsWithinReach
TEST(EventsWithinReachTest, DISABLED_TellHowManyWinsADayEachBadgeTakes) {
  constexpr int32_t MOST = 12;
  std::map<std::string, std::array<int32_t, 5>> needed;  // 0 if even MOST wins a day are too few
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
