#include "events/core/ZOREventRewardsStatus.h"

#include <string_view>

namespace ZOR {
namespace {

constexpr std::string_view NEWLY_EARNED_BADGE_KEY = "NewlyEarnedBadge";
constexpr std::string_view BADGE_EARNED_DATE_KEY = "BadgeEarnedDate";

}  // namespace

void ZOREventRewardsStatus::Reset() {
  value = 0;
  newlyEarnedBadge = false;
  earnedDate = {};
}

// A badge that the player has looked at on another device isn't new here.
void ZOREventRewardsStatus::MergeFrom(const ZOREventRewardsStatus& cloud) {
  if (value < cloud.value) {
    value = cloud.value;
    newlyEarnedBadge = cloud.newlyEarnedBadge;
    earnedDate = cloud.earnedDate;
  } else if (value == cloud.value && !cloud.newlyEarnedBadge) {
    newlyEarnedBadge = false;
  }
}

// Leaves out values that are still at their defaults: there are hundreds of events a year, and most have no badge.
void ZOREventRewardsStatus::SaveMyData(ZAVIStorageWriter& writer) {
  if (value != 0) writer.SetInt(statusKey, value);
  if (newlyEarnedBadge) writer.SetBool(NEWLY_EARNED_BADGE_KEY, true);
  if (earnedDate != engine::DateTime()) writer.SetWallTime(BADGE_EARNED_DATE_KEY, earnedDate);
}

void ZOREventRewardsStatus::LoadMyData(ZAVIStorageReader& reader) {
  value = reader.GetInt(statusKey, 0);
  newlyEarnedBadge = reader.GetBool(NEWLY_EARNED_BADGE_KEY, false);
  earnedDate = reader.GetDateTime(BADGE_EARNED_DATE_KEY, {});
}

}  // namespace ZOR
