#include "Land.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <iterator>
#include <optional>
#include <span>
#include <sstream>
#include <stdexcept>
#include <string_view>

#include "Pictures.h"
#include "Scatter.h"

namespace {

constexpr double kLevel = 124;  // the distance between two levels
constexpr double kTile = 3 * kLevel;
constexpr double kBelow = 850;   // how far the ground reaches below the first level
constexpr double kAbove = 1164;  // how far the ground reaches above the last tile
constexpr double kMiddle = 744, kSide = 1656;

// The ground is cut into three strips: a middle for all screens, and two sides that only landscape screens show, with
// fewer pixels. The measures above are whole numbers of pixels in all strips.
struct Strip {
  const char* name;
  double left, right;
  double scale;
};
constexpr Strip kStrips[] = {
    {"", -kMiddle, kMiddle, 4 / 3.}, {"left", -kSide, 4 - kMiddle, .75}, {"right", kMiddle - 4, kSide, .75}};

// Each tile of the map has three levels, and the second one lies in the tile's middle. The first tile has only one
// level.
double MiddleOf(int tile) {
  return tile == 0 ? 0 : kLevel - kTile * tile;
}

Point LevelAt(int level) {
  constexpr double kPlaces[] = {2, 1, -1, -2, -1, 1};
  return {level == 1 ? 0 : 144.7 * kPlaces[(level - 2) % 6], -kLevel * (level - 1)};
}

// Scattered things fade into the colour of the ground, more and more with their distance from the road. This draws
// attention to the scenes beside the road.
double HazeAt(double x) {
  return std::clamp((std::abs(x) - 300) / 800, .1, .5);
}

std::vector<Point> PointsOf(const char* words, double down) {
  std::istringstream in(words);
  std::vector<Point> points;
  char comma;
  for (Point point; in >> point.x >> comma >> point.y;) points.push_back({point.x, point.y + down});
  return points;
}

// The map looks like layers of coloured paper. These layers follow the shore, from deep water to dry land.
struct Ring {
  const char* colour;
  Shore::Sheet sheet;
  double river;  // how much wider than a river its gap in this layer is; below 0 for no gap
};
const Ring kRings[] = {
    {"water.1", {190, 48, 15, 4}, -1}, {"water.2", {122, 36, 11, 3}, -1}, {"water.3", {72, 24, 7, 2}, -1},
    {"sand", {21, 9, 6, 6}, 20},       {"ground.0", {0, 8, 0, 1}, 0},
};
// Two shapes for the land: it rises evenly from the sea, or it has hills away from the water.
const Ring kSlope[] = {{"ground.1", {-165, 70, 42, 9, 460}, 170}, {"ground.2", {-330, 80, 46, 12, 520}, 380}};
const Ring kHills[] = {{"ground.1", {-96, 30, 62, 9, 620, 96}, 80}, {"ground.2", {-136, 30, 62, 9, 620, 96}, 120}};

}  // namespace

Land::Land(const pugi::xml_node& land, const Stock& stock, const Colours& colours)
    : _stock(stock), _colours(colours), _hills(land.attribute("hills").as_uint()) {
  for (const pugi::xml_node& tile : land.children("tile")) ReadTile(tile, MiddleOf(_tiles++));
  BuildShore();
  // Scatters trees, bushes and the like last, since they keep away from the shore and from everything with a fixed
  // place.
  const Shore dry = ShoreWithRivers(0);
  int tile = 0;
  for (const pugi::xml_node& node : land.children("tile")) {
    for (const pugi::xml_node& some : node.children("some")) Strew(some, MiddleOf(tile), dry);
    tile++;
  }
  std::stable_sort(_pieces.begin(), _pieces.end(),
                   [](const Piece& one, const Piece& other) { return one.foot.y < other.foot.y; });
}

double Land::top() const {
  return MiddleOf(_tiles - 1) - kTile / 2 - kAbove;
}

