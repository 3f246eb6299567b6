#include "daily/challenges/ZORDailyChallengeCampaign.h"

#include <algorithm>
#include <utility>

#include "daily/ZORDailyChallengesManager.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
ZORDailyChallengeCampaign::ZORDailyChallengeCampaign()
    : ZORAnnouncedEvent({.plural = "daily-challenge campaigns",
                         .parameters = "DCC_",
                         .savedID = "CurrentDailyChallengeCampaignID",
                         .savedDue = "ShowCampaignMessage_",
                         .analytics = {"DCCampaignPromptIntro", "DCCampaignPromptActive", "DCCampaignPromptEnding"}}) {}

void ZORDailyChallengeCampaign::ReadMoreParameters() {
  _availableMonths = std::max(NUM_VIEWABLE_MONTHS,
                              ZORAdManager::GetAdParamInt(Parameter("NumberOfMonthsAvailable"), _availableMonths));
}

int32_t ZORDailyChallengeCampaign::availableMonths() {
  const engine::DateTime today = currentDate();
  if (std::exchange(lastUpdatedDate, today) != today) SetStatus(today);
  return IsRunning() ? _availableMonths : NUM_VIEWABLE_MONTHS;
}

const char* ZORDailyChallengeCampaign::GetOrdinalNumberSuffix(int32_t argNumber) {
  const int32_t tens = argNumber / 10 % 10, ones = argNumber % 10;
  if (tens == 1 || ones < 1 || ones > 3) return "th";
  return ones == 1 ? "st" : ones == 2 ? "nd" : "rd";
}

bool ZORDailyChallengeCampaign::ShouldShowCampaignMessage() const {
  const engine::DateTime today = currentDate();
  if (today == engine::DateTime() || !CanShowMessage(status())) return false;
  const auto archives = ZORDailyChallengesManager::instance()->archives();
  for (int32_t i = 1; i < _availableMonths; ++i) {
    if (archives->GetCurrentTrophyForMonth(today.AddMonths(-i)) != ZORDailyChallengeTrophyType::Gold) return true;
  }
  return false;
}

std::string ZORDailyChallengeCampaign::GetMainText(Status argStatus) const {
  using enum LocKey::ZOR;
  if (argStatus == Status::Inactive) return {};
  const int32_t numExtra = _availableMonths - NUM_VIEWABLE_MONTHS;
  const std::string offer = numExtra <= 1 ? ZORLocalization::Get(EXTRA_DAILY_CHALLENGES_MESSAGE_SINGULAR)
                                          : ZORLocalization::Get(EXTRA_DAILY_CHALLENGES_MESSAGE_PLURAL, numExtra);
  switch (argStatus) {
    case Status::Upcoming:
      return offer + ZORLocalization::Get(EXTRA_DAILY_CHALLENGES_MESSAGE_START_SOON, GetDateStartString());
    case Status::Active:
      return offer + ZORLocalization::Get(EXTRA_DAILY_CHALLENGES_MESSAGE_START_NOW);
    default:
      return offer + ZORLocalization::Get(EXTRA_DAILY_CHALLENGES_MESSAGE_ENDING_SOON);
  }
}

std::string ZORDailyChallengeCampaign::GetImage(int32_t argImageID) const {
  switch (argImageID) {
    case 1:
      return "Message Box Images/Img_Popup_Icon_MessageBox_DCC_Royal";
    case 2:
      return "Message Box Images/Img_Popup_Icon_MessageBox_DCC_Winter";
    default:
      return "Message Box Images/Img_Popup_Icon_MessageBox_DCC_Catch_Up";
  }
}

void ZORDailyChallengeCampaign::AddButtons(ZORMessageBoxController& argBox, Status argStatus) const {
  if (argStatus != Status::Active && argStatus != Status::Ending) return;
  const char* const event = argStatus == Status::Active ? "DCCampaignPromptActive_Play" : "DCCampaignPromptEnding_Play";
  const auto ui = ZAVUIManager::instance();
  const auto play = [ui, event] {
    ui->DismissPlayMenu();
    ui->ShowCalendarOrDealDailyChallenge();
    ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, event);
  };
  argBox.SetButton2(ZORLocalization::Get(LocKey::ZOR::PLAY_NOW), {ui, play}, ZORMessageBoxButtonColor::Green)
      .SetButton2Active(true);
}

}  // namespace ZOR
