/*
 * Draws the souvenirs of a place from one landmark, which the constructor prepares together with
 * its colours. The map and the stamp are laid out in drawing units, and the emblem stands in them
 * at a size that fits. The sticker and the charm work on pixels: they cut out the landmark,
 * measure an Outline around it, and colour rims and areas by their distance from the edge with
 * Lay(). Each picture is built from back to front, so the order of the drawing calls decides what
 * covers what.
 */
#include "Landmark.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <functional>
#include <numbers>

#include "Outline.h"
#include "Pictures.h"
#include "Repaint.h"

namespace {

const Moment kSummerDay{"summer", "day"};
const std::vector<Shadow> kNear = {{3, 4, .26}, {1, 1.2, .28}};

// Paints over each pixel. "cover" says how opaque the colour is there.
void Lay(Paper& paper, const std::function<double(int, int)>& cover, const std::function<Colour(int, int)>& colour) {
  for (int y = 0; y < paper.height(); y++) {
    uint32_t* row = paper.Row(y);
    for (int x = 0; x < paper.width(); x++) {
      const double part = cover(x, y);
      if (part <= 0) continue;
      // Puts the new colour over the old one, byte by byte and with the opacity treated like a
      // colour. Pixel() already includes "part", so only the old value is weighted: at .25, an old
      // 200 adds 150. The limit of 255 keeps a rounded sum from spilling into the next byte.
      const uint32_t above = Pixel(colour(x, y), part);
      uint32_t mixed = 0;
      for (int shift = 0; shift < 32; shift += 8) {
        const double below = (row[x] >> shift & 255) * (1 - part);
        mixed |= uint32_t(std::min(255., std::round((above >> shift & 255) + below))) << shift;
      }
      row[x] = mixed;
    }
  }
  // The pixels were written directly through Row(), so the paper is told after the last one.
  paper.Changed();
}

// The outline of a postage stamp. "across" and "down" are the numbers of its teeth.
Path Toothed(double width, double height, int across, int down) {
  constexpr double kTooth = 5.2;
  std::vector<Point> points;
  Path path;
  Point at{-width / 2, -height / 2};
  path.MoveTo(at);
  auto run = [&](int count, Point step) {
    // Each step has a half-round notch with a flat piece on either side. A stamp 168 wide with 8
    // teeth has steps of 21, which leaves (21 - 10.4) / 2 = 5.3 for each flat piece. A step must
    // be longer than 10.4. "in" is the direction turned by a quarter, which points into the stamp.
    const double length = std::hypot(step.x, step.y), flat = (length - 2 * kTooth) / 2;
    const Point along{step.x / length, step.y / length}, in{-along.y, along.x};
    auto to = [&](double forth, double deep) {
      return Point{at.x + along.x * forth + in.x * deep, at.y + along.y * forth + in.y * deep};
    };
    for (; count > 0; count--) {
      // This is the usual factor for drawing a quarter circle as a Bézier curve; two such curves
      // make the notch.
      constexpr double kPull = kTooth * .5523;
      path.LineTo(to(flat, 0));
      path.CurveTo(to(flat, kPull), to(flat + kTooth - kPull, kTooth), to(flat + kTooth, kTooth));
      path.CurveTo(to(flat + kTooth + kPull, kTooth), to(flat + 2 * kTooth, kPull), to(flat + 2 * kTooth, 0));
      path.LineTo(to(length, 0));
      at = to(length, 0);
    }
  };
  // The runs share "at", so each starts where the one before ended. They must go around clockwise
  // from the upper left corner, or "in" would point outwards.
  run(across, {width / across, 0});
  run(down, {0, height / down});
  run(across, {-width / across, 0});
  run(down, {0, -height / down});
  path.Close();
  return path;
}

// Reads the colours of a place: first those of its `mood`, such as "dusk", then its own, which replace them.
Colours::Own ReadOwn(const pugi::xml_node& things, const pugi::xml_node& file) {
  Colours::Own own;
  // If no mood has this name, pugixml returns an empty node without attributes, and only the
  // place's own colours remain. All attributes are copied, including those that aren't colours,
  // such as "mood".
  const pugi::xml_node mood = things.find_child_by_attribute("mood", "name", file.attribute("mood").value());
  for (const pugi::xml_node& node : {mood, file}) {
    for (const pugi::xml_attribute& colour : node.attributes()) own[colour.name()] = colour.value();
  }
  return own;
}

}  // namespace

