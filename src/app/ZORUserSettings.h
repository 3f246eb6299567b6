#pragma once

#include <cstdint>

#include "app/ZORHandedness.h"
#include "engine/core/EnumNames.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZAVISaveable.h"
#include "foundation/ZORWatchedValue.h"

namespace ZOR {

// Whether a tap on a card plays it: as the game likes, never, or only as the second of two taps.
enum class ZORTapToMoveOption : int32_t { Auto = 0, Off = 1, On = 2 };
enum class ZORScreenOrientation : int32_t { Portrait = 0, Landscape = 1, Auto = 2 };

constexpr auto NamesOf(ZORTapToMoveOption) {
  using E = ZORTapToMoveOption;
  return engine::Names<E>({{"Auto", E::Auto}, {"Off", E::Off}, {"On", E::On}});
}
constexpr auto NamesOf(ZORScreenOrientation) {
  using E = ZORScreenOrientation;
  return engine::Names<E>({{"Portrait", E::Portrait}, {"Landscape", E::Landscape}, {"Auto", E::Auto}});
}

// The player's options, saved with the game. Two of them also stand in the preferences, because the screen needs them
// before the saved game is read.
class ZORUserSettings : public virtual ZAVISaveable,
                        public virtual ZAVICloudSaveable,
                        public virtual ZAVICloudSaveableAccountResettable {
 public:
  ZORWatchedValue<ZORHandedness> handedness{ZORHandedness::Right};
  bool showResultsScreen = true;
  bool backButtonUndo = false;
  bool isReducedAnimationsEnabled = false;
  bool isReducedAudioEnabled = false;
  bool isStatusBarEnabled = false;
  bool outOfMovesDetectionEnabled = false;
  bool isAudioEnabled = false;  // change it with SetIsAudioEnabled
  ZORTapToMoveOption tapToMoveOption = ZORTapToMoveOption::Auto;
  bool cardDraggingEnabled = false;
  bool swipeToToggleToolbar = false;
  bool eventsEnabled = false;
  bool isAutoHintsEnabled = false;
  bool isDarkModeEnabled = false;
  bool emphasizedHints = false;
  bool skipWinningCardAnimations = false;

  // Which sections of the settings menu are folded up.
  bool gameModeHeaderCollapsed = false;
  bool preferencesHeaderCollapsed = false;
  bool visualStylesHeaderCollapsed = false;
  bool informationHeaderCollapsed = false;
  bool dataHeaderCollapsed = false;

  ZORScreenOrientation supportedOrientation = ZORScreenOrientation::Auto;
  bool androidFullscreenSetting = true;

  virtual bool outOfMovesDetectionDefaultValue() const { return true; }
  virtual bool swipeToToggleToolbarDefaultValue() const { return false; }

  // Also switches the sound of ads.
  void SetIsAudioEnabled(bool argEnabled);

  // From and to the preferences.
  void LoadEnginePlayerPrefValues();
  void SaveEnginePlayerPrefValues() const;
  virtual void LoadSupportedOrientation();

  virtual void ResetSettingsToDefaults();

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;
  void MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader* prevDataFromCloud) override;
  void SaveFreeToOrvaneCloudData(ZAVIStorageWriter& writer) final { SaveMyData(writer); }
  void ResetPlayerAccountData() override { ResetSettingsToDefaults(); }
};

}  // namespace ZOR
