#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/DateTime.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace engine {
class FieldVisitor;
}

namespace ZOR {

enum class ZORSagaMapBlockerState : int32_t {
  NotStarted = 0,
  InProgress = 1,  // the player waits until the barrier opens
  Completed = 2,
};
// What happens to a barrier at an excluded level: it is left out, or it moves to the next level that isn't excluded.
enum class ZORSagaMapBlockerExclusionMode : int32_t { SkipPosition = 0, NextLevel = 1 };
constexpr auto NamesOf(ZORSagaMapBlockerExclusionMode) {
  using M = ZORSagaMapBlockerExclusionMode;
  return engine::Names<M>({{"SkipPosition", M::SkipPosition}, {"NextLevel", M::NextLevel}});
}

// The levels from startLevel to endLevel, both included.
struct BlockerExcludeRange {
  int32_t startLevel = 0;
  int32_t endLevel = 0;

  bool Contains(int32_t level) const { return startLevel <= level && level <= endLevel; }
  bool operator==(const BlockerExcludeRange&) const = default;
  void Fields(engine::FieldVisitor& fields);
};

// The barriers on the map of an event, and the state of the current barrier. Each event saves its own copy. Most
// barriers only exist while the player can open them with an offer, such as a video.
class ZORSagaMapBlockerDefinition : public engine::Object, public virtual ZAVISaveable {
 public:
  using BlockerState = ZORSagaMapBlockerState;
  using BlockerExclusionMode = ZORSagaMapBlockerExclusionMode;

  static constexpr char BLOCKER_EXCLUSION_LEVEL_DIVIDER = ',';
  static constexpr char BLOCKER_EXCLUSION_PAIR_DIVIDER = ';';
  static constexpr const char* BLOCKER_DISTANCE_KEY = "BlockerDistance";
  static constexpr const char* BLOCKER_EXCLUSION_MODE_KEY = "BlockerExclusionMode";
  static constexpr const char* BLOCKER_EXCLUSION_LEVELS_KEY = "BlockerExclusionLevels";
  static constexpr const char* BLOCKED_NODES_KEY = "BlockedDeals";
  static constexpr const char* BLOCKER_TIMER_STATE = "BlockerTimerState";
  static constexpr const char* BLOCKER_UNBLOCK_TIME = "BlockerUnblockTime";

  // The number of levels from one barrier to the next. 0 or less means that there are no regular barriers.
  int32_t blockerLevelsDistance = -1;
  BlockerExclusionMode blockerExclusionMode = BlockerExclusionMode::SkipPosition;
  std::vector<BlockerExcludeRange> excludedBlockerLevels;
  // If this list isn't empty, barriers stand before these levels and nowhere else.
  std::vector<int32_t> blockedLevels;
  bool standsWithoutOffers = false;  // whether barriers also stand when no video can open them

  BlockerState blockerTimerState() const { return _blockerTimerState; }
  void SetBlockerState(BlockerState state) { _blockerTimerState = state; }
  engine::DateTime blockerUnblockTime() const { return _blockerUnblockTime; }
  void SetBlockerUnblockTime(engine::DateTime time) { _blockerUnblockTime = time; }
  // The level of the current barrier, or -1. The level isn't saved, since UpdateBlockedLevel finds it again.
  int32_t blockerLevel() const { return _blockerLevel; }
  void SetBlockerLevel(int32_t level) { _blockerLevel = level; }

  virtual bool IsBlockerEnabled() const;
  bool IsLevelBlocked(int32_t level) const {
    return level == _blockerLevel && _blockerTimerState != BlockerState::Completed;
  }
  // Goes on to the next barrier, which is closed. Returns whether the barrier has changed.
  bool UpdateBlockedLevel(int32_t highestLevel, int32_t numLevels);
  // The next barrier for a player at highestLevel. -1 when no more will come.
  int32_t GetNextBlockerLevel(int32_t highestLevel, int32_t numLevels) const;
  // The level of the first barrier after highestLevel. It may lie beyond the end of the map.
  virtual int32_t GetBlockerTargetLevel(int32_t highestLevel) const;
  // How many levels the player gets by opening the current barrier.
  int32_t GetNumLevelsToNextBlocker(int32_t numLevels) const;
  virtual std::vector<int32_t> GetBlockerLevelsForFiniteSagaMap(int32_t numLevels) const;

  // Writes the excluded levels as in "11,15;21,25;".
  std::string CreateFormattedBlockerExclusionRangesString(char levelDivider, char pairDivider) const;
  // Reads ranges as in "11,15;21,25;". Pieces that aren't a range are left out.
  static std::vector<BlockerExcludeRange> FormatBlockerExclusionRangesFromString(std::string_view text,
                                                                                 char levelDivider, char pairDivider);

  // Whether the barrier opens earlier on the player's other device. The player then waits only until the earlier time.
  static bool ShouldUseCloudBlocker(const ZORSagaMapBlockerDefinition& local, const ZORSagaMapBlockerDefinition& cloud);
  void CopyFromCloudBlocker(const ZORSagaMapBlockerDefinition& cloud);

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void Fields(engine::FieldVisitor& fields);

 private:
  BlockerState _blockerTimerState = BlockerState::NotStarted;
  engine::DateTime _blockerUnblockTime;
  int32_t _blockerLevel = -1;
};

}  // namespace ZOR
