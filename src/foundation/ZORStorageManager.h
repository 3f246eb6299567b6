#pragma once

#include <functional>
#include <memory>
#include <string>

#include "foundation/ZORPlayerPrefs.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// Owns the one live store. It is made for the first folder that is named and stays with it. Reader and writer are the
// same object, so what is read from a blob takes the place of the live content.
class ZORStorageManager final : public ZORSingletonManagerBehaviour<ZORStorageManager> {
 public:
  void Initialize(const std::string& argDirectory);

  ZAVIStorageWriter& GetStorageWriter(const std::string& argDirectory);
  ZAVIStorageReader& GetStorageReader(const std::string& argDirectory);
  // As it is on the device.
  ZAVIStorageReader& GetAndReloadStorageReader(const std::string& argDirectory);
  ZAVIStorageReader& GetStorageReaderFromBlob(const std::string& argDirectory, std::string_view argBlob);

  // Empties the store and lets work write all of it anew. When work throws, the old content comes back, so that half a
  // game never reaches the device or the cloud.
  void RewriteStorage(const std::string& argDirectory, const std::function<void(ZAVIStorageWriter&)>& argWork);
  // To the device.
  void WriteStorageValues(const std::string& argDirectory);
  void WriteStorageValuesInBackground(const std::string& argDirectory);
  // Until the device has what was written in the background.
  void AwaitWriting() const {
    if (_thePlayerPrefs) _thePlayerPrefs->AwaitWriting();
  }

  // False when the last attempt failed, too.
  bool IsSaved() const { return _thePlayerPrefs && _thePlayerPrefs->isSaved(); }

  // Both are empty when there is no store.
  std::string GetBlobFromStorageWriter() const;
  std::string GetSerializedAndCompressedPlayerPrefs() const;
  void ClearAndDeleteCurrPlayerPrefs() { _thePlayerPrefs = nullptr; }

 private:
  ZORPlayerPrefs& PrefsFor(const std::string& directory);

  std::unique_ptr<ZORPlayerPrefs> _thePlayerPrefs;
};

}  // namespace ZOR
