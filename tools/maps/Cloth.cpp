#include "Cloth.h"

#include <algorithm>
#include <cmath>

#include "Pictures.h"
#include "Weave.h"

namespace {

constexpr double kRepeat = 540;
constexpr int kPixels = 816;  // whole blocks of a JPEG, or the seam shows
constexpr int kVignette = 256;

uint32_t ToPixel(double red, double green, double blue) {
  auto part = [](double value) { return uint32_t(std::clamp(std::lround(value * 255), 0L, 255L)); };
  return 0xFF000000 | part(red) << 16 | part(green) << 8 | part(blue);
}

}  // namespace

void SaveCloth(const pugi::xml_node& cloth, const Stock& stock, const Colours& colours,
               const std::filesystem::path& folder) {
  Paper paper(kPixels, kPixels, {0, 0}, kPixels / kRepeat, Paper::Ground::Clear);
  for (const pugi::xml_node& put : cloth.children("put")) {
    for (const double right : {-kRepeat, 0., kRepeat}) {
      for (const double down : {-kRepeat, 0., kRepeat}) {
        const Point at{put.attribute("x").as_double() + right, put.attribute("y").as_double() + down};
        const Item item{put.attribute("t").value(),
                        Place(at, put.attribute("k").as_double(1), put.attribute("turn").as_double(), false),
                        {}};
        paper.Within(item.place, [&] {
          if (paper.Shows(stock.Bounds(item.thing, colours.moment()))) stock.Draw(paper, colours, item);
        });
      }
    }
  }

  Chance chance(1);
  const Colour ground = colours.Get(colours.Choose(cloth.attribute("c").value(), {}, chance), 1);
  const Grain lying = Fibres(kPixels, 34, true), standing = Fibres(kPixels, 34, false);
  for (int y = 0; y < kPixels; y++) {
    uint32_t* row = paper.Row(y);
    for (int x = 0; x < kPixels; x++) {
      auto part = [&](int shift) { return double(row[x] >> shift & 255) / 255; };
      // The lighter the ink, the more of it is printed.
      const double ink = std::max(.3 * part(16) + .35 * part(8) + .2 * part(0) + .2 * part(24), 0.) * .17;
      const size_t at = size_t(y) * kPixels + x;
      const double grain = 1 + .03 * Noise(x, y, 4) + .022 * lying[at] + .022 * standing[at];
      auto dyed = [&](double colour) { return (colour + (1 - colour) * ink) * grain; };
      row[x] = ToPixel(dyed(ground.red), dyed(ground.green), dyed(ground.blue));
    }
  }
  paper.Changed();
  paper.Save(folder / "cloth.jpg");
  WriteNotes(folder / "cloth.jpg", kUnit * kPixels / kRepeat, {.5, .5}, " wrap=\"Repeat\"");

  Paper vignette(kVignette, kVignette, {0, 0}, 1, Paper::Ground::Clear);
  for (int y = 0; y < kVignette; y++) {
    uint32_t* row = vignette.Row(y);
    for (int x = 0; x < kVignette; x++) {
      const double far = std::hypot(x + .5 - kVignette / 2., y + .5 - kVignette * .42) / (kVignette * .62);
      const auto light = uint32_t(std::clamp(std::lround(255 * std::min(far * far, 1.)), 0L, 255L));
      row[x] = light << 24 | light << 16 | light << 8 | light;
    }
  }
  vignette.Changed();
  vignette.Save(folder / "vignette.png");
  WriteNotes(folder / "vignette.png", 1, {.5, .5});
}
