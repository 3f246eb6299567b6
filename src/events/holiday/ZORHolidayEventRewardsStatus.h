#pragma once

#include "events/core/ZOREventRewardsStatus.h"

namespace ZOR {

// The badges of a holiday. Badges of the oldest weekly events, which showed countries, keep their old look.
class ZORHolidayEventRewardsStatus final : public ZOREventRewardsStatus {
 public:
  bool useLegacyTravelBadge = false;

  void Reset() override;
  void MergeFrom(const ZOREventRewardsStatus& cloud) override;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
};

}  // namespace ZOR
