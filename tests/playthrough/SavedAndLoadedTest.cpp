#include <regex>
#include <type_traits>
#include <variant>

#include "engine/core/Clock.h"
#include "events/core/ZOREventInstance.h"
#include "events/core/ZOREventsHubManager.h"
#include "foundation/ZORDictionaryStorage.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowGameManager.h"

namespace ZOR {
namespace {

using Value = ZORDictionaryStorage::Value;

Value Changed(Value value) {
  std::visit(
      [](auto& held) {
        using Held = std::remove_reference_t<decltype(held)>;
        if constexpr (std::is_same_v<Held, bool>) {
          held = !held;
        } else if constexpr (std::is_arithmetic_v<Held>) {
          held += held > 0 ? -1 : 1;
        }
      },
      value);
  return value;
}

// Values that can't be changed alone, because they depend on others.
const std::regex kFollowOthers(
    // The number of entries in a list, and values that are only valid together with others.
    "(_CACHE_COUNT|EventsNum(Active|Expired|Archives)|_NumEntries|NumPuzzlesInEvent|ZORStat\\.avg\\w+Count)$"
    "|Leaderboard_\\d_\\d\\.|PuzzleEvent(Rows|Cols)$|RoyalGardenGameData\\.(grid(Width|Height)|RewardCollected)$"
    "|CurrentDealObjective\\.GoalId$|CurrDealType$|CardFaceID$|^darkModeEnabled$|^ZOR_PLAYER_ID$|HasOldGoals$"
    "|Active_0(GardenIndex|CurrentTier|HasPendingBadgeAnimation)$"
    // An event that the player hasn't begun takes its values from this version of the game.
    "|Upcoming_0(Blocker\\w+|NumberOfNodes|EventDefinition|GardenIndex|CurrentTier|HasPendingBadgeAnimation)$"
    // Values that follow the clock.
    "|(LatestDateTimeEver|GameLastRanTime|RefreshDate|ArchiveCode|LastRealDayPlayed|RealDaysPlayedSinceLastUpdate)$"
    // Values that change once at the start of the game.
    "|^(CurrentUpdatePromptVersion|PrivacyPolicyMessageShown_1|ADMANAGER_paidInterstitialAdsMigrationComplete)$");

// Finds values that are saved but not loaded, or the other way round. The test runs only when it is asked for: ./check
// SavedAndLoaded
TEST(SavedAndLoadedTest, DISABLED_EveryFlagAndNumberComesBack) {
  for (const int day : {4, 7, 9}) {  // each of these days has other events
    AlmostWonGame game(AlmostWonGame::Type::Random, {}, [day] { engine::Clock::Hold({2026, 3, day, 12}); });
    game.WinToResults();
    for (const auto& event : ZOREventsHubManager::instance()->GetActiveEvents()) event->SetEventProgress(1);
    ZORDictionaryStorage saved;
    QuarrowGameManager::AsGM()->SaveMyData(saved);
    for (const auto& [key, value] : saved.GetDictionary()) {
      ZORDictionaryStorage changed = saved, again;
      changed.SetValue(key, Changed(value));
      QuarrowGameManager::AsGM()->LoadMyData(changed);
      QuarrowGameManager::AsGM()->SaveMyData(again);
      const Value* const loaded = again.GetDictionary().Find(key);
      EXPECT_TRUE((loaded && *loaded == Changed(value)) || std::regex_search(key, kFollowOthers)) << key;
    }
  }
}

}  // namespace
}  // namespace ZOR
