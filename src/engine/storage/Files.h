#pragma once

#include <string>
#include <string_view>

namespace engine {

// Where the app may keep files, as the desktop prescribes it (XDG). The folders exist when they are answered.
class Folders {
 public:
  static std::string Data();    // what must not be lost: saved games, the player's pictures
  static std::string Config();  // preferences
  static std::string Cache();   // what can be made or fetched again
  // Where the player keeps pictures; not the app's own.
  static std::string Pictures();

  // What a game left that was killed while it replaced a file. Only while no other copy of the game runs.
  static void RemoveUnfinished();

  // The name of the app's own folder inside them. Set once at the start.
  static void AppName(const std::string& name);
  // For tests: everything goes below this folder.
  static void MoveTo(const std::string& root);
};

// The whole content. False when the file can't be read.
bool ReadFile(const std::string& path, std::string& bytes);

// Puts a new content in the place of a file, or makes it: at any moment, even if the power goes, the file holds either
// all of the old or all of the new one. Throws std::system_error when that fails, since a lost save must not go
// unnoticed; the old file is then untouched.
void ReplaceFile(const std::string& path, std::string_view bytes);

}  // namespace engine
