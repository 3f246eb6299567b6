/*
 * Runs a function over the colour of each pixel that isn't fully transparent, converting from
 * premultiplied alpha and back.
 */
#include "Repaint.h"

#include <algorithm>
#include <cmath>

double Brightness(Colour colour) {
  return .3 * colour.red + .59 * colour.green + .11 * colour.blue;
}

uint32_t Pixel(Colour colour, double cover) {
  // Limits the colour before multiplying, so that no part exceeds the alpha.
  auto part = [&](double value) { return uint32_t(std::lround(std::clamp(value, 0., 1.) * cover * 255)); };
  return uint32_t(std::lround(cover * 255)) << 24 | part(colour.red) << 16 | part(colour.green) << 8 |
         part(colour.blue);
}

void Repaint(Paper& paper, const std::function<Ink(Colour)>& paint) {
  for (int y = 0; y < paper.height(); y++) {
    uint32_t* row = paper.Row(y);
    for (int x = 0; x < paper.width(); x++) {
      const double cover = (row[x] >> 24) / 255.;
      if (cover == 0) continue;
      // Undoes the premultiplying: 64 with an alpha of 128 gives .5. Transparent pixels were
      // skipped, as this would divide by zero.
      auto part = [&](int shift) { return (row[x] >> shift & 255) / 255. / cover; };
      const Ink ink = paint({part(16), part(8), part(0)});
      row[x] = Pixel(ink.colour, cover * ink.cover);
    }
  }
  paper.Changed();
}
