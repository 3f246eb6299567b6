/*
 * Draws all pictures of one holiday into a folder and then writes its look, which needs the number
 * of cards and two colours. The motif is built once, in the constructor, and serves the rosette,
 * the badges, the marker and the cloth. A card builds its own stock, colours and emblem instead,
 * since it has a backdrop and can have another season or hour. Colours named in the XML travel as
 * own colours to whatever is drawn with them.
 */
#include "Holiday.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <numbers>
#include <stdexcept>

#include "Cloth.h"
#include "Looks.h"
#include "Pictures.h"

namespace fs = std::filesystem;

namespace {

constexpr Colour kWhite{1, 1, 1};
const std::vector<Shadow> kNear = {{3, 4, .28}, {1, 1.2, .30}};

Colours::Own ReadOwn(const pugi::xml_node& node) {
  Colours::Own own;
  for (const char* name : {"a", "b", "c"}) {
    if (const auto colour = node.attribute(name)) own[name] = colour.value();
  }
  return own;
}

// SaveRosette asks the motif for "disc", so this entry is set even if the holiday doesn't name
// one; it then takes the cloth's colour.
Colours::Own OwnOfMotif(const pugi::xml_node& holiday) {
  Colours::Own own = ReadOwn(holiday);
  own["disc"] = holiday.attribute("disc").as_string(holiday.attribute("cloth").value());
  return own;
}

// The largest scale at which the thing fits both measures without being stretched: a box of 40 by
// 80 in a room of 112 by 112 gets min(2.8, 1.4) = 1.4.
double HowLarge(const Emblem& thing, double width, double height) {
  const Box& box = thing.box();
  return std::min(width / (box.right - box.left), height / (box.bottom - box.top));
}

// Draws a ring of paper that is folded like a fan. Folds that face the light in the upper left are brighter.
void DrawPleats(Paper& paper, double radius, int pleats, double turn, Colour lit, Colour dark) {
  constexpr double kZigzag = .035;
  for (int side = 0; side < 2 * pleats; side++) {
    const bool isFirst = side % 2 == 0;
    // A pleat has two sides, so 22 pleats make 44 sides of 180 / 22 = 8.2 degrees, which close the
    // circle.
    const double from = std::numbers::pi * side / pleats + turn, to = from + std::numbers::pi / pleats;
    const double towards = (isFirst ? 1 : -1) * (std::cos((from + to) / 2) * .62 + std::sin((from + to) / 2) * .78);
    // Keeps the brightness out of the middle, at .25 or less or at .75 or more, so that folds stay
    // visible where they hardly face the light or turn from it: .1 counts as .5 and gives .75.
    const double light = .5 + .5 * std::copysign(std::max(std::abs(towards), .5), towards);
    auto at = [&](double angle, double away) { return Point{away * std::cos(angle), away * std::sin(angle)}; };
    Path path;
    path.MoveTo({});
    // Two neighbouring sides use the same radius at the edge they share, so the rim is a zigzag
    // without steps.
    path.LineTo(at(from, radius * (isFirst ? 1 + kZigzag : 1 - kZigzag)));
    path.LineTo(at(to, radius * (isFirst ? 1 - kZigzag : 1 + kZigzag)));
    path.Close();
    const Colour colour = Mix(dark, lit, light);
    paper.Fill(path, colour);
    paper.Line(path, colour, .5);  // covers the thin gaps between neighbouring folds
  }
}

}  // namespace

// The nodes and the catalogue are only referred to, so the XML documents and the catalogue must
// outlive this object.
Holiday::Holiday(const pugi::xml_node& holiday, const pugi::xml_node& backdrops, const Catalogue& catalogue)
    : _holiday(holiday),
      _backdrops(backdrops),
      _catalogue(catalogue),
      _motif(catalogue.stock(), catalogue.colours(), OwnOfMotif(holiday), holiday.attribute("motif").value()) {}

