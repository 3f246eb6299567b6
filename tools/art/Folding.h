#pragma once

#include <pugixml.hpp>
#include <string>

// Turns a drawing of folded paper into SVG. The drawing's shapes have these attributes:
//   fill="#F08A45 #D96C2E"  a fold at the shape's x = 0, with the lighter colour on the left
//   cast=".3 5"             a soft shadow with this strength, this far below; with fill="none" only the shadow shows
// filter="url(#glow)" blurs a shape as much as shadows are blurred.
std::string DrawFolded(const pugi::xml_node& drawing);
