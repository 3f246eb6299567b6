#include "daily/leaderboards/ZORLocalLeaderboard.h"

#include <algorithm>
#include <limits>

#include "engine/core/Format.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "gamelogic/ZORGameWonResult.h"

namespace ZOR {
namespace {

// A clock that was wrong by more than this made a time of play of its own, whose games say nothing about others.
constexpr double DAYS_BETWEEN_TIMES = 8.0;
constexpr size_t MAX_TIMES = 8;

constexpr std::string_view NUM_ENTRIES_KEY = "NumEntries";
constexpr std::string_view LEADERBOARD_STRING_FORMAT = "<[Time Scope]: {0}>\nEntries:\n";

std::string EntryPrefix(int32_t index) {
  return std::to_string(index) + ".";
}

// By a clock that was ahead. On no board until its day, and until then no rival of others.
bool IsStillToCome(engine::DateTime moment) {
  return moment > ZORDateTime::UtcNow().AddDays(1);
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

std::vector<ZORLocalLeaderboardEntry> ZORLocalLeaderboard::entries() const {
  if (_timeScope == TimeScope::AllTime) return _entries;
  const engine::DateTime now = ZORDateTime::UtcNow();
  std::vector<Entry> recent;
  std::ranges::copy_if(_entries, std::back_inserter(recent), [&](const Entry& entry) {
    return !IsStillToCome(entry.date()) && (now - entry.date()).totalDays() < GetMaxDaysForTimeScope(_timeScope);
  });
  return recent;
}

int32_t ZORLocalLeaderboard::OnGameWon(const ZORGameWonResult& argResults) {
  const Entry entry{ZORDateTime::UtcNow(), argResults.score(), argResults.time(), argResults.moves()};
  InsertNewEntry(entry);
  const std::vector<Entry> all = entries();
  const auto index = std::ranges::lower_bound(all, entry) - all.begin();
  return index < NUM_LEADERBOARD_RANKS ? static_cast<int32_t>(index) + 1 : INVALID_RANK;
}

int32_t ZORLocalLeaderboard::InsertNewEntry(const Entry& newEntry) {
  const auto place = std::lower_bound(_entries.begin(), _entries.end(), newEntry);
  return static_cast<int32_t>(_entries.insert(place, newEntry) - _entries.begin());
}

void ZORLocalLeaderboard::ClearExtraEntries() {
  const auto momentOf = [this](const Entry& entry) {
    return _timeScope == TimeScope::AllTime ? engine::DateTime() : entry.date();
  };
  std::vector<engine::DateTime> moments;
  std::ranges::transform(_entries, std::back_inserter(moments), momentOf);
  std::ranges::sort(moments, std::greater<>());
  std::vector<engine::DateTime> beginnings;  // of each time of play, the latest first
  for (size_t i = 0; i < moments.size(); ++i) {
    const bool isFirst = i + 1 == moments.size() || (moments[i] - moments[i + 1]).totalDays() > DAYS_BETWEEN_TIMES ||
                         IsStillToCome(moments[i]) != IsStillToCome(moments[i + 1]);
    if (isFirst) beginnings.push_back(moments[i]);
  }

  // For each time of play its better games, the latest first, as many as there are ranks.
  std::vector<std::vector<engine::DateTime>> betterOnes(std::min(beginnings.size(), MAX_TIMES));
  std::erase_if(_entries, [&](const Entry& entry) {
    const auto moment = momentOf(entry);
    const auto time = std::ranges::lower_bound(beginnings, moment, std::greater<>()) - beginnings.begin();
    if (time >= std::ssize(betterOnes)) return true;
    // Ten better games that won't be gone before this one keep it off the board for good.
    auto& better = betterOnes[time];
    const auto place = std::upper_bound(better.begin(), better.end(), moment, std::greater<>());
    if (place - better.begin() >= NUM_LEADERBOARD_RANKS) return true;
    better.insert(place, moment);
    if (better.size() > NUM_LEADERBOARD_RANKS) better.pop_back();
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
