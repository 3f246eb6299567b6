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

// An on/off setting: its saved key, its field, and whether it also changes on the player's other devices.
struct Switch {
  const char* key;
  bool Settings::*value;
  bool isShared = true;
};
constexpr Switch SWITCHES[] = {
    {"ShowResultsScreen", &Settings::showResultsScreen},
    {"BackButtonUndo", &Settings::backButtonUndo},
    {"fewerAnimations", &Settings::isReducedAnimationsEnabled},
    {"reducedAudioEnabled", &Settings::isReducedAudioEnabled},
    {"OutOfMovesDetectionEnabled", &Settings::outOfMovesDetectionEnabled},
    {"audioEnabled", &Settings::isAudioEnabled},
    {"cardDraggingEnabled", &Settings::cardDraggingEnabled},
    {"swipeToToggleToolbar", &Settings::swipeToToggleToolbar},
    {"SpecialEventsEnabled", &Settings::eventsEnabled},
    {"autoHintsEnabled", &Settings::isAutoHintsEnabled},
    {"darkModeEnabled", &Settings::isDarkModeEnabled},
    {"emphasizedHintsKey", &Settings::emphasizedHints},
    {"skipWinningCardAnimations", &Settings::skipWinningCardAnimations},
    {"gameModeHeaderCollapsed", &Settings::gameModeHeaderCollapsed, false},
    {"preferencesHeaderCollapsed", &Settings::preferencesHeaderCollapsed, false},
    {"visualStylesHeaderCollapsed", &Settings::visualStylesHeaderCollapsed, false},
    {"informationHeaderCollapsed", &Settings::informationHeaderCollapsed, false},
    {"dataHeaderCollapsed", &Settings::dataHeaderCollapsed, false},
};

// The settings of a new player, with the defaults that a game has overridden.
Settings DefaultsOf(const Settings& game) {
  Settings defaults;
  defaults.outOfMovesDetectionEnabled = game.outOfMovesDetectionDefaultValue();
  defaults.swipeToToggleToolbar = game.swipeToToggleToolbarDefaultValue();
  return defaults;
}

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
      engine::Preferences::GetInt(SUPPORTED_ORIENTATIONS_KEY, static_cast<int32_t>(supportedOrientation)));
}

void ZORUserSettings::ResetSettingsToDefaults() {
  const Settings defaults = DefaultsOf(*this);
  handedness.value(defaults.handedness.value());
  tapToMoveOption = defaults.tapToMoveOption;
  supportedOrientation = defaults.supportedOrientation;
  for (const Switch& one : SWITCHES) this->*one.value = defaults.*one.value;
  SetIsAudioEnabled(isAudioEnabled);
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
  const Settings defaults = DefaultsOf(*this);
  const auto load = [&argReader]<class Option>(const char* key, Option otherwise) {
    return static_cast<Option>(argReader.GetInt(key, static_cast<int32_t>(otherwise)));
  };
  handedness.value(load(HANDEDNESS_KEY, defaults.handedness.value()));
  tapToMoveOption = load(TAP_TO_MOVE_OPTION_KEY, defaults.tapToMoveOption);
  for (const Switch& one : SWITCHES) this->*one.value = argReader.GetBool(one.key, defaults.*one.value);
}

void ZORUserSettings::MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader* prevDataFromCloud) {
  const Settings defaults = DefaultsOf(*this);
  const ZORDataMergeReader merge(&newDataFromCloud, prevDataFromCloud);
  const auto merged = [&merge]<class Option>(Option current, const char* key, Option otherwise) {
    return static_cast<Option>(merge.GetMergedInt(MergeStrategy::Selection, static_cast<int32_t>(current), key,
                                                  static_cast<int32_t>(otherwise)));
  };

  const ZORHandedness hand = merged(handedness.value(), HANDEDNESS_KEY, defaults.handedness.value());
  if (hand != handedness.value()) handedness.value(hand);
  tapToMoveOption = merged(tapToMoveOption, TAP_TO_MOVE_OPTION_KEY, defaults.tapToMoveOption);
  for (const Switch& one : SWITCHES) {
    if (one.isShared) this->*one.value = merge.GetMergedBool(this->*one.value, one.key, defaults.*one.value);
  }
  SetIsAudioEnabled(isAudioEnabled);
}

}  // namespace ZOR
