#pragma once

#include <string>
#include <string_view>

namespace engine {

// The folders where the app may keep files, as Linux desktops define them (XDG). Each folder is created if needed.
class Folders {
 public:
  static std::string Data();    // what must not be lost: saved games, the player's pictures
  static std::string Config();  // preferences
  static std::string Cache();   // what can be made or fetched again
  // The player's own folder of pictures, which doesn't belong to the app.
  static std::string Pictures();

  // Removes temporary files of a game that was killed while it replaced a file. Call this only while no other copy of
  // the game runs.
  static void RemoveUnfinished();

  // Sets the name of the app's own folder inside the others. Call this once at the start.
  static void AppName(const std::string& name);
  // For tests: puts all these folders below `root`.
  static void MoveTo(const std::string& root);
};

// Reads the whole file. False when it can't be read.
bool ReadFile(const std::string& path, std::string& bytes);

// Replaces the content of a file, or creates the file. Even after a power cut the file holds either all of the old or
// all of the new content. Throws std::system_error when writing fails, since a lost save must not go unnoticed; the old
// file then stays untouched.
void ReplaceFile(const std::string& path, std::string_view bytes);

}  // namespace engine