void Land::ReadTile(const pugi::xml_node& tile, double middle) {
  for (const pugi::xml_node& node : tile.children()) {
    const std::string word = node.name();
    if (word == "shore") {
      for (const Point& point : PointsOf(node.attribute("points").value(), middle)) _coast.push_back(point);
    } else if (word == "put") {
      _pieces.push_back(ReadPiece(node, {node.attribute("x").as_double(), node.attribute("y").as_double() + middle},
                                  node.attribute("k").as_double(1)));
    } else if (!word.empty() && word != "some") {
      Outline outline{word,
                      PointsOf(node.attribute("points").value(), middle),
                      node.attribute("w").as_double(66),
                      node.attribute("c").as_string("ground.1"),
                      {}};
      for (const Point& corner : PointsOf(node.attribute("window").value(), middle)) outline.window.Add(corner);
      _outlines.push_back(outline);
    }
  }
}

Land::Piece Land::ReadPiece(const pugi::xml_node& node, Point foot, double scale) {
  std::istringstream things(node.attribute("t").value());
  const std::vector<std::string> names{std::istream_iterator<std::string>(things), {}};
  if (names.empty()) throw std::runtime_error(std::string(node.name()) + " names no thing");
  Piece piece;
  piece.foot = foot;
  piece.item.thing = names[names.size() == 1 ? 0 : _chance.Below(int(names.size()))];
  piece.item.place = Place({}, scale, node.attribute("turn").as_double(), node.attribute("flip").as_bool());
  piece.up = node.attribute("up").as_double();
  // A drawing can offer several colours for one of its parts. The seed decides which of them is used.
  for (const auto& [own, colour] : _stock.Get(piece.item.thing).own) {
    if (colour.find(' ') != std::string::npos) piece.item.seed = node.attribute("seed").as_ullong(_chance.Below(3));
  }
  for (const char* name : {"a", "b", "c"}) {
    if (const auto colour = node.attribute(name)) piece.item.own[name] = _colours.Choose(colour.value(), {}, _chance);
  }
  piece.height = node.attribute("shadow").as_string("piece");
  piece.movement = node.attribute("moves").value();
  piece.hidden = node.attribute("hidden").as_bool();
  piece.order = node.attribute("order").as_int(piece.height == "fly" ? 20 : 0);
  piece.printed = node.attribute("printed").as_bool() || std::abs(piece.foot.x) > kMiddle;
  return piece;
}

void Land::Strew(const pugi::xml_node& node, double middle, const Shore& dry) {
  auto range = [&](const char* name, Range otherwise) {
    return ReadRange(node.attribute(name).value()).value_or(otherwise);
  };
  const Range scale = range("k", {1, 1}), along = range("y", {-kTile / 2, kTile / 2});
  std::istringstream things(node.attribute("t").value());
  Point room;
  for (std::string thing; things >> thing;) {
    const Box bounds = _stock.Bounds(thing, _colours.moment());
    room = {std::max(room.x, scale.to * (bounds.right - bounds.left)),
            std::max(room.y, scale.to * (bounds.bottom - bounds.top))};
  }
  // Scatters nothing right below the pictures that are already on the map, since it would cover them.
  std::vector<Box> kept;
  const double tall = room.y * .6;
  for (const Piece& piece : _pieces) {
    if (piece.printed && piece.height == "none") continue;  // things without a shadow, such as lights in the sky
    const Box bounds = Moved(_stock.Bounds(piece.item.thing, _colours.moment()), piece.item.place);
    kept.push_back({bounds.left + piece.foot.x, bounds.top + piece.foot.y + tall / 2, bounds.right + piece.foot.x,
                    bounds.bottom + piece.foot.y + tall});
  }
  // Keeps the levels and the road between them free.
  for (int level = 1; level <= 3 * _tiles; level++) {
    const Point at = LevelAt(level), next = LevelAt(level + 1);
    kept.push_back({at.x - 60, at.y - 60, at.x + 60, at.y + 60 + tall});
    kept.push_back({std::min(at.x, next.x), next.y, std::max(at.x, next.x), at.y + tall});
  }
  const bool floats = std::string_view(node.attribute("on").value()) == "water";
  Scatter scatter(range("x", {-kSide, kSide}), {along.from + middle, along.to + middle}, room, kept);
  _chance = Chance(node.attribute("seed").as_ullong(1) + uint64_t(middle * -7));
  for (int i = 0; i < node.attribute("n").as_int(1); i++) {
    const std::optional<Point> at = scatter.Next(_chance);
    if (at && (floats ? dry.AwayFromLand(*at) > 20 : dry.AwayFromLand(*at) < -20)) {
      _pieces.push_back(ReadPiece(node, *at, std::round(scale.Pick(_chance) * 10) / 10));
      Piece& piece = _pieces.back();
      piece.printed = true;
      piece.item.haze = HazeAt(at->x);
      if (floats) piece.item.own["haze"] = _colours.Choose("water.1", {}, _chance);
    }
  }
}

