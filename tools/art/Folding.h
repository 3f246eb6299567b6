#pragma once

#include <pugixml.hpp>
#include <string>

// The content of a node as SVG, for drawings of folded paper, which say in their attributes:
//   fill="#F08A45 #D96C2E"  a fold down the shape's x = 0, lit on its left
//   cast=".3 5"             a soft shadow of this strength, this far below; with fill="none" it is all that shows
// filter="url(#glow)" blurs as much as shadows do.
std::string DrawFolded(const pugi::xml_node& drawing);
