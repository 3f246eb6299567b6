#include "foundation/ZORStorageManager.h"

namespace ZOR {

ENGINE_COMPONENT(ZORStorageManager)

void ZORStorageManager::Initialize(const std::string& argDirectory) {
  if (!_thePlayerPrefs) _thePlayerPrefs = std::make_unique<ZORPlayerPrefs>(argDirectory);
}

ZORPlayerPrefs& ZORStorageManager::PrefsFor(const std::string& directory) {
  Initialize(directory);
  return *_thePlayerPrefs;
}

ZAVIStorageWriter& ZORStorageManager::GetStorageWriter(const std::string& argDirectory) {
  return PrefsFor(argDirectory);
}

ZAVIStorageReader& ZORStorageManager::GetStorageReader(const std::string& argDirectory) {
  return PrefsFor(argDirectory);
}

ZAVIStorageReader& ZORStorageManager::GetAndReloadStorageReader(const std::string& argDirectory) {
  ZORPlayerPrefs& prefs = PrefsFor(argDirectory);
  prefs.LoadPrefs();
  return prefs;
}

ZAVIStorageReader& ZORStorageManager::GetStorageReaderFromBlob(const std::string& argDirectory,
                                                               std::string_view argBlob) {
  ZORPlayerPrefs& prefs = PrefsFor(argDirectory);
  prefs.DeleteAll();
  prefs.DecryptAndDeserialize(argBlob);
  return prefs;
}

void ZORStorageManager::RewriteStorage(const std::string& argDirectory,
                                       const std::function<void(ZAVIStorageWriter&)>& argWork) {
  PrefsFor(argDirectory).Rewrite(argWork);
}

void ZORStorageManager::WriteStorageValues(const std::string& argDirectory) {
  PrefsFor(argDirectory).SavePrefs();
}

void ZORStorageManager::WriteStorageValuesInBackground(const std::string& argDirectory) {
  PrefsFor(argDirectory).SavePrefsInBackground();
}

std::string ZORStorageManager::GetBlobFromStorageWriter() const {
  return _thePlayerPrefs ? _thePlayerPrefs->SerializeAndEncrypt() : "";
}

std::string ZORStorageManager::GetSerializedAndCompressedPlayerPrefs() const {
  return _thePlayerPrefs ? _thePlayerPrefs->SerializeAndCompress() : "";
}

}  // namespace ZOR
