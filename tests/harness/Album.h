#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Geometry.h"

class Game;

// Saves numbered pictures of a long play at half the screen's size, such as build/pictures/FOLDER/012 calendar.jpg. The
// album also puts them on sheets with their names below, such as "sheet 02.jpg", so that somebody can look through a
// whole game.
class Album {
 public:
  explicit Album(const std::string& folder);
  ~Album() { FinishSheet(); }

  void Add(Game& game, const std::string& name);
  void Add(Game& game, const std::string& name, const engine::Rect& part);  // in pixels

 private:
  struct Picture {
    int width = 0, height = 0;
    std::vector<uint32_t> pixels;  // row by row, from the top
  };
  static Picture HalfOf(Game& game, const engine::Rect& part);
  void Place(const Picture& picture, const std::string& name);
  void FinishSheet();
  void Save(const Picture& picture, const std::string& name) const;

  const std::string folder;
  int numPictures = 0, numSheets = 0;
  Picture sheet;
  int left = 0, top = 0, bottom = 0;  // the place of the next picture on the sheet, and the lower end of its row
};
