#include "app/ZORUserSettings.h"

#include "engine/storage/Preferences.h"
#include "foundation/ZORDataMergeReader.h"
#include "services/ads/ZORAdManager.h"

namespace ZOR {

namespace {

using Settings = ZORUserSettings;

constexpr const char* HANDEDNESS_KEY = "Handedness";
constexpr const char* TAP_TO_MOVE_OPTION_KEY = "tapToMoveOption";
constexpr const char* STATUS_BAR_KEY = "statusBar";
constexpr const char* SUPPORTED_ORIENTATIONS_KEY = "SupportedUserOrientations";
constexpr const char* ANDROID_FULLSCREEN_KEY = "AndroidFullscreen";

bool On(const Settings&) {
  return true;
}
bool Off(const Settings&) {
  return false;
}

// An on/off setting: its saved key, its field, its default, and whether it also changes on the player's other devices.
struct Switch {
  const char* key;
  bool Settings::*value;
  bool (*standard)(const Settings& settings);
  bool isShared = true;
};
constexpr Switch SWITCHES[] = {
    {"ShowResultsScreen", &Settings::showResultsScreen, On},
    {"BackButtonUndo", &Settings::backButtonUndo, Off},
    {"fewerAnimations", &Settings::isReducedAnimationsEnabled, Off},
    {"reducedAudioEnabled", &Settings::isReducedAudioEnabled, Off},
    {"OutOfMovesDetectionEnabled", &Settings::outOfMovesDetectionEnabled,
     [](const Settings& settings) { return settings.outOfMovesDetectionDefaultValue(); }},
    {"audioEnabled", &Settings::isAudioEnabled, On},
    {"cardDraggingEnabled", &Settings::cardDraggingEnabled, On},
    {"swipeToToggleToolbar", &Settings::swipeToToggleToolbar,
     [](const Settings& settings) { return settings.swipeToToggleToolbarDefaultValue(); }},
    {"SpecialEventsEnabled", &Settings::eventsEnabled, On},
    {"autoHintsEnabled", &Settings::isAutoHintsEnabled, On},
    {"darkModeEnabled", &Settings::isDarkModeEnabled, Off},
    {"emphasizedHintsKey", &Settings::emphasizedHints, Off},
    {"skipWinningCardAnimations", &Settings::skipWinningCardAnimations, Off},
    {"gameModeHeaderCollapsed", &Settings::gameModeHeaderCollapsed, Off, false},
    {"preferencesHeaderCollapsed", &Settings::preferencesHeaderCollapsed, Off, false},
    {"visualStylesHeaderCollapsed", &Settings::visualStylesHeaderCollapsed, Off, false},
    {"informationHeaderCollapsed", &Settings::informationHeaderCollapsed, Off, false},
    {"dataHeaderCollapsed", &Settings::dataHeaderCollapsed, Off, false},
};

}  // namespace

void ZORUserSettings::SetIsAudioEnabled(bool argEnabled) {
  isAudioEnabled = argEnabled;
  if (const auto ads = ZORAdManager::instance()) ads->SetAdAudioEnabled(argEnabled);
}

void ZORUserSettings::LoadEnginePlayerPrefValues() {
  androidFullscreenSetting = engine::Preferences::GetInt(ANDROID_FULLSCREEN_KEY, androidFullscreenSetting) == 1;
  LoadSupportedOrientation();
}

void ZORUserSettings::SaveEnginePlayerPrefValues() const {
  engine::Preferences::SetInt(SUPPORTED_ORIENTATIONS_KEY, static_cast<int32_t>(supportedOrientation));
  engine::Preferences::SetInt(ANDROID_FULLSCREEN_KEY, androidFullscreenSetting);
}

void ZORUserSettings::LoadSupportedOrientation() {
  supportedOrientation = static_cast<ZORScreenOrientation>(
      engine::Preferences::GetInt(SUPPORTED_ORIENTATIONS_KEY, static_cast<int32_t>(ZORScreenOrientation::Auto)));
}

void ZORUserSettings::ResetSettingsToDefaults() {
  handedness.value(ZORHandedness::Right);
  tapToMoveOption = ZORTapToMoveOption::Auto;
  for (const Switch& one : SWITCHES) this->*one.value = one.standard(*this);
  SetIsAudioEnabled(true);
  supportedOrientation = ZORScreenOrientation::Auto;
}

void ZORUserSettings::SaveMyData(ZAVIStorageWriter& argWriter) {
  argWriter.SetInt(HANDEDNESS_KEY, static_cast<int32_t>(handedness.value()));
  argWriter.SetInt(TAP_TO_MOVE_OPTION_KEY, static_cast<int32_t>(tapToMoveOption));
  argWriter.SetBool(STATUS_BAR_KEY, isStatusBarEnabled);
  for (const Switch& one : SWITCHES) argWriter.SetBool(one.key, this->*one.value);
  SaveEnginePlayerPrefValues();
}

// The setting for the status bar is loaded by ZORGameManagerBase, which also shows the bar.
void ZORUserSettings::LoadMyData(ZAVIStorageReader& argReader) {
  handedness.value(
      static_cast<ZORHandedness>(argReader.GetInt(HANDEDNESS_KEY, static_cast<int32_t>(ZORHandedness::Right))));
  tapToMoveOption = static_cast<ZORTapToMoveOption>(
      argReader.GetInt(TAP_TO_MOVE_OPTION_KEY, static_cast<int32_t>(ZORTapToMoveOption::Auto)));
  for (const Switch& one : SWITCHES) this->*one.value = argReader.GetBool(one.key, one.standard(*this));
}

void ZORUserSettings::MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader* prevDataFromCloud) {
  const ZORDataMergeReader merge(&newDataFromCloud, prevDataFromCloud);
  const auto merged = [&merge]<class Option>(Option current, const char* key, Option otherwise) {
    return static_cast<Option>(merge.GetMergedInt(MergeStrategy::Selection, static_cast<int32_t>(current), key,
                                                  static_cast<int32_t>(otherwise)));
  };

  const ZORHandedness hand = merged(handedness.value(), HANDEDNESS_KEY, ZORHandedness::Right);
  if (hand != handedness.value()) handedness.value(hand);
  tapToMoveOption = merged(tapToMoveOption, TAP_TO_MOVE_OPTION_KEY, ZORTapToMoveOption::Auto);
  for (const Switch& one : SWITCHES) {
    if (one.isShared) this->*one.value = merge.GetMergedBool(this->*one.value, one.key, one.standard(*this));
  }
  SetIsAudioEnabled(isAudioEnabled);
}

}  // namespace ZOR
