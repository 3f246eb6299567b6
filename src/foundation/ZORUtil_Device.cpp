/*
 * Answers questions about the app, the phone and the player's country, and starts actions outside
 * the app. The answers come from Android's own classes, from the app's Java plug-in, from facts
 * that the engine holds, or from the analytics and event services. The country checks share one
 * path: they normalise the code from GetCountryCode and then compare it. Errors from Java pass
 * through to the caller, except where a function catches them and returns a plain "no" or runs
 * under the engine's guard.
 */
#include "engine/core/Encoding.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/device/Device.h"
#include "engine/device/Java.h"
#include "engine/storage/Files.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORPlatformStrings.h"
#include "foundation/ZORUtil.h"
#include "services/network/KSESManager.h"
#include "services/network/ZORAnalyticsManager.h"
#include "services/network/ZORNetworkingManager.h"

namespace ZOR {

using engine::CurrentActivity;
using engine::Device;
using engine::JavaClass;
using engine::JavaObject;

namespace {

// Searched as plain text. The commas ensure that a code of two letters matches only a whole entry,
// so keep one between all entries, also where the literal continues on the next line.
constexpr std::string_view kEuropeanRules =
    "AT,BE,BG,HR,CY,CZ,DK,EE,FI,FR,DE,GR,HU,IE,IT,LV,LT,LU,MT,NL,PL,PT,RO,SK,SI,ES,SE,GB,IC,GF,PF,GP,MF,MQ,RE,YT,NC,WF,"
    "PM,BL,FO,GL,AX,BQ,AW,SX,CW,IM,JE,GG,AI,BM,IO,VG,KY,FK,GI,MS,PN,SH,GS,TC,IS,LI,NO,AC,TA,SJ,BV,CH,BR";

template <class R = void, class... Args>
R CallPlugIn(std::string_view operation, const Args&... args) {
  // The operation is looked up by name at run time, so a misspelt name still compiles. R can't be
  // deduced and must fit what the Java method returns; without it, nothing is returned.
  return JavaClass(ZORUtil::ZOR_ANDROID_NATIVE_UTILS_CLASS).Call<R>(operation, args...);
}

JavaObject LaunchIntent(const std::string& package) {
  // Android gives null when the package isn't installed or has nothing to launch. Both callers
  // test for that.
  return CurrentActivity().Call<JavaObject>("getPackageManager").Call<JavaObject>("getLaunchIntentForPackage", package);
}

// The country in upper case without a subdivision: "GB" for "gb-ENG".
std::string CountryOf(bool localeOnly) {
  const std::string code = ZORUtil::GetCountryCode(localeOnly);
  // Without a hyphen, find returns npos and substr keeps the whole code. An empty code stays
  // empty, which the callers use to recognise an unknown country.
  return engine::ToUpper(std::string_view(code).substr(0, code.find('-')));
}

// The advertising id, or an empty text when the player doesn't allow tracking.
std::string AllowedAdvertisingId() {
  const auto analytics = ZORAnalyticsManager::instance();
  return analytics && !analytics->advertisingTrackingLimited() ? analytics->advertisingID() : "";
}

}  // namespace

std::string ZORUtil::versionFull() {
  const std::string& version = Device::facts().appVersion;
  // An empty version and a bare "0" both become "0.0.0".
  return version.empty() || version == "0" ? "0.0.0" : version;
}

int32_t ZORUtil::AndroidGetVersionCode() {
  const JavaObject activity = CurrentActivity();
  // The version code is a field of the package info, so it is read with Get, not Call. The 0 asks
  // for no optional details.
  return activity.Call<JavaObject>("getPackageManager")
      .Call<JavaObject>("getPackageInfo", activity.Call<std::string>("getPackageName"), 0)
      .Get<int32_t>("versionCode");
}

ZORPlatform ZORUtil::GetCompiledPlatform() {
  return ZORPlatform::Android;
}

std::string ZORUtil::GetAndroidID() {
  // The dollar sign is Java's notation for a nested class. ANDROID_ID is a constant with the name
  // of the setting, which getString then looks up.
  const JavaClass secure("android.provider.Settings$Secure");
  return secure.Call<std::string>("getString", CurrentActivity().Call<JavaObject>("getContentResolver"),
                                  secure.Get<std::string>("ANDROID_ID"));
}

std::string ZORUtil::GetAndroidDeviceType() {
  const JavaClass build("android.os.Build");
  return build.Get<std::string>("BRAND") + " " + build.Get<std::string>("DEVICE");
}

std::string ZORUtil::GetAndroidDeviceModel() {
  return JavaClass("android.os.Build").Get<std::string>("MODEL");
}

int32_t ZORUtil::GetAndroidSDKVersionInt() {
  return JavaClass("android.os.Build$VERSION").Get<int32_t>("SDK_INT");
}

std::string ZORUtil::GetDeviceOSVersion() {
  return JavaClass("android.os.Build$VERSION").Get<std::string>("RELEASE");
}

std::string ZORUtil::GetCPUArchitecture() {
  return Device::facts().processor;
}

int32_t ZORUtil::GetDeviceRAMSize() {
  return Device::facts().memoryMegabytes;
}

std::string ZORUtil::GetGraphicsDeviceType() {
  return Device::facts().graphics;
}

bool ZORUtil::IsAndroidGoDevice() {
  return CallPlugIn<bool>("isDeviceGo");
}

bool ZORUtil::IsRunningOnChromeOS() {
  return CallPlugIn<bool>("IsRunningOnChromeOS");
}

bool ZORUtil::IsAndroidSoftNavigationBar() {
  return CallPlugIn<bool>("IsSoftNavigationBar");
}

bool ZORUtil::IsDontKeepActivitiesEnabled() {
  return CallPlugIn<bool>("IsDontKeepActivitiesOn");
}

std::string ZORUtil::GetAndroidWindowInsets() {
  return CallPlugIn<std::string>("GetWindowInsets");
}

std::string ZORUtil::GetUserAgentString() {
  return CallPlugIn<std::string>("GetUserAgentString");
}

bool ZORUtil::IsInternetAvailable() {
  // Any kind of connection counts. No request is sent here to find out whether a server answers.
  return Device::reachability() != engine::Reachability::None;
}

std::string ZORUtil::GetCountryCode(bool argUseLocaleOnly) {
  // Until the event service is initialised, or while it has no code, the phone answers. The result
  // can therefore change while the app runs.
  if (!argUseLocaleOnly && KSESManager::isInitialized()) {
    if (std::string code = KSESManager::GetCountryISOCode(); !code.empty()) return code;
  }
  return CallPlugIn<std::string>("GetUserCountryCode", argUseLocaleOnly);
}

std::string ZORUtil::GetLocaleLanguageCode() {
  const JavaObject locale = JavaClass("java.util.Locale").Call<JavaObject>("getDefault");
  // A null locale gives an empty code instead of a call on a null object.
  return locale ? locale.Call<std::string>("getLanguage") : "";
}

bool ZORUtil::IsCountryInEU(bool argUseLocaleOnly, bool argDefaultReturn) {
  const std::string country = CountryOf(argUseLocaleOnly);
  // The test for an empty country must come first: searching for an empty text always succeeds at
  // position 0, so an unknown country would count as European.
  return country.empty() ? argDefaultReturn : kEuropeanRules.find(country) != std::string_view::npos;
}

bool ZORUtil::IsCountryUS(bool argUseLocaleOnly, bool argDefaultReturn) {
  const std::string country = CountryOf(argUseLocaleOnly);
  return country.empty() ? argDefaultReturn : country == "US";
}

bool ZORUtil::IsCountryJapan() {
  // Asks only the phone, so the event service has no influence. An unknown country gives false, as
  // there is no default to choose.
  return CountryOf(true) == "JP";
}

std::string ZORUtil::GetDeviceId() {
  const auto analytics = ZORAnalyticsManager::instance();
  // Also "hidden" when there is no analytics instance, so callers can't tell the two cases apart.
  return analytics && !analytics->advertisingTrackingLimited() ? analytics->advertisingID() : "hidden";
}

std::string ZORUtil::GetTreasureId() {
  const auto analytics = ZORAnalyticsManager::instance();
  return analytics ? analytics->GetTreasureDataUUID() : "";
}

std::string ZORUtil::GetPersistentDataPath() {
  return engine::Folders::Data();
}

std::string ZORUtil::GetAndroidExternalFilesDirectory() {
  std::string path;
  // The path is set only by the last statement of the block, so whatever stops the block earlier
  // leaves it empty.
  engine::Guard("GetAndroidExternalFilesDirectory", [&path] {
    JavaObject removable, emulated;
    const JavaClass environment("android.os.Environment");
    // The null argument asks for the app's root folders on external storage, not for a subfolder
    // such as music or pictures.
    for (const JavaObject& folder : CurrentActivity().Call<std::vector<JavaObject>>("getExternalFilesDirs", nullptr)) {
      const bool isRemovable = environment.Call<bool>("isExternalStorageRemovable", folder);
      const bool isEmulated = environment.Call<bool>("isExternalStorageEmulated", folder);
      // Emulated is tested first, so a folder that is both counts as emulated. A folder that is
      // neither is skipped, and the last folder of each kind wins.
      if (isEmulated) {
        emulated = folder;
      } else if (isRemovable) {
        removable = folder;
      }
    }
    // Prefers real removable storage, such as a memory card, and falls back to the emulated one.
    if (const JavaObject& found = removable ? removable : emulated) path = found.Call<std::string>("getAbsolutePath");
  });
  return path;
}

JavaObject ZORUtil::GetAndroidSharedPreferences(const std::string& preferencesName) {
  return CallPlugIn<JavaObject>("GetSharedPreferences", preferencesName);
}

std::string ZORUtil::GetAndroidSharedPreferencesStringSanitized(const std::string& preferencesName,
                                                                const std::string& keyName,
                                                                const std::string& defaultValue) {
  const auto stored =
      CallPlugIn<std::optional<std::string>>("GetSharedPreferencesStringSanitized", preferencesName, keyName);
  // The default stands only for a missing value. A stored text that can't be decoded gives an
  // empty text instead.
  return stored ? DecodeStringFromAndroidJava(*stored).value_or("") : defaultValue;
}

void ZORUtil::ClearAndroidSharedPreferences(const std::string& preferencesName) {
  CallPlugIn("ClearSharedPreferences", preferencesName);
}

void ZORUtil::ClearAndroidDefaultSharedPreferences() {
  CallPlugIn("ClearDefaultSharedPreferences");
}

void ZORUtil::SetAndroidDefaultSharedPreferencesString(const std::string& keyName, const std::string& keyValue) {
  CallPlugIn("SetDefaultSharedPreferencesString", keyName, keyValue);
}

std::vector<std::vector<int32_t>> ZORUtil::GetAndroidDatabaseQueryData(const std::string& databaseName,
                                                                       const std::string& queryString,
                                                                       int32_t expectedColumnCount) {
  const JavaClass query("com.kestrine.zavnativeandroidutils.ZORDatabaseQuery");
  // The plug-in returns all rows as one text of numbers separated by spaces, and the column count
  // alone decides where rows end. It must match the query: six numbers make two rows of 3, but
  // with a count of 4 the last group is incomplete and the whole result is empty.
  return ParseListOfIntArraysFromString(query.Call<std::string>("GetDatabaseQueryData", databaseName, queryString),
                                        expectedColumnCount);
}

void ZORUtil::DeleteAndroidDatabase(const std::string& databaseName) {
  JavaClass("com.kestrine.zavnativeandroidutils.ZORDatabaseQuery").Call("DeleteDatabase", databaseName);
}

void ZORUtil::AndroidMoveTaskToBack() {
  // The argument true makes this work even when the activity isn't the root of its task. The Java
  // method returns a boolean, so the type is given although the result isn't used.
  CurrentActivity().Call<bool>("moveTaskToBack", true);
}

void ZORUtil::AndroidCreateProcessKiller(int32_t timeInSeconds, bool enableLogging) {
  // The new object isn't kept, so this code has no handle to stop or change it later.
  JavaObject::New("com.kestrine.zavnativeandroidutils.ZORProcessKiller", CurrentActivity(), timeInSeconds,
                  enableLogging);
}

void ZORUtil::OpenAppSettingsPage() {
  CallPlugIn("OpenAppSettingsPage");
}

void ZORUtil::OpenAppNotificationsPage() {
  CallPlugIn("OpenAppNotificationsPage");
}

void ZORUtil::OpenAndroidDeveloperOptionsScreen() {
  CallPlugIn("OpenDeveloperOptionsScreen");
}

bool ZORUtil::HasAndroidPermission(const std::string& argPermission) {
  return CallPlugIn<bool>("HasPermission", argPermission);
}

bool ZORUtil::ShouldAskForAndroidPermission(const std::string& argPermission) {
  return CallPlugIn<bool>("ShouldAskForPermission", argPermission);
}

std::string ZORUtil::GetLaunchUrl() {
  return JavaClass("com.kestrine.zavnativeandroidutils.ZORLaunchActivity").Call<std::string>("GetLaunchURL");
}

bool ZORUtil::ApplicationInstalled(const std::string& gameIdentifier) {
  if (gameIdentifier.empty()) return false;
  try {
    // A null intent converts to false. An app that is installed but has nothing to launch
    // therefore counts as not installed.
    return static_cast<bool>(LaunchIntent(gameIdentifier));
  } catch (const engine::JavaError&) {
    return false;
  }
}

bool ZORUtil::LaunchAndroidAppFromBundleId(const std::string& argBundleId) {
  constexpr int32_t kNewTask = 0x10000000;
  try {
    const JavaObject intent = LaunchIntent(argBundleId);
    if (!intent) return false;
    // Changes the intent itself, so it must happen before the start. The returned object is the
    // same intent and can be dropped.
    intent.Call<JavaObject>("addFlags", kNewTask);
    CurrentActivity().Call("startActivity", intent);
    // Means that Android accepted the request, not that the other app is already visible.
    return true;
  } catch (const engine::JavaError&) {
    return false;
  }
}

std::string ZORUtil::GetAppStoreLaunchUrlFormatString() {
  // The caller fills {0} with the package name of the app.
  return "market://details?id={0}";
}

void ZORUtil::TriggerAttributionLink(std::string argLink) {
  if (argLink.empty()) return;
  if (const std::string id = AllowedAdvertisingId(); !id.empty()) {
    // Each occurrence of the placeholder is filled in: with the id "abc", "device_id=device_id"
    // becomes "device_id=abc". Without an id the link is requested as it is, placeholder included.
    argLink = engine::ReplaceAll(argLink, "device_id=device_id", "device_id=" + id);
  }
  // Runs asynchronously, and nothing here waits for the answer or looks at it.
  ZORNetworkingManager::ExecuteAsyncRESTRequest(ZAVRESTMethod::GET, argLink, "");
}

std::string ZORUtil::EncodeStringForAndroidJava(std::string_view argStringToEncode) {
  return engine::ToBase64(argStringToEncode);
}

std::optional<std::string> ZORUtil::DecodeStringFromAndroidJava(std::string_view argStringToDecode) {
  std::string text;
  if (engine::FromBase64(argStringToDecode, text)) return text;
  // Logs only the length, which keeps the content itself out of the log.
  ZORLogger::LogErrorFormat("Exception while attempting to decode string of {0} characters", argStringToDecode.size());
  return std::nullopt;
}

}  // namespace ZOR
