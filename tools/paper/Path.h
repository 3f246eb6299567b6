#pragma once

#include <cairo.h>

#include <string_view>
#include <vector>

struct Point {
  double x = 0;
  double y = 0;
};

struct Box {
  double left = 1e9, top = 1e9, right = -1e9, bottom = -1e9;

  void Add(Point point);
  void Add(const Box& other);
  bool Holds(Point point) const { return point.x > left && point.x < right && point.y > top && point.y < bottom; }
  bool Meets(const Box& other) const {
    return left < other.right && other.left < right && top < other.bottom && other.top < bottom;
  }
  bool empty() const { return left > right; }
};

// An outline, written like the path of an SVG file: M, L, H, V, C, Q and Z. Small letters are relative to the last
// point.
class Path {
 public:
  Path() = default;
  explicit Path(std::string_view words);
  static Path Ellipse(Point centre, double width, double height);
  // A closed outline through all points, with soft or sharp corners.
  static Path Around(const std::vector<Point>& points, bool soft);

  void MoveTo(Point to) { _steps.push_back({'M', {to}}); }
  void LineTo(Point to) { _steps.push_back({'L', {to}}); }
  void CurveTo(Point first, Point second, Point to) { _steps.push_back({'C', {first, second, to}}); }
  void Close() { _steps.push_back({'Z', {}}); }

  bool empty() const { return _steps.empty(); }
  Path Mirrored() const;
  Path Moved(Point by) const;
  // May be a little too large, since it includes the control points of curves.
  Box Bounds() const;
  void Trace(cairo_t* context) const;

 private:
  struct Step {
    char kind = 'Z';
    Point points[3];
  };
  std::vector<Step> _steps;
};

Box Moved(const Box& box, const cairo_matrix_t& matrix);
