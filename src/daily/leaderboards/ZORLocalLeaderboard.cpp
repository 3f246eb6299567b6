#include "daily/leaderboards/ZORLocalLeaderboard.h"

#include <algorithm>
#include <limits>

#include "engine/core/Format.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "gamelogic/ZORGameWonResult.h"

namespace ZOR {
namespace {

constexpr std::string_view NUM_ENTRIES_KEY = "NumEntries";
constexpr std::string_view LEADERBOARD_STRING_FORMAT = "<[Time Scope]: {0}>\nEntries:\n";

std::string EntryPrefix(int32_t index) {
  return std::to_string(index) + ".";
}

}  // namespace

int32_t ZORLocalLeaderboard::GetMaxDaysForTimeScope(TimeScope argTimeScope) {
  switch (argTimeScope) {
    case TimeScope::Week:
      return 7;
    case TimeScope::Month:
      return 30;
    default:
      return std::numeric_limits<int32_t>::max();
  }
}

int32_t ZORLocalLeaderboard::OnGameWon(const ZORGameWonResult& argResults) {
  const int32_t index =
      InsertNewEntry({ZORDateTime::UtcNow(), argResults.score(), argResults.time(), argResults.moves()});
  return index < NUM_LEADERBOARD_RANKS ? index + 1 : INVALID_RANK;
}

int32_t ZORLocalLeaderboard::InsertNewEntry(const Entry& newEntry) {
  const auto place = std::lower_bound(_entries.begin(), _entries.end(), newEntry);
  return static_cast<int32_t>(_entries.insert(place, newEntry) - _entries.begin());
}

void ZORLocalLeaderboard::ClearExtraEntries() {
  const engine::DateTime now = ZORDateTime::UtcNow();
  const bool growsOld = _timeScope != TimeScope::AllTime;
  const double maxDays = GetMaxDaysForTimeScope(_timeScope);
  std::vector<engine::DateTime> betterOnes;  // dates of better games, the latest first
  std::erase_if(_entries, [&](const Entry& entry) {
    if (growsOld && (now - entry.date()).totalDays() >= maxDays) return true;
    // Drops a game if ten better games stay on the leaderboard at least as long as this one. Such a game can never get
    // a place.
    const auto moment = growsOld ? entry.date() : engine::DateTime();
    const auto place = std::upper_bound(betterOnes.begin(), betterOnes.end(), moment, std::greater<>());
    if (place - betterOnes.begin() >= NUM_LEADERBOARD_RANKS) return true;
    betterOnes.insert(place, moment);
    if (betterOnes.size() > NUM_LEADERBOARD_RANKS) betterOnes.pop_back();
    return false;
  });
}

std::string ZORLocalLeaderboard::ToString() const {
  std::string text = engine::Format(LEADERBOARD_STRING_FORMAT, _timeScope);
  for (const Entry& entry : _entries) text += entry.ToString() + "\n";
  return text;
}

void ZORLocalLeaderboard::SaveMyData(ZAVIStorageWriter& writer) {
  ClearExtraEntries();
  writer.SetInt(NUM_ENTRIES_KEY, static_cast<int32_t>(_entries.size()));
  int32_t index = 0;
  for (Entry& entry : _entries) writer.SaveMyDataWithPrefix(entry, EntryPrefix(index++));
}

void ZORLocalLeaderboard::LoadMyData(ZAVIStorageReader& reader) {
  const int32_t count = reader.GetInt(NUM_ENTRIES_KEY, 0);
  for (int32_t i = 0; i < count; ++i) {
    const std::string prefix = EntryPrefix(i);
    if (!Entry::IsSaved(reader, prefix)) {
      ZORLogger::LogErrorFormat("The player's best games are {0} instead of {1}", i, count);
      break;
    }
    Entry entry;
    reader.LoadMyDataWithPrefix(entry, prefix);
    if (!std::binary_search(_entries.begin(), _entries.end(), entry)) InsertNewEntry(entry);
  }
}

}  // namespace ZOR