void Holiday::Save(const fs::path& folder) const {
  fs::create_directories(folder);
  SaveRosette(folder / "rosette.png");
  _motif.SaveBadge(folder / "badge.png", Emblem::BadgeLook::Coloured);
  _motif.SaveBadge(folder / "bronzebadge.png", Emblem::BadgeLook::Bronze);
  _motif.SaveBadge(folder / "silverbadge.png", Emblem::BadgeLook::Silver);
  _motif.SaveBadge(folder / "lockedbadge.png", Emblem::BadgeLook::Locked);
  _motif.SaveMarker(folder / "marker.png");
  int cards = 0;
  for (const pugi::xml_node& card : _holiday.children("card")) {
    SaveCard(card, folder / ("card" + std::to_string(++cards) + ".png"));
  }
  const Colour cloth = _motif.Get(_holiday.attribute("cloth").value());
  SaveCloth(Print(), cloth, _catalogue.stock(), _catalogue.colours(), folder / "cloth.jpg");
  // The look is named after the folder, so the path must not end in a slash, which would make
  // filename() empty.
  WriteLook({folder.filename(), true, cards, 5}, {cloth, _motif.Get(_holiday.attribute("bars").value())}, folder);
}

void Holiday::SaveRosette(const fs::path& file) const {
  constexpr double kScale = 1.5, kOuter = 112, kInner = 87, kRim = 67, kDisc = 61;
  Paper paper(390, 450, {-130, -126}, kScale, Paper::Ground::Clear);
  // Shadows come before the thing itself, so they lie beneath it. Whatever is laid later covers
  // what is there, hence the order: ribbons, then rings from large to small.
  auto lay = [&](const std::vector<Shadow>& shadows, const Box& bounds, const std::function<void()>& draw) {
    for (const Shadow& shadow : shadows) paper.Cast(shadow, bounds, draw);
    draw();
  };
  auto around = [](double radius) { return Box{-radius, -radius, radius, radius}; };
  const Path ribbon("M-22,-30H22V60L0,46L-22,60Z");
  for (const double side : {-1., 1.}) {
    paper.Within(Place({40 * side, 92}, 1, -16 * side, false), [&] {
      lay({{8, 8, .28}, {2, 2, .34}}, ribbon.Bounds(),
          [&] { paper.Fold(ribbon, _motif.Get("#F06A6E"), _motif.Get("#C93A48"), 0); });
    });
  }
  // The zigzag reaches 1.035 times the radius, so bounds of 1.04 times contain it.
  lay({{8, 8, .28}, {2, 2, .34}}, around(kOuter * 1.04),
      [&] { DrawPleats(paper, kOuter, 22, 0, _motif.Get("#FFF6E2"), _motif.Get("#E8CFA6")); });
  lay({{5, 5, .22}, {2, 2, .30}}, around(kInner * 1.04),
      [&] { DrawPleats(paper, kInner, 18, .05, _motif.Get("#FF8C85"), _motif.Get("#D94A55")); });
  lay({{4, 4, .22}, {1.5, 1.5, .30}}, around(kRim),
      [&] { paper.Fill(Path::Ellipse({}, kRim, kRim), _motif.Get("#FFFDF6")); });

  const Colour cloth = _motif.Get("disc");
  const double pale = _holiday.attribute("pale").as_double(.72);
  const Path disc = Path::Ellipse({}, kDisc, kDisc);
  paper.Fill(disc, Mix(cloth, kWhite, pale));
  paper.Clipped(disc, [&] {
    paper.Fill(Path("M-70,70V22C-46,8 -24,10 -4,24C16,36 42,26 70,12V70Z"), Mix(cloth, kWhite, pale * .74));
  });
  // Scales the motif's radius to 63.44, a little beyond the disc's 61 but within the rim's 67.
  const double size = kDisc * 1.04 / _motif.radius();
  _motif.Stand(paper, _motif.CutOut(kScale * size), _motif.FootBelow({}, size), size, kNear);
  SaveSeen(paper, file);
}

