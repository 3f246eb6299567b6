/*
 * Turns the node tree of a place into coloured shapes on a Paper, one node after another, so later
 * nodes cover earlier ones. The constructor walks the tree once to note the areas that scattered
 * things must leave free; Draw or DrawHero then sets the paper on which the other methods draw.
 * DrawAll finds a method by each node's name and starts it with random numbers from that node's
 * seed. Land and water are built as paths and end in LaySheet, while things become an Item in
 * NewItem and go through DrawItem.
 */
#include "Scene.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <map>
#include <numbers>
#include <optional>
#include <sstream>
#include <stdexcept>
#include <tuple>

#include "Scatter.h"

namespace {

// Down is positive, so a sheet's shadow falls upwards, onto what shows above its upper edge.
constexpr Shadow kSheetShadow{-3, 11, .34};
constexpr Shadow kRingShadow{7, 12, .22};
constexpr double kEdge = 60;  // how far shapes reach beyond the picture, so that their edges don't show

Range RangeOf(const pugi::xml_node& node, const char* name, Range otherwise) {
  return ReadRange(node.attribute(name).value()).value_or(otherwise);
}

std::vector<std::string> WordsOf(const char* words) {
  std::istringstream in(words);
  return {std::istream_iterator<std::string>(in), {}};
}

// Returns the seed for the random numbers of one node. Colours aren't part of the seed, so new colours move nothing in
// the picture.
uint64_t SeedOf(const pugi::xml_node& node) {
  // An FNV-1a hash of the name and the listed attributes. Nodes that agree in all of these get the
  // same random numbers; a new "seed" attribute changes one node's numbers and no other's.
  uint64_t seed = 0xCBF29CE484222325;
  auto add = [&](const char* words) {
    for (; *words; words++) seed = (seed ^ uint8_t(*words)) * 0x100000001B3;
  };
  add(node.name());
  for (const char* name : {"t", "x", "y", "n", "seed"}) add(node.attribute(name).value());
  return seed;
}

}  // namespace

// Holds only a handle to the place and a reference to the stock, so the XML document and the stock
// must outlive the scene. FindKept needs the moment in _colours.
Scene::Scene(const pugi::xml_node& place, const pugi::xml_node& palettes, const Stock& stock, const Moment& moment)
    : _place(place), _stock(stock), _colours({palettes, place}, moment) {
  FindKept(place);
}

void Scene::Draw(Paper& paper) {
  _paper = &paper;
  DrawAll(_place);
}

void Scene::DrawHero(Paper& paper) {
  _paper = &paper;
  const pugi::xml_node hero =
      _place.find_node([](const pugi::xml_node& node) { return node.attribute("hero").as_bool(); });
  if (!hero) throw std::runtime_error("nobody is the hero");
  // The same seed as in DrawAll, so that the figure makes the same random choices as in the whole
  // picture.
  _chance = Chance(SeedOf(hero));
  DrawPut(hero);
}

void Scene::DrawAll(const pugi::xml_node& parent) {
  static const std::map<std::string, void (Scene::*)(const pugi::xml_node&)> kWords = {
      {"sky", &Scene::DrawSky},     {"hills", &Scene::DrawHills},   {"wave", &Scene::DrawWave},
      {"sheet", &Scene::DrawSheet}, {"window", &Scene::DrawWindow}, {"put", &Scene::DrawPut},
      {"some", &Scene::DrawSome},   {"row", &Scene::DrawRow},       {"grid", &Scene::DrawGrid}};
  for (const pugi::xml_node& node : parent.children()) {
    const std::string word = node.name();
    if (word == "colours" || word == "thing" || word.empty()) continue;
    const auto draw = kWords.find(word);
    // Comes before the test of the moment, so an unknown word is reported in every season and at
    // every hour.
    if (draw == kWords.end()) throw std::runtime_error("unknown word " + word);
    // Starting anew for each node means that adding, removing or changing one leaves the random
    // choices of its neighbours alone.
    _chance = Chance(SeedOf(node));
    if (_colours.moment().Has(node)) (this->*draw->second)(node);
  }
}

