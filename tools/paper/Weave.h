#pragma once

#include <cstdint>
#include <vector>

// What makes a coloured plane look like cloth.

// The same numbers on every machine: a random value from -1 to 1 for each place, more often near 0.
float Noise(uint32_t x, uint32_t y, uint32_t kind);

// Noise of a square, drawn out along one direction, its spread brought back to that of the noise. It repeats without a
// seam.
using Grain = std::vector<float>;
Grain Fibres(int side, int length, bool lying);
