#include "goals/progression/ZORProgressionEvent.h"

#include "app/ZORServerTimeManager.h"
#include "engine/core/Text.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {

namespace {

constexpr const char* CURRENT_PROGRESSION_EVENT_ID = "CurrentProgressionEventID";
constexpr const char* AD_PARAMS_KEY_EVENT_ID = "PE_EventID";
constexpr const char* AD_PARAMS_KEY_START_DATE = "PE_StartDate";
constexpr const char* AD_PARAMS_KEY_END_DATE = "PE_EndDate";
constexpr const char* AD_PARAMS_KEY_PRIOR_DAYS_WARNING = "PE_PriorDays";
constexpr const char* AD_PARAMS_KEY_IMAGE_ID = "PE_ImageID";
constexpr const char* AD_PARAMS_KEY_XP_MULTIPLIER = "PE_XPMultiplier";

// By the stage: upcoming, active, ending.
struct Stage {
  const char* dueKey;
  const char* titleParameter;
  const char* analyticsName;
};
constexpr std::array<Stage, 3> STAGES = {{
    {"ShowEventMessage_Upcoming", "PE_TitlePrior", ZORAnalyticsKeys::PROGRESSION_EVENT_PROMPT_INTRO},
    {"ShowEventMessage_Active", "PE_TitleDuring", ZORAnalyticsKeys::PROGRESSION_EVENT_PROMPT_ACTIVE},
    {"ShowEventMessage_Ending", "PE_TitleEnding", ZORAnalyticsKeys::PROGRESSION_EVENT_PROMPT_ENDING},
}};

// As a player's calendar has it: without a zone.
engine::DateTime DateParameter(const char* key) {
  return ZORUtil::DateFromMonthDayYearString(ZORAdManager::GetAdParamString(key, "")).date();
}

}  // namespace

engine::DateTime ZORProgressionEvent::currentDate() const {
  const auto server = ZORServerTimeManager::instance();
  return (server ? server->currentTime() : ZORDateTime::Now()).date();
}

void ZORProgressionEvent::DoFirstUpdate() {
  if (!ZORAdManager::instance()) {
    ZORLogger::LogError("No instance of ZORAdManager. Skipping progression events.");
    return;
  }
  const std::string remoteEventID = ZORAdManager::GetAdParamString(AD_PARAMS_KEY_EVENT_ID, "");
  if (remoteEventID.empty()) {
    _currentEventStatus = Status::Inactive;
    return;
  }
  if (remoteEventID != eventID) {
    eventID = remoteEventID;
    for (Message& message : messages) message.isDue = true;
  }
  engine::ParseNumber(engine::Trim(ZORAdManager::GetAdParamString(AD_PARAMS_KEY_XP_MULTIPLIER, "")),
                      _currentXPMultiplier);
  startDateWarning = ZORAdManager::GetAdParamInt(AD_PARAMS_KEY_PRIOR_DAYS_WARNING, startDateWarning);
  imageID = ZORAdManager::GetAdParamInt(AD_PARAMS_KEY_IMAGE_ID, 1);
  for (size_t i = 0; i < NUM_MESSAGES; ++i) {
    messages[i].title = ZORAdManager::GetAdParamString(STAGES[i].titleParameter, "");
  }
  startDate = DateParameter(AD_PARAMS_KEY_START_DATE);
  endDate = DateParameter(AD_PARAMS_KEY_END_DATE);
  SetCurrentEventStatus(currentDate());
}

void ZORProgressionEvent::SetCurrentEventStatus(engine::DateTime argDate) {
  constexpr engine::DateTime NEVER;
  const engine::DateTime date = argDate.date();
  if (date == NEVER || startDate == NEVER || endDate == NEVER) {
    _currentEventStatus = Status::Inactive;
  } else if (date < startDate) {
    _currentEventStatus = date >= startDate.AddDays(-startDateWarning) ? Status::Upcoming : Status::Inactive;
  } else if (date < endDate) {
    _currentEventStatus = Status::Active;
  } else {
    _currentEventStatus = date == endDate ? Status::Ending : Status::Inactive;
  }
}

