// Stands in for the services that phones have beside their system. The app asks whether they are there, and for the id
// that all apps of one maker share.

#include "engine/device/Phone.h"
#include "engine/device/standins/InstallId.h"

namespace engine {

namespace {

const bool kKnowsAvailability =
    Phone::Register("com.google.android.gms.common.GoogleApiAvailability",
                    {{"getInstance", Phone::NewObject("com.google.android.gms.common.GoogleApiAvailability")},
                     {"isGooglePlayServicesAvailable", 0}});

const bool kKnowsAppSet =
    Phone::Register("com.google.android.gms.appset.AppSet",
                    {{"getClient", Phone::NewObject("com.google.android.gms.appset.AppSetIdClient")}});
const bool kKnowsAppSetClient =
    Phone::Register("com.google.android.gms.appset.AppSetIdClient",
                    {{"getAppSetIdInfo", Phone::NewObject("com.google.android.gms.tasks.Task")}});
const bool kKnowsAppSetInfo =
    Phone::Register("com.google.android.gms.appset.AppSetIdInfo",
                    {{"getId", [](const JavaCall&) { return InstallId("AppSet"); }}, {"getScope", 1}});

// The game uses only one kind of task, which gets the id that all apps of one maker share. This task always succeeds.
const bool kKnowsTask = Phone::Register(
    "com.google.android.gms.tasks.Task",
    {{"addOnSuccessListener",
      [](const JavaCall& call) {
        const auto listener = call.Argument<std::shared_ptr<JavaProxy>>(1);
        Phone::OnOwnThread([listener] {
          listener->Invoke("onSuccess", {Phone::NewObject("com.google.android.gms.appset.AppSetIdInfo")});
        });
        return call.self;
      }},
     {"addOnFailureListener", [](const JavaCall& call) { return call.self; }}});

}  // namespace

}  // namespace engine
