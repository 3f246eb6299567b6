#include "gamelogic/winningdeals/ZORWinDealLeaderboard.h"

#include <algorithm>
#include <limits>

#include "engine/core/Format.h"
#include "foundation/ZORLogger.h"
#include "gamelogic/ZORGameWonResult.h"

namespace ZOR {
namespace {

constexpr std::string_view NUM_SLOTS_KEY = "NumSlots";
constexpr std::string_view SORTED_VALUE_KEY = "SortedValue";
constexpr std::string_view SORTED_DIR_KEY = "SortedDir";
constexpr std::string_view LEADERBOARD_TYPE_KEY = "LeaderboardType";
constexpr std::string_view NUM_ENTRIES_KEY = "NumEntries";

std::string EntryPrefix(int32_t index) {
  return std::to_string(index) + ".";
}

// "from" is an entry of a leaderboard or the result of a game.
template <class T>
int32_t ValueOf(const T& from, ZORWinDealLeaderboardSortedValue value) {
  switch (value) {
    case ZORWinDealLeaderboardSortedValue::Score:
      return from.score();
    case ZORWinDealLeaderboardSortedValue::Time:
      return from.time();
    case ZORWinDealLeaderboardSortedValue::Moves:
      return from.moves();
  }
  return 0;
}

bool IsOneOf(const std::string& name, const std::vector<std::string>& aliases) {
  return std::find(aliases.begin(), aliases.end(), name) != aliases.end();
}

}  // namespace

ZORWinDealLeaderboard::ZORWinDealLeaderboard(LeaderboardType argLeaderboardType)
    : _leaderboardType(argLeaderboardType) {
  if (argLeaderboardType == LeaderboardType::BestMoves) {
    SetSorting(SortedValue::Moves, SortedDir::Ascending);
  } else {
    SetSorting(SortedValue::Score, SortedDir::Descending);
  }
}

void ZORWinDealLeaderboard::SetSorting(SortedValue argValueToSortBy, SortedDir argSortedDirection) {
  _sortedValue = argValueToSortBy;
  _sortedDir = argSortedDirection;
}

int32_t ZORWinDealLeaderboard::UpdateWithResults(const ZORGameWonResult& argResults,
                                                 const std::vector<std::string>& argPlayerAliases) {
  if (argPlayerAliases.empty() || (argPlayerAliases.size() == 1 && argPlayerAliases[0].empty())) return INVALID_RANK;
  const int32_t value = ValueOf(argResults, _sortedValue);
  const size_t none = _entries.size();
  size_t place = none, own = none;
  for (size_t i = 0; i < _entries.size() && (place == none || own == none); ++i) {
    const bool isOwn = IsOneOf(_entries[i].name(), argPlayerAliases);
    if (isOwn) own = i;
    if (place != none) continue;
    const int32_t old = ValueOf(_entries[i], _sortedValue);
    const bool isBetter = _sortedDir == SortedDir::Descending ? value > old : value < old;
    // A new result is placed before an equal result of another player.
    if (isBetter || (!isOwn && value == old)) place = i;
  }
  if (own < place) return INVALID_RANK;
  if (own != none) _entries.erase(_entries.begin() + static_cast<std::ptrdiff_t>(own));
  _entries.emplace(_entries.begin() + static_cast<std::ptrdiff_t>(place), argPlayerAliases[0], argResults.score(),
                   argResults.time(), argResults.moves());
  const int32_t rank = static_cast<int32_t>(place) + 1;
  return rank <= _numSlots ? rank : INVALID_RANK;
}

int32_t ZORWinDealLeaderboard::GetPlayerEntryIndex(const std::vector<std::string>& argPlayerAliases) const {
  const auto found = std::find_if(_entries.begin(), _entries.end(), [&argPlayerAliases](const auto& entry) {
    return IsOneOf(entry.name(), argPlayerAliases);
  });
  return found == _entries.end() ? -1 : static_cast<int32_t>(found - _entries.begin());
}

const ZORWinDealLeaderboardEntry* ZORWinDealLeaderboard::GetPlayerEntry(
    const std::vector<std::string>& argPlayerAliases) const {
  const int32_t index = GetPlayerEntryIndex(argPlayerAliases);
  return index < 0 ? nullptr : &_entries[static_cast<size_t>(index)];
}

int32_t ZORWinDealLeaderboard::GetBestValue(SortedValue argValue, SortedDir argDirection) const {
  const bool smallest = argDirection == SortedDir::Descending;
  int32_t best = smallest ? std::numeric_limits<int32_t>::max() : std::numeric_limits<int32_t>::min();
  for (const ZORWinDealLeaderboardEntry& entry : _entries) {
    const int32_t value = ValueOf(entry, argValue);
    best = smallest ? std::min(best, value) : std::max(best, value);
  }
  return best;
}

int32_t ZORWinDealLeaderboard::GetTimeRank(const std::vector<std::string>& argPlayerAliases) const {
  const ZORWinDealLeaderboardEntry* fastest = nullptr;
  for (const ZORWinDealLeaderboardEntry& entry : _entries) {
    if (IsOneOf(entry.name(), argPlayerAliases) && (!fastest || entry.time() < fastest->time())) fastest = &entry;
  }
  if (!fastest) return INVALID_RANK;
  const auto isFaster = [fastest](const auto& entry) { return entry.time() < fastest->time(); };
  return static_cast<int32_t>(std::count_if(_entries.begin(), _entries.end(), isFaster)) + 1;
}

std::vector<std::string> ZORWinDealLeaderboard::GetAllUserAliases() const {
  std::vector<std::string> names;
  for (const ZORWinDealLeaderboardEntry& entry : _entries) {
    names.push_back(ZORWinDealLeaderboardEntry::GetSanitizedNicknameString(entry.name()));
  }
  return names;
}

std::string ZORWinDealLeaderboard::ToString() const {
  std::string text = engine::Format("<[Sorted Value]: {0} | [Sorted Direction]: {1} | [Num Slots]: {2}>\nEntries:\n",
                                    _sortedValue, _sortedDir, _numSlots);
  for (const ZORWinDealLeaderboardEntry& entry : _entries) text += entry.ToString() + "\n";
  return text;
}

void ZORWinDealLeaderboard::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetInt(NUM_SLOTS_KEY, _numSlots);
  writer.SetInt(SORTED_VALUE_KEY, static_cast<int32_t>(_sortedValue));
  writer.SetInt(SORTED_DIR_KEY, static_cast<int32_t>(_sortedDir));
  writer.SetInt(LEADERBOARD_TYPE_KEY, static_cast<int32_t>(_leaderboardType));
  writer.SetInt(NUM_ENTRIES_KEY, static_cast<int32_t>(_entries.size()));
  int32_t index = 0;
  for (ZORWinDealLeaderboardEntry& entry : _entries) writer.SaveMyDataWithPrefix(entry, EntryPrefix(index++));
}

void ZORWinDealLeaderboard::LoadMyData(ZAVIStorageReader& reader) {
  _numSlots = reader.GetInt(NUM_SLOTS_KEY, _numSlots);
  _sortedValue = SortedValue{reader.GetInt(SORTED_VALUE_KEY, static_cast<int32_t>(_sortedValue))};
  _sortedDir = SortedDir{reader.GetInt(SORTED_DIR_KEY, static_cast<int32_t>(_sortedDir))};
  _leaderboardType = LeaderboardType{reader.GetInt(LEADERBOARD_TYPE_KEY, static_cast<int32_t>(_leaderboardType))};
  _entries.clear();
  const int32_t count = reader.GetInt(NUM_ENTRIES_KEY, 0);
  for (int32_t i = 0; i < count; ++i) {
    const std::string prefix = EntryPrefix(i);
    if (!ZORLeaderboardEntry::IsSaved(reader, prefix)) {
      ZORLogger::LogErrorFormat("A leaderboard has {0} saved entries instead of {1}", i, count);
      break;
    }
    reader.LoadMyDataWithPrefix(_entries.emplace_back(), prefix);
  }
}

}  // namespace ZOR