Colour Scene::ColourOf(const pugi::xml_node& node, const char* attribute, const char* otherwise) {
  return _colours.Get(_colours.Choose(node.attribute(attribute).as_string(otherwise), {}, _chance),
                      node.attribute("tint").as_double(1));
}

void Scene::LaySheet(const Path& path, Colour colour, const pugi::xml_node& node) {
  // A factor for the usual strength: .5 gives .17, and 0 leaves the shadow out. The shadow goes
  // first, so that the sheet covers the part beneath it.
  const double strength = node.attribute("shadow").as_double(1);
  if (strength > 0) {
    Shadow shadow = kSheetShadow;
    shadow.strength *= strength;
    shadow.down = node.attribute("down").as_double(shadow.down);
    _paper->Cast(shadow, path.Bounds(), [&] { _paper->Fill(path, {}); });
  }
  _paper->Fill(path, colour);
}

// Draws the sky, with rings of different colours around the sun or the moon.
void Scene::DrawSky(const pugi::xml_node& node) {
  const Point sun{node.attribute("x").as_double(500), node.attribute("y").as_double(300)};
  const double size = node.attribute("r").as_double(66);
  const double reach = node.attribute("reach").as_double(620);
  _paper->Fill(Path("M-60,-60H1060V1060H-60Z"), ColourOf(node, "c", "sky.0"));
  constexpr int kRings = 4;
  for (int ring = 1; ring <= kRings; ring++) {
    std::vector<Point> points;
    constexpr int kPoints = 26;
    // From the outside in, so that each ring lies on the one before. The defaults give radii of
    // about 620, 493, 366 and 239, in steps of a quarter of the way down to 112.
    const double radius = reach - (ring - 1) * (reach - size * 1.7) / kRings;
    for (int i = 0; i < kPoints; i++) {
      const double angle = i * 2 * std::numbers::pi / kPoints;
      // Whole numbers of waves, 5 and 9, let the outline meet itself after a full turn. The ring's
      // number shifts them, so that the edges don't run parallel.
      const double way = radius * (1 + .04 * std::sin(angle * 5 + ring * 1.7) + .025 * std::sin(angle * 9 + ring));
      points.push_back({sun.x + way * std::cos(angle), sun.y + way * std::sin(angle)});
    }
    const Path path = Path::Around(points, true);
    _paper->Cast(kRingShadow, path.Bounds(), [&] { _paper->Fill(path, {}); });
    _paper->Fill(path, _colours.Get(_colours.Choose("sky." + std::to_string(ring), {}, _chance), 1));
  }
  const Colour colour = ColourOf(node, "sun", "sun");
  const Path disc = Path::Ellipse(sun, size, size);
  _paper->Cast({4, 8, .16}, disc.Bounds(), [&] { _paper->Fill(disc, {}); });
  _paper->Fill(disc, colour);
  if (_colours.moment().hour == "night") {
    const Colour crater = Mix(colour, {.62, .55, .6}, .22);
    // Centre and radius as shares of the disc's radius. A crater stays inside while its centre's
    // distance plus its radius is below 1; the second has .42 + .28 = .70.
    for (const auto& [x, y, part] : {std::tuple{-.35, -.2, .22}, {.3, .3, .28}, {.25, -.45, .14}, {-.2, .5, .12}}) {
      _paper->Fill(Path::Ellipse({sun.x + x * size, sun.y + y * size}, part * size, part * size), crater);
    }
    return;
  }
  constexpr int kRays = 16;
  for (int i = 0; i < kRays; i++) {
    // The ray is drawn for a sun of radius 66 and points up, from 82 to 108 above the centre.
    // Scaling by size / 66 keeps the gap in proportion.
    _paper->Within(Place(sun, size / 66, i * 360. / kRays, false), [&] {
      _paper->Fold(Path("M-5,-82L0,-108L5,-82Z"), colour, Mix(colour, {.9, .7, .4}, .3), 0);
    });
  }
}

