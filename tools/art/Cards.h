#pragma once

#include <pugixml.hpp>
#include <string>

#include "Picture.h"

// Draws cards, empty places and their marks as pieces of SVG, in which a card is 188 x 280. The document must also
// contain the definitions from Figures.h. "size" is the picture's size in pixels, which is needed to put sharp edges on
// whole pixels.

// Large shows the rank and one big pip, Pips the rank and counted pips. Classic looks like printed cards. Clear shows
// rank and suit as large as possible.
enum class FaceStyle { Large, Pips, Classic, Clear };
// suit: "spade", "heart", "club" or "diamond". rank: 1 to 13.
std::string DrawFace(const std::string& suit, int rank, FaceStyle style, Size size);
// Draws one of the card backs in vectors/backs.xml.
std::string DrawBack(const pugi::xml_node& back, Size size);

// How an empty place looks: dark and sunk in, or only a line.
enum class SpotStyle { Sunk, Outlined };
std::string DrawSpot(SpotStyle style, Size size);
// The mark on an empty place: the rank that fits there, or a cross if no card fits.
std::string DrawGap(int rank);
std::string DrawDeadGap();

Picture CardPicture(const std::string& drawing, Size size, const std::string& definitions = "");

// The shadow of a card of this size. The picture is larger than the card, and lies a little below it.
Picture ShadowPicture(Size card);
