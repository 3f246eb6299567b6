/*
 * Makes repeatable noise by hashing places, and smears it into fibres with a running sum along
 * each line.
 */
#include "Weave.h"

#include <cmath>

float Noise(uint32_t x, uint32_t y, uint32_t kind) {
  uint32_t hash = x * 0x9E3779B1u ^ y * 0x85EBCA77u ^ kind * 0xC2B2AE3Du;
  hash = (hash ^ hash >> 15) * 0x2C1B3C6Du;
  hash = (hash ^ hash >> 12) * 0x297A2D39u;
  hash ^= hash >> 15;
  return (float(hash & 0xFFFF) + float(hash >> 16)) / 65535.f - 1.f;
}

Grain Fibres(int side, int length, bool lying) {
  Grain grain(size_t(side) * side);
  // Keeps the contrast about the same for every length.
  const float scale = 1 / std::sqrt(float(length));
  for (int line = 0; line < side; line++) {
    auto noise = [&](int at) { return lying ? Noise(at, line, 1) : Noise(line, at, 2); };
    float sum = 0;
    for (int at = -length; at < 0; at++) sum += noise(at + side);
    for (int at = 0; at < side; at++) {
      grain[lying ? size_t(line) * side + at : size_t(at) * side + line] = sum * scale;
      // Drops the oldest value, wrapping round the edge: with side 8 and length 3, place 0 drops
      // 5.
      sum += noise(at) - noise(at < length ? at - length + side : at - length);
    }
  }
  return grain;
}
