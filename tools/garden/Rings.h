#pragma once

#include <pugixml.hpp>

// Petals and leaves lie in rings round a middle:
//   <ring t="broad" n="6" wide="1.02" k=".66" turn="30" a="#FA7A80/#E0404B" cast="3"/>
// "t" is one of them, pointing up; "turn" that of the first one. Each is folded, and the light comes from the upper
// left for all: without that, flowers are windmills. This writes them out as a Stock knows things.
void WriteOutRings(pugi::xml_node things);

// What a line in the list of flowers stands for: the thing "flower", with a radius of 50, and the colours of its
// leaves.
//   <flower name="peony" rings="broad 6 1.02 1 #FA7A80/#E0404B, broad 6 1.02 .66 #EA515B/#C8303D" heart="6"/>
// The words of a ring: shape, number, width, length, colours. Each lies half a step on from the one below.
pugi::xml_document WriteOutFlower(const pugi::xml_node& flower);
