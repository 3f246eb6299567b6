// Stands in for the library that finds out which ad has brought a player to the game. This version never names an ad.
// What the app tells the library is kept as a Report, but without the library's secret key.

#include "engine/device/Phone.h"
#include "engine/device/Reports.h"
#include "engine/device/standins/InstallId.h"

namespace engine {

namespace {

JavaValue Report(const JavaCall& call) {
  Reports::Send("AppsFlyer", call.operation, call.arguments.empty() ? Json() : Json(call.Argument<std::string>(0)));
  return nullptr;
}

JavaValue ReportEvent(const JavaCall& call) {
  Json parameters;
  Json::Parse(call.Argument<std::string>(1), parameters);
  Reports::Send("AppsFlyer", call.Argument<std::string>(0), std::move(parameters));
  return nullptr;
}

const bool kKnowsLibrary = Phone::Register(
    "attribution.AttributionLibrary", {{"init", nullptr},
                                       {"setOneLinkCustomDomain", nullptr},
                                       {"setMinTimeBetweenSessions", nullptr},
                                       {"setSharingFilterForPartners", Report},
                                       {"setCustomerUserId", Report},
                                       {"start", nullptr},
                                       {"stop", Report},
                                       {"getAppsFlyerUID", [](const JavaCall&) { return InstallId("Attribution"); }},
                                       {"logEvent", ReportEvent}});

}  // namespace

}  // namespace engine
