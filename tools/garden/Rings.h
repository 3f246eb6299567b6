#pragma once

#include <pugixml.hpp>

// Replaces each ring of petals or leaves by single petals that a Stock can draw. A ring is written like this:
//   <ring t="broad" n="6" wide="1.02" k=".66" turn="30" a="#FA7A80/#E0404B" cast="3"/>
// "t" is the drawing of one petal, which points up, and "turn" is the angle of the first petal. The light comes from
// the upper left for all petals.
void WriteOutRings(pugi::xml_node things);

// Makes a drawing with the name "flower" and a radius of 50, and the colours of its leaves. Both come from a line in
// the list of flowers:
//   <flower name="peony" rings="broad 6 1.02 1 #FA7A80/#E0404B, broad 6 1.02 .66 #EA515B/#C8303D" heart="6"/>
// A ring is written as the shape, number, width, length and colours of its petals. The petals stand in the gaps of the
// ring before.
pugi::xml_document WriteOutFlower(const pugi::xml_node& flower);
