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
  // The same while the game goes on: another thread enciphers it and puts it in place of the latest file. Whoever needs
  // the files next waits for that.
  void SavePrefsInBackground();
  void AwaitWriting() const;
  // The device has all of it.
  bool isSaved() const { return !_dictionaryChanged && !_writing.valid(); }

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
  // The last text that was enciphered, and how it came out.
  struct Enciphered {
    const std::string& Update(std::string newText);
    std::string text;
    std::string blob;
  };

  void PutBack(std::vector<Value> before);
  void KeepWhatWasWritten(const std::vector<Value>& before, std::string settledText);
  void DropEmptyPlaces();
  std::string Serialize() const;
  // Proven to be as it was written.
  bool Deserialize(std::string_view text, bool isProven);

  std::string _defaultDirectory;
  // Most of a long player's store stays as it is for years. So what has changed since it was loaded stands at the end
  // of the text: the rest of that is kept from save to save, and not enciphered again.
  std::vector<bool> _hasChanged;     // by the places of the entries
  mutable std::string _settledText;  // empty when it must be made anew
  mutable Enciphered _last;

  bool _isRewriting = false;
  bool _mustKeysDiffer = false;                  // true during a full save, in which each key may be written only once
  std::unordered_set<std::string> _keysWritten;  // in the latest rewriting
  mutable bool _dictionaryChanged = false;
  mutable bool _hasWritingFailed = false;
  int _brokenEntries = 0;
  mutable std::future<bool> _writing;  // the last member: it uses the others
};

}  // namespace ZOR