bool ZORProgressionEvent::EventIsRunning() const {
  const auto server = ZORServerTimeManager::instance();
  return _progressionEventsEnabled && server && server->lastRequestSucceeded() &&
         (_currentEventStatus == Status::Active || _currentEventStatus == Status::Ending);
}

// --- The messages ---

bool ZORProgressionEvent::CanShowEventMessage(Status argStatus) const {
  return argStatus != Status::Inactive && messages[static_cast<size_t>(argStatus)].isDue;
}

bool ZORProgressionEvent::ShouldShowEventMessage() const {
  return currentDate() != engine::DateTime() && _progressionEventsEnabled && CanShowEventMessage(_currentEventStatus);
}

void ZORProgressionEvent::ShowEventMessage(Status argStatus, const std::string& argTitle) {
  const auto ui = ZAVUIManager::instance();
  if (!ui) return;
  static const ZORPrompt kPrompt{.button1 = {LocKey::ZOR::OK}};
  const auto box = ui->CreatePrompt(kPrompt);
  box->SetTitle(argTitle).SetMainText(GetEventMessageMainText(argStatus)).SetImage(GetEventMessageImage(imageID));
  if (argStatus != Status::Inactive) {
    const auto stage = static_cast<size_t>(argStatus);
    messages[stage].isDue = false;
    ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, STAGES[stage].analyticsName);
  }
  ui->ShowMessageBox(box);
}

std::string ZORProgressionEvent::GetEventMessageTitle(Status argStatus) const {
  return argStatus == Status::Inactive ? std::string() : messages[static_cast<size_t>(argStatus)].title;
}

std::string ZORProgressionEvent::GetEventMessageMainText(Status argStatus) const {
  using enum LocKey::ZOR;
  if (argStatus == Status::Inactive) return {};
  const std::string invitation = ZORLocalization::Get(
      PROGRESSION_EVENT_MESSAGE, engine::Format(ZORLocalization::currentCulture(), "{0}", _currentXPMultiplier));
  switch (argStatus) {
    case Status::Upcoming:
      return invitation + ZORLocalization::Get(PROGRESSION_EVENT_MESSAGE_START_SOON, GetEventDateStartString());
    case Status::Active:
      return invitation + ZORLocalization::Get(PROGRESSION_EVENT_MESSAGE_START_NOW);
    default:
      return invitation + ZORLocalization::Get(PROGRESSION_EVENT_MESSAGE_ENDING_SOON);
  }
}

std::string ZORProgressionEvent::GetEventMessageImage(int32_t argImageID) {
  switch (argImageID) {
    case 1:
      return "Message Box Images/Img_Popup_Icon_MessageBox_DCC_2x_xp_Royal";
    case 2:
      return "Message Box Images/Img_Popup_Icon_MessageBox_Feature_Progression";
    default:
      return "Message Box Images/Img_Popup_Icon_MessageBox_DCC_2x_xp_Catch_Up";
  }
}

std::string ZORProgressionEvent::GetEventDateStartString() const {
  return startDate.ToText("M", ZORLocalization::currentCulture());
}

// --- Saving ---

void ZORProgressionEvent::SaveMyData(ZAVIStorageWriter& argWriter) {
  argWriter.SetString(CURRENT_PROGRESSION_EVENT_ID, eventID);
  for (size_t i = 0; i < NUM_MESSAGES; ++i) argWriter.SetBool(STAGES[i].dueKey, messages[i].isDue);
}

void ZORProgressionEvent::LoadMyData(ZAVIStorageReader& argReader) {
  eventID = argReader.GetString(CURRENT_PROGRESSION_EVENT_ID, "");
  for (size_t i = 0; i < NUM_MESSAGES; ++i) messages[i].isDue = argReader.GetBool(STAGES[i].dueKey, false);
}

}  // namespace ZOR