// Draws soft hills or folded mountains over the whole width.
void Scene::DrawHills(const pugi::xml_node& node) {
  const bool steep = node.attribute("steep").as_bool();
  const double y = node.attribute("y").as_double(), height = node.attribute("h").as_double(20);
  const int count = node.attribute("n").as_int(7);
  const double foot = node.attribute("foot").as_double(1000 + kEdge);
  const double left = node.attribute("left").as_double(-kEdge), right = node.attribute("right").as_double(1000 + kEdge);
  std::vector<Point> ridge;
  // Even points lie below y as valleys, odd ones above it as peaks. The defaults set them 160
  // units apart, from -60 to 1060. The count must be at least 1, since it divides the width.
  for (int i = 0; i <= count; i++) {
    // At most a quarter of a step either way, so neighbours stay half a step apart and keep their
    // order. The outermost points stay put to hold the ridge's full width.
    const double shift = steep && i > 0 && i < count ? _chance.Between(-.25, .25) : 0;
    ridge.push_back(
        {left + (right - left) * (i + shift) / count, y + (i % 2 ? -height : height) * _chance.Between(.45, 1)});
  }
  Path path;
  path.MoveTo({left, foot});
  path.LineTo(ridge[0]);
  for (int i = 1; i <= count; i++) {
    const Point from = ridge[i - 1], to = ridge[i];
    const double middle = (from.x + to.x) / 2;
    // The control points lie halfway and level with the ends, so curves join without a kink.
    steep ? path.LineTo(to) : path.CurveTo({middle, from.y}, {middle, to.y}, to);
  }
  path.LineTo({right, foot});
  path.Close();
  const Colour colour = ColourOf(node, "c", "ground");
  LaySheet(path, colour, node);
  if (!steep) return;

  // Each peak has a side in the light and one in the shade, and a white top.
  const Colour light = Mix(colour, {1, 1, 1}, .16), snow = ColourOf(node, "snow", "#FFFFFF");
  for (int i = 1; i < count; i += 2) {
    const Point top = ridge[i], before = ridge[i - 1], after = ridge[i + 1];
    // The peak's height above the valley on its left sizes both the lit side and the snow. Only
    // the left slope is lightened; the right one keeps the sheet's colour.
    const double drop = before.y - top.y;
    _paper->Fill(Path::Around({top,
                               before,
                               {before.x, before.y + drop},
                               {top.x + drop * .12, top.y + drop * 1.9},
                               {top.x - drop * .1, top.y + drop}},
                              false),
                 light);
    if (!node.attribute("snow")) continue;
    auto down = [&](Point to, double part) {
      return Point{top.x + (to.x - top.x) * part, top.y + (to.y - top.y) * part};
    };
    // These hide the outer left and right. With a drop of 100 the white half reaches 42 below the
    // top and is notched up to 30 below it; the right half is built likewise in a bluer tone.
    const Point left = down(before, .42), right = down(after, .42);
    const double low = top.y + drop * .3;
    _paper->Fill(
        Path::Around(
            {top, left, {top.x - (top.x - left.x) * .55, low}, {top.x - (top.x - left.x) * .3, left.y}, {top.x, low}},
            false),
        snow);
    _paper->Fill(Path::Around({top,
                               {top.x, low},
                               {top.x + (right.x - top.x) * .35, right.y},
                               {top.x + (right.x - top.x) * .6, low},
                               right},
                              false),
                 Mix(snow, {.35, .45, .65}, .22));
  }
}

// Draws water from a row of waves down to the picture's lower edge, with a light line along the waves.
void Scene::DrawWave(const pugi::xml_node& node) {
  const double y = node.attribute("y").as_double(), width = node.attribute("w").as_double(76);
  const double height = node.attribute("h").as_double(11);
  double x = -kEdge - _chance.Between(0, width);
  Path path;
  path.MoveTo({x, 1000 + kEdge});
  path.LineTo({x, y});
  for (; x < 1000 + kEdge; x += width) {
    // A curve with both control points equally high rises to three quarters of their height, so
    // 1.33 brings the crest to about the wanted height: 14.63 gives 10.97 for the default of 11.
    path.CurveTo({x + width / 3, y - height * 1.33}, {x + width * 2 / 3, y - height * 1.33}, {x + width, y});
  }
  path.LineTo({x, 1000 + kEdge});
  path.Close();
  const Colour colour = ColourOf(node, "c", "sea");
  LaySheet(path, colour, node);
  // Follows the whole outline, but its sides and bottom lie outside the picture, so only the waves
  // show the line.
  _paper->Line(path, Mix(colour, {1, 1, 1}, .35), 2.4);
}

