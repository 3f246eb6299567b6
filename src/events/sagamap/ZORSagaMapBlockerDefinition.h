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
  InProgress = 1,  // the player stands before it, and the time runs
  Completed = 2,
};
// Where a barrier goes that would stand on an excluded level.
enum class ZORSagaMapBlockerExclusionMode : int32_t { SkipPosition = 0, NextLevel = 1 };
constexpr auto NamesOf(ZORSagaMapBlockerExclusionMode) {
  using M = ZORSagaMapBlockerExclusionMode;
  return engine::Names<M>({{"SkipPosition", M::SkipPosition}, {"NextLevel", M::NextLevel}});
}

// Levels from the first to the last, both included.
struct BlockerExcludeRange {
  int32_t startLevel = 0;
  int32_t endLevel = 0;

  bool Contains(int32_t level) const { return startLevel <= level && level <= endLevel; }
  bool operator==(const BlockerExcludeRange&) const = default;
  void Fields(engine::FieldVisitor& fields);
};

// Where barriers close the road of a map, and how the present one stands. Each event has its own, which begins as a
// copy of what its manager sets and is saved with the event. Most barriers stand only while an offer, such as a video,
// can open them.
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

  int32_t blockerLevelsDistance = -1;  // none stand when it isn't positive
  BlockerExclusionMode blockerExclusionMode = BlockerExclusionMode::SkipPosition;
  std::vector<BlockerExcludeRange> excludedBlockerLevels;
  // If this has any levels, barriers stand before them and nowhere else.
  std::vector<int32_t> blockedLevels;
  bool standsWithoutOffers = false;  // for barriers that also open by themselves

  BlockerState blockerTimerState() const { return _blockerTimerState; }
  void SetBlockerState(BlockerState state) { _blockerTimerState = state; }
  engine::DateTime blockerUnblockTime() const { return _blockerUnblockTime; }
  void SetBlockerUnblockTime(engine::DateTime time) { _blockerUnblockTime = time; }
  // -1 for none. It isn't saved: its owner finds it again by UpdateBlockedLevel.
  int32_t blockerLevel() const { return _blockerLevel; }
  void SetBlockerLevel(int32_t level) { _blockerLevel = level; }

  virtual bool IsBlockerEnabled() const;
  bool IsLevelBlocked(int32_t level) const {
    return level == _blockerLevel && _blockerTimerState != BlockerState::Completed;
  }
  // Goes on to the next barrier, which is shut even if the last one was opened. Answers whether it is another barrier.
  bool UpdateBlockedLevel(int32_t highestLevel, int32_t numLevels);
  // The next barrier for a player at highestLevel. -1 when no more will come.
  int32_t GetNextBlockerLevel(int32_t highestLevel, int32_t numLevels) const;
  // The first barrier after a level, however long the map is.
  virtual int32_t GetBlockerTargetLevel(int32_t highestLevel) const;
  // How many levels the player gets by opening the present barrier.
  int32_t GetNumLevelsToNextBlocker(int32_t numLevels) const;
  // All barriers of a map.
  virtual std::vector<int32_t> GetBlockerLevelsForFiniteSagaMap(int32_t numLevels) const;

  // "11,15;21,25;"
  std::string CreateFormattedBlockerExclusionRangesString(char levelDivider, char pairDivider) const;
  // Pieces that are no range are left out.
  static std::vector<BlockerExcludeRange> FormatBlockerExclusionRangesFromString(std::string_view text,
                                                                                 char levelDivider, char pairDivider);

  // A player who waits at a barrier may go on as soon as one of two devices allows it.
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
