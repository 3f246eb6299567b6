/*
 * Turns outline text into a list of move, line, curve and close steps, which can then be measured,
 * mirrored, shifted or handed to cairo. The parser reads letters and numbers in turn and reduces
 * each command it knows to one of these four kinds, so the later methods handle nothing else.
 * Mirroring and shifting work on a copy and leave the path itself as it was. Boxes start inside
 * out and grow point by point, so the first point sets all four sides.
 */
#include "Path.h"

#include <algorithm>
#include <cctype>
#include <charconv>
#include <cmath>
#include <stdexcept>
#include <string>

namespace {

// Walks through the text by shortening a view of it, so the text must outlive this object. Commas
// and white space are skipped alike before each read.
class Words {
 public:
  explicit Words(std::string_view words) : _rest(words) {}

  // Reads the next letter. Returns 0 before a number and at the end.
  char Letter() {
    Skip();
    if (_rest.empty() || !std::isalpha(static_cast<unsigned char>(_rest.front()))) return 0;
    const char letter = _rest.front();
    _rest.remove_prefix(1);
    return letter;
  }

  double Number() {
    Skip();
    double value = 0;
    // Stops at the first character that can't belong to the number, so "10-5" gives 10 and then
    // -5. It doesn't skip white space in front, hence the Skip before.
    const auto [end, error] = std::from_chars(_rest.data(), _rest.data() + _rest.size(), value);
    if (error != std::errc())
      throw std::runtime_error("broken outline at \"" + std::string(_rest.substr(0, 20)) + "\"");
    _rest.remove_prefix(end - _rest.data());
    return value;
  }

  bool AtEnd() {
    Skip();
    return _rest.empty();
  }

 private:
  void Skip() {
    while (!_rest.empty() && (_rest.front() == ',' || std::isspace(static_cast<unsigned char>(_rest.front())))) {
      _rest.remove_prefix(1);
    }
  }

  std::string_view _rest;
};

Point Between(Point from, Point to, double part) {
  return {from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part};
}

}  // namespace

void Box::Add(Point point) {
  left = std::min(left, point.x);
  right = std::max(right, point.x);
  top = std::min(top, point.y);
  bottom = std::max(bottom, point.y);
}

void Box::Add(const Box& other) {
  // An empty box still has its inside-out limits of 1e9 and -1e9, and adding those as points would
  // stretch this box over the whole range.
  if (other.empty()) return;
  Add(Point{other.left, other.top});
  Add(Point{other.right, other.bottom});
}

Path::Path(std::string_view text) {
  Words words(text);
  Point at, start;
  char kind = 0;
  while (!words.AtEnd()) {
    // Without a new letter the last command goes on, so "L 1 2 3 4" draws two lines.
    if (const char letter = words.Letter()) kind = letter;
    const bool relative = std::islower(static_cast<unsigned char>(kind));
    // This is a copy, so all points of one curve are relative to the place where the curve began,
    // even though "at" changes on the way.
    const Point origin = relative ? at : Point{};
    auto next = [&] {
      const double x = origin.x + words.Number();
      return Point{x, origin.y + words.Number()};
    };
    switch (std::toupper(static_cast<unsigned char>(kind))) {
      case 'M':
        MoveTo(start = at = next());
        kind = relative ? 'l' : 'L';  // more points after M are corners of a line
        break;
      case 'L':
        LineTo(at = next());
        break;
      case 'H':
        LineTo(at = {origin.x + words.Number(), at.y});
        break;
      case 'V':
        LineTo(at = {at.x, origin.y + words.Number()});
        break;
      case 'C': {
        // Both points are read before the call, since the order in which a call's arguments are
        // evaluated isn't fixed.
        const Point first = next(), second = next();
        CurveTo(first, second, at = next());
        break;
      }
      case 'Q': {
        const Point pull = next(), to = next();
        // A curve with one control point equals one with two that lie two thirds of the way from
        // each end to it. From 0,0 over 3,3 to 6,0 they are 2,2 and 4,2.
        CurveTo(Between(at, pull, 2. / 3), Between(to, pull, 2. / 3), to);
        at = to;
        break;
      }
      case 'Z':
        Close();
        at = start;
        break;
      default:
        throw std::runtime_error("outline with unknown \"" + std::string(1, kind) + "\": " + std::string(text));
    }
  }
}

