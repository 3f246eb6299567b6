#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Geometry.h"

class Game;

// Keeps pictures of a long play, half as large as the screen and numbered, and puts eight of them on each sheet with
// their names below, so that somebody can look through a whole game: build/pictures/FOLDER/012 calendar.jpg, and
// sheet 02.jpg beside it. Where a part of the screen is enough, a sheet holds more.
class Album {
 public:
  explicit Album(const std::string& folder);
  ~Album() { FinishSheet(); }

  void Add(Game& game, const std::string& name);
  void Add(Game& game, const std::string& name, const engine::Rect& part);  // in pixels

 private:
  struct Picture {
    int width = 0, height = 0;
    std::vector<uint32_t> pixels;  // from the top
  };
  static Picture HalfOf(Game& game, const engine::Rect& part);
  void Place(const Picture& picture, const std::string& name);
  void FinishSheet();
  void Save(const Picture& picture, const std::string& name) const;

  const std::string folder;
  int numPictures = 0, numSheets = 0;
  Picture sheet;
  int left = 0, top = 0, bottom = 0;  // where the next one goes, and the end of its row
};
