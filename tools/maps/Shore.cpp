/*
 * Keeps a grid of signed distances from the land and turns it into the outlines of paper sheets.
 * Raise, Flood and Cut each measure a line on that grid and merge the result into _away, so their
 * order matters: where two overlap, the later call wins. Cover leaves _away as it is, so one shore
 * can give several sheets. It blurs a copy in Soft, shifts and disturbs the values, and has Trace
 * follow the line where they pass 0.
 */
#include "Shore.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <unordered_map>

#include "Chance.h"

namespace {

constexpr double kStep = 8;     // the distance between neighbouring points of the grid
constexpr double kReach = 430;  // distances from the shore are measured up to this value

// A smooth closed line through all points, as short straight pieces.
std::vector<Point> Through(const std::vector<Point>& points) {
  constexpr int kParts = 12;
  const int count = int(points.size());
  std::vector<Point> line;
  for (int i = 0; i < count; i++) {
    const Point a = points[(i + count - 1) % count], b = points[i], c = points[(i + 1) % count],
                d = points[(i + 2) % count];
    for (int part = 0; part < kParts; part++) {
      const double t = double(part) / kParts;
      // A Catmull-Rom spline between b and c, with a and d setting the directions. At t = 0 it
      // gives b itself, so the line meets each point. It stops short of c, with which the next
      // round begins.
      auto at = [&](double a, double b, double c, double d) {
        return .5 * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);
      };
      line.push_back({at(a.x, b.x, c.x, d.x), at(a.y, b.y, c.y, d.y)});
    }
  }
  return line;
}

}  // namespace

// The grid begins one step outside the area and ends at least one step beyond it, which leaves
// room for the border where Cover closes outlines. A width of 800 gives 104 columns, from 8 before
// the left side to 16 past the right one. At first, everything is water at the distance kReach.
Shore::Shore(const Box& area)
    : _corner{area.left - kStep, area.top - kStep},
      _columns(int((area.right - area.left) / kStep) + 4),
      _rows(int((area.bottom - area.top) / kStep) + 4),
      _away(size_t(_columns) * _rows, float(kReach)) {}

Point Shore::PlaceOf(int column, int row) const {
  return {_corner.x + column * kStep, _corner.y + row * kStep};
}

// How far each point of the grid is from a line. Distances above kReach become kReach.
Shore::Field Shore::Distances(const std::vector<Point>& line) const {
  Field distances(_away.size(), float(kReach));
  for (size_t i = 0; i + 1 < line.size(); i++) {
    const Point a = line[i], way{line[i + 1].x - a.x, line[i + 1].y - a.y};
    // Keeps the division below defined if two points coincide. The part is then 0, and the
    // distance is simply that from the point.
    const double length = std::max(way.x * way.x + way.y * way.y, 1e-9);
    // Finds the last column or row that the segment can bring below kReach on one side, so that
    // others are skipped. With the corner at 0, a segment from 500 to 540 needs columns 8 to 121.
    auto cell = [&](double from, double to, double corner, int count, int sign) {
      const double end = sign < 0 ? std::min(from, to) - kReach : std::max(from, to) + kReach;
      return std::clamp(int((end - corner) / kStep), 0, count - 1);
    };
    const int left = cell(a.x, a.x + way.x, _corner.x, _columns, -1);
    const int right = cell(a.x, a.x + way.x, _corner.x, _columns, 1);
    const int bottom = cell(a.y, a.y + way.y, _corner.y, _rows, 1);
    for (int row = cell(a.y, a.y + way.y, _corner.y, _rows, -1); row <= bottom; row++) {
      for (int column = left; column <= right; column++) {
        const Point p = PlaceOf(column, row);
        const double part = std::clamp(((p.x - a.x) * way.x + (p.y - a.y) * way.y) / length, 0., 1.);
        float& distance = distances[size_t(row) * _columns + column];
        distance = std::min(distance, float(std::hypot(p.x - a.x - part * way.x, p.y - a.y - part * way.y)));
      }
    }
  }
  return distances;
}

