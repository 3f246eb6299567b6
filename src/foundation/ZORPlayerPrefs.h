#pragma once

#include <exception>
#include <functional>
#include <future>
#include <string>
#include <string_view>
#include <unordered_set>
#include <vector>

#include "engine/core/PerGame.h"
#include "foundation/ZORDictionaryStorage.h"

namespace ZOR {

// Everything that the game saves. The values can be written as an enciphered text for the device, as a compressed text
// for the cloud, and to files. Failure reports never quote values, since these may hold what the player typed.
class ZORPlayerPrefs : public ZORDictionaryStorage {
 public:
  // The preference that says which storage place the last successful save used.
  static constexpr const char* LAST_SAVE_METHOD_KEY = "ZOR_LastSaveMethod";
  // When false, a full disk is only logged and not reported as an exception.
  static engine::PerGame<bool> logDiskFullExceptionsToCrashlytics;

  explicit ZORPlayerPrefs(std::string argDefaultDirectory) : _defaultDirectory(std::move(argDefaultDirectory)) {}

  // LoadPrefs and SavePrefs use the device's storage (see ZORFileSaveLoad). They never throw: failures are reported,
  // and the next storage place is tried. When nothing can be loaded, the store is empty.
  void LoadPrefs();
  // Does nothing when no value has changed since the last successful save.
  void SavePrefs();
  // Saves on another thread while the game goes on. Call AwaitWriting before you use the files.
  void SavePrefsInBackground();
  void AwaitWriting() const;
  // Whether all changes have reached the device.
  bool isSaved() const { return !_dictionaryChanged && !_writing.valid(); }

  // Empties the store and lets the work fill it again. When the work throws, the store gets its old values back.
  void Rewrite(const std::function<void(ZAVIStorageWriter&)>& work);

  std::string SerializeAndEncrypt() const;
  std::string SerializeAndCompress() const;
  // These two functions replace all values by those in a text. They return false for a text without values, and throw
  // and change nothing when the text is damaged.
  bool DecryptAndDeserialize(std::string_view blob);
  bool DecompressAndDeserialize(std::string_view compressed);
  // How many damaged entries there were in the text that was read last.
  int brokenEntries() const { return _brokenEntries; }

  void SetValue(std::string_view key, Value value) override;
  void DeleteKey(std::string_view key) override;
  void DeleteAll() override;

  static bool DoesPlayerPrefsDataExist(const std::string& argDirectory);
  static void DeleteAllFilesOnDisk(const std::string& argDirectory);
  // Deletes the saved files and all preferences.
  static void ClearAllPlayerPrefsSaveData(const std::string& argDirectory);

  // Reports a failed load or save to the crash reporter and to analytics. Players see nothing of it.
  static void LogFailure(std::string_view argType, std::string_view argDescription,
                         const std::exception_ptr& argException = nullptr);

 private:
  // Keeps a text and its enciphered form. Update only enciphers the part of a new text that has changed.
  struct Enciphered {
    const std::string& Update(std::string newText);
    std::string text;
    std::string blob;
  };

  void PutBack(std::vector<Value> before);
  void KeepWhatWasWritten(const std::vector<Value>& before, std::string settledText);
  void DropEmptyPlaces();
  std::string Serialize() const;
  // `isProven` means that a checksum has shown the text to be undamaged.
  bool Deserialize(std::string_view text, bool isProven);

  std::string _defaultDirectory;
  // Most values of a long game never change. So changed values are written at the end of the text, and the part before
  // them doesn't have to be enciphered again.
  std::vector<bool> _hasChanged;     // one for each entry
  mutable std::string _settledText;  // all unchanged entries as text; empty when it must be built again
  mutable Enciphered _last;

  bool _isRewriting = false;
  bool _mustKeysDiffer = false;                  // true during a full save, when each key may be written only once
  std::unordered_set<std::string> _keysWritten;  // by the latest Rewrite
  mutable bool _dictionaryChanged = false;
  mutable bool _hasWritingFailed = false;
  int _brokenEntries = 0;
  mutable std::future<bool> _writing;  // must be the last member, since its thread uses the others
};

}  // namespace ZOR
