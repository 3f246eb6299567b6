#pragma once

#include <cstdint>
#include <string>

#include "app/ZORAnnouncedEvent.h"

namespace ZOR {

// A time in which players may catch up on crowns: the challenges of more past months can be played.
class ZORDailyChallengeCampaign final : public ZORAnnouncedEvent {
 public:
  static constexpr int32_t NUM_VIEWABLE_MONTHS = 2;  // outside of it; this one counts

  ZORDailyChallengeCampaign();

  // Today.
  int32_t availableMonths();
  bool CampaignIsRunning() const { return IsRunning(); }
  // Not to those who have gold in all these months.
  bool ShouldShowCampaignMessage() const;
  // Of an English ordinal number: "st" for 21.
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
