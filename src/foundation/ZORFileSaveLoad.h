#pragma once

#include <string>
#include <vector>

#include "foundation/ZORSaveLoadChain.h"

namespace ZOR {

// Saves the game to two files in turn and replaces each file as a whole. So one of them always holds a complete game,
// even when the app is killed while it saves. The preferences name the latest file. Saves in the background
// (SavePrefsInBackground) don't take turns: each of them replaces the latest file.
class ZORFileSaveLoad : public ZORSaveLoadChain {
 public:
  static constexpr const char* FILENAME_A = "ZORPlayerPrefsA.txt";
  static constexpr const char* FILENAME_B = "ZORPlayerPrefsB.txt";
  static constexpr const char* LAST_SAVE_FILE_KEY = "ZOR_LastSaveFile";
  static constexpr const char* FILE_SAVE_METHOD_VALUE = "FileSave";

  explicit ZORFileSaveLoad(std::string argDirectory) : _defaultDirectory(std::move(argDirectory)) {}

  // Tries the latest file first, then the other one, then the folders of earlier versions of the app.
  bool AttemptLoad(ZORPlayerPrefs& argPrefs) override;
  bool AttemptSave(const std::string& argBlob) override;

  enum class Where : uint8_t { OnlyThere, InKnownDirectories };
  static bool DoPlayerPrefsFilesExist(const std::string& argDirectory, Where argWhere);
  static void DeleteAllFilesOnDisk(const std::string& argDirectory);
  static void DeleteAllFilesOnDiskInKnownDirectories();

  static std::string GetFilePathA(const std::string& argDirectory);
  static std::string GetFilePathB(const std::string& argDirectory);
  static std::string GetLastFileSavedPath();  // empty before the first save
  // Each folder has two files, which are written in turn. Takes the path of one and returns that of the other.
  static std::string GetAlternateFilePath(const std::string& argPath);

 private:
  std::string _defaultDirectory;
};

}  // namespace ZOR
