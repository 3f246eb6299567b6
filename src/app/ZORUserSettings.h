#pragma once

#include <cstdint>

#include "app/ZORHandedness.h"
#include "engine/core/EnumNames.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZAVISaveable.h"
#include "foundation/ZORWatchedValue.h"

namespace ZOR {

// What a tap on a card does. Auto: the card is played at once. On: the card is selected, and a second tap chooses its
// destination. Off: nothing, cards are dragged.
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

// The player's settings, saved with the game. A new object has the defaults. Two settings are also saved in the
// preferences, because the screen needs them before the saved game is loaded.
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
  bool outOfMovesDetectionEnabled = true;
  bool isAudioEnabled = true;  // use SetIsAudioEnabled to change it
  ZORTapToMoveOption tapToMoveOption = ZORTapToMoveOption::Auto;
  bool cardDraggingEnabled = true;
  bool swipeToToggleToolbar = false;
  bool eventsEnabled = true;
  bool isAutoHintsEnabled = true;
  bool isDarkModeEnabled = false;
  bool emphasizedHints = false;
  bool skipWinningCardAnimations = false;

  // Which sections of the settings menu are collapsed.
  bool gameModeHeaderCollapsed = false;
  bool preferencesHeaderCollapsed = false;
  bool visualStylesHeaderCollapsed = false;
  bool informationHeaderCollapsed = false;
  bool dataHeaderCollapsed = false;

  ZORScreenOrientation supportedOrientation = ZORScreenOrientation::Auto;
  bool androidFullscreenSetting = true;

  // Two defaults that another game can override.
  virtual bool outOfMovesDetectionDefaultValue() const { return ZORUserSettings().outOfMovesDetectionEnabled; }
  virtual bool swipeToToggleToolbarDefaultValue() const { return ZORUserSettings().swipeToToggleToolbar; }

  // Switches the sounds of the game and of its ads on or off.
  void SetIsAudioEnabled(bool argEnabled);

  // Load and save the screen's orientation and the setting for full screen, which are kept in the preferences.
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
