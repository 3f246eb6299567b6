#include <regex>
#include <type_traits>
#include <variant>

#include "engine/core/Clock.h"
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

// These follow from other values, have to fit them, or depend on the clock.
const std::regex kFollowOthers(
    "Count$|_COUNT$|Num(Active|Archives|Expired|Entries|PuzzlesInEvent)|NumberOfNodes|Date|Time|RealDay|ArchiveCode|"
    "Leaderboard_"
    "|Blocker|grid(Width|Height)|Event(Rows|Cols)|EventDefinition|GardenIndex|CurrentTier|PendingBadge|RewardCollected"
    "|GoalId|HasOldGoals|CurrDealType|CardFaceID|darkMode|PLAYER_ID|PromptVersion|PolicyMessage|MigrationComplete");

// Fields that are saved and never loaded, or the other way round. Not in each run: ./check SavedAndLoaded
TEST(SavedAndLoadedTest, DISABLED_EveryFlagAndNumberComesBack) {
  for (const int day : {4, 7, 9}) {  // each has other events
    AlmostWonGame game(AlmostWonGame::Type::Random, {}, [day] { engine::Clock::Hold({2026, 3, day, 12}); });
    game.WinToResults();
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