int Land::TileAt(double y) const {
  for (int tile = 0; tile < _tiles; tile++) {
    if (y > (tile == 0 ? -kLevel / 2 : MiddleOf(tile) - kTile / 2)) return tile;
  }
  return _tiles - 1;
}

// Draws a layer of paper with its shadow. The shadow is made of several lines along the edge, which takes a tenth of
// the time of a blur.
void Land::LaySheet(Paper& paper, const Path& path, const std::string& colour) {
  constexpr double kDown = 5, kReach = 33, kStep = 3, kStrength = .017;
  paper.Within(Place({0, kDown}, 1, 0, false), [&] {
    for (double width = kReach; width > 0; width -= kStep) paper.Line(path, {.05, .08, .16}, width, kStrength);
  });
  paper.Fill(path, _colours.Get(_colours.Choose(colour, {}, _chance), 1));
}

void Land::BuildShore() {
  constexpr double kOut = 300;  // how far layers of paper reach beyond the picture, so that their edges don't show
  _shore.emplace(Box{-kSide - kOut, top() - kOut, kSide + kOut, kBelow + kOut});
  if (_coast.empty()) _coast = {{kSide + 3 * kOut, kBelow}, {kSide + 3 * kOut, top()}};
  std::vector<Point> land = _coast;
  land.insert(land.end(), {{land.back().x, top() - 2 * kOut},
                           {-kSide - 2 * kOut, top() - 2 * kOut},
                           {-kSide - 2 * kOut, kBelow + 2 * kOut},
                           {land.front().x, kBelow + 2 * kOut}});
  _shore->Raise(land);
  for (const Outline& outline : _outlines) {
    if (outline.kind == "lake") _shore->Flood(outline.points);
    if (outline.kind == "island") _shore->Raise(outline.points);
  }
}

// The shore with its rivers, each widened by this much.
Shore Land::ShoreWithRivers(double wider) const {
  Shore shore = *_shore;
  for (const Outline& outline : _outlines) {
    if (outline.kind == "river") shore.Cut(outline.points, outline.width + wider);
  }
  return shore;
}

void Land::CutSheets() {
  auto cut = [&](std::span<const Ring> rings) {
    for (const Ring& ring : rings) {
      const Shore shore = ring.river < 0 ? *_shore : ShoreWithRivers(ring.river);
      Shore::Sheet sheet = ring.sheet;
      sheet.seed += _hills;
      _sheets.push_back({shore.Cover(sheet), ring.colour, {}});
    }
  };
  cut(kRings);
  cut(_hills ? kHills : kSlope);
  for (const Outline& outline : _outlines) {
    if (outline.kind == "hill") _sheets.push_back({Path::Around(outline.points, true), outline.colour, {}});
    if (outline.kind == "sheet") _sheets.push_back({Path::Around(outline.points, false), outline.colour, {}});
    if (outline.kind != "disc") continue;
    const Box& window = outline.window;
    _sheets.push_back({Path::Ellipse(outline.points.at(0), outline.width, outline.width), outline.colour,
                       Path::Around({{window.left, window.top},
                                     {window.right, window.top},
                                     {window.right, window.bottom},
                                     {window.left, window.bottom}},
                                    false)});
  }
}

