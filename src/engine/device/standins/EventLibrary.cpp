// Stands in for the maker's library that sends events to a server. Here each event becomes a Report and stays on this
// machine.

#include "engine/core/PerGame.h"
#include "engine/device/Device.h"
#include "engine/device/Phone.h"
#include "engine/device/Reports.h"
#include "engine/device/standins/InstallId.h"

namespace engine {

namespace {

// Both the method table and the object that Start returns use this name, so they have to stay the
// same.
const std::string kLibrary = "com.kestrine.kses.KSESController";

// Set by enableAutoUploadEvents and read back by isAutoUploadEventsEnabled. Nothing else here
// depends on it.
PerGame<bool> UploadsByItself;

// Gives the listener, which is the fifth argument, the same id that getKSID returns. Both use the
// name "Player", so the app sees one id whichever way it asks.
JavaValue Start(const JavaCall& call) {
  const auto listener = call.Argument<std::shared_ptr<JavaProxy>>(4);
  const std::string id = InstallId("Player");
  // The lambda holds its own copies of the listener and the id, because the locals of this call
  // may be gone when it runs.
  Phone::OnOwnThread([listener, id] { listener->Invoke("onKSIDReceived", {id}); });
  return Phone::NewObject(kLibrary);
}

JavaValue ReportEvent(const JavaCall& call) {
  Json event;
  Json::Parse(call.Argument<std::string>(0), event);
  // Copies the name out first, since the next line moves the whole event into the report.
  const std::string name = event["td_session_event"].AsText();
  Reports::Send("TreasureData", name, std::move(event));
  return nullptr;
}

// Methods with nullptr are accepted and do nothing. The session id is the fixed text "1", so
// starting or ending a session doesn't change it.
const bool kKnowsLibrary =
    Phone::Register(kLibrary, {{"initKSES", Start},
                               {"getKSID", [](const JavaCall&) { return InstallId("Player"); }},
                               {"getSessionID", "1"},
                               {"getCountryISOCode", [](const JavaCall&) { return Device::facts().country; }},
                               {"enableAutoUploadEvents",
                                [](const JavaCall&) {
                                  *UploadsByItself = true;
                                  return nullptr;
                                }},
                               {"isAutoUploadEventsEnabled", [](const JavaCall&) { return *UploadsByItself; }},
                               {"setKSESVersion", nullptr},
                               {"setEndpoint", nullptr},
                               {"setLogging", nullptr},
                               {"addEventFromJson", ReportEvent},
                               {"startSession", nullptr},
                               {"endSession", nullptr},
                               {"uploadEvents", nullptr}});

}  // namespace

}  // namespace engine
