#include "engine/core/Clock.h"
#include "events/core/ZOREventsHubManager.h"
#include "foundation/ZORDictionaryStorage.h"
#include "harness/TableGame.h"

namespace ZOR {
namespace {

using engine::DateTime;
using Value = ZORDictionaryStorage::Value;

// Earlier versions saved these values under other keys or in another form.
TEST(OldSavesTest, ValuesOfEarlierVersionsAreLoaded) {
  struct Case {
    DateTime day;
    std::string event;
    const char* unknown;  // earlier versions had no keys with this text
    std::vector<std::pair<const char*, Value>> old;
    const char* key;
    Value value;
  };
  const DateTime jigsaw(2026, 3, 2, 12), brainTraining(2026, 3, 4, 12), garden(2026, 3, 7, 12);
  const Case cases[] = {
      {jigsaw,
       "PuzzleEventsActive_0",
       "HasShownPuzzle",
       {{"HasShownEventStartedPopup", true}},
       "HasShownPuzzleEventStartedPopup",
       true},
      {jigsaw,
       "PuzzleEventsActive_0",
       "Puzzle",
       {{"PuzzleEventRows", 3},
        {"PuzzleEventCols", 3},
        {"PuzzleEventPieces", std::string("0 1 2 3 4 5 6 7 8 ")},
        {"completedPieceListKey", std::string("4 5 ")}},
       "PuzzleEventPuzzle0.completedPieceListKey",
       std::string("4 5 ")},
      {brainTraining,
       "PuzzleEventsArchive_0",
       "totalPuzzlePieces",
       {{"EventProgress", 7}, {"Rewards_PuzzleCompleted", false}},
       "Rewards_totalPuzzlePiecesCollected",
       7},
      {brainTraining,
       "BrainTrainingEventsActive_0",
       "MiniGamesCompleted",
       {{"Reward_MiniGamesCompleted", 3}},
       "TotalMiniGamesCompleted",
       3},
      {garden,
       "BrainTrainingEventsArchive_0",
       "MiniGamesCompleted",
       {{"Rewards_MiniGamesCompleted", 3}},
       "MiniGamesCompleted",
       3},
      {garden,
       "RoyalGardensEventsActive_0",
       "HasShownRoyalGarden",
       {{"HasShownEventStartedPopup", true}},
       "HasShownRoyalGardenEventStartedPopup",
       true},
  };
  AlmostWonGame game(AlmostWonGame::Type::Random, {}, [jigsaw] { engine::Clock::Hold(jigsaw); });
  const auto hub = ZOREventsHubManager::instance();
  for (const Case& one : cases) {
    SCOPED_TRACE(one.event + one.key);
    engine::Clock::Hold(one.day);
    hub->DoUpdate({1.5f, 1.5f});
    ZORDictionaryStorage before, old, after;
    hub->SaveMyData(before);
    for (const auto& [key, value] : before.GetDictionary()) {
      const bool isOfEvent = key.starts_with(one.event);
      if (!isOfEvent || key.find(one.unknown, one.event.size()) == std::string::npos) old.SetValue(key, value);
    }
    for (const auto& [key, value] : one.old) old.SetValue(one.event + key, value);
    hub->LoadMyData(old);
    hub->SaveMyData(after);
    const Value* const found = after.GetDictionary().Find(one.event + one.key);
    EXPECT_TRUE(found && *found == one.value);
    hub->LoadMyData(before);
  }
}

}  // namespace
}  // namespace ZOR