// Members are built in the order of the header: both emblems need the stock, the colours and _own,
// and _box refers to what _emblem returns. A place without a thing called "sign" uses its landmark
// for the sign too.
Landmark::Landmark(const pugi::xml_node& things, const pugi::xml_node& file)
    : _stock({things, file}),
      _colours({things, file}, kSummerDay),
      _own(ReadOwn(things, file)),
      _emblem(_stock, _colours, _own, "landmark"),
      _sign(_stock, _colours, _own, file.find_child_by_attribute("thing", "name", "sign") ? "sign" : "landmark"),
      _box(_emblem.box()),
      _stampSize(file.attribute("stamp").as_double(1)) {}

void Landmark::SaveMap(const std::filesystem::path& file) const {
  constexpr double kScale = 2;
  Paper paper(560, 528, {-140, -192}, kScale, Paper::Ground::Clear);
  const Item sheet{"foldedmap", Place({}, 1, 0, false), _own, 1, 0, 0};
  for (const Shadow& shadow : {Shadow{8, 8, .28}, Shadow{2, 2, .3}}) {
    paper.Cast(shadow, {-130, -66, 130, 50}, [&] { _stock.Draw(paper, _colours, sheet, Stock::As::Silhouette); });
  }
  _stock.Draw(paper, _colours, sheet);
  // Fits the landmark into a width of 196 and a height of 186, but enlarges it to 1.1 at most. A
  // box 200 wide and 150 high gets min(1.24, .98, 1.1) = .98.
  const double size = std::min({186 / (_box.bottom - _box.top), 196 / (_box.right - _box.left), 1.1});
  const double width = (_box.right - _box.left) * size;
  // A flat shadow at the landmark's foot. The ellipse lies a little to the right and goes from 1
  // to 13 downwards, within the bounds given to Cast().
  paper.Cast({1, 4, .36}, {-width, 0, width, 16}, [&] {
    paper.Fill(Path::Ellipse({width * .06, 7}, width * .54, 6), {});
  });
  _emblem.Stand(paper, _emblem.CutOut(kScale * size), {0, 10}, size, kNear);
  paper.Save(file);
}

void Landmark::SaveSticker(const std::filesystem::path& file) const {
  // Grown() first spreads by rim and gap together, 31 pixels, so the cut-out needs that much room
  // on each side, and 4 to spare. This leaves 430 of the 500 pixels for the landmark's longer
  // side.
  constexpr double kPixels = 500, kRim = 15, kGap = 16, kRoom = kRim + kGap + 4;
  const double scale = (kPixels - 2 * kRoom) / std::max(_box.right - _box.left, _box.bottom - _box.top);
  const Emblem::Cut cut = _emblem.CutOut(scale, kRoom);
  const Outline edge = Outline(*cut.paper).Grown(kRim, kGap);
  Paper sheet(cut.paper->width(), cut.paper->height(), {}, 1, Paper::Ground::Clear);
  // "edge" already includes the rim, so its distance 0 is the outer edge of the sticker.
  Lay(
      sheet, [&](int x, int y) { return edge.Cover(x, y, 0); }, [&](int, int) { return _emblem.Get("#FFFEFA"); });

  const double width = sheet.width(), height = sheet.height();
  Paper paper(int(width), int(height), {}, 1, Paper::Ground::Clear);
  for (const Shadow& shadow : {Shadow{5, 5, .3}, Shadow{1.5, 1.5, .34}}) {
    paper.Cast(shadow, {0, 0, width, height}, [&] { paper.Put(sheet, {}, width); });
  }
  paper.Put(sheet, {}, width);
  // Draws a shadow, so that white parts of the landmark can be seen on the sticker's white rim.
  paper.Cast({2, 2.5, .34, true}, {0, 0, width, height}, [&] { paper.Put(*cut.paper, {}, width); });
  paper.Put(*cut.paper, {}, width);
  SaveSeen(paper, file);
}

