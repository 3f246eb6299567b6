#include "app/ZORAnnouncedEvent.h"

#include "app/ZORServerTimeManager.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {
namespace {

// One entry for each stage of the event: upcoming, active, ending.
constexpr const char* DUE_KEYS[] = {"Upcoming", "Active", "Ending"};
constexpr const char* TITLE_PARAMETERS[] = {"TitlePrior", "TitleDuring", "TitleEnding"};

// Reads a date from the remote parameter with this name.
engine::DateTime DateParameter(const std::string& key) {
  return ZORUtil::DateFromMonthDayYearString(ZORAdManager::GetAdParamString(key, "")).date();
}

}  // namespace

engine::DateTime ZORAnnouncedEvent::currentDate() {
  return ZORServerTimeManager::Now().date();
}

void ZORAnnouncedEvent::DoFirstUpdate() {
  if (!ZORAdManager::instance()) {
    ZORLogger::LogErrorFormat("No instance of ZORAdManager. Skipping {0}.", names.plural);
    return;
  }
  const std::string remoteEventID = ZORAdManager::GetAdParamString(Parameter("EventID"), "");
  if (remoteEventID.empty()) {
    _status = Status::Inactive;
    return;
  }
  if (remoteEventID != eventID) {
    eventID = remoteEventID;
    for (Message& message : messages) message.isDue = true;
  }
  startDateWarning = ZORAdManager::GetAdParamInt(Parameter("PriorDays"), startDateWarning);
  imageID = ZORAdManager::GetAdParamInt(Parameter("ImageID"), 1);
  for (size_t i = 0; i < messages.size(); ++i) {
    messages[i].title = ZORAdManager::GetAdParamString(Parameter(TITLE_PARAMETERS[i]), "");
  }
  startDate = DateParameter(Parameter("StartDate"));
  endDate = DateParameter(Parameter("EndDate"));
  ReadMoreParameters();
  SetStatus(currentDate());
}

void ZORAnnouncedEvent::SetStatus(engine::DateTime argDate) {
  constexpr engine::DateTime NEVER;
  const engine::DateTime date = argDate.date();
  if (date == NEVER || startDate == NEVER || endDate == NEVER) {
    _status = Status::Inactive;
  } else if (date < startDate) {
    _status = date >= startDate.AddDays(-startDateWarning) ? Status::Upcoming : Status::Inactive;
  } else if (date < endDate) {
    _status = Status::Active;
  } else {
    _status = date == endDate ? Status::Ending : Status::Inactive;
  }
}

bool ZORAnnouncedEvent::IsRunning() const {
  const auto server = ZORServerTimeManager::instance();
  return server->lastRequestSucceeded() && (_status == Status::Active || _status == Status::Ending);
}

// --- The messages ---

bool ZORAnnouncedEvent::CanShowMessage(Status argStatus) const {
  return argStatus != Status::Inactive && messages[static_cast<size_t>(argStatus)].isDue;
}

void ZORAnnouncedEvent::ShowMessage(Status argStatus, const std::string& argTitle) {
  const auto ui = ZAVUIManagerBase::instance();
  static const ZORPrompt kPrompt{.button1 = {LocKey::ZOR::OK}};
  const auto box = ui->CreatePrompt(kPrompt);
  box->SetTitle(argTitle).SetMainText(GetMainText(argStatus)).SetImage(GetImage(imageID));
  AddButtons(*box, argStatus);
  if (argStatus != Status::Inactive) {
    const auto stage = static_cast<size_t>(argStatus);
    messages[stage].isDue = false;
    ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, names.analytics[stage]);
  }
  ui->ShowMessageBox(box);
}

std::string ZORAnnouncedEvent::GetMessageTitle(Status argStatus) const {
  return argStatus == Status::Inactive ? std::string() : messages[static_cast<size_t>(argStatus)].title;
}

std::string ZORAnnouncedEvent::GetDateStartString() const {
  return startDate.ToText("M", ZORLocalization::currentCulture());
}

// --- Saving ---

void ZORAnnouncedEvent::SaveMyData(ZAVIStorageWriter& argWriter) {
  argWriter.SetString(names.savedID, eventID);
  for (size_t i = 0; i < messages.size(); ++i) {
    argWriter.SetBool(std::string(names.savedDue) + DUE_KEYS[i], messages[i].isDue);
  }
}

void ZORAnnouncedEvent::LoadMyData(ZAVIStorageReader& argReader) {
  eventID = argReader.GetString(names.savedID, "");
  for (size_t i = 0; i < messages.size(); ++i) {
    messages[i].isDue = argReader.GetBool(std::string(names.savedDue) + DUE_KEYS[i], false);
  }
}

}  // namespace ZOR
