#pragma once

#include <cstdint>
#include <vector>

// Noise and fibres that make a plain colour look like cloth.

// A random value from -1 to 1 for each place, more often near 0. The values are the same on every machine.
float Noise(uint32_t x, uint32_t y, uint32_t kind);

// Noise for a square picture, stretched into fibres along one direction. The picture repeats without a seam.
using Grain = std::vector<float>;
Grain Fibres(int side, int length, bool lying);