// Distances from an outline, below 0 inside.
Shore::Field Shore::Inside(const std::vector<Point>& outline) const {
  std::vector<Point> line = Through(outline);
  // Through doesn't repeat the first point. Without it, the ring would have a gap, and rows
  // through the gap would count too few crossings.
  line.push_back(line.front());
  Field field = Distances(line);
  for (int row = 0; row < _rows; row++) {
    const double y = PlaceOf(0, row).y;
    std::vector<double> crossings;
    for (size_t i = 0; i + 1 < line.size(); i++) {
      const Point a = line[i], b = line[i + 1];
      // A point exactly on the row counts as not below it, so a line passing through it is counted
      // once. Level segments never count, which also rules out a division by 0.
      if ((a.y > y) != (b.y > y)) crossings.push_back(a.x + (b.x - a.x) * (y - a.y) / (b.y - a.y));
    }
    std::sort(crossings.begin(), crossings.end());
    size_t passed = 0;
    for (int column = 0; column < _columns; column++) {
      while (passed < crossings.size() && crossings[passed] < PlaceOf(column, row).x) passed++;
      // An odd number of crossings to the left means inside. With crossings at 100 and 300, a
      // point at 200 has passed one and becomes negative, but one at 304 has passed both.
      if (passed % 2) field[size_t(row) * _columns + column] *= -1;
    }
  }
  return field;
}

void Shore::Raise(const std::vector<Point>& land) {
  const Field field = Inside(land);
  for (size_t i = 0; i < field.size(); i++) _away[i] = std::min(_away[i], field[i]);
}

// Swaps the sign, so that the inside of the water counts as away from land. Where land was -100, a
// point 20 deep in a lake becomes 20, and one 30 outside the lake becomes -30, its distance from
// the new shore.
void Shore::Flood(const std::vector<Point>& water) {
  const Field field = Inside(water);
  for (size_t i = 0; i < field.size(); i++) _away[i] = std::max(_away[i], -field[i]);
}

void Shore::Cut(const std::vector<Point>& way, double width) {
  std::vector<Point> line = way;
  const Point first = way.front(), last = way.back();
  line.insert(line.begin(), first);
  line.push_back(last);
  std::vector<Point> smooth = Through(line);
  // 24 is twice kParts: the piece between both copies of the last point, and the piece back to the
  // start. It must change together with kParts.
  smooth.resize(smooth.size() - 24);  // removes the part that would lead from the river's end back to its start
  const Field field = Distances(smooth);
  // With a width of 40, the middle of the river gets at least 20, and the banks, 20 away, at least
  // 0.
  for (size_t i = 0; i < field.size(); i++) _away[i] = std::max(_away[i], float(width / 2) - field[i]);
}

// Takes the value of the nearest grid point, without blending. Places outside the grid get the
// value at its border.
double Shore::AwayFromLand(Point point) const {
  const int column = std::clamp(int(std::lround((point.x - _corner.x) / kStep)), 0, _columns - 1);
  const int row = std::clamp(int(std::lround((point.y - _corner.y) / kStep)), 0, _rows - 1);
  return _away[size_t(row) * _columns + column];
}

// A Gaussian blur, first along the rows and then along the columns. The softness is its standard
// deviation and must be above 0: 24 means 3 grid steps, with weights reaching 10 steps to each
// side.
Shore::Field Shore::Soft(double softness, double inland) const {
  const double spread = softness / kStep;
  const int reach = int(3 * spread) + 1;
  std::vector<float> weights;
  for (int i = -reach; i <= reach; i++) weights.push_back(float(std::exp(-.5 * i * i / (spread * spread))));
  float sum = 0;
  for (const float weight : weights) sum += weight;
  // With a sum of 1, the weights leave even stretches of the field unchanged.
  for (float& weight : weights) weight /= sum;

  auto along = [&](const Field& from, int lines, int count, int step, int lineStep) {
    Field to(from.size());
    for (int line = 0; line < lines; line++) {
      for (int at = 0; at < count; at++) {
        float value = 0;
        for (int i = -reach; i <= reach; i++) {
          value += weights[i + reach] * from[size_t(line) * lineStep + size_t(std::clamp(at + i, 0, count - 1)) * step];
        }
        to[size_t(line) * lineStep + size_t(at) * step] = value;
      }
    }
    return to;
  };
  Field field = _away;
  // Deeper than this, the field becomes flat, so only the unrest in Cover can shape an edge there.
  // Values never lie below -kReach, so the default of 1e3 changes nothing.
  for (float& value : field) value = std::max(value, -float(inland));
  return along(along(field, _rows, _columns, 1, _columns), _columns, _rows, _columns, 1);
}

