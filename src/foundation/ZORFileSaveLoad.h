#pragma once

#include <string>
#include <vector>

#include "foundation/ZORSaveLoadChain.h"

namespace ZOR {

// Keeps the saved game in two files that take turns, each replaced as a whole: whenever the app is killed, and whatever
// the disk does, one of them holds a complete game. The preferences name the latest one.
class ZORFileSaveLoad : public ZORSaveLoadChain {
 public:
  static constexpr const char* FILENAME_A = "ZORPlayerPrefsA.txt";
  static constexpr const char* FILENAME_B = "ZORPlayerPrefsB.txt";
  static constexpr const char* LAST_SAVE_FILE_KEY = "ZOR_LastSaveFile";
  static constexpr const char* FILE_SAVE_METHOD_VALUE = "FileSave";

  explicit ZORFileSaveLoad(std::string argDirectory) : _defaultDirectory(std::move(argDirectory)) {}

  // The latest file first, then the other one, then where an earlier version of the app may have left them.
  bool AttemptLoad(ZORPlayerPrefs& argPrefs) override;
  bool AttemptSave(const std::string& argBlob) override;

  enum class Where : uint8_t { OnlyThere, InKnownDirectories };
  static bool DoPlayerPrefsFilesExist(const std::string& argDirectory, Where argWhere);
  // A missing file is no error.
  static void DeleteAllFilesOnDisk(const std::string& argDirectory);
  static void DeleteAllFilesOnDiskInKnownDirectories();

  static std::string GetFilePathA(const std::string& argDirectory);
  static std::string GetFilePathB(const std::string& argDirectory);
  static std::string GetLastFileSavedPath();  // empty when there is none
  // The other file in the same folder.
  static std::string GetAlternateFilePath(const std::string& argPath);

 private:
  std::string _defaultDirectory;
};

}  // namespace ZOR
