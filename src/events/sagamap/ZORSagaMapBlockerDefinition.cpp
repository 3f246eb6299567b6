#include "events/sagamap/ZORSagaMapBlockerDefinition.h"

#include <algorithm>
#include <utility>

#include "engine/core/LimitedSum.h"
#include "engine/core/Numbers.h"
#include "engine/core/Text.h"
#include "engine/scene/Fields.h"
#include "events/sagamap/ZORSagaMapEventInstance.h"
#include "services/ads/ZORAdManager.h"

namespace ZOR {

bool ZORSagaMapBlockerDefinition::IsBlockerEnabled() const {
  const auto ads = ZORAdManager::instance();
  return (standsWithoutOffers || (ads && ads->AreRewardedVideoAdsEnabled())) &&
         (blockerLevelsDistance > 0 || !blockedLevels.empty());
}

bool ZORSagaMapBlockerDefinition::UpdateBlockedLevel(int32_t highestLevel, int32_t numLevels) {
  const int32_t next = GetNextBlockerLevel(highestLevel, numLevels);
  if (std::exchange(_blockerLevel, next) == next) return false;
  if (_blockerTimerState == BlockerState::Completed) _blockerTimerState = BlockerState::NotStarted;
  return true;
}

int32_t ZORSagaMapBlockerDefinition::GetNextBlockerLevel(int32_t highestLevel, int32_t numLevels) const {
  if (!IsBlockerEnabled()) return -1;
  const int32_t next =
      _blockerTimerState == BlockerState::InProgress ? highestLevel : GetBlockerTargetLevel(highestLevel);
  return next > numLevels ? -1 : next;
}

int32_t ZORSagaMapBlockerDefinition::GetBlockerTargetLevel(int32_t highestLevel) const {
  if (!blockedLevels.empty()) {
    const auto next = std::ranges::find_if(blockedLevels, [&](int32_t level) { return level > highestLevel; });
    return next == blockedLevels.end() ? -1 : *next;
  }
  const auto next = [distance = int64_t{blockerLevelsDistance}](int32_t level) {
    return engine::TruncateToInt(static_cast<double>(distance * (level / distance + 1) + 1));
  };
  int32_t target = next(engine::LimitedDifference(highestLevel, 1));
  for (const BlockerExcludeRange& range : excludedBlockerLevels) {
    if (!range.Contains(target)) continue;
    target = blockerExclusionMode == BlockerExclusionMode::NextLevel ? range.endLevel + 1 : next(range.endLevel);
  }
  return target;
}

int32_t ZORSagaMapBlockerDefinition::GetNumLevelsToNextBlocker(int32_t numLevels) const {
  if (blockedLevels.empty()) return blockerLevelsDistance;
  const int32_t next = GetBlockerTargetLevel(_blockerLevel);
  return (next < 0 || next > numLevels ? numLevels + 1 : next) - _blockerLevel;
}

std::vector<int32_t> ZORSagaMapBlockerDefinition::GetBlockerLevelsForFiniteSagaMap(int32_t numLevels) const {
  std::vector<int32_t> levels;
  for (const int32_t level : blockedLevels) {
    if (level > (levels.empty() ? 0 : levels.back()) && level < numLevels) levels.push_back(level);
  }
  if (!blockedLevels.empty() || blockerLevelsDistance < 1) return levels;
  for (int32_t level = blockerLevelsDistance + 1; level <= numLevels; level += blockerLevelsDistance) {
    const auto excluded = std::find_if(excludedBlockerLevels.begin(), excludedBlockerLevels.end(),
                                       [level](const BlockerExcludeRange& range) { return range.Contains(level); });
    if (excluded != excludedBlockerLevels.end()) {
      level = blockerExclusionMode == BlockerExclusionMode::NextLevel ? excluded->endLevel + 1
                                                                      : level + blockerLevelsDistance;
    }
    if (level >= numLevels) break;  // there is never a barrier before the last level
    levels.push_back(level);
  }
  return levels;
}

std::string ZORSagaMapBlockerDefinition::CreateFormattedBlockerExclusionRangesString(char levelDivider,
                                                                                     char pairDivider) const {
  std::string text;
  for (const BlockerExcludeRange& range : excludedBlockerLevels) {
    text += std::to_string(range.startLevel) + levelDivider + std::to_string(range.endLevel) + pairDivider;
  }
  return text;
}

std::vector<BlockerExcludeRange> ZORSagaMapBlockerDefinition::FormatBlockerExclusionRangesFromString(
    std::string_view text, char levelDivider, char pairDivider) {
  std::vector<BlockerExcludeRange> ranges;
  for (const std::string& pair : engine::Split(text, {&pairDivider, 1})) {
    const std::vector<std::string> levels = engine::Split(pair, {&levelDivider, 1});
    if (levels.size() != 2) continue;
    BlockerExcludeRange& range = ranges.emplace_back();
    engine::ParseWhole(levels[0], range.startLevel);
    engine::ParseWhole(levels[1], range.endLevel);
  }
  return ranges;
}

bool ZORSagaMapBlockerDefinition::ShouldUseCloudBlocker(const ZORSagaMapBlockerDefinition& local,
                                                        const ZORSagaMapBlockerDefinition& cloud) {
  if (local._blockerTimerState != BlockerState::InProgress) return false;
  return cloud._blockerTimerState != BlockerState::InProgress || cloud._blockerUnblockTime < local._blockerUnblockTime;
}

void ZORSagaMapBlockerDefinition::CopyFromCloudBlocker(const ZORSagaMapBlockerDefinition& cloud) {
  _blockerUnblockTime = cloud._blockerUnblockTime;
  _blockerTimerState = cloud._blockerTimerState;
}

void ZORSagaMapBlockerDefinition::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetInt(BLOCKER_DISTANCE_KEY, blockerLevelsDistance);
  writer.SetInt(BLOCKER_EXCLUSION_MODE_KEY, static_cast<int32_t>(blockerExclusionMode));
  writer.SetString(BLOCKER_EXCLUSION_LEVELS_KEY, CreateFormattedBlockerExclusionRangesString(
                                                     BLOCKER_EXCLUSION_LEVEL_DIVIDER, BLOCKER_EXCLUSION_PAIR_DIVIDER));
  writer.SetString(BLOCKED_NODES_KEY, ZORSagaMapEventInstance::FormatStringFromListOfLevels(blockedLevels));
  writer.SetInt(BLOCKER_TIMER_STATE, static_cast<int32_t>(_blockerTimerState));
  writer.SetDateTime(BLOCKER_UNBLOCK_TIME, _blockerUnblockTime);
}

