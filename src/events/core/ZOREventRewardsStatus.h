#pragma once

#include <cstdint>

#include "engine/core/DateTime.h"
#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// How many of an event's badges the player has earned, and whether the last one has been looked at. An event and its
// archive share one.
class ZOREventRewardsStatus : public engine::Object, public virtual ZAVISaveable {
 public:
  // The key under which the kind of event keeps the number.
  explicit ZOREventRewardsStatus(const char* statusKey = "BadgeStatus") : statusKey(statusKey) {}

  bool IsRewardEarned() const { return value > 0; }
  int32_t GetCurrentRewardStatusValue() const { return value; }
  void SetCurrentRewardStatusValue(int32_t status) { value = status; }
  // Of two archives of an event with equally many badges, the one with more of this is kept.
  virtual int32_t GetProgressTowardsNextReward() const { return 0; }
  bool IsNewlyEarned() const { return newlyEarnedBadge; }
  void SetNewlyEarned(bool isNew) { newlyEarnedBadge = isNew; }
  // The zero date for badges of which it isn't known.
  engine::DateTime GetRewardEarnedDateTime() const { return earnedDate; }
  void SetRewardEarnedDateTime(engine::DateTime date) { earnedDate = date; }

  virtual void Reset();
  // Takes over what the same event has brought on another device.
  virtual void MergeFrom(const ZOREventRewardsStatus& cloud);

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  // What a kind keeps beside the status once the event is over.
  virtual void SaveInArchive(ZAVIStorageWriter& writer) const {}
  virtual void LoadFromArchive(ZAVIStorageReader& reader) {}

 private:
  const char* const statusKey;
  int32_t value = 0;
  bool newlyEarnedBadge = false;
  engine::DateTime earnedDate;
};

}  // namespace ZOR
