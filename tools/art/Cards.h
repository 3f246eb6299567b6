#pragma once

#include <pugixml.hpp>
#include <string>

#include "Picture.h"

// All that is as large as a card, as pieces of SVG in which a card is 188 x 280. They need the definitions of Figures.
// "size" is that of the picture in pixels: what must be sharp stands on whole ones, and one clear pixel runs all round.

// One of 52 faces. Large: rank and one big pip. Pips: rank and counted pips. Classic: as printed cards are. Clear: rank
// and suit as large as they go.
enum class FaceStyle { Large, Pips, Classic, Clear };
// suit: "spade", "heart", "club" or "diamond". rank: 1 to 13.
std::string DrawFace(const std::string& suit, int rank, FaceStyle style, Size size);
// One of vectors/backs.xml.
std::string DrawBack(const pugi::xml_node& back, Size size);

// How an empty place looks: dark and sunk in, or only a line.
enum class SpotStyle { Sunk, Outlined };
std::string DrawSpot(SpotStyle style, Size size);
// What lies on an empty spot: the rank that fits there, or a cross where none does.
std::string DrawGap(int rank);
std::string DrawDeadGap();

Picture CardPicture(const std::string& drawing, Size size, const std::string& definitions = "");

// Of a card of the given size: larger than the card, and to be put a little below it.
Picture ShadowPicture(Size card);
