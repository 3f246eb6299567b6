#pragma once

#include <cstdint>
#include <string>

#include "app/ZORAnnouncedEvent.h"

namespace ZOR {

// For a limited time, players can play the challenges of more past months, to win crowns that they have missed.
class ZORDailyChallengeCampaign final : public ZORAnnouncedEvent {
 public:
  static constexpr int32_t NUM_VIEWABLE_MONTHS = 2;  // without a campaign; includes the current month

  ZORDailyChallengeCampaign();

  // The number of months that players can play today.
  int32_t availableMonths();
  bool CampaignIsRunning() const { return IsRunning(); }
  // False for players who already have gold trophies in all months of the campaign.
  bool ShouldShowCampaignMessage() const;
  // The ending of an English ordinal number, such as "st" for 21.
  static const char* GetOrdinalNumberSuffix(int32_t argNumber);
  void ShowCampaignMessage() { ShowMessage(status(), GetMessageTitle(status())); }

 protected:
  void ReadMoreParameters() override;
  std::string GetMainText(Status argStatus) const override;
  std::string GetImage(int32_t argImageID) const override;
  void AddButtons(ZORMessageBoxController& argBox, Status argStatus) const override;

 private:
  int32_t _availableMonths = NUM_VIEWABLE_MONTHS;
  engine::DateTime lastUpdatedDate;
};

}  // namespace ZOR
