#pragma once

#include "foundation/ZORSaveLoadChain.h"

namespace ZOR {

// Saves the game in the preferences when no file can be written.
class ZORPlayerPrefsSaveLoad : public ZORSaveLoadChain {
 public:
  static constexpr const char* PLAYER_PREFS_SAVE_KEY = "PlayerPrefsStorage";
  static constexpr const char* PLAYER_PREFS_METHOD_VALUE = "EnginePlayerPrefsSave";

  bool AttemptLoad(ZORPlayerPrefs& argPrefs) override;
  bool AttemptSave(const std::string& argBlob) override;

  static bool DoesPlayerPrefsSaveDataExist();
  static void DeleteKnownPlayerDataFromPlayerPrefs();
};

}  // namespace ZOR