void Scene::DrawSheet(const pugi::xml_node& node) {
  LaySheet(Path(node.attribute("d").value()), ColourOf(node, "c", "ground"), node);
}

// Draws the things inside a window, cut off at the window's outline.
void Scene::DrawWindow(const pugi::xml_node& node) {
  _paper->Clipped(Path(node.attribute("d").value()), [&] { DrawAll(node); });
}

Item Scene::NewItem(const pugi::xml_node& node, Point at, double scale, double turn, bool flipped) {
  Item item;
  // Random numbers are drawn in a fixed order: the thing, if there is a choice, then the seed,
  // then the colours. Thus giving an item its own colours doesn't change its seed.
  const std::vector<std::string> things = WordsOf(node.attribute("t").value());
  if (things.empty()) throw std::runtime_error(std::string(node.name()) + " names no thing");
  item.thing = things[things.size() == 1 ? 0 : _chance.Below(int(things.size()))];
  item.place = Place(at, scale, turn, flipped, node.attribute("stretch").as_double(1));
  // The node's own tint wins, then .2 for a hero, then the tint that the stock has for the thing.
  item.tint = node.attribute("tint").as_double(node.attribute("hero") ? .2 : _stock.Get(item.thing).tint);
  item.haze = node.attribute("haze").as_double();
  item.seed = _chance.Next();
  for (const char* name : {"a", "b", "c"}) {
    if (const auto colour = node.attribute(name)) item.own[name] = _colours.Choose(colour.value(), {}, _chance);
  }
  return item;
}

void Scene::DrawPut(const pugi::xml_node& node) {
  DrawItem(
      NewItem(node, {node.attribute("x").as_double(), node.attribute("y").as_double()},
              node.attribute("k").as_double(1), node.attribute("turn").as_double(), node.attribute("flip").as_bool()),
      node);
}

// Runs before anything is drawn, so scattered things also avoid what comes later in the file.
// Windows are searched too, as their children use the scene's units. Only "put" nodes of this
// moment count, unless marked "free".
void Scene::FindKept(const pugi::xml_node& parent) {
  for (const pugi::xml_node& node : parent.children()) {
    if (!_colours.moment().Has(node)) continue;
    if (std::string(node.name()) == "window") FindKept(node);
    if (std::string(node.name()) != "put" || node.attribute("free").as_bool()) continue;
    const Item item =
        NewItem(node, {node.attribute("x").as_double(), node.attribute("y").as_double()},
                node.attribute("k").as_double(1), node.attribute("turn").as_double(), node.attribute("flip").as_bool());
    _kept.push_back(Moved(_stock.Bounds(item.thing, _colours.moment()), item.place));
  }
}

void Scene::DrawSome(const pugi::xml_node& node) {
  const Range across = RangeOf(node, "x", {0, 1000}), along = RangeOf(node, "y", {0, 1000});
  const Range scale = RangeOf(node, "k", {1, 1}), turn = RangeOf(node, "turn", {0, 0});
  // Such things ask for no room and are given no kept areas, so they may overlap.
  const bool free = node.attribute("free").as_bool();
  struct Spot {
    Point at;
    double scale, turn;
    bool flipped;
    uint64_t seed;
  };
  std::vector<Spot> spots;
  // All objects get the same room, as much as the largest one needs.
  Point room;
  for (const std::string& thing : WordsOf(node.attribute("t").value())) {
    const Box bounds = _stock.Bounds(thing, _colours.moment());
    if (free || bounds.empty()) continue;
    room.x = std::max(room.x, scale.to * (bounds.right - bounds.left));
    room.y = std::max(room.y, scale.to * (bounds.bottom - bounds.top));
  }
  Scatter scatter(across, along, room, free ? std::vector<Box>() : _kept);
  const int count = node.attribute("n").as_int(1);
  for (int i = 0; i < count; i++) {
    const std::optional<Point> at = scatter.Next(_chance);
    // Braces evaluate from left to right, which fixes the order of the picks. They are made even
    // if no place was found; that object is then left out, so fewer than "n" may appear.
    const Spot spot{at.value_or(Point{}), scale.Pick(_chance), turn.Pick(_chance), _chance.Below(2) == 1,
                    _chance.Next()};
    if (at) spots.push_back(spot);
  }
  // Draws lower things last, since they are nearer to the viewer.
  std::sort(spots.begin(), spots.end(), [](const Spot& one, const Spot& other) { return one.at.y < other.at.y; });
  for (const Spot& spot : spots) {
    // With its own seed, an object's look doesn't depend on where sorting has put it.
    _chance = Chance(spot.seed);
    DrawItem(NewItem(node, spot.at, spot.scale, spot.turn, spot.flipped && !node.attribute("same")), node);
  }
}

