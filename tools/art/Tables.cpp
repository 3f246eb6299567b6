#include "Tables.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <sstream>
#include <vector>

#include "Folding.h"
#include "Weave.h"

namespace {

// The radius at which the table gets dark, as a share of the picture's width. The light is round, so that portrait and
// landscape screens look alike.
constexpr double kReach = .47;

double ToLight(double value) {
  return value <= .04045 ? value / 12.92 : std::pow((value + .055) / 1.055, 2.4);
}
double FromLight(double light) {
  return light <= .0031308 ? light * 12.92 : 1.055 * std::pow(light, 1 / 2.4) - .055;
}

// Random soft spots, each some hundred pixels wide.
float Cloud(int x, int y, int cell) {
  const float fx = float(x % cell) / float(cell), fy = float(y % cell) / float(cell);
  const float sx = fx * fx * (3 - 2 * fx), sy = fy * fy * (3 - 2 * fy);
  auto corner = [&](int right, int down) { return Noise(x / cell + right, y / cell + down, 3); };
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

  // The table's colours from its bright centre to its dark edge, mixed like light.
  constexpr int kTones = 4096;
  std::vector<std::array<float, 3>> tones(kTones + 1);
  for (int tone = 0; tone <= kTones; tone++) {
    for (int part = 0; part < 3; part++) {
      auto light = [&](uint32_t colour) { return ToLight((colour >> (16 - 8 * part) & 255) / 255.); };
      tones[tone][part] = 255 * float(FromLight(std::lerp(light(centre), light(edge), tone / double(kTones))));
    }
  }

  // The drawing on the table gets dark towards the edge, too.
  const Picture drawing = Picture::Draw(
      "<svg xmlns='http://www.w3.org/2000/svg' viewBox='-500 -500 1000 1000'>" + DrawFolded(table) + "</svg>",
      {side, side});

  Picture picture({side, side});
  const Grain lying = Fibres(side, side / 50, true), standing = Fibres(side, side / 50, false);
  for (int y = 0; y < side; y++) {
    for (int x = 0; x < side; x++) {
      const double far = std::pow(std::hypot(x / double(side) - .5, y / double(side) - .47) / kReach, 1.9);
      const double dark = far / std::sqrt(std::sqrt(1 + far * far * far * far));  // approaches 1 smoothly
      const size_t at = size_t(y) * side + x;
      const float grain = 1 + noise * Noise(x, y, 4) + lyingFibres * lying[at] + standingFibres * standing[at] +
                          clouds * (Cloud(x, y, side / 9) + .5f * Cloud(x, y, side / 23));
      const std::array<float, 3>& tone = tones[size_t(dark * kTones)];
      const uint32_t drawn = drawing.at(x, y);
      const float ground = 1 - float(drawn >> 24) / 255;
      uint32_t pixel = 255;
      for (int part = 0; part < 3; part++) {
        const float lit = tone[part] / std::max(tones[0][part], 1.f);
        const float ink = float(drawn >> (16 - 8 * part) & 255);
        // A little noise hides the steps in the dark gradient.
        const float value = (tone[part] * ground + ink * lit) * grain + Noise(x, y, 5 + part);
        pixel = pixel << 8 | uint32_t(std::clamp(std::lround(value), 0L, 255L));
      }
      picture.at(x, y) = pixel;
    }
  }
  return picture;
}
