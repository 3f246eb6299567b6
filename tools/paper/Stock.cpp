/*
 * Reads things from XML into lists of shapes and draws them by name. Repeats and mirrored copies
 * are written out as separate shapes while reading, so drawing only has to go through the list in
 * order, with later shapes over earlier ones. A shape can stand for another thing, and then both
 * the bounds and the drawing call themselves with that thing's name. All chance in a drawing
 * starts from the item's seed, and each inner thing gets a seed taken from it.
 */
#include "Stock.h"

#include <numbers>
#include <sstream>
#include <stdexcept>

namespace {

Shape Mirrored(Shape shape) {
  shape.path = shape.path.Mirrored();
  shape.foldAt = -shape.foldAt;
  cairo_matrix_t mirror;
  cairo_matrix_init_scale(&mirror, -1, 1);
  // The shape's own place is applied first and the mirror second, so the copy lands on the other
  // side of x = 0 instead of flipping on the spot.
  cairo_matrix_multiply(&shape.place, &shape.place, &mirror);
  return shape;
}

void AddShape(const pugi::xml_node& node, std::vector<Shape>& shapes) {
  Shape shape;
  shape.node = node;
  shape.colour = node.attribute("c").value();
  shape.foldAt = node.attribute("at").as_double();
  shape.line = node.attribute("w").as_double();
  shape.cast = node.attribute("cast").as_double();
  shape.opacity = node.attribute("o").as_double(1);
  shape.odds = node.attribute("odds").as_double(1);
  shape.glows = node.attribute("glow").as_bool();
  shape.flat = node.attribute("flat").as_bool() || shape.line > 0;
  std::istringstream(node.attribute("dash").value()) >> shape.dash.x >> shape.dash.y;
  // Two colours are split at the first space, the left side of the fold first. Without a space
  // "shade" stays empty, and Draw finds the other side itself.
  if (const size_t space = shape.colour.find(' '); space != std::string::npos) {
    shape.shade = shape.colour.substr(space + 1);
    shape.colour.resize(space);
  }
  const std::string kind = node.name();
  const Point at{node.attribute("x").as_double(), node.attribute("y").as_double()};
  if (kind == "p") {
    shape.path = Path(node.attribute("d").value());
  } else if (kind == "o") {
    std::istringstream radius(node.attribute("r").value());
    double width = 0, height = 0;
    radius >> width;
    // A single number makes a circle.
    if (!(radius >> height)) height = width;
    shape.path = Path::Ellipse(at, width, height);
    shape.flat = !node.attribute("fold").as_bool();
    // A folded ellipse is folded through its centre unless "at" says otherwise.
    if (!shape.flat && !node.attribute("at")) shape.foldAt = at.x;
  } else if (kind == "eyes") {
    const double radius = node.attribute("r").as_double();
    shape.flat = true;
    // Each eye is a dark ellipse with a white spot on top. The spot is up and to the left in both
    // eyes, so a mirrored copy wouldn't do.
    for (const double side : {-1., 1.}) {
      shape.colour = "#2A1A1C";
      shape.path = Path::Ellipse({side * at.x, at.y}, radius, radius * 1.2);
      shapes.push_back(shape);
      shape.colour = "#FFFFFF";
      shape.path = Path::Ellipse({side * at.x - radius * .32, at.y - radius * .5}, radius * .38, radius * .38);
      shapes.push_back(shape);
    }
    // Leaves before the copies are made, so "m", "n" and "step" have no effect on eyes.
    return;
  } else if (kind == "use") {
    shape.thing = node.attribute("t").value();
    shape.place = Place(at, node.attribute("k").as_double(1), node.attribute("turn").as_double(),
                        node.attribute("flip").as_bool(), node.attribute("stretch").as_double(1));
    shape.window = Path(node.attribute("window").value());
    for (const char* name : {"a", "b", "c"}) {
      if (const auto colour = node.attribute(name)) shape.own[name] = colour.value();
    }
  } else {
    throw std::runtime_error("unknown shape " + kind);
  }
  const bool isTwice = node.attribute("m").as_bool();
  Point step;
  std::istringstream(node.attribute("step").value()) >> step.x >> step.y;
  for (int left = node.attribute("n").as_int(1); left > 0; left--) {
    shapes.push_back(shape);
    // The copy is made from the shape after its shift, so the two rows grow in opposite
    // directions. With a step of 14 from x = 10, they lie at 10, 24, 38 and at -10, -24, -38.
    if (isTwice) shapes.push_back(Mirrored(shape));
    // Path, fold and place all move, since a path is drawn from the first two and another thing
    // from the last.
    shape.path = shape.path.Moved(step);
    shape.foldAt += step.x;
    shape.place.x0 += step.x;
    shape.place.y0 += step.y;
  }
}

// Casts a shape's shadow on the shapes that were drawn before.
void CastInside(Paper& paper, const Shape& shape, const Box& bounds, const std::function<void()>& draw) {
  paper.Cast({shape.cast, shape.cast * 1.1, .36, true}, bounds, draw);
}

}  // namespace

