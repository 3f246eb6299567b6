#include "Emblem.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <utility>

#include "Pictures.h"
#include "Repaint.h"

namespace {

// The colours of a metal: in its deepest places, and where it catches the light.
struct Metal {
  Colour deep, bright;
};
constexpr Metal kBronze{{.50, .28, .15}, {1, .89, .74}}, kSilver{{.41, .47, .56}, {1, 1, 1}};

// Turns a picture into a metal relief. Each relief uses all tones of the metal, and most of it is bright, so that even
// small reliefs stand out from their background.
void Strike(Paper& paper, const Metal& metal) {
  std::vector<double> tones;
  for (int y = 0; y < paper.height(); y++) {
    const uint32_t* row = paper.Row(y);
    for (int x = 0; x < paper.width(); x++) {
      auto part = [pixel = row[x]](int shift) { return (pixel >> shift & 255) / 255.; };
      if (row[x] >> 24 == 255) tones.push_back(Brightness({part(16), part(8), part(0)}));
    }
  }
  if (tones.empty()) return;
  std::sort(tones.begin(), tones.end());
  auto at = [&tones](double share) { return tones[size_t(share * double(tones.size() - 1))]; };
  // The range of the tones is at least .12, so that a picture with only one tone becomes bright.
  const double darkest = std::min(at(.03), at(.97) - .12), range = at(.97) - darkest;
  const double middle = std::clamp((at(.5) - darkest) / range, .05, .95);
  constexpr double kMiddle = .66;
  const double bend = std::clamp(std::log(kMiddle) / std::log(middle), .35, 1.5);
  Repaint(paper, [&](Colour colour) {
    const double tone = std::clamp((Brightness(colour) - darkest) / range, 0., 1.);
    return Ink{Mix(metal.deep, metal.bright, .16 + .84 * std::pow(tone, bend))};
  });
}

}  // namespace

Emblem::Emblem(const Stock& stock, const Colours& colours, Colours::Own own, std::string thing)
    : _stock(stock), _colours(colours), _own(std::move(own)), _thing(std::move(thing)) {
  FindExtent();
}

void Emblem::FindExtent() {
  constexpr double kLines = 12;  // room for thick lines, which reach beyond the bounds
  Box box = _stock.Bounds(_thing, _colours.moment());
  box = {std::floor(box.left - kLines), std::floor(box.top - kLines), box.right + kLines, box.bottom + kLines};
  Paper paper(int(box.right - box.left), int(box.bottom - box.top), {box.left, box.top}, 1, Paper::Ground::Clear);
  Draw(paper, _thing);
  std::vector<Point> edge;
  for (int y = 0; y < paper.height(); y++) {
    const uint32_t* row = paper.Row(y);
    const auto isSeen = [](uint32_t pixel) { return pixel >> 24 > 12; };
    const auto* left = std::find_if(row, row + paper.width(), isSeen);
    if (left == row + paper.width()) continue;
    const auto right = std::find_if(std::reverse_iterator(row + paper.width()), std::reverse_iterator(row), isSeen);
    edge.push_back({box.left + double(left - row), box.top + y + .5});
    edge.push_back({box.left + double(right.base() - row), box.top + y + .5});
  }
  for (const Point& point : edge) _box.Add(point);

  const Point center{(_box.left + _box.right) / 2, (_box.top + _box.bottom) / 2};
  auto farthestFrom = [&edge](const Point& middle) {
    auto away = [&middle](const Point& point) { return std::hypot(point.x - middle.x, point.y - middle.y); };
    return *std::max_element(edge.begin(), edge.end(), [&](auto& a, auto& b) { return away(a) < away(b); });
  };
  _middle = center;
  for (double step = .5; step > 1e-4; step *= .97) {  // moves towards the farthest point, in smaller and smaller steps
    const Point farthest = farthestFrom(_middle);
    _middle = {_middle.x + (farthest.x - _middle.x) * step * .2, _middle.y + (farthest.y - _middle.y) * step * .2};
  }
  // Moves the middle halfway to the centre of the box around the picture. Otherwise low, wide pictures would lie too
  // high on the round badge.
  _middle.y = (_middle.y + center.y) / 2;
  const Point farthest = farthestFrom(_middle);
  _radius = std::hypot(farthest.x - _middle.x, farthest.y - _middle.y);
}

Colour Emblem::Get(const std::string& colour, bool inShade) const {
  Chance chance(1);
  return _colours.Get(_colours.Choose(inShade ? colour + "~" : colour, _own, chance), 0);
}

