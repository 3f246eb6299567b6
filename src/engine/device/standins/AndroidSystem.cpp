// Stands in for the phone's system: facts of the device, and the activity with its intents, folders and packages.

#include <map>

#include "engine/core/Encoding.h"
#include "engine/core/Log.h"
#include "engine/core/PerGame.h"
#include "engine/core/Text.h"
#include "engine/device/Device.h"
#include "engine/device/Phone.h"
#include "engine/device/standins/InstallId.h"
#include "engine/storage/Files.h"

namespace engine {

namespace {

const std::string kActivity = "android.app.Activity";
const std::string kIntent = "android.content.Intent";

const bool kKnowsBuild =
    Phone::Register("android.os.Build", {{"BRAND", [](const JavaCall&) { return Device::facts().brand; }},
                                         {"MANUFACTURER", [](const JavaCall&) { return Device::facts().brand; }},
                                         {"DEVICE", [](const JavaCall&) { return ToLower(Device::facts().model); }},
                                         {"MODEL", [](const JavaCall&) { return Device::facts().model; }}});
const bool kKnowsVersion = Phone::Register(
    "android.os.Build$VERSION", {{"SDK_INT", [](const JavaCall&) { return Device::facts().systemLevel; }},
                                 {"RELEASE", [](const JavaCall&) { return Device::facts().systemVersion; }}});
const bool kKnowsSecureSettings =
    Phone::Register("android.provider.Settings$Secure",
                    {{"ANDROID_ID", "android_id"}, {"getString", [](const JavaCall& call) -> JavaValue {
                                                      if (call.Argument<std::string>(1) != "android_id") return {};
                                                      return ReplaceAll(InstallId("Android"), "-", "").substr(0, 16);
                                                    }}});

const bool kKnowsLocale = Phone::Register(
    "java.util.Locale", {{"getDefault", [](const JavaCall&) { return Phone::NewObject("java.util.Locale"); }},
                         {"getLanguage", [](const JavaCall&) { return Device::languageCode(); }},
                         {"getCountry", [](const JavaCall&) { return Device::facts().country; }}});

// Files and folders.
struct File : JavaObject::Instance {
  explicit File(std::string p) : Instance("java.io.File"), path(std::move(p)) {}
  std::string path;
};
JavaValue PathOf(const JavaCall& call) {
  return call.Own<File>().path;
}
const bool kKnowsFile = Phone::Register("java.io.File", {{"getAbsolutePath", PathOf}, {"toString", PathOf}});
const bool kKnowsEnvironment = Phone::Register(
    "android.os.Environment", {{"isExternalStorageRemovable", false}, {"isExternalStorageEmulated", true}});

// An intent asks the phone's system to open something in another app. StartActivity opens the intent's address as a
// link.
struct Intent : JavaObject::Instance {
  Intent() : Instance(kIntent) {}
  std::string action;
  std::string address;
  std::map<std::string, std::string> extras;
};
struct Uri : JavaObject::Instance {
  explicit Uri(std::string a) : Instance("android.net.Uri"), address(std::move(a)) {}
  std::string address;
};

JavaValue NewIntent(const JavaCall& call) {
  const auto intent = std::make_shared<Intent>();
  if (!call.arguments.empty()) intent->action = call.Argument<std::string>(0);
  if (call.arguments.size() > 1) intent->address = call.Argument<JavaObject>(1).As<Uri>().address;
  return JavaObject(intent);
}

JavaValue PutExtra(const JavaCall& call) {
  const std::string name = call.Argument<std::string>(0);
  std::string& extra = call.Own<Intent>().extras[name];
  if (name == "android.intent.extra.EMAIL") {
    extra = Join(call.Argument<std::vector<std::string>>(1), ",");
  } else {
    extra = call.Argument<std::string>(1);
  }
  return call.self;
}

JavaValue GetExtra(const JavaCall& call) {
  const auto& extras = call.Own<Intent>().extras;
  const auto found = extras.find(call.Argument<std::string>(0));
  return found == extras.end() ? JavaValue() : JavaValue(found->second);
}

const bool kKnowsUri = Phone::Register(
    "android.net.Uri",
    {{"parse", [](const JavaCall& call) { return JavaObject(std::make_shared<Uri>(call.Argument<std::string>(0))); }}});
const bool kKnowsIntent =
    Phone::Register(kIntent, {{"ACTION_SENDTO", "android.intent.action.SENDTO"},
                              {"ACTION_VIEW", "android.intent.action.VIEW"},
                              {"EXTRA_EMAIL", "android.intent.extra.EMAIL"},
                              {"EXTRA_SUBJECT", "android.intent.extra.SUBJECT"},
                              {"EXTRA_TEXT", "android.intent.extra.TEXT"},
                              {"new", NewIntent},
                              {"putExtra", PutExtra},
                              {"getStringExtra", GetExtra},
                              {"removeExtra",
                               [](const JavaCall& call) -> JavaValue {
                                 call.Own<Intent>().extras.erase(call.Argument<std::string>(0));
                                 return {};
                               }},
                              {"addFlags", [](const JavaCall& call) { return call.self; }},
                              {"createChooser", [](const JavaCall& call) { return call.Argument<JavaObject>(0); }}});

std::string MailLink(const Intent& intent) {
  const auto extra = [&](const char* name) {
    const auto found = intent.extras.find(std::string("android.intent.extra.") + name);
    return found == intent.extras.end() ? std::string() : PercentEncode(found->second);
  };
  return "mailto:" + extra("EMAIL") + "?subject=" + extra("SUBJECT") + "&body=" + extra("TEXT");
}

JavaValue StartActivity(const JavaCall& call) {
  const Intent& intent = call.Argument<JavaObject>(0).As<Intent>();
  if (intent.address == "mailto:") {
    Device::OpenLink(MailLink(intent));
  } else if (!intent.address.empty()) {
    Device::OpenLink(intent.address);
  }
  return {};
}

// The intent with which the app was launched, whose extras a notification may have filled.
JavaValue LaunchIntent(const JavaCall&) {
  static PerGame<JavaObject> intent;
  if (!*intent) *intent = JavaObject(std::make_shared<Intent>());
  return *intent;
}

// Packages. No other app of the maker is on this machine.
const bool kKnowsPackages = Phone::Register(
    "android.content.pm.PackageManager",
    {{"getPackageInfo", [](const JavaCall&) { return Phone::NewObject("android.content.pm.PackageInfo"); }},
     {"getLaunchIntentForPackage", JavaValue()}});
const bool kKnowsPackageInfo = Phone::Register(
    "android.content.pm.PackageInfo", {{"versionCode", [](const JavaCall&) { return Device::facts().appVersionCode; }},
                                       {"versionName", [](const JavaCall&) { return Device::facts().appVersion; }}});

const bool kKnowsActivity = Phone::Register(
    kActivity,
    {{"getIntent", LaunchIntent},
     {"startActivity", StartActivity},
     {"getPackageName", [](const JavaCall&) { return Device::facts().packageName; }},
     {"getPackageManager", [](const JavaCall&) { return Phone::NewObject("android.content.pm.PackageManager"); }},
     {"getContentResolver", [](const JavaCall&) { return Phone::NewObject("android.content.ContentResolver"); }},
     {"getFilesDir", [](const JavaCall&) { return JavaObject(std::make_shared<File>(Folders::Data())); }},
     {"getExternalFilesDirs",
      [](const JavaCall&) { return std::vector{JavaObject(std::make_shared<File>(Folders::Data()))}; }},
     // On a desktop only the player can put the game into the background.
     {"moveTaskToBack", JavaValue(false)}});

}  // namespace

JavaObject CurrentActivity() {
  static PerGame<JavaObject> activity;
  if (!*activity) *activity = Phone::NewObject(kActivity);
  return *activity;
}

}  // namespace engine
