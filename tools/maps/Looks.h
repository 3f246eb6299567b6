#pragma once

#include <filesystem>
#include <string>

#include "Colours.h"

// The options for the look of a map, which the game reads from a definition. The colours of levels and road follow from
// two colours: that of the ground and that of the bars.
struct Look {
  std::string name;
  bool hasCloth = false;
  int cards = 0;
  int badges = 3;
};
struct MapColours {
  Colour ground, bars, edge, road;
  Colour dusk;  // tints the map when the player has dark cards

  explicit MapColours(const Colours& land);
  // For holidays: the road and the edges of levels are lighter tones of the cloth.
  MapColours(Colour cloth, Colour bars);
};
void WriteLook(const Look& look, const MapColours& colours, const std::filesystem::path& folder);

// Writes which template each part of the road has. The tiles follow each other, and the last tile has the last level.
void WriteProps(const std::string& land, int tiles, bool goesOn, const std::filesystem::path& folder);
