/*
 * Draws the printed things on a clear sheet, then dyes that sheet pixel by pixel into grainy
 * fabric and saves it with its notes. The print has to be complete before the dyeing, which reads
 * each pixel as ink and overwrites it.
 */
#include "Cloth.h"

#include <algorithm>
#include <cmath>

#include "Pictures.h"
#include "Weave.h"

namespace {

constexpr int kPixels = 816;  // a multiple of 16, since a JPEG with partial blocks would show a seam

// The grain can push a colour above 1, so each part is clamped before it is shifted: 1.02 gives
// 255 and doesn't spill into the next part.
uint32_t ToPixel(double red, double green, double blue) {
  auto part = [](double value) { return uint32_t(std::clamp(std::lround(value * 255), 0L, 255L)); };
  return 0xFF000000 | part(red) << 16 | part(green) << 8 | part(blue);
}

}  // namespace

void SaveCloth(const std::vector<Item>& print, Colour ground, const Stock& stock, const Colours& colours,
               const std::filesystem::path& file) {
  Paper paper(kPixels, kPixels, {0, 0}, kPixels / kClothRepeat, Paper::Ground::Clear);
  for (Item item : print) {
    const Point at{item.place.x0, item.place.y0};
    // Nine copies, one repeat apart, let a thing that crosses an edge continue at the opposite
    // one: a copy of x = 530 lies at -10.
    for (const double right : {-kClothRepeat, 0., kClothRepeat}) {
      for (const double down : {-kClothRepeat, 0., kClothRepeat}) {
        item.place.x0 = at.x + right, item.place.y0 = at.y + down;
        paper.Within(item.place, [&] {
          if (paper.Shows(stock.Bounds(item.thing, colours.moment()))) stock.Draw(paper, colours, item);
        });
      }
    }
  }

  const Grain lying = Fibres(kPixels, 34, true), standing = Fibres(kPixels, 34, false);
  for (int y = 0; y < kPixels; y++) {
    uint32_t* row = paper.Row(y);
    for (int x = 0; x < kPixels; x++) {
      auto part = [&](int shift) { return double(row[x] >> shift & 255) / 255; };
      // The picture looks printed on cloth: light colours of the print brighten the cloth's own colour more than dark
      // ones.
      const double ink = std::max(.3 * part(16) + .35 * part(8) + .2 * part(0) + .2 * part(24), 0.) * .17;
      const size_t at = size_t(y) * kPixels + x;
      const double grain = 1 + .03 * Noise(x, y, 4) + .022 * lying[at] + .022 * standing[at];
      // Without ink, only the grain changes the ground's colour.
      auto dyed = [&](double colour) { return (colour + (1 - colour) * ink) * grain; };
      row[x] = ToPixel(dyed(ground.red), dyed(ground.green), dyed(ground.blue));
    }
  }
  paper.Changed();
  paper.Save(file);
  WriteNotes(file, kUnit * kPixels / kClothRepeat, {.5, .5}, " wrap=\"Repeat\"");
}
