#include "events/holiday/ZORHolidayEventInstance.h"

#include <algorithm>
#include <string>

#include "foundation/ZORLogger.h"

namespace ZOR {
namespace {

constexpr std::string_view DECORATION_LEVELS_KEY = "DecorationLevels";
constexpr std::string_view CHALLENGE_LEVELS_KEY = "ChallengeLevels";
// Saved for an empty list. An empty text means that an older version saved the game without this list.
constexpr std::string_view NO_LEVELS = "empty";

bool Contains(const std::vector<int32_t>& levels, int32_t level) {
  return std::ranges::find(levels, level) != levels.end();
}

}  // namespace

void ZORHolidayEventInstance::SetSpecialLevels(std::vector<int32_t> decorationLevels,
                                               std::vector<int32_t> challengeLevels) {
  _decorationLevels = std::move(decorationLevels);
  _challengeLevels = std::move(challengeLevels);
}

bool ZORHolidayEventInstance::IsChallengeLevel(int32_t level) const {
  if (!Contains(_challengeLevels, level)) return false;
  if (Contains(badgeLevels(), level)) {
    ZORLogger::LogErrorFormat("Challenge level at Level {0} is set ot overlap a Badge node", level);
    return false;
  }
  if (Contains(_decorationLevels, level)) {
    ZORLogger::LogErrorFormat("Challenge level at Level {0} is set to overlap a Decoration node", level);
    return false;
  }
  return true;
}

void ZORHolidayEventInstance::SaveMyData(ZAVIStorageWriter& writer) {
  ZORSagaMapEventInstance::SaveMyData(writer);
  writer.SetString(DECORATION_LEVELS_KEY, FormatStringFromListOfLevels(_decorationLevels));
  const std::string challenges = FormatStringFromListOfLevels(_challengeLevels);
  writer.SetString(CHALLENGE_LEVELS_KEY, challenges.empty() ? std::string(NO_LEVELS) : challenges);
}

void ZORHolidayEventInstance::LoadMyData(ZAVIStorageReader& reader) {
  ZORSagaMapEventInstance::LoadMyData(reader);
  if (!HasEventBeenAttempted() && !HasMadeProgressInEvent()) return;
  const std::string pictures = reader.GetString(DECORATION_LEVELS_KEY, {});
  if (!pictures.empty()) _decorationLevels = FormatListOfLevelsFromString(pictures, ',');
  const std::string challenges = reader.GetString(CHALLENGE_LEVELS_KEY, {});
  if (challenges == NO_LEVELS) {
    _challengeLevels.clear();
  } else if (!challenges.empty()) {
    _challengeLevels = FormatListOfLevelsFromString(challenges, ',');
  }
}

}  // namespace ZOR
