#include "goals/progression/ZORProgressionEvent.h"

#include "engine/core/Text.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {

ZORProgressionEvent::ZORProgressionEvent()
    : ZORAnnouncedEvent({.plural = "progression events",
                         .parameters = "PE_",
                         .savedID = "CurrentProgressionEventID",
                         .savedDue = "ShowEventMessage_",
                         .analytics = {ZORAnalyticsKeys::PROGRESSION_EVENT_PROMPT_INTRO,
                                       ZORAnalyticsKeys::PROGRESSION_EVENT_PROMPT_ACTIVE,
                                       ZORAnalyticsKeys::PROGRESSION_EVENT_PROMPT_ENDING}}) {}

void ZORProgressionEvent::ReadMoreParameters() {
  engine::ParseNumber(engine::Trim(ZORAdManager::GetAdParamString(Parameter("XPMultiplier"), "")),
                      _currentXPMultiplier);
}

bool ZORProgressionEvent::ShouldShowEventMessage() const {
  return currentDate() != engine::DateTime() && _progressionEventsEnabled && CanShowMessage(status());
}

std::string ZORProgressionEvent::GetMainText(Status argStatus) const {
  using enum LocKey::ZOR;
  if (argStatus == Status::Inactive) return {};
  const std::string invitation = ZORLocalization::Get(
      PROGRESSION_EVENT_MESSAGE, engine::Format(ZORLocalization::currentCulture(), "{0}", _currentXPMultiplier));
  switch (argStatus) {
    case Status::Upcoming:
      return invitation + ZORLocalization::Get(PROGRESSION_EVENT_MESSAGE_START_SOON, GetDateStartString());
    case Status::Active:
      return invitation + ZORLocalization::Get(PROGRESSION_EVENT_MESSAGE_START_NOW);
    default:
      return invitation + ZORLocalization::Get(PROGRESSION_EVENT_MESSAGE_ENDING_SOON);
  }
}

std::string ZORProgressionEvent::GetImage(int32_t argImageID) const {
  switch (argImageID) {
    case 1:
      return "Message Box Images/Img_Popup_Icon_MessageBox_DCC_2x_xp_Royal";
    case 2:
      return "Message Box Images/Img_Popup_Icon_MessageBox_Feature_Progression";
    default:
      return "Message Box Images/Img_Popup_Icon_MessageBox_DCC_2x_xp_Catch_Up";
  }
}

}  // namespace ZOR