void ZORSagaMapBlockerDefinition::LoadMyData(ZAVIStorageReader& reader) {
  blockerLevelsDistance = reader.GetInt(BLOCKER_DISTANCE_KEY, -1);
  blockerExclusionMode = static_cast<BlockerExclusionMode>(reader.GetInt(BLOCKER_EXCLUSION_MODE_KEY, 0));
  excludedBlockerLevels =
      FormatBlockerExclusionRangesFromString(reader.GetString(BLOCKER_EXCLUSION_LEVELS_KEY, {}),
                                             BLOCKER_EXCLUSION_LEVEL_DIVIDER, BLOCKER_EXCLUSION_PAIR_DIVIDER);
  blockedLevels = ZORSagaMapEventInstance::FormatListOfLevelsFromString(reader.GetString(BLOCKED_NODES_KEY, {}), ',');
  _blockerTimerState = static_cast<BlockerState>(reader.GetInt(BLOCKER_TIMER_STATE, 0));
  _blockerUnblockTime = reader.GetDateTime(BLOCKER_UNBLOCK_TIME, {});
}

void ZORSagaMapBlockerDefinition::Fields(engine::FieldVisitor& fields) {
  fields("blockerLevelsDistance", blockerLevelsDistance);
  fields("blockerExclusionMode", blockerExclusionMode);
  fields("excludedBlockerLevels", excludedBlockerLevels);
  fields("blockedLevels", blockedLevels);
}

void BlockerExcludeRange::Fields(engine::FieldVisitor& fields) {
  fields("startLevel", startLevel);
  fields("endLevel", endLevel);
}

}  // namespace ZOR
