#pragma once

#include <filesystem>
#include <string>
#include <string_view>

#include "Figures.h"
#include "Picture.h"

// One set of 52 faces. Phone: rank and one big pip. Tablet: rank and counted pips.
struct FaceStyle {
  bool counted = false;
  bool dark = false;
};

// How an empty place looks: dark and sunk in, or only a line.
enum class SpotStyle { Sunk, Outlined };

// Draws all that is as large as a card, from the drawings and colours in a folder.
class CardArtist {
 public:
  explicit CardArtist(const std::filesystem::path& vectors) : _figures(vectors) {}

  // suit: 's', 'd', 'c' or 'h'. rank: 1 to 13.
  Picture Face(char suit, int rank, FaceStyle style, Size size) const;
  // colour: one of those that colours.xml has for backs.
  Picture Back(const std::string& colour, Size size) const;

  Picture Spot(SpotStyle style, Size size) const;
  // What lies on an empty spot: the rank that fits there, or a cross where none does.
  Picture GapMark(int rank, Size size) const;
  Picture DeadGapMark(Size size) const;

  // Of a card of the given size: larger than the card, and to be put a little below it.
  Picture Shadow(Size card) const;

 private:
  // The paper and what is on it.
  std::string Card(std::string_view content, const std::string& suit, const char* colours, Size size) const;

  Figures _figures;
};
