#include "daily/streak/ZORStreakHistory.h"

#include <algorithm>
#include <tuple>

#include "foundation/ZORUtil.h"

namespace ZOR {

namespace {

using engine::DateTime;

constexpr int32_t MAX_DAYS_STEP = 2;  // from one win to the next, also for who has missed a day

int32_t ToNumber(DateTime day) {
  return (day.date() - DateTime()).days();
}

int32_t ToCompactDate(int32_t day) {
  return ZORUtil::ConvertDateToInt(DateTime().AddDays(day));
}

}  // namespace

bool ZORStreakHistory::Way::IsBetterThan(const Way& other) const {
  const auto rank = [](const Way& way) {
    // No single day is worth it to take weeks for wrong.
    return std::tuple(10 * way.numMissed + static_cast<int32_t>(way.numWrong), -way.freezes.freezesAvailable());
  };
  return rank(*this) < rank(other);
}

void ZORStreakHistory::Way::Win(const Standing& now) {
  if (freezes.ShouldAwardStreakFreeze(++streak) && now.earnsFreezes) freezes.AwardFreezes(1);
}

void ZORStreakHistory::Way::Give(int32_t numFreezes) {
  freezes.freezesAvailable(std::clamp(freezes.freezesAvailable() + numFreezes, 0, freezes.GetMaximumFreezes()));
}

// What lies between two dates in both ways can only be wrong when the clock was by which it was noted: another date of
// it lies outside, and there is room for them all, with the days between them. It may have been some hours off.
bool ZORStreakHistory::CanBeWrong(std::span<const Entry> between, int32_t dayBefore, int32_t dayAfter) {
  while (!between.empty()) {
    const auto isAnotherClock = [](const Entry& one, const Entry& next) {
      return next.day < one.day || next.day > one.day + MAX_DAYS_STEP;
    };
    const auto end = std::ranges::adjacent_find(between, isAnotherClock);
    const auto size = end == between.end() ? between.size() : static_cast<size_t>(end - between.begin()) + 1;
    const int32_t first = between.front().day, last = between[size - 1].day;
    const bool isOutside = first < dayBefore - 1 || last > dayAfter + 1;  // a flight goes back by a day, too
    const bool isInside = std::ranges::any_of(
        between.first(size), [&](const Entry& entry) { return entry.day > dayBefore && entry.day < dayAfter; });
    if (isInside && (!isOutside || last - first > dayAfter - dayBefore - 1)) return false;
    between = between.subspan(size);
  }
  return true;
}

// Each win between them was on one of the missed days, and freezes bridge the others. Where they can't, the wins were
// on the last ones, with which the streak has begun anew.
ZORStreakHistory::Way ZORStreakHistory::GoOn(Way way, std::span<const Entry> all, size_t to, const Standing& now,
                                             ZORStreakDays* days) {
  const Entry &last = all[way.from], &next = all[to];
  std::span<const Entry> between = all.subspan(way.from + 1, to - way.from - 1);
  way.numWrong += between.size();
  for (const Entry& entry : between) way.Give(entry.freezes);
  // Whoever wins twice on a day has won one.
  while (!between.empty() && between.front().day == last.day) between = between.subspan(1);
  while (!between.empty() && between.back().day == next.day) between = between.first(between.size() - 1);
  const auto numWins = static_cast<int32_t>(std::ranges::count_if(between, &Entry::isWon));
  const int32_t numMissed = last.day > 0 ? std::max(0, next.day - last.day - 1) : numWins;
  const int32_t numWon = std::min(numWins, numMissed);
  // Which way is right shouldn't hang on second wins of a day, though by a clock that starts at the same date again and
  // again, each stands for a day.
  int32_t numDays = 0, dayBefore = 0;
  for (const Entry& entry : between) {
    if (entry.isWon && entry.day != dayBefore) ++numDays;
    dayBefore = entry.day;
  }
  way.numMissed += std::max(0, numMissed - numDays);

  const auto goOn = [&](Way on, int32_t day, int32_t winsLeft, ZORStreakDays* seen) -> std::optional<Way> {
    for (; day < next.day; ++day) {
      // No win earns a freeze as long as there is no room for it.
      const bool isWon = winsLeft > 0 && (winsLeft == next.day - day || on.freezes.CanAwardFreeze());
      if (isWon) {
        --winsLeft;
        on.Win(now);
      } else if (!on.freezes.UseFreeze()) {
        return {};
      }
      if (seen) (isWon ? seen->won : seen->frozen).insert(ToCompactDate(day));
    }
    return on;
  };
  const int32_t firstMissed = next.day - numMissed;
  if (const auto bridged = goOn(way, firstMissed, numWon, nullptr)) {
    if (days) goOn(way, firstMissed, numWon, days);
    return *bridged;
  }
  for (int32_t day = firstMissed; way.freezes.UseFreeze(); ++day) {  // in vain
    if (days) days->frozen.insert(ToCompactDate(day));
  }
  way.streak = 0;
  return *goOn(way, next.day - numWon, numWon, days);
}

std::vector<std::optional<ZORStreakHistory::Way>> ZORStreakHistory::FindWays(const Standing& now,
                                                                             std::span<const Entry> all) const {
  std::vector<std::optional<Way>> ways(all.size());
  ways[0] = Way{settledStreak, now.freezes};
  ways[0]->freezes.freezesAvailable(settledFreezes);
  for (size_t to = 1; to < all.size(); ++to) {
    for (size_t from = 0; from < to; ++from) {
      const auto between = all.subspan(from + 1, to - from - 1);
      if (!ways[from] || all[from].day > all[to].day || !CanBeWrong(between, all[from].day, all[to].day)) continue;
      Way way = *ways[from];
      way.from = from;
      way = GoOn(way, all, to, now);
      if (all[to].isWon && all[to].day > all[from].day) way.Win(now);
      way.Give(all[to].freezes);
      if (!ways[to] || way.IsBetterThan(*ways[to])) ways[to] = way;
    }
  }
  return ways;
}

std::optional<ZORStreakHistory::Standing> ZORStreakHistory::FindStanding(const Standing& now, DateTime today) const {
  std::vector<Entry> all = entries;
  all.push_back({ToNumber(today), false});
  const auto ways = FindWays(now, all);
  if (!ways.back()) return {};
  Standing standing{now.days, ways.back()->freezes, now.earnsFreezes};
  PutDays(standing, all, ways, all.size() - 1);
  for (const Entry& entry : entries) {  // or this clock is behind
    if (entry.day > all.back().day) Put(standing.days, entry);
  }
  return standing;
}

void ZORStreakHistory::Put(ZORStreakDays& days, const Entry& entry) {
  (entry.isWon ? days.won : days.frozen).insert(ToCompactDate(entry.day));
}

// In place of all after the settled ones, those on the way to an entry.
void ZORStreakHistory::PutDays(Standing& now, std::span<const Entry> all, const std::vector<std::optional<Way>>& ways,
                               size_t to) const {
  const int32_t settled = all.front().day > 0 ? ToCompactDate(all.front().day) : 0;
  for (ZORStreakDays::Days* days : {&now.days.won, &now.days.frozen}) {
    days->erase(days->upper_bound(settled), days->end());
  }
  for (; to > 0; to = ways[to]->from) {
    Way way = *ways[ways[to]->from];
    way.from = ways[to]->from;
    GoOn(way, all, to, now, &now.days);
    if (to < entries.size()) Put(now.days, all[to]);
  }
}

void ZORStreakHistory::InsertByDate(const Entry& entry) {
  const auto isBefore = [&entry](const Entry& other) { return other.day <= entry.day; };
  entries.insert(std::find_if(entries.rbegin(), entries.rend() - 1, isBefore).base(), entry);
}

void ZORStreakHistory::AddWin(DateTime day, Standing& now) {
  if (entries.size() >= MAX_ENTRIES) Settle(now, day);
  const Entry win{ToNumber(day)};
  if (_isInOrder) {  // it may have waited to be counted, or follow a flight
    InsertByDate(win);
  } else {
    entries.push_back(win);
  }
}

void ZORStreakHistory::Learn(const Standing& now, DateTime today) {
  std::vector<Entry> news;
  for (const int32_t date : now.days.won) news.push_back({ToNumber(ZORUtil::ConvertIntToDate(date))});
  for (const int32_t date : now.days.frozen) news.push_back({ToNumber(ZORUtil::ConvertIntToDate(date)), false});
  std::ranges::sort(news, {}, &Entry::day);
  if (_isInOrder) {
    *this = {};
    const size_t numSettled = news.size() - std::min(news.size(), NUM_UNSETTLED);
    if (numSettled > 0) {
      entries = {news[numSettled - 1]};
      settledStreak = now.days.CountStreak(DateTime().AddDays(entries.front().day));
    }
  }
  const auto known = FindStanding(now, today);
  for (const Entry& entry : news) {
    const bool isKnown = entry.day <= entries.front().day ||
                         (known && known->days.IsWonOrFrozen(DateTime().AddDays(entry.day))) ||
                         std::ranges::find(entries, entry.day, &Entry::day) != entries.end();
    if (isKnown) continue;
    InsertByDate(entry);
  }
  Balance(now, today);
}

void ZORStreakHistory::Balance(const Standing& now, DateTime today) {
  const auto standing = FindStanding(now, std::max(today, DateTime().AddDays(entries.back().day)));
  if (!standing) return;
  int32_t& freezes = entries.size() > 1 ? entries.back().freezes : settledFreezes;
  freezes += now.freezes.freezesAvailable() - standing->freezes.freezesAvailable();
}

// What is settled is true from now on, whatever it seems to be by the clock of the moment.
void ZORStreakHistory::Settle(Standing& now, DateTime today) {
  auto ways = FindWays(now, entries);
  size_t last = 0;  // the best one, after which all are wrong: the clock may be so just now
  for (size_t i = entries.size() - NUM_UNSETTLED; i < entries.size(); ++i) {
    if (!ways[i]) continue;
    ways[i]->numWrong += entries.size() - 1 - i;
    if (2 * ways[i]->numWrong > entries.size()) continue;  // no clock is wrong most of the time
    if (last == 0 || ways[i]->IsBetterThan(*ways[last])) last = i;
  }
  while (last > 0 && last + NUM_UNSETTLED > entries.size()) last = ways[last]->from;
  if (last > 0) {
    if (!_isInOrder) PutDays(now, entries, ways, last);
    settledStreak = ways[last]->streak;
    settledFreezes = ways[last]->freezes.freezesAvailable();
  } else {  // a clock that has been behind for so long is right
    last = entries.size() - NUM_UNSETTLED;
    settledStreak = now.days.CountStreak(DateTime().AddDays(entries[last].day));
    settledFreezes = now.freezes.freezesAvailable();
  }
  entries.erase(entries.begin(), entries.begin() + static_cast<std::ptrdiff_t>(last));
  if (_isInOrder) return;
  _isInOrder = std::ranges::is_sorted(entries, {}, &Entry::day) && entries.back().day <= ToNumber(today);
  if (const auto standing = FindStanding(now, today)) now = *standing;
}

std::vector<int32_t> ZORStreakHistory::ToNumbers() const {
  std::vector<int32_t> numbers{_isInOrder, settledStreak, settledFreezes};
  for (const Entry& entry : entries) numbers.insert(numbers.end(), {entry.day, entry.isWon, entry.freezes});
  return numbers;
}

void ZORStreakHistory::FromNumbers(std::span<const int32_t> numbers) {
  *this = {};
  if (numbers.size() < 6 || numbers.size() % 3 != 0 || numbers.size() > 3 * (MAX_ENTRIES + 1)) return;
  _isInOrder = numbers[0] != 0;
  settledStreak = numbers[1];
  settledFreezes = numbers[2];
  entries.clear();
  for (size_t i = 3; i < numbers.size(); i += 3) entries.push_back({numbers[i], numbers[i + 1] != 0, numbers[i + 2]});
}

}  // namespace ZOR