Path Path::Ellipse(Point centre, double width, double height) {
  constexpr double kPull = .5523;  // makes each curve look like a quarter of a circle
  // Width and height are measured from the centre, so the ellipse is twice as wide and high.
  const auto [x, y] = centre;
  Path path;
  path.MoveTo({x + width, y});
  path.CurveTo({x + width, y + height * kPull}, {x + width * kPull, y + height}, {x, y + height});
  path.CurveTo({x - width * kPull, y + height}, {x - width, y + height * kPull}, {x - width, y});
  path.CurveTo({x - width, y - height * kPull}, {x - width * kPull, y - height}, {x, y - height});
  path.CurveTo({x + width * kPull, y - height}, {x + width, y - height * kPull}, {x + width, y});
  path.Close();
  return path;
}

Path Path::Around(const std::vector<Point>& points, bool soft) {
  Path path;
  const size_t count = points.size();
  // Needs at least one point. A soft outline starts halfway between the last and the first point,
  // where its last curve ends.
  path.MoveTo(soft ? Between(points.back(), points.front(), .5) : points.front());
  for (size_t i = 0; i < count; i++) {
    const Point corner = points[i];
    if (!soft) {
      path.LineTo(corner);
      continue;
    }
    const Point before = Between(points[(i + count - 1) % count], corner, .5);
    const Point after = Between(corner, points[(i + 1) % count], .5);
    // Each corner only pulls the curve, which runs from the middle of one side to the middle of
    // the next. Corner 10,0 between 0,0 and 10,10 gives a curve from 5,0 to 10,5.
    path.CurveTo(Between(before, corner, 2. / 3), Between(after, corner, 2. / 3), after);
  }
  path.Close();
  return path;
}

Path Path::Mirrored() const {
  Path mirrored = *this;
  for (Step& step : mirrored._steps) {
    for (Point& point : step.points) point.x = -point.x;
  }
  return mirrored;
}

Path Path::Moved(Point by) const {
  Path moved = *this;
  for (Step& step : moved._steps) {
    for (Point& point : step.points) point = {point.x + by.x, point.y + by.y};
  }
  return moved;
}

Box Path::Bounds() const {
  Box bounds;
  for (const Step& step : _steps) {
    // Only the points that the step's kind uses may count, since the others still hold zeros or
    // were shifted along by Moved.
    const int points = step.kind == 'Z' ? 0 : step.kind == 'C' ? 3 : 1;
    for (int i = 0; i < points; i++) bounds.Add(step.points[i]);
  }
  return bounds;
}

void Path::Trace(cairo_t* context) const {
  cairo_new_path(context);
  for (const Step& step : _steps) {
    const Point* p = step.points;
    if (step.kind == 'M') cairo_move_to(context, p[0].x, p[0].y);
    if (step.kind == 'L') cairo_line_to(context, p[0].x, p[0].y);
    if (step.kind == 'C') cairo_curve_to(context, p[0].x, p[0].y, p[1].x, p[1].y, p[2].x, p[2].y);
    if (step.kind == 'Z') cairo_close_path(context);
  }
}

Box Moved(const Box& box, const cairo_matrix_t& matrix) {
  Box moved;
  for (const double x : {box.left, box.right}) {
    // All four corners are needed, since a turn can make any of them the outermost. A 10 x 10 box
    // turned by 45 degrees becomes about 14.1 wide.
    for (const double y : {box.top, box.bottom}) {
      Point corner{x, y};
      cairo_matrix_transform_point(&matrix, &corner.x, &corner.y);
      moved.Add(corner);
    }
  }
  return moved;
}
