#include "daily/ZORDailyChallengesCrownRestore.h"

#include <algorithm>
#include <optional>

#include "daily/ZORDailyChallengesArchives.h"
#include "daily/ZORDailyChallengesManager.h"
#include "engine/core/Text.h"
#include "foundation/ZORLogger.h"

namespace ZOR {
namespace {

using engine::DateTime;

// The year is in the upper 16 bits, the month and the day are in 8 bits each.
std::optional<DateTime> UnpackDate(uint32_t bits) {
  const auto year = static_cast<int32_t>(bits >> 16), month = static_cast<int32_t>(bits >> 8 & 0xff),
             day = static_cast<int32_t>(bits & 0xff);
  if (!DateTime::IsValidDate(year, month, day)) return std::nullopt;
  return DateTime(year, month, day);
}

}  // namespace

bool ZORDailyChallengesCrownRestore::RestoreCrowns(engine::Ref<ZORDailyChallengesArchives> argArchives,
                                                   const std::string& argRestoreCode,
                                                   const std::string& argRestoreHash) {
  int64_t code = 0;
  if (!MD5_SALT.IsHashRight(argRestoreCode, argRestoreHash) || !engine::ParseWhole(argRestoreCode, code)) return false;
  const auto start = UnpackDate(static_cast<uint32_t>(static_cast<uint64_t>(code) >> 32));
  const auto end = UnpackDate(static_cast<uint32_t>(code));
  if (!start || !end) return false;
  if (*start > *end) {
    ZORLogger::LogError("Attempted to restore crowns for an invalid date range (" + start->ToText("d") + " - " +
                        end->ToText("d") + ").");
    return false;
  }
  RestoreCrownsBetweenDates(*argArchives, *start, *end);
  return true;
}

void ZORDailyChallengesCrownRestore::RestoreCrownsBetweenDates(ZORDailyChallengesArchives& archives, DateTime startDate,
                                                               DateTime endDate) {
  using enum ZORDailyChallengeStatus;
  const auto challenges = ZORDailyChallengesManager::instance();
  const auto status =
      challenges && challenges->doesGameSupportPerfectGames() ? CompletedOnTimePerfect : CompletedOnTime;
  for (DateTime day = std::max(startDate, minDate()); day <= endDate; day = day.AddDays(1)) {
    archives.SetDataForDay(day, status, 0, 0, 0);
  }
}

}  // namespace ZOR