// Draws things side by side, such as the houses of a street.
void Scene::DrawRow(const pugi::xml_node& node) {
  const Range across = RangeOf(node, "x", {0, 1000}), gap = RangeOf(node, "gap", {0, 8});
  const Range scale = RangeOf(node, "k", {1, 1}), along = RangeOf(node, "y", {0, 0});
  double x = across.from;
  // Only a thing's start is compared with the end, so the last one may stick out. Width and gap
  // together must be more than 0 for x to move on.
  while (x < across.to) {
    // Made at the origin first, to measure it. If it reaches from -40 to 60 and x is 100, x0
    // becomes 140, which puts its left edge at 100; the next thing starts at 200 plus a gap.
    Item item = NewItem(node, {}, scale.Pick(_chance), 0, false);
    const Box bounds = Moved(_stock.Bounds(item.thing, _colours.moment()), item.place);
    item.place.x0 = x - bounds.left;
    item.place.y0 = along.Pick(_chance);
    DrawItem(item, node);
    x += bounds.right - bounds.left + gap.Pick(_chance);
  }
}

// Draws things in rows, every second row shifted, for patterns of cloth and wallpaper.
void Scene::DrawGrid(const pugi::xml_node& node) {
  const Range across = RangeOf(node, "x", {0, 1000}), along = RangeOf(node, "y", {0, 1000});
  // A pair rather than a range to pick from: "from" is the distance across, "to" the distance
  // down. Both must be more than 0, or the loops wouldn't end.
  const Range step = RangeOf(node, "step", {80, 80});
  int row = 0;
  for (double y = along.from; y <= along.to; y += step.to, row++) {
    for (double x = across.from + (row % 2 ? step.from / 2 : 0); x <= across.to; x += step.from) {
      DrawItem(NewItem(node, {x, y}, node.attribute("k").as_double(1), node.attribute("turn").as_double(), false),
               node);
    }
  }
}

void Scene::DrawItem(const Item& item, const pugi::xml_node& node) {
  const Box bounds = _stock.Bounds(item.thing, _colours.moment());
  if (bounds.empty()) return;
  _paper->Within(item.place, [&] {
    // Asked inside Within, since the bounds are in the thing's own units. NewItem has already made
    // the random choices, so skipping a thing outside the picture changes no other.
    if (!_paper->Shows(bounds)) return;
    const double strength = node.attribute("shadow").as_double(1);
    // The length of the thing's own x unit in the scene, which turning doesn't change.
    const double size = std::hypot(item.place.xx, item.place.yx);
    if (strength > 0) {
      // Larger things get softer shadows, within limits. A size of 1 gives a blur of 5, falling
      // 3.5 down; a size of 4 would give 20 and is held at 14, falling 9.8.
      const double blur = std::clamp(5 * size, 2.5, 14.);
      _paper->Cast({node.attribute("down").as_double(blur * .7), blur, .34 * strength}, bounds,
                   [&] { _stock.Draw(*_paper, _colours, item, Stock::As::Silhouette); });
    }
    _stock.Draw(*_paper, _colours, item);
  });
}