void Landmark::SaveStamp(const std::filesystem::path& file) const {
  // Half the width and height of the stamp's picture. The clipping path below repeats these
  // numbers, so change both together.
  constexpr double kScale = 2, kWide = 70, kHigh = 92;
  Paper paper(408, 488, {-102, -120}, kScale, Paper::Ground::Clear);
  paper.Within(Place({}, 1, -6, false), [&] {
    const Path edge = Toothed(168, 212, 8, 10);
    const Box bounds = edge.Bounds();
    for (const Shadow& shadow : {Shadow{5, 6, .3}, Shadow{1.5, 1.5, .32}}) {
      paper.Cast(shadow, bounds, [&] { paper.Fill(edge, {}); });
    }
    paper.Fill(edge, _emblem.Get("#FFFDF6"));
    paper.Clipped(Path("M-70,-92H70V92H-70Z"), [&] {
      _emblem.Draw(paper, "stampsky");
      const double across = _box.right - _box.left, up = _box.bottom - _box.top;
      // The landmark first gets a size that fits, and _stampSize is applied afterwards, so it can
      // exceed the limits. A box 200 wide and 100 high gets .686, and with a stamp size of 1.2
      // about .82.
      const double size = std::min(2 * kWide * .98 / across, 142 / up) * _stampSize;
      _emblem.Stand(paper, _emblem.CutOut(kScale * size * 1.5), {0, kHigh - 30}, size, kNear);
      // Drawn after the landmark, so that the ground can cover its foot.
      _emblem.Draw(paper, "stampground");
    });
    // Stands outside the clipped part, so that it may reach over the stamp's white border.
    _emblem.Draw(paper, "postmark", {-52, 66});
  });
  paper.Save(file);
}

