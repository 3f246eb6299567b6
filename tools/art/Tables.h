#pragma once

#include <pugixml.hpp>

#include "Picture.h"

// One of vectors/tables.xml, seen from above, in light that falls a little above its middle. Square: a screen of any
// shape shows the middle of it, uncut in its longer direction.
Picture DrawTable(const pugi::xml_node& table, int side);
