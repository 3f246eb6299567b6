#pragma once

#include <filesystem>
#include <string>

#include "Colours.h"

// How the game shows a map, in the words of its definitions: the colours of levels, road and bars follow from two,
// those of the ground and of the bars.
struct Look {
  std::string name;
  bool hasCloth = false;
  int cards = 0;
  int badges = 3;
};
struct MapColours {
  Colour ground, bars, edge, road;
  Colour dusk;  // the light that falls on it with dark cards

  explicit MapColours(const Colours& land);
  // Of a holiday: the edges of levels and the road are lighter tones of its cloth.
  MapColours(Colour cloth, Colour bars);
};
void WriteLook(const Look& look, const MapColours& colours, const std::filesystem::path& folder);

// Which template stands where: a land's tiles follow one another, and the last one holds the last level.
void WriteProps(const std::string& land, int tiles, bool goesOn, const std::filesystem::path& folder);