void Emblem::Draw(Paper& paper, const std::string& name, Point at, double size) const {
  const Item item{name, Place(at, size, 0, false), _own, 1, 0, 0};
  paper.Within(item.place, [&] { _stock.Draw(paper, _colours, item); });
}

Emblem::Cut Emblem::CutOut(double scale, double room) const {
  const Point corner{_box.left - room / scale, _box.top - room / scale};
  const int width = int(std::ceil((_box.right - _box.left) * scale + 2 * room));
  const int height = int(std::ceil((_box.bottom - _box.top) * scale + 2 * room));
  Cut cut{std::make_unique<Paper>(width, height, corner, scale, Paper::Ground::Clear), corner, width / scale};
  Draw(*cut.paper, _thing);
  return cut;
}

Point Emblem::FootBelow(Point middle, double size) const {
  return {middle.x + ((_box.left + _box.right) / 2 - _middle.x) * size, middle.y + (_box.bottom - _middle.y) * size};
}

void Emblem::Stand(Paper& paper, const Cut& cut, Point foot, double size, const std::vector<Shadow>& shadows) const {
  const Point corner{foot.x + (cut.corner.x - (_box.left + _box.right) / 2) * size,
                     foot.y + (cut.corner.y - _box.bottom) * size};
  auto put = [&] { paper.Put(*cut.paper, corner, cut.width * size); };
  const Box bounds{corner.x, corner.y, corner.x + cut.width * size, foot.y + 4};
  for (const Shadow& shadow : shadows) paper.Cast(shadow, bounds, put);
  put();
}

void Emblem::SaveBadge(const std::filesystem::path& file, BadgeLook look) const {
  constexpr int kPixels = 448;  // sharp at the badge's largest size, which shows when the badge is won
  constexpr double kRadius = kPixels / 2. - 1;
  Paper paper(kPixels, kPixels, {-kPixels / 2., -kPixels / 2.}, 1, Paper::Ground::Clear);
  const Path disc = Path::Ellipse({}, kRadius, kRadius);
  if (look == BadgeLook::Coloured) {  // the rim casts a shadow on the disc's upper edge
    constexpr double kDeep = 9;
    constexpr Colour kDark{.06, .10, .20};
    paper.Fold(disc, Mix(Get("disc"), kDark, .36), Mix(Get("disc", true), kDark, .36), 0);
    paper.Clipped(disc, [&] {
      paper.Fold(Path::Ellipse({0, kDeep}, kRadius, kRadius), Get("disc"), Get("disc", true), 0);
    });
  }
  if (look == BadgeLook::Locked) paper.Fill(disc, {.12, .08, .14}, .32);

  const double size = kRadius * .93 / _radius;
  const Cut cut = CutOut(size);
  std::vector<Shadow> shadows = {{8, 9, .3}, {2.4, 2.4, .3}};
  if (look == BadgeLook::Bronze || look == BadgeLook::Silver) {
    Strike(*cut.paper, look == BadgeLook::Bronze ? kBronze : kSilver);
  } else if (look == BadgeLook::Locked) {  // a transparent white, which lightens the disc behind the picture
    Repaint(*cut.paper, [](Colour colour) { return Ink{{1, 1, 1}, .24 + .46 * Brightness(colour)}; });
    shadows.clear();
  }
  paper.Clipped(disc, [&] { Stand(paper, cut, FootBelow({}, size), size, shadows); });
  paper.Save(file);
  constexpr double kOnMap = 48.5;  // the radius on the map, without the badge's rim
  WriteNotes(file, kRadius / kOnMap * kUnit, {.5, .5});
}

void Emblem::SaveMarker(const std::filesystem::path& file) const {
  constexpr double kScale = 1.5;
  constexpr Point kCorner{-52, -134};
  Paper paper(156, 222, kCorner, kScale, Paper::Ground::Clear);
  const Item pin{"pin", Place({}, 1, 0, false), _own, 1, 0, 0};
  for (const Shadow& shadow : {Shadow{6, 6, .24}, Shadow{1.5, 1.5, .3}}) {
    paper.Cast(shadow, {-42, -128, 42, 0}, [&] { _stock.Draw(paper, _colours, pin, Stock::As::Silhouette); });
  }
  _stock.Draw(paper, _colours, pin);
  const double size = 26 / _radius;
  const Cut cut = CutOut(kScale * size);
  Repaint(*cut.paper, [this](Colour colour) { return Ink{Mix(Get("#8E1C30"), Get("#F0737A"), Brightness(colour))}; });
  Stand(paper, cut, FootBelow({0, -86}, size), size, {});
  paper.Save(file);
  WriteNotes(file, kScale * kUnit, {-kCorner.x * kScale / paper.width(), 1 + kCorner.y * kScale / paper.height()});
}
