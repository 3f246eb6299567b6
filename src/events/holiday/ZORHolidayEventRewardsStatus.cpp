#include "events/holiday/ZORHolidayEventRewardsStatus.h"

#include <string_view>

namespace ZOR {
namespace {

constexpr std::string_view LEGACY_TRAVEL_BADGE_KEY = "LegacyTravelBadge";

}  // namespace

void ZORHolidayEventRewardsStatus::Reset() {
  ZOREventRewardsStatus::Reset();
  useLegacyTravelBadge = false;
}

void ZORHolidayEventRewardsStatus::MergeFrom(const ZOREventRewardsStatus& cloud) {
  ZOREventRewardsStatus::MergeFrom(cloud);
  const auto* other = dynamic_cast<const ZORHolidayEventRewardsStatus*>(&cloud);  // null for badges of weekly events
  useLegacyTravelBadge = useLegacyTravelBadge || (other && other->useLegacyTravelBadge);
}

void ZORHolidayEventRewardsStatus::SaveMyData(ZAVIStorageWriter& writer) {
  ZOREventRewardsStatus::SaveMyData(writer);
  if (useLegacyTravelBadge) writer.SetBool(LEGACY_TRAVEL_BADGE_KEY, true);
}

void ZORHolidayEventRewardsStatus::LoadMyData(ZAVIStorageReader& reader) {
  ZOREventRewardsStatus::LoadMyData(reader);
  useLegacyTravelBadge = reader.GetBool(LEGACY_TRAVEL_BADGE_KEY, false);
}

}  // namespace ZOR