void Land::DrawGround(Paper& paper) {
  if (_sheets.empty()) CutSheets();
  paper.Fill(Path::Around({{-kSide, top()}, {kSide, top()}, {kSide, kBelow}, {-kSide, kBelow}}, false),
             _colours.Get(_colours.Choose("water.0", {}, _chance), 1));
  for (const Sheet& sheet : _sheets) {
    auto lay = [&] { LaySheet(paper, sheet.path, sheet.colour); };
    sheet.window.empty() ? lay() : paper.Clipped(sheet.window, lay);
  }
  for (const Piece& piece : _pieces) {
    if (piece.printed) DrawPiece(paper, piece);
  }
}

void Land::DrawPiece(Paper& paper, const Piece& piece) {
  Item item = piece.item;
  item.place.x0 += piece.foot.x;
  item.place.y0 += piece.foot.y - piece.up;
  if (!paper.Shows(Moved(_stock.Bounds(item.thing, _colours.moment()), item.place))) return;
  CastShadow(paper, _stock, _colours, item, piece.height);
  paper.Within(item.place, [&] { _stock.Draw(paper, _colours, item); });
}

// Scenery that moves gets a separate object for its picture. Scenery that hangs above the ground, such as a kite, is
// drawn over scenery that stands there.
void Land::WritePiece(std::ostream& out, const Piece& piece, const std::string& land, double middle) {
  const bool moves = !piece.movement.empty();
  out << "  <object name=\"" << piece.item.thing << "\" position=\"" << piece.foot.x / kUnit << ' '
      << (middle - piece.foot.y + piece.up) / kUnit << " 0\">";
  if (moves) {
    out << "<ZORSagaMapPropsMovement clip=\"clips/maps/" << piece.movement
        << "\" minPause=\"5\" maxPause=\"15\"/><object name=\"Picture\"" << (piece.hidden ? " scale=\"0 1 1\"" : "")
        << ">";
  }
  out << "<SpriteRenderer sprite=\"maps/" << land << '/' << piece.name << "\" material=\"materials/scenery\"";
  if (const int order = piece.order + (piece.up > 0); order != 0) out << " sortingOrder=\"" << order << '"';
  out << (moves ? "/></object></object>\n" : "/></object>\n");
}

// Pieces of scenery that look alike share a picture.
void Land::SavePieces(const std::filesystem::path& folder, int first) {
  std::map<std::string, std::string> pictures;  // the names of the pictures, by what the pictures show
  std::map<std::string, int> count;
  for (Piece& piece : _pieces) {
    if (piece.printed || TileAt(piece.foot.y) < first) continue;
    std::ostringstream look;
    const cairo_matrix_t& place = piece.item.place;
    look << piece.item.thing << ' ' << place.xx << ' ' << place.yx << ' ' << place.xy << ' ' << piece.item.seed << ' '
         << piece.height;
    for (const auto& [own, colour] : piece.item.own) look << ' ' << own << colour;
    const auto [picture, isNew] = pictures.try_emplace(look.str());
    if (isNew) {
      const int number = ++count[piece.item.thing];
      picture->second = (first > 0 ? "end" : "") + piece.item.thing + (number > 1 ? std::to_string(number) : "");
      SaveThing(_stock, _colours, piece.item, {piece.height, 1.5, {}}, folder / (picture->second + ".png"));
    }
    piece.name = picture->second;
  }
}

