// The maker's library that collects events for its event service. Here they stay on this machine: tests find them among
// the phone's calls.

#include "engine/core/PerGame.h"
#include "engine/device/Device.h"
#include "engine/device/Phone.h"
#include "engine/device/standins/InstallId.h"

namespace engine {

namespace {

const std::string kLibrary = "com.kestrine.kses.KSESController";

PerGame<bool> UploadsByItself;

JavaValue Start(const JavaCall& call) {
  const auto listener = call.Argument<std::shared_ptr<JavaProxy>>(4);
  const std::string id = InstallId("Player");
  Phone::OnOwnThread([listener, id] { listener->Invoke("onKSIDReceived", {id}); });
  return Phone::NewObject(kLibrary);
}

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
                               {"addEventFromJson", nullptr},
                               {"startSession", nullptr},
                               {"endSession", nullptr},
                               {"uploadEvents", nullptr}});

}  // namespace

}  // namespace engine
