#pragma once

#include <exception>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/PerGame.h"
#include "foundation/ZORDictionaryStorage.h"

namespace ZOR {

// The store of everything that the game saves, and its three lasting forms: the enciphered blob on the device, the
// compressed text for the cloud, and the files. Its texts may hold what the player typed, so no failure report quotes
// them.
class ZORPlayerPrefs : public ZORDictionaryStorage {
 public:
  // The preference that names the place of the last successful save.
  static constexpr const char* LAST_SAVE_METHOD_KEY = "ZOR_LastSaveMethod";
  // Off, a full disk is an error line and no exception report.
  static engine::PerGame<bool> logDiskFullExceptionsToCrashlytics;

  explicit ZORPlayerPrefs(std::string argDefaultDirectory) : _defaultDirectory(std::move(argDefaultDirectory)) {}

  // From and to the device (see ZORFileSaveLoad). Neither throws: what fails is reported, and the next place is tried.
  // After a load that found nothing the store is empty.
  void LoadPrefs();
  // Does nothing when nothing has changed since the last save that succeeded.
  void SavePrefs();
  // The device has all of it.
  bool isSaved() const { return !_dictionaryChanged; }

  // Empties the store and lets work write it anew. When work throws, everything is as it was before.
  void Rewrite(const std::function<void(ZAVIStorageWriter&)>& work);

  std::string SerializeAndEncrypt() const;
  std::string SerializeAndCompress() const;
  // Replaces the content. False when there is none in it; throws, and changes nothing, when it is damaged.
  bool DecryptAndDeserialize(std::string_view blob);
  bool DecompressAndDeserialize(std::string_view compressed);
  // How many entries of the last text were skipped, or hold what was never saved like this.
  int brokenEntries() const { return _brokenEntries; }

  void SetValue(std::string_view key, Value value) override;
  void DeleteKey(std::string_view key) override;
  void DeleteAll() override;

  static bool DoesPlayerPrefsDataExist(const std::string& argDirectory);
  static void DeleteAllFilesOnDisk(const std::string& argDirectory);
  // The saved files and all preferences.
  static void ClearAllPlayerPrefsSaveData(const std::string& argDirectory);

  // Tells the crash reporter and analytics that a load or save went wrong; players never hear of it.
  static void LogFailure(std::string_view argType, std::string_view argDescription,
                         const std::exception_ptr& argException = nullptr);

 private:
  using Entry = engine::Dictionary<std::string, Value>::Entry;

  void KeepWhatWasWritten(const std::vector<const Entry*>& before);
  // Proven to be as it was written.
  bool Deserialize(std::string_view text, bool isProven);

  std::string _defaultDirectory;
  // Enciphering takes the most time of a save, and most of a long player's store stays as it is for years. So entries
  // that have changed stand at the end of the text, and what begins like the last one isn't enciphered again.
  std::vector<bool> _hasChanged;  // each entry, since the store was loaded
  struct Enciphered {
    std::string text;
    std::string blob;
  };
  mutable Enciphered _last;

  bool _dictionaryChanged = false;
  int _brokenEntries = 0;
};

}  // namespace ZOR
