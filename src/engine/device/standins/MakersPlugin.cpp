// Stands in for the maker's native plug-in, through which the app asks things of the phone.

#include "engine/core/Format.h"
#include "engine/device/Device.h"
#include "engine/device/Phone.h"

namespace engine {

namespace {

// Puts the package in front of a class name, so "ZORUtils" becomes
// "com.kestrine.zavnativeandroidutils.ZORUtils".
std::string Plugin(const char* className) {
  return std::string("com.kestrine.zavnativeandroidutils.") + className;
}

// Builds a text in the form that browsers send. With version 12 and model "Desk" it is
// "Mozilla/5.0 (Linux; Android 12; Desk) Mobile".
std::string UserAgent(const JavaCall&) {
  const DeviceFacts& facts = Device::facts();
  return Format("Mozilla/5.0 (Linux; Android {0}; {1}) Mobile", facts.systemVersion, facts.model);
}

// This id means that the player doesn't want to be tracked, which holds for everybody on a desktop.
const char* const kNoAdvertisingId = "00000000-0000-0000-0000-000000000000";

// Plain values in this table are fixed answers that ignore the arguments, while functions work out
// their answer at each call. HasPermission and ShouldAskForPermission belong together: the app
// hears that it has every permission and needn't ask for one. DebugCrashApp ends the whole process
// on purpose.
const bool kKnowsUtilities = Phone::Register(
    Plugin("ZORUtils"), {{"HasPermission", true},
                         {"ShouldAskForPermission", false},
                         {"IsSoftNavigationBar", false},
                         {"IsDontKeepActivitiesOn", false},
                         {"isDeviceGo", false},
                         {"IsRunningOnChromeOS", false},
                         {"GetWindowInsets", ""},
                         {"GetUserAgentString", UserAgent},
                         {"GetUserCountryCode", [](const JavaCall&) { return Device::facts().country; }},
                         {"OpenAppSettingsPage", nullptr},
                         {"OpenAppNotificationsPage", nullptr},
                         {"OpenDeveloperOptionsScreen", nullptr},
                         {"IsLimitAdTrackingEnabled", true},
                         {"RequestDeviceAdvertisingId",
                          [](const JavaCall&) {
                            // The id travels to the app as a message and not as the result of the
                            // call, which is null.
                            Phone::SendToApp("OnDeviceAdvertisingId", kNoAdvertisingId);
                            return nullptr;
                          }},
                         {"DebugCrashApp", [](const JavaCall&) -> JavaValue { std::abort(); }}});

// Asks for the address at each call instead of once at registration, when static objects are still
// being set up.
const bool kKnowsLaunch =
    Phone::Register(Plugin("ZORLaunchActivity"), {{"GetLaunchURL", [](const JavaCall&) -> JavaValue {
                                                     const std::string address = Device::launchAddress();
                                                     // Without an address the app gets null instead of an
                                                     // empty text.
                                                     return address.empty() ? JavaValue() : JavaValue(address);
                                                   }}});

// The app looks for data of earlier editions of the game. Here there are none.
const bool kKnowsDatabases =
    Phone::Register(Plugin("ZORDatabaseQuery"), {{"GetDatabaseQueryData", ""}, {"DeleteDatabase", nullptr}});

// Here "new" is the method that makes the object. It takes the class name from the call, so the
// name isn't written twice.
const bool kKnowsProcessKiller = Phone::Register(
    Plugin("ZORProcessKiller"), {{"new", [](const JavaCall& call) { return Phone::NewObject(call.className); }}});

// No store can tell where the player came from.
const bool kKnowsReferrer = Phone::Register(
    Plugin("ZORInstallReferrer"),
    {{"getInstallReferrer", [](const JavaCall& call) {
        // Goes to the listener as its second argument, after a null in place of the referrer data.
        constexpr int32_t kNotSupported = 2;
        // The listener is the second argument. The lambda below copies the shared pointer, which
        // keeps the listener alive until it has been told.
        const auto listener = call.Argument<std::shared_ptr<JavaProxy>>(1);
        Phone::OnOwnThread([listener] {
          listener->Invoke("OnInstallReferrerDataReceived", {nullptr, kNotSupported, "Not supported on this device"});
        });
        // The call itself returns null. The app learns the outcome through the listener alone.
        return nullptr;
      }}});

// Signing in ends in a refusal each time, so the app gets an answer and isn't left waiting.
// Signing out does nothing, as nobody was signed in.
const bool kKnowsSignIn = Phone::Register(
    Plugin("ZORGoogleSignIn"), {{"StartGoogleSignInFlow",
                                 [](const JavaCall& call) {
                                   // The listener is the third argument here, unlike in the
                                   // referrer call above.
                                   const auto listener = call.Argument<std::shared_ptr<JavaProxy>>(2);
                                   Phone::OnOwnThread([listener] {
                                     listener->Invoke("OnCallback", {false, "", "", "Not available on this device"});
                                   });
                                   return nullptr;
                                 }},
                                {"StartGoogleSignOutFlow", nullptr}});

}  // namespace

}  // namespace engine
