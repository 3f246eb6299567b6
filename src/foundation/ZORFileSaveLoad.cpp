#include "foundation/ZORFileSaveLoad.h"

#include <algorithm>
#include <filesystem>
#include <system_error>

#include "engine/core/Format.h"
#include "engine/device/Device.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORPlayerPrefs.h"

namespace ZOR {

namespace fs = std::filesystem;
using engine::Preferences;

namespace {

bool Exists(const std::string& path) {
  std::error_code error;
  return fs::exists(path, error);
}

void Remove(const std::string& path) {
  try {
    fs::remove(path);
  } catch (...) {
    ZORLogger::LogException();
  }
}

// The name under which an unreadable file is kept, since a later version may be able to read it.
std::string GetPathAside(const std::string& path) {
  return path + ".unreadable";
}

void ReportUnsaved(const std::string& path, const std::error_code& reason) {
  const char* type = "FileSaveException";
  const char* text = "ZORPlayerPrefs.SavePrefs: There was an error with the file path provided. (File Path: {0})";
  if (reason == std::errc::permission_denied) {
    type = "FileSaveUnauthorizedAccessException";
    text = "Access to the save file path was denied. The save file path attempted to use was '{0}'";
  } else if (reason == std::errc::operation_not_permitted) {
    type = "FileSaveSecurityException";
    text = "The user does not have the required permissions. The save file path attempted to use was '{0}'";
  } else if (reason == std::errc::no_such_file_or_directory) {
    type = "FileSaveDirectoryNotFoundException";
    text = "The given path at '{0}' was not valid. The directory could not be found.";
  } else if (reason == std::errc::no_space_on_device || reason == std::errc::file_too_large ||
             reason == std::errc::io_error) {
    type = "FileSaveWriteException";
    text = "PlayerPrefs was not able to write the encrypted serialized output.";
  }
  ZORPlayerPrefs::LogFailure(type, engine::Format(text, path), std::current_exception());
}

bool SavePrefsToFile(const std::string& path, const std::string& blob) {
  try {
    engine::ReplaceFile(path, blob);
    return true;
  } catch (const std::system_error& error) {
    ReportUnsaved(path, error.code());
    return false;
  }
}

bool LoadPrefsFromFile(const std::string& path, ZORPlayerPrefs& prefs) {
  std::error_code error;
  if (!fs::exists(path, error)) {
    if (error) {
      ZORPlayerPrefs::LogFailure("DirectoryInaccesible",
                                 engine::Format("Directory could not be accessed or found. File was: [{0}]", path));
    }
    return false;
  }
  std::string blob;
  if (!engine::ReadFile(path, blob)) {
    ZORPlayerPrefs::LogFailure(
        "DirectoryException",
        engine::Format("Unknown exception thrown when loading from directory. File was: [{0}]", path));
    return false;
  }
  try {
    if (prefs.DecryptAndDeserialize(blob)) return true;
    ZORPlayerPrefs::LogFailure("FileDecryptionFail",
                               engine::Format("Failed to decrypt the data stored in the file. File was: {0}", path));
  } catch (...) {
    ZORPlayerPrefs::LogFailure("FileDecryptionException",
                               engine::Format("Exception thrown when decrypting file data. File was: {0}", path),
                               std::current_exception());
  }
  return false;
}

// The name of the file that was saved last, according to the preferences. If the preferences don't know, the newer of
// the two files is taken.
const char* LatestFileName(const std::string& directory) {
  const fs::path last = fs::path(ZORFileSaveLoad::GetLastFileSavedPath()).filename();
  if (last == ZORFileSaveLoad::FILENAME_A) return ZORFileSaveLoad::FILENAME_A;
  if (last == ZORFileSaveLoad::FILENAME_B) return ZORFileSaveLoad::FILENAME_B;
  std::error_code missing;  // a missing file counts as the oldest
  const bool isBLater = fs::last_write_time(ZORFileSaveLoad::GetFilePathB(directory), missing) >
                        fs::last_write_time(ZORFileSaveLoad::GetFilePathA(directory), missing);
  return isBLater ? ZORFileSaveLoad::FILENAME_B : ZORFileSaveLoad::FILENAME_A;
}

// All files that may hold a saved game, the likeliest first. The folder in the preferences isn't tried, since that
// folder may be an old one after the player has copied the home folder.
std::vector<std::string> GetPossibleFilePaths(const std::string& directory, const std::string& fileName) {
  std::vector<std::string> paths;
  const auto add = [&paths](const std::string& path) {
    if (std::find(paths.begin(), paths.end(), path) != paths.end()) return;
    paths.push_back(path);
    paths.push_back(ZORFileSaveLoad::GetAlternateFilePath(path));
  };
  add(fs::path(directory) / fileName);
  add(fs::path(engine::Folders::Data()) / fileName);
  add(engine::Format("/data/user/0/{0}/files/", engine::Device::facts().packageName) + fileName);
  return paths;
}

}  // namespace

std::string ZORFileSaveLoad::GetFilePathA(const std::string& argDirectory) {
  return fs::path(argDirectory) / FILENAME_A;
}

std::string ZORFileSaveLoad::GetFilePathB(const std::string& argDirectory) {
  return fs::path(argDirectory) / FILENAME_B;
}

std::string ZORFileSaveLoad::GetLastFileSavedPath() {
  return Preferences::GetString(LAST_SAVE_FILE_KEY);
}

std::string ZORFileSaveLoad::GetAlternateFilePath(const std::string& argPath) {
  const fs::path path = argPath;
  return path.parent_path() / (path.filename() == FILENAME_A ? FILENAME_B : FILENAME_A);
}

bool ZORFileSaveLoad::AttemptSave(const std::string& argBlob) {
  // Writes over the older file, so that the latest one stays complete if the save fails.
  const bool isBTurn = fs::path(GetLastFileSavedPath()).filename() == FILENAME_A;
  const auto saveTo = [&](const std::string& directory) -> std::string {
    const std::string path = isBTurn ? GetFilePathB(directory) : GetFilePathA(directory);
    const std::string alternate = GetAlternateFilePath(path);
    return SavePrefsToFile(path, argBlob) ? path : SavePrefsToFile(alternate, argBlob) ? alternate : "";
  };

  std::string path = saveTo(_defaultDirectory);
  const std::string dataFolder = engine::Folders::Data();
  if (fs::path(_defaultDirectory) != fs::path(dataFolder)) {
    const std::string second = saveTo(dataFolder);
    if (path.empty()) path = second;
  }
  if (path.empty()) return false;

  Preferences::SetString(LAST_SAVE_FILE_KEY, path);
  Preferences::SetString(ZORPlayerPrefs::LAST_SAVE_METHOD_KEY, FILE_SAVE_METHOD_VALUE);
  const std::error_code failure = Preferences::Save();
  if (!failure) return true;
  ZORPlayerPrefs::LogFailure("FilePlayerPrefsException", "Failed to save to file location in Engine Player Prefs",
                             std::make_exception_ptr(std::system_error(failure)));
  // The preferences say which of the two files is the latest, but they couldn't be saved. So both files get this game,
  // and either of them can be loaded.
  return SavePrefsToFile(GetAlternateFilePath(path), argBlob);
}

bool ZORFileSaveLoad::AttemptLoad(ZORPlayerPrefs& argPrefs) {
  const std::vector<std::string> paths = GetPossibleFilePaths(_defaultDirectory, LatestFileName(_defaultDirectory));
  for (size_t i = 0; i < paths.size(); ++i) {
    if (!LoadPrefsFromFile(paths[i], argPrefs)) continue;
    // If a file is damaged, the other file in its folder is read, too. The game is loaded from the one with less
    // damage.
    const int broken = argPrefs.brokenEntries();
    if (broken > 0 && i % 2 == 0 && LoadPrefsFromFile(paths[i + 1], argPrefs)) {
      argPrefs.brokenEntries() < broken ? ++i : LoadPrefsFromFile(paths[i], argPrefs);
    }
    if (i > 0) {
      ZORPlayerPrefs::LogFailure("FileFoundInAltLocation",
                                 engine::Format("File not found in [{0}] but found in [{1}]", paths[0], paths[i]));
    }
    argPrefs.SetString(LAST_SAVE_FILE_KEY, paths[i]);
    return true;
  }
  for (const std::string& path : paths) {
    std::error_code ignored;  // a file that can't be renamed stays where it is
    const std::string aside = GetPathAside(path);
    if (Exists(path) && !Exists(aside)) fs::rename(path, aside, ignored);
  }
  if (Preferences::HasKey(LAST_SAVE_FILE_KEY)) {
    ZORPlayerPrefs::LogFailure(
        "SavedFileNotFound",
        engine::Format("File not found but expected. Expected location was: [{0}]", paths.front()));
  }
  return false;
}

bool ZORFileSaveLoad::DoPlayerPrefsFilesExist(const std::string& argDirectory, Where argWhere) {
  if (argWhere == Where::OnlyThere) return Exists(GetFilePathA(argDirectory)) || Exists(GetFilePathB(argDirectory));
  const std::vector<std::string> paths = GetPossibleFilePaths(argDirectory, FILENAME_A);
  return std::any_of(paths.begin(), paths.end(), Exists);
}

void ZORFileSaveLoad::DeleteAllFilesOnDisk(const std::string& argDirectory) {
  Preferences::DeleteKey(LAST_SAVE_FILE_KEY);
  Remove(GetFilePathA(argDirectory));
  Remove(GetFilePathB(argDirectory));
}

void ZORFileSaveLoad::DeleteAllFilesOnDiskInKnownDirectories() {
  for (const std::string& path : GetPossibleFilePaths(engine::Folders::Data(), FILENAME_A)) {
    Remove(path);
    Remove(GetPathAside(path));
  }
}

}  // namespace ZOR
