#pragma once

#include <pugixml.hpp>

#include "Picture.h"

// Draws one of the tables in vectors/tables.xml, seen from above, with the brightest light a little above the middle.
// The picture is square, so that screens of any shape can show its middle.
Picture DrawTable(const pugi::xml_node& table, int side);
