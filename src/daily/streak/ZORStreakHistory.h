#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "daily/streak/ZORStreakDays.h"
#include "daily/streak/ZORStreakFreezeInventory.h"

namespace ZOR {

// What happened to the streak, in the order in which it did, whatever the clock said. When a date comes after a later
// one, one of them was wrong, and nobody can tell which. So the player gets the benefit: right are those dates by which
// the fewest days were missed, and each win between two of them stands for one that was missed there.
//
// It knows nothing of looks at the game without a win, so a clock that is wrong at one costs nothing for good.
class ZORStreakHistory {
 public:
  struct Standing {
    ZORStreakDays days;
    ZORStreakFreezeInventory freezes;
    bool earnsFreezes = true;
  };

  bool IsEmpty() const { return entries.size() == 1; }
  // As long as dates only go on, all is as it seems.
  bool isInOrder() const { return _isInOrder; }
  void NoteStepBack() { _isInOrder = false; }

  // May show the days before it in another light.
  void AddWin(engine::DateTime day, Standing& now);
  // What came from elsewhere: another device, support, or an older game.
  void Learn(const Standing& now, engine::DateTime today);
  // How it stands on a day that may still be won. Nothing when the clock is behind all that is known: then all stays as
  // it is.
  std::optional<Standing> FindStanding(const Standing& now, engine::DateTime today) const;
  // Freezes may also come from elsewhere.
  void Balance(const Standing& now, engine::DateTime today);

  std::vector<int32_t> ToNumbers() const;
  void FromNumbers(std::span<const int32_t> numbers);

 private:
  static constexpr size_t MAX_ENTRIES = 120;
  static constexpr size_t NUM_UNSETTLED = 60;  // that are left when there are more

  struct Entry {
    int32_t day = 0;      // from the first one of all; 0 is none
    bool isWon = true;    // else frozen elsewhere
    int32_t freezes = 0;  // that came from elsewhere since
  };
  // To an entry, by some dates before it that are taken for right.
  struct Way {
    int32_t streak = 0;
    ZORStreakFreezeInventory freezes;
    int32_t numMissed = 0;  // days, bridged or not
    size_t numWrong = 0;    // entries that were passed over
    size_t from = 0;

    bool IsBetterThan(const Way& other) const;
    void Win(const Standing& now);
    void Give(int32_t numFreezes);
  };
  static bool CanBeWrong(std::span<const Entry> between, int32_t dayBefore, int32_t dayAfter);
  std::vector<std::optional<Way>> FindWays(const Standing& now, std::span<const Entry> all) const;
  // Adds the days between the two, if asked to.
  static Way GoOn(Way way, std::span<const Entry> all, size_t to, const Standing& now, ZORStreakDays* days = nullptr);
  void InsertByDate(const Entry& entry);
  static void Put(ZORStreakDays& days, const Entry& entry);
  void PutDays(Standing& now, std::span<const Entry> all, const std::vector<std::optional<Way>>& ways, size_t to) const;
  void Settle(Standing& now, engine::DateTime today);

  std::vector<Entry> entries{{}};  // the first one is the last day that is settled
  int32_t settledStreak = 0;
  int32_t settledFreezes = 0;
  bool _isInOrder = true;
};

}  // namespace ZOR