void Holiday::SaveCard(const pugi::xml_node& card, const fs::path& file) const {
  constexpr double kScale = 1.5;
  const Path sheet(
      "M-65,-106H65C73.25,-106 80,-99.25 80,-91V91C80,99.25 73.25,106 65,106H-65C-73.25,106 -80,99.25 "
      "-80,91V-91C-80,-99.25 -73.25,-106 -65,-106Z"),
      window(
          "M-63,-97H63C67.4,-97 71,-93.4 71,-89V89C71,93.4 67.4,97 63,97H-63C-67.4,97 -71,93.4 -71,89V-89C-71,-93.4 "
          "-67.4,-97 -63,-97Z");
  const std::string ground = card.attribute("on").value();
  const pugi::xml_node backdrop = _backdrops.find_child_by_attribute("backdrop", "name", ground.c_str());
  // This stops Save midway: the rosette, the badges, the marker and earlier cards are already
  // written by then.
  if (!backdrop) throw std::runtime_error("no backdrop is named " + ground);

  // The card's own word wins over the backdrop's, and the usual one applies if neither has it. For
  // the season, that is the holiday's season, or else summer.
  auto word = [&](const char* name, const char* usual) {
    return card.attribute(name).as_string(backdrop.attribute(name).as_string(usual));
  };
  const Colours colours =
      _catalogue.ColoursAt({word("season", _holiday.attribute("season").as_string("summer")), word("hour", "day")});
  // A copy, since the backdrop is added for this card alone and the catalogue's stock serves the
  // other cards and the cloth.
  Stock stock = _catalogue.stock();
  stock.Add(backdrop);
  const Emblem thing(stock, colours, ReadOwn(card), card.attribute("t").value());

  // The paper covers 200 by 260 units, which leaves 20 around the sheet and 28 below it for the
  // shadows.
  constexpr Point kCorner{-100, -126};
  Paper paper(300, 390, kCorner, kScale, Paper::Ground::Clear);
  for (const Shadow& shadow : {Shadow{9, 9, .30}, Shadow{2, 2, .34}}) {
    paper.Cast(shadow, sheet.Bounds(), [&] { paper.Fill(sheet, {}); });
  }
  paper.Fill(sheet, _motif.Get("#FFFDF8"));
  // The window leaves a border of 9 units on the sheet. Clipping lets the backdrop and the thing
  // be larger than the window without covering that border.
  paper.Clipped(window, [&] {
    auto draw = [&](const char* part) {
      Colours::Own own;
      if (const auto colour = card.attribute("ground")) own["a"] = colour.value();
      stock.Draw(paper, colours, {part, {}, own, 1});
    };
    draw("behind");
    const double size =
        HowLarge(thing, backdrop.attribute("wide").as_double(122), backdrop.attribute("high").as_double(132)) *
        card.attribute("k").as_double(1);
    const double y = backdrop.attribute("y").as_double();
    // The mere presence of "hangs" counts, whatever its value. Without it, y is the height at
    // which the thing stands.
    const Point foot = backdrop.attribute("hangs") ? thing.FootBelow({0, y}, size) : Point{0, y};
    thing.Stand(paper, thing.CutOut(kScale * size), foot, size, kNear);
    draw("before");
  });
  SaveSeen(paper, kCorner, kScale, file);
}

std::vector<Item> Holiday::Print() const {
  struct Slot {
    Point at;
    double size, turn;
  };
  // Places are in the cloth's units, from 0 to 540. A thing that is turned across an edge is
  // continued by SaveCloth on the other side.
  constexpr Slot kLarge[] = {
      {{118, 118}, 112, -8}, {{385, 82}, 108, 8}, {{262, 330}, 112, 0}, {{486, 300}, 108, -6}, {{58, 384}, 104, 6}};
  constexpr Slot kSmall[] = {{{252, 72}, 50, 0},  {{20, 246}, 40, 0},  {{398, 206}, 36, 0},
                             {{170, 222}, 32, 0}, {{392, 446}, 50, 0}, {{176, 478}, 40, 0},
                             {{512, 472}, 34, 0}, {{290, 488}, 30, 0}, {{502, 140}, 34, 0}};
  std::vector<Item> print;
  auto add = [&](const Emblem& thing, const Colours::Own& own, const std::string& name, const Slot& slot) {
    const Box& box = thing.box();
    const double size = HowLarge(thing, slot.size, slot.size);
    cairo_matrix_t place = Place(slot.at, size, slot.turn, false);
    // Cairo applies this shift before the scale and the turn, so the middle of the box lands on
    // the slot and the thing turns around it. For a box from -10 to 30 across, the shift is -10.
    cairo_matrix_translate(&place, -(box.left + box.right) / 2, -(box.top + box.bottom) / 2);
    print.push_back({name, place, own, 1, 0, 0});
  };
  const Stock& stock = _catalogue.stock();
  pugi::xml_node card = _holiday.child("card");
  for (const Slot& large : kLarge) {
    const std::string name = card.attribute("t").value();
    // This emblem only serves to measure the thing; SaveCloth draws it later from the item. Here
    // the catalogue's colours apply, not the season or hour of the card.
    add(Emblem(stock, _catalogue.colours(), ReadOwn(card), name), ReadOwn(card), name, large);
    card = card.next_sibling("card");
  }
  for (const Slot& small : kSmall) add(_motif, OwnOfMotif(_holiday), _holiday.attribute("motif").value(), small);
  return print;
}
