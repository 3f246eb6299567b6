// Stands in for the library for crash reports and analytics. It is ready after a moment, and what the app tells it
// becomes a Report.

#include "engine/device/Phone.h"
#include "engine/device/Reports.h"
#include "engine/device/standins/InstallId.h"

namespace engine {

namespace {

// Tells the listener, which is the first argument, that everything the library needs is there. The
// result of the call is null, so the app has to wait for "onChecked".
JavaValue CheckDependencies(const JavaCall& call) {
  const auto listener = call.Argument<std::shared_ptr<JavaProxy>>(0);
  // The lambda shares ownership of the listener, which therefore lives until it has been called.
  Phone::OnOwnThread([listener] { listener->Invoke("onChecked", {"Available"}); });
  return nullptr;
}

const bool kStarts = Phone::Register("reporting.ReportingApp", {{"checkAndFixDependencies", CheckDependencies}});

// Each method here passes its arguments on as a report and returns null. The operation in the
// report has a name of its own, so "recordException" appears there as "LogException".
const bool kReportsCrashes =
    Phone::Register("reporting.CrashReporter",
                    {{"setCollectionEnabled",
                      [](const JavaCall& call) {
                        // The switch is only reported. The other methods of this table send their
                        // reports whether it is on or off.
                        Reports::Send("Crashlytics", "SetCrashCollectionEnabled", call.Argument<bool>(0));
                        return nullptr;
                      }},
                     {"log",
                      [](const JavaCall& call) {
                        // Argument needs the exact type that the app passes, here a text.
                        Reports::Send("Crashlytics", "Log", call.Argument<std::string>(0));
                        return nullptr;
                      }},
                     {"recordException",
                      [](const JavaCall& call) {
                        // The exception arrives as a finished text, so it is reported just like a
                        // line of the log, but under another operation.
                        Reports::Send("Crashlytics", "LogException", call.Argument<std::string>(0));
                        return nullptr;
                      }},
                     {"setCustomKey", [](const JavaCall& call) {
                        // Makes an object with a single field named after the key: "level" and "3"
                        // become {"level": "3"}. The value stays a text even when it looks like a
                        // number.
                        Reports::Send("Crashlytics", "SetCustomKey",
                                      Json::Object({{call.Argument<std::string>(0), call.Argument<std::string>(1)}}));
                        return nullptr;
                      }}});

// Answers for the instance id and reports the rest. The id is kept under the name "Analytics",
// apart from the ids of the other libraries.
const bool kTakesEvents = Phone::Register(
    "reporting.Analytics", {{"getInstanceId", [](const JavaCall&) { return InstallId("Analytics"); }},
                            {"setCollectionEnabled",
                             [](const JavaCall& call) {
                               // The crash reporter has a method of the same name, so the
                               // operation says which of the two switches was meant.
                               Reports::Send("Firebase", "SetAnalyticsCollectionEnabled", call.Argument<bool>(0));
                               return nullptr;
                             }},
                            {"setConsent",
                             [](const JavaCall& call) {
                               // The app gives one answer for all kinds of consent. The report
                               // lists the four kinds singly, each with that same value.
                               const bool isGranted = call.Argument<bool>(0);
                               Reports::Send("Firebase", "SetConsent",
                                             Json::Object({{"AdStorage", isGranted},
                                                           {"AnalyticsStorage", isGranted},
                                                           {"AdUserData", isGranted},
                                                           {"AdPersonalization", isGranted}}));
                               return nullptr;
                             }},
                            {"resetData",
                             [](const JavaCall&) {
                               // This report carries no values. The id that getInstanceId returns
                               // stays the same after it.
                               Reports::Send("Firebase", "ResetAnalyticsData");
                               return nullptr;
                             }},
                            {"logEvent", [](const JavaCall& call) {
                               // The parameters come as JSON text in the second argument. Parsing
                               // them lets the report hold them as fields instead of one long
                               // text.
                               Json parameters;
                               Json::Parse(call.Argument<std::string>(1), parameters);
                               // The first argument, the app's own name for the event, becomes the
                               // operation. The parameters are moved, as they aren't needed
                               // afterwards.
                               Reports::Send("Firebase", call.Argument<std::string>(0), std::move(parameters));
                               return nullptr;
                             }}});

}  // namespace

}  // namespace engine
