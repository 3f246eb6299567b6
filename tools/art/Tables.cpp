#include "Tables.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <sstream>
#include <vector>

#include "Folding.h"

namespace {

// Where the dark begins, as a part of the picture's side. Round, so that upright and lying screens look alike.
constexpr double kReach = .47;

using Grain = std::vector<float>;

double ToLight(double value) {
  return value <= .04045 ? value / 12.92 : std::pow((value + .055) / 1.055, 2.4);
}
double FromLight(double light) {
  return light <= .0031308 ? light * 12.92 : 1.055 * std::pow(light, 1 / 2.4) - .055;
}

// The same numbers on every machine: a random value from -1 to 1 for each place, more often near 0.
float Random(uint32_t x, uint32_t y, uint32_t kind) {
  uint32_t hash = x * 0x9E3779B1u ^ y * 0x85EBCA77u ^ kind * 0xC2B2AE3Du;
  hash = (hash ^ hash >> 15) * 0x2C1B3C6Du;
  hash = (hash ^ hash >> 12) * 0x297A2D39u;
  hash ^= hash >> 15;
  return (float(hash & 0xFFFF) + float(hash >> 16)) / 65535.f - 1.f;
}

// Noise drawn out along one direction, its spread brought back to that of the noise.
Grain Fibres(int side, int length, bool lying) {
  Grain grain(size_t(side) * side);
  const float scale = 1 / std::sqrt(float(length));
  for (int line = 0; line < side; line++) {
    auto noise = [&](int at) { return lying ? Random(at, line, 1) : Random(line, at, 2); };
    float sum = 0;
    for (int at = -length; at < 0; at++) sum += noise(at + side);
    for (int at = 0; at < side; at++) {
      grain[lying ? size_t(line) * side + at : size_t(at) * side + line] = sum * scale;
      sum += noise(at) - noise(at < length ? at - length + side : at - length);
    }
  }
  return grain;
}

// Soft spots some hundred pixels wide.
float Cloud(int x, int y, int cell) {
  const float fx = float(x % cell) / float(cell), fy = float(y % cell) / float(cell);
  const float sx = fx * fx * (3 - 2 * fx), sy = fy * fy * (3 - 2 * fy);
  auto corner = [&](int right, int down) { return Random(x / cell + right, y / cell + down, 3); };
  return std::lerp(std::lerp(corner(0, 0), corner(1, 0), sx), std::lerp(corner(0, 1), corner(1, 1), sx), sy);
}

}  // namespace

Picture DrawTable(const pugi::xml_node& table, int side) {
  const auto colour = [&](const char* name) {
    return uint32_t(std::stoul(std::string(table.attribute(name).value()).substr(1), nullptr, 16));
  };
  const uint32_t centre = colour("centre"), edge = colour("edge");
  const float noise = table.attribute("noise").as_float(), lyingFibres = table.attribute("lying").as_float(),
              standingFibres = table.attribute("standing").as_float(), clouds = table.attribute("clouds").as_float();

  // Colours by how dark it is, mixed as light mixes.
  constexpr int kTones = 4096;
  std::vector<std::array<float, 3>> tones(kTones + 1);
  for (int tone = 0; tone <= kTones; tone++) {
    for (int part = 0; part < 3; part++) {
      auto light = [&](uint32_t colour) { return ToLight((colour >> (16 - 8 * part) & 255) / 255.); };
      tones[tone][part] = 255 * float(FromLight(std::lerp(light(centre), light(edge), tone / double(kTones))));
    }
  }

  // What is drawn on it stands in the same light.
  const Picture drawing = Picture::Draw(
      "<svg xmlns='http://www.w3.org/2000/svg' viewBox='-500 -500 1000 1000'>" + DrawFolded(table) + "</svg>",
      {side, side});

  Picture picture({side, side});
  const Grain lying = Fibres(side, side / 50, true), standing = Fibres(side, side / 50, false);
  for (int y = 0; y < side; y++) {
    for (int x = 0; x < side; x++) {
      const double far = std::pow(std::hypot(x / double(side) - .5, y / double(side) - .47) / kReach, 1.9);
      const double dark = far / std::sqrt(std::sqrt(1 + far * far * far * far));  // nears 1 without a kink
      const size_t at = size_t(y) * side + x;
      const float grain = 1 + noise * Random(x, y, 4) + lyingFibres * lying[at] + standingFibres * standing[at] +
                          clouds * (Cloud(x, y, side / 9) + .5f * Cloud(x, y, side / 23));
      const std::array<float, 3>& tone = tones[size_t(dark * kTones)];
      const uint32_t drawn = drawing.at(x, y);
      const float ground = 1 - float(drawn >> 24) / 255;
      uint32_t pixel = 255;
      for (int part = 0; part < 3; part++) {
        const float lit = tone[part] / std::max(tones[0][part], 1.f);
        const float ink = float(drawn >> (16 - 8 * part) & 255);
        // One step of noise, or a dark gradient shows its steps.
        const float value = (tone[part] * ground + ink * lit) * grain + Random(x, y, 5 + part);
        pixel = pixel << 8 | uint32_t(std::clamp(std::lround(value), 0L, 255L));
      }
      picture.at(x, y) = pixel;
    }
  }
  return picture;
}
