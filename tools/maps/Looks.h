#pragma once

#include <filesystem>
#include <string>

#include "Colours.h"

// What WriteLook must know of a map besides the colours.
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
  // The colours of a holiday's map: the ground has the colour `cloth`, the road and the edges of levels have lighter
  // tones of it.
  MapColours(Colour cloth, Colour bars);
};
void WriteLook(const Look& look, const MapColours& colours, const std::filesystem::path& folder);

// Writes Props.xml, which says from which level on each tile of the map is shown.
void WriteProps(const std::string& land, int tiles, bool goesOn, const std::filesystem::path& folder);