Path Shore::Cover(const Sheet& sheet) const {
  Field field = Soft(sheet.softness, sheet.inland);
  struct Swell {
    double x, y, start;
  };
  std::vector<Swell> swells;
  Chance chance(sheet.seed);
  for (int i = 0; i < 7 && sheet.unrest > 0; i++) {
    const double angle = chance.Between(0, 2 * std::numbers::pi);
    // Each wave is .7 to 1.7 times as long as the swell, so 161 to 391 for 230.
    const double pace = 2 * std::numbers::pi / (sheet.swell * chance.Between(.7, 1.7));
    swells.push_back({std::cos(angle) * pace, std::sin(angle) * pace, chance.Between(0, 7)});
  }
  for (int row = 0; row < _rows; row++) {
    for (int column = 0; column < _columns; column++) {
      const Point p = PlaceOf(column, row);
      double stray = 0;
      for (const Swell& swell : swells) stray += std::sin(p.x * swell.x + p.y * swell.y + swell.start);
      float& value = field[size_t(row) * _columns + column];
      // Lowering the values moves the outline outwards: with "out" at 30, a point 20 from the land
      // becomes -10 and belongs to the sheet.
      value += float(stray / 2.6 * sheet.unrest - sheet.out);
      // Closes all outlines at the edge of the area.
      if (row == 0 || column == 0 || row == _rows - 1 || column == _columns - 1) value = 1;
    }
  }
  // Leaves out small holes and islands, and also larger ones if the outline lies far from the land.
  return Trace(field, sheet.out > 30 ? 70 : 16);
}

// The outline of all places whose value is below 0. Leaves out outlines with fewer points than "shortest".
Path Shore::Trace(const Field& field, size_t shortest) const {
  auto value = [&](int column, int row) { return field[size_t(row) * _columns + column]; };
  // Returns the number of a line between two neighbouring points of the grid. The line leads from this point to the
  // right, or downwards if "standing" is true.
  auto edge = [&](int column, int row, bool standing) { return (row * _columns + column) * 2 + standing; };
  auto crossing = [&](int edge) {
    const int row = edge / 2 / _columns, column = edge / 2 % _columns;
    const bool standing = edge % 2;
    const float a = value(column, row), b = value(column + !standing, row + standing);
    // One end is below 0 and the other isn't, so a - b is never 0. Values of -2 and 6 put the
    // crossing 2 units from the first point.
    const double part = a / (a - b) * kStep;
    const Point p = PlaceOf(column, row);
    return Point{p.x + (standing ? 0 : part), p.y + (standing ? part : 0)};
  };
  std::unordered_map<int, int> next;
  for (int row = 0; row + 1 < _rows; row++) {
    for (int column = 0; column + 1 < _columns; column++) {
      // Finds how the outline crosses this cell, from edge to edge, with the land always on the same side.
      const bool land[] = {value(column, row) < 0, value(column + 1, row) < 0, value(column + 1, row + 1) < 0,
                           value(column, row + 1) < 0};
      const int edges[] = {edge(column, row, false), edge(column + 1, row, true), edge(column, row + 1, false),
                           edge(column, row, true)};
      for (int side = 0; side < 4; side++) {
        if (!land[side] || land[(side + 1) % 4]) continue;
        // Goes round the cell from a side where land turns to water to the next where water turns
        // to land. The neighbouring cell sees the same side reversed, so each edge has at most one
        // successor. If only two opposite corners are land, this joins them.
        int other = (side + 1) % 4;
        while (land[other] || !land[(other + 1) % 4]) other = (other + 1) % 4;
        next[edges[side]] = edges[other];
      }
    }
  }

  Path path;
  // Tries the edges by number because the order of an unordered_map isn't fixed, and the path
  // should be.
  for (int start = 0; start < _rows * _columns * 2 && !next.empty(); start++) {
    if (!next.count(start)) continue;
    std::vector<Point> line;
    int at = start;
    for (auto found = next.find(at); found != next.end(); found = next.find(at)) {
      line.push_back(crossing(at));
      at = found->second;
      // Erasing each step ends the walk once it is back at the start, and keeps an outline from
      // being traced twice.
      next.erase(found);
    }
    if (line.size() < shortest) continue;
    std::vector<Point> points;
    for (size_t i = 0; i < line.size(); i += 2) points.push_back(line[i]);
    const int count = int(points.size());
    path.MoveTo(points[0]);
    for (int i = 0; i < count; i++) {
      const Point a = points[(i + count - 1) % count], b = points[i], c = points[(i + 1) % count],
                  d = points[(i + 2) % count];
      // Turns the same kind of spline into Bézier curves: each control point lies a sixth of the
      // way between the neighbours' positions, measured from its own point.
      path.CurveTo({b.x + (c.x - a.x) / 6, b.y + (c.y - a.y) / 6}, {c.x - (d.x - b.x) / 6, c.y - (d.y - b.y) / 6}, c);
    }
    path.Close();
  }
  return path;
}
