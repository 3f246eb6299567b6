#pragma once

#include <cstdint>

#include "Picture.h"

// A table seen from above: light that falls a little above the middle, on cloth or on something plain.
struct Ground {
  uint32_t centre, edge;  // 0xRRGGBB
  // How far each kind of grain changes the brightness.
  float noise, fibres, clouds;
};

// Square: a screen of any shape shows the middle of it, uncut in its longer direction.
Picture DrawGround(const Ground& ground, int side);
