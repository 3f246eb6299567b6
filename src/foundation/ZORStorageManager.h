#pragma once

#include <functional>
#include <memory>
#include <string>

#include "foundation/ZORPlayerPrefs.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// Holds all saved values in memory. The first folder that is passed decides where the values are saved. All readers and
// writers share these values, so GetStorageReaderFromBlob replaces the current game.
class ZORStorageManager final : public ZORSingletonManagerBehaviour<ZORStorageManager> {
 public:
  void Initialize(const std::string& argDirectory);

  ZAVIStorageWriter& GetStorageWriter(const std::string& argDirectory);
  ZAVIStorageReader& GetStorageReader(const std::string& argDirectory);
  // Loads the values from the device again.
  ZAVIStorageReader& GetAndReloadStorageReader(const std::string& argDirectory);
  ZAVIStorageReader& GetStorageReaderFromBlob(const std::string& argDirectory, std::string_view argBlob);

  // Empties the store and lets the work fill it again. When the work throws, the old values come back, so that half a
  // game is never saved.
  void RewriteStorage(const std::string& argDirectory, const std::function<void(ZAVIStorageWriter&)>& argWork);
  // Saves the store on the device.
  void WriteStorageValues(const std::string& argDirectory);
  void WriteStorageValuesInBackground(const std::string& argDirectory);
  // Waits until a save in the background is complete.
  void AwaitWriting() const {
    if (_thePlayerPrefs) _thePlayerPrefs->AwaitWriting();
  }

  // False when there are unsaved changes, such as after a failed save.
  bool IsSaved() const { return _thePlayerPrefs && _thePlayerPrefs->isSaved(); }

  // Both texts are empty when there is no store.
  std::string GetBlobFromStorageWriter() const;
  std::string GetSerializedAndCompressedPlayerPrefs() const;
  void ClearAndDeleteCurrPlayerPrefs() { _thePlayerPrefs = nullptr; }

 private:
  ZORPlayerPrefs& PrefsFor(const std::string& directory);

  std::unique_ptr<ZORPlayerPrefs> _thePlayerPrefs;
};

}  // namespace ZOR
