#include "services/ads/AdControl.h"

#include "engine/core/PerGame.h"
#include "engine/device/Java.h"
#include "services/ads/AndroidAdControl.h"

namespace ZOR {

namespace {

constexpr const char* LIBRARY_CLASS = "com.kestrine.advertising.EngineAdControl";
constexpr const char* CONTROL_CLASS = "com.kestrine.advertising.AdControl2";
// The preferences in which the ad library keeps the player's mail address.
constexpr const char* LIBRARY_PREFERENCES = "KSAds";
constexpr const char* EMAIL_KEY = "YNLG8Kocn9";

engine::PerGame<engine::Ref<AdControl>> Newest;

}  // namespace

std::shared_ptr<AdControl> AdControl::Create(const std::string& paramsName, AdControlPlatforms platform, bool consent,
                                             bool gdpr, bool test) {
  std::shared_ptr<AdControl> control;
  if (platform == AdControlPlatforms::Android) {
    control = engine::Make<AndroidAdControl>(paramsName, test, consent, gdpr);
  } else {
    control = engine::Make<AdControl>();
  }
  *Newest = control;
  return control;
}

std::string AdControl::getKSXGlobalID() {
  // The library needs the app's activity, which only Create sets otherwise. Create may not have been called yet.
  engine::JavaClass(LIBRARY_CLASS).Call("setActivity", engine::CurrentActivity());
  return engine::JavaClass(CONTROL_CLASS).Call<std::string>("getKSXGlobalID");
}

void AdControl::setUASource(const std::string& source) {
  engine::JavaClass(CONTROL_CLASS).Call("setUASource", source);
}

void AdControl::deleteUserEmail() {
  if (const auto control = *Newest) return control->setUserEmail({});
  const auto editor = engine::CurrentActivity()
                          .Call<engine::JavaObject>("getSharedPreferences", LIBRARY_PREFERENCES, 0)
                          .Call<engine::JavaObject>("edit");
  editor.Call<engine::JavaObject>("remove", EMAIL_KEY);
  editor.Call<bool>("commit");
}

}  // namespace ZOR
