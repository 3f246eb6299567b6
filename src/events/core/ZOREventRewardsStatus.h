#pragma once

#include <cstdint>

#include "engine/core/DateTime.h"
#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// How many badges of an event the player has earned, and whether the player has looked at the last one. An event and
// its archive share the same status.
class ZOREventRewardsStatus : public engine::Object, public virtual ZAVISaveable {
 public:
  // The number of badges is saved under statusKey.
  explicit ZOREventRewardsStatus(const char* statusKey = "BadgeStatus") : statusKey(statusKey) {}

  bool IsRewardEarned() const { return value > 0; }
  int32_t GetCurrentRewardStatusValue() const { return value; }
  void SetCurrentRewardStatusValue(int32_t status) { value = status; }
  // When two archives (ZOREventArchive) of the same event have equally many badges, the one with the higher value is
  // kept.
  virtual int32_t GetProgressTowardsNextReward() const { return 0; }
  bool IsNewlyEarned() const { return newlyEarnedBadge; }
  void SetNewlyEarned(bool isNew) { newlyEarnedBadge = isNew; }
  // The zero date when the day isn't known.
  engine::DateTime GetRewardEarnedDateTime() const { return earnedDate; }
  void SetRewardEarnedDateTime(engine::DateTime date) { earnedDate = date; }

  virtual void Reset();
  virtual void MergeFrom(const ZOREventRewardsStatus& cloud);

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  // Save and load further values that some kinds of events keep in their archives.
  virtual void SaveInArchive(ZAVIStorageWriter& writer) const {}
  virtual void LoadFromArchive(ZAVIStorageReader& reader) {}

 private:
  const char* const statusKey;
  int32_t value = 0;
  bool newlyEarnedBadge = false;
  engine::DateTime earnedDate;
};

}  // namespace ZOR