void Stock::Add(const pugi::xml_node& things) {
  for (const pugi::xml_node& node : things.children("thing")) {
    Thing thing;
    thing.tint = node.attribute("tint").as_double(thing.tint);
    for (const char* name : {"a", "b", "c"}) {
      if (const auto colour = node.attribute(name)) thing.own[name] = colour.value();
    }
    for (const pugi::xml_node& shape : node.children()) AddShape(shape, thing.shapes);
    _things[node.attribute("name").value()] = std::move(thing);
  }
}

const Thing& Stock::Get(const std::string& name) const {
  const auto found = _things.find(name);
  if (found == _things.end()) throw std::runtime_error("no thing is named " + name);
  return found->second;
}

Box Stock::Bounds(const std::string& name, const Moment& moment) const {
  Box bounds;
  // Shapes count whatever their odds, and the thickness of lines is left out, so callers add some
  // room around the result.
  for (const Shape& shape : Get(name).shapes) {
    if (!moment.Has(shape.node)) continue;
    bounds.Add(shape.thing.empty() ? shape.path.Bounds() : Moved(Bounds(shape.thing, moment), shape.place));
  }
  return bounds;
}

void Stock::Draw(Paper& paper, const Colours& colours, const Item& item, As as) const {
  Chance chance(item.seed);
  const Thing& thing = Get(item.thing);
  Colours::Own own = item.own;
  for (const auto& [name, words] : thing.own) {
    // Colours set by the item win over the thing's defaults.
    if (!own.count(name)) own[name] = colours.Choose(words, {}, chance);
  }
  const Colour haze = item.haze > 0 ? colours.Get(colours.Choose("haze", own, chance), 1) : Colour{};
  for (const Shape& shape : thing.shapes) {
    // Takes both random numbers before the shape can be skipped, so that leaving it out doesn't
    // shift the sequence by these two.
    const bool there = chance.Between(0, 1) < shape.odds;
    const uint64_t seed = chance.Next();
    if (!there || !colours.moment().Has(shape.node)) continue;
    if (!shape.thing.empty()) {
      Item part{shape.thing, {}, {}, seed, item.tint, item.haze};
      // Of the outer colours only "haze" is handed down by itself. Others reach the inner thing
      // through the words of "own", which are looked up among the outer thing's colours.
      if (const auto ownHaze = own.find("haze"); ownHaze != own.end()) part.own.insert(*ownHaze);
      for (const auto& [name, words] : shape.own) part.own[name] = colours.Choose(words, own, chance);
      auto drawAs = [&](As look) { paper.Within(shape.place, [&] { Draw(paper, colours, part, look); }); };
      auto draw = [&] { drawAs(as); };
      // A silhouette only gives the outline for a shadow, so it has no shadows inside.
      if (shape.cast > 0 && as == As::Itself)
        CastInside(paper, shape, Moved(Bounds(shape.thing, colours.moment()), shape.place),
                   [&] { drawAs(As::Silhouette); });
      // The clip lies outside the shape's place, so the window is in the coordinates of the outer
      // thing and isn't turned or scaled with the inner one.
      shape.window.empty() ? draw() : paper.Clipped(shape.window, draw);
      continue;
    }
    auto drawOutline = [&] {
      shape.line > 0 ? paper.Line(shape.path, {}, shape.line, 1, shape.dash) : paper.Fill(shape.path, {});
    };
    if (as == As::Silhouette) {
      // Shapes that are even slightly transparent are left out and add nothing to the shadow.
      if (shape.opacity == 1) drawOutline();
      continue;
    }
    // Comes before the shape itself, which then covers its own part of the shadow.
    if (shape.cast > 0) CastInside(paper, shape, shape.path.Bounds(), drawOutline);
    auto colour = [&](const std::string& chosen) {
      return Mix(colours.Get(chosen, shape.glows ? 0 : item.tint), haze, item.haze);
    };
    const std::string chosen = colours.Choose(shape.colour, own, chance);
    const std::string other =
        shape.shade.empty() ? Colours::OtherSide(chosen) : colours.Choose(shape.shade, own, chance);
    const Colour left = colour(chosen);
    if (shape.line > 0) {
      paper.Line(shape.path, left, shape.line, shape.opacity, shape.dash);
    } else if (shape.flat) {
      paper.Fill(shape.path, left, shape.opacity);
    } else if (!other.empty()) {
      paper.Fold(shape.path, left, colour(other), shape.foldAt, shape.opacity);
    } else {
      // Without a second colour both sides come from the first, one a little lighter and the other
      // darker.
      paper.Fold(shape.path, Mix(left, {1, 1, 1}, .12), Mix(left, {.06, .09, .17}, .15), shape.foldAt, shape.opacity);
    }
  }
}

cairo_matrix_t Place(Point at, double scale, double turn, bool flipped, double stretch) {
  cairo_matrix_t matrix;
  cairo_matrix_init_translate(&matrix, at.x, at.y);
  // Cairo applies the last call first: points are scaled, then turned, then moved. With scale 2,
  // turn 90 and place 10,0 the point 1,0 becomes 2,0, then 0,2 and at last 10,2.
  cairo_matrix_rotate(&matrix, turn * std::numbers::pi / 180);
  cairo_matrix_scale(&matrix, flipped ? -scale : scale, scale * stretch);
  return matrix;
}