void Landmark::SaveCharm(const std::filesystem::path& file) const {
  // The room holds the golden rim, the enamel's margin and the gap for Grown(), and 2 pixels to
  // spare. The ring takes its height only from the vertical space.
  constexpr double kPixels = 480, kRing = 84, kGold = 10, kPlate = 3, kGap = 13, kRoom = kGold + kPlate + kGap + 2;
  const double scale = std::min((kPixels - 2 * kRoom) / (_box.right - _box.left),
                                (kPixels - kRing - 2 * kRoom) / (_box.bottom - _box.top));
  const Emblem::Cut cut = _emblem.CutOut(scale, kRoom);
  // The plate is the enamel's area and ends at distance 0. The golden rim lies outside, from 0 to
  // kGold.
  const Outline landmark(*cut.paper), plate = landmark.Grown(kPlate, kGap);
  const int width = plate.width(), height = plate.height();
  Paper metal(width, height, {}, 1, Paper::Ground::Clear);

  const Colour dark = _emblem.Get("#A8691A"), light = _emblem.Get("#FFE79C");
  Lay(
      metal, [&](int x, int y) { return plate.Cover(x, y, kGold); },
      [&](int x, int y) {         // shades the rim like a round wire
        constexpr int kNear = 4;  // compares pixels some distance apart, since the edge is uneven
        const int left = std::max(x - kNear, 0), right = std::min(x + kNear, width - 1);
        const int top = std::max(y - kNear, 0), bottom = std::min(y + kNear, height - 1);
        // Distances grow by about 1 per pixel away from the plate, so their slope points outwards.
        // Multiplied by the direction of the light, it gives about 1 where the rim faces the upper
        // left and -1 at the lower right.
        const double towards =
            ((plate.At(right, y) - plate.At(left, y)) * -.6 + (plate.At(x, bottom) - plate.At(x, top)) * -.8) /
            (2 * kNear);
        // Goes from -1 at the rim's inner edge over 0 in its middle to 1 at the outer edge,
        // because the two halves of a wire lean opposite ways. At the upper left, the outer edge
        // gets .56 + .6, limited to 1, and is fully light; the middle stays at .56 everywhere.
        const double lean = std::clamp(plate.At(x, y) / kGold * 2 - 1, -1., 1.);
        return Mix(dark, light, std::clamp(.56 + .6 * towards * lean, 0., 1.));
      });
  // Fills the space between landmark and rim with enamel, and draws a golden wire around the landmark.
  Lay(
      metal, [&](int x, int y) { return plate.Cover(x, y, 0); },
      [&](int x, int) { return _emblem.Get("disc", x > width / 2); });
  // The smaller cover keeps the wire within the plate. It also fills the area under the landmark,
  // which therefore must be put on afterwards.
  Lay(
      metal, [&](int x, int y) { return std::min(landmark.Cover(x, y, 3), plate.Cover(x, y, 0)); },
      [&](int, int) { return _emblem.Get("#E2A93E"); });
  metal.Put(*cut.paper, {}, width);
  // Adds a gleam in the upper left, where the enamel bends towards the light.
  Lay(
      metal,
      [&](int x, int y) {
        // The gleam ends at a slanted line: halfway down at the left edge, but only a twentieth
        // down at the right. The factor 60 makes this line sharp, and -4 keeps the gleam off the
        // enamel's edge.
        const double fromCorner = double(x) / width * .45 + double(y) / height;
        return .2 * plate.Cover(x, y, -4) * std::clamp((.5 - fromCorner) * 60, 0., 1.);
      },
      [](int, int) {
        return Colour{1, 1, 1};
      });

  // A keyring holds this souvenir. Finds the point for its ring: high, near the middle, and with room above.
  std::vector<int> tops(width);
  // Finds the first row with metal in each column. A column without metal gets the full height.
  for (int x = 0; x < width; x++) {
    while (tops[x] < height && plate.At(x, tops[x]) > kGold) tops[x]++;
  }
  Point top{width / 2., 0};
  double best = 1e9;
  for (int x = width / 6; x < width * 5 / 6; x++) {
    constexpr int kHalfRing = 38;
    const auto first = tops.begin() + std::max(x - kHalfRing, 0), last = tops.begin() + std::min(x + kHalfRing, width);
    // The smallest value wins, and a pixel sideways costs slightly more than one downwards. With a
    // width of 400, the point (200, 60) is worth 60 and beats (250, 20) with 75.
    const double worth = tops[x] + 1.1 * std::abs(x - width / 2.);
    // Metal up to 38 pixels to either side may rise at most 12 pixels above the point, or it would
    // be in the ring's way. If no column qualifies, the point stays at the middle of the upper
    // edge.
    if (*std::min_element(first, last) >= tops[x] - 12 && worth < best)
      best = worth, top = {double(x), double(tops[x])};
  }
  // Adds only the height that is missing above the point: at 30, that is 84 - 30 + 10 = 64. From
  // 94 on, nothing is added.
  const double above = std::max(0., kRing - top.y + 10);
  Paper paper(width, int(height + above), {0, -above}, 1, Paper::Ground::Clear);
  const Item ring{"keyring", Place(top, 1, 0, false), _own, 1, 0, 0}, eye{"eye", ring.place, _own, 1, 0, 0};
  const Box bounds{0, -above, double(width), double(height)};
  auto draw = [&](const Item& item, Stock::As as) {
    paper.Within(item.place, [&] { _stock.Draw(paper, _colours, item, as); });
  };
  for (const Shadow& shadow : {Shadow{6, 6, .3}, Shadow{2, 2, .3}}) {
    // Ring and metal cast their shadow together, so that it doesn't get darker where they overlap.
    paper.Cast(shadow, bounds, [&] {
      draw(ring, Stock::As::Silhouette);
      paper.Put(metal, {}, width);
    });
  }
  draw(eye, Stock::As::Itself);
  draw(ring, Stock::As::Itself);
  // Comes last, so that the metal covers the parts of ring and eye that lie behind it.
  paper.Put(metal, {}, width);
  SaveSeen(paper, file);
}