void Land::Save(const std::filesystem::path& folder, const std::string& name, const std::vector<std::string>& ending) {
  const int first = ending.empty() ? 0 : _tiles - int(ending.size());
  SavePieces(folder, first);

  auto nameOf = [&](int tile) { return ending.empty() ? std::to_string(tile) : ending[tile - first]; };
  std::map<int, std::string> objects;
  const double bottom = first == 0 ? kBelow : MiddleOf(first) + kTile / 2 + 3;
  for (const Strip& strip : kStrips) {
    Paper ground(int((strip.right - strip.left) * strip.scale), int((bottom - top()) * strip.scale),
                 {strip.left, top()}, strip.scale);
    DrawGround(ground);
    for (int tile = first; tile < _tiles; tile++) {
      const double middle = MiddleOf(tile);
      const double upper = tile == 0 ? -kLevel / 2 : middle - kTile / 2 - (tile == _tiles - 1 ? kAbove : 0);
      const double lower = tile == 0 ? kBelow : middle + kTile / 2;
      // The tile's part of the picture, with one extra pixel above and below, so that no seam shows between tiles.
      const double from = std::max((upper - top()) * strip.scale - 1, 0.);
      const double to = std::min((lower - top()) * strip.scale + 1, double(ground.height()));
      const std::string picture = "ground" + nameOf(tile) + strip.name;
      ground.Save(folder / (picture + ".jpg"), {0, from, double(ground.width()), to});
      WriteNotes(folder / (picture + ".jpg"), kUnit * strip.scale, {.5, .5});
      std::ostringstream object;
      object << "  <object name=\"Ground\" position=\"" << (strip.left + strip.right) / 2 / kUnit << ' '
             << (middle - top() - (from + to) / 2 / strip.scale) / kUnit << " 0\"><SpriteRenderer sprite=\"maps/"
             << name << '/' << picture << "\" material=\"materials/land\" sortingOrder=\"-100\"/></object>\n";
      objects[tile] += object.str();
    }
  }

  for (const auto& [tile, grounds] : objects) {
    std::ofstream out(folder / ("Tile" + nameOf(tile) + ".xml"));
    out << "<object name=\"" << name << nameOf(tile) << "\" layer=\"Map\">\n  <ZORSagaMapPropsZone/>\n" << grounds;
    for (const Piece& piece : _pieces) {
      if (!piece.printed && TileAt(piece.foot.y) == tile) WritePiece(out, piece, name, MiddleOf(tile));
    }
    out << "</object>\n";
  }
}

void Land::Show(const std::filesystem::path& file, double scale) {
  Paper paper(int(2 * kSide * scale), int((kBelow - top()) * scale), {-kSide, top()}, scale);
  DrawGround(paper);
  // Draws the road and the levels as the game will show them.
  const int levels = 3 * (_tiles - 1);
  Path road;
  road.MoveTo(LevelAt(1));
  for (int level = 1; level < levels; level++) {
    const Point a = LevelAt(std::max(level - 1, 1)), b = LevelAt(level), c = LevelAt(level + 1), d = LevelAt(level + 2);
    road.CurveTo({b.x + (c.x - a.x) / 6, b.y + (c.y - a.y) / 6}, {c.x - (d.x - b.x) / 6, c.y - (d.y - b.y) / 6}, c);
  }
  auto colour = [&](const char* words) { return _colours.Get(_colours.Choose(words, {}, _chance), 1); };
  paper.Line(road, colour("ground.0+.8"), 9, .9, {20, 20});
  std::vector<std::pair<double, int>> order;
  for (int i = 0; i < int(_pieces.size()); i++) {
    if (!_pieces[i].printed) order.push_back({_pieces[i].order * 1e5 + _pieces[i].foot.y, i});
  }
  for (int level = 1; level <= levels; level++) order.push_back({LevelAt(level).y, -level});
  std::sort(order.begin(), order.end());
  for (const auto& [y, index] : order) {
    if (index >= 0) {
      DrawPiece(paper, _pieces[index]);
      continue;
    }
    const Point at = LevelAt(-index);
    const Path disc = Path::Ellipse(at, 43, 43);
    paper.Cast({6, 6, .24}, disc.Bounds(), [&] { paper.Fill(disc, {}); });
    paper.Fill(Path::Ellipse({at.x, at.y + 5}, 43, 43), colour("paper~-.2"));
    paper.Fold(disc, colour("paper"), colour("paper-.08"), at.x);
  }
  paper.Save(file);
}
