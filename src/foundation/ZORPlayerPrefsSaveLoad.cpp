#include "foundation/ZORPlayerPrefsSaveLoad.h"

#include "engine/storage/Preferences.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORPlayerPrefs.h"

namespace ZOR {

using engine::Preferences;

bool ZORPlayerPrefsSaveLoad::AttemptLoad(ZORPlayerPrefs& argPrefs) {
  const std::string blob = Preferences::GetString(PLAYER_PREFS_SAVE_KEY);
  if (blob.empty()) return false;
  std::exception_ptr failure;
  try {
    if (argPrefs.DecryptAndDeserialize(blob)) return true;
  } catch (...) {
    failure = std::current_exception();
  }
  ZORPlayerPrefs::LogFailure("PlayerPrefsLoadException", "Unknown exception thrown when loading from PlayerPrefs",
                             failure);
  return false;
}

bool ZORPlayerPrefsSaveLoad::AttemptSave(const std::string& argBlob) {
  Preferences::SetString(PLAYER_PREFS_SAVE_KEY, argBlob);
  Preferences::SetString(ZORPlayerPrefs::LAST_SAVE_METHOD_KEY, PLAYER_PREFS_METHOD_VALUE);
  const std::error_code failure = Preferences::Save();
  if (!failure) return true;
  ZORPlayerPrefs::LogFailure("PlayerPrefsSaveException", "Unknown exception thrown when loading from PlayerPrefs",
                             std::make_exception_ptr(std::system_error(failure)));
  return false;
}

bool ZORPlayerPrefsSaveLoad::DoesPlayerPrefsSaveDataExist() {
  return !Preferences::GetString(PLAYER_PREFS_SAVE_KEY).empty();
}

void ZORPlayerPrefsSaveLoad::DeleteKnownPlayerDataFromPlayerPrefs() {
  try {
    Preferences::DeleteAll();
  } catch (...) {
    ZORLogger::LogException();
  }
}

}  // namespace ZOR
