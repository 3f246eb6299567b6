/*
 * Turns the opacity of a picture into distances from its edge, and makes larger outlines from
 * them. Measure() prepares two grids of squared distances, one for each side of the edge; Spread()
 * completes them, and their roots are subtracted and smoothed. Cover() turns distances back into
 * soft-edged opacity, which Grown() uses to measure a new, larger shape. All grids are stored row
 * by row, and a picture needs at least one pixel.
 */
#include "Outline.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <utility>

namespace {

// Marks pixels without a known edge. It exceeds any squared distance in these pictures, but is
// finite, because subtracting infinities in meet() would give no number.
constexpr double kFar = 1e12;

// Calculates squared distances along a line: each place "at" gets the smallest values[i] + (i - at)². This is the lower
// envelope of parabolas.
void SpreadLine(double* values, int count, int step, std::vector<double>& line, std::vector<int>& lowest,
                std::vector<double>& ends) {
  // The results overwrite "values", so the originals are kept here.
  for (int i = 0; i < count; i++) line[i] = values[i * step];
  auto meet = [&](int left, int right) {
    // The place where two parabolas are equally high. For zeros at 0 and 4, this is 16 / 8 = 2.
    return (line[right] - line[left] + double(right) * right - double(left) * left) / (2. * (right - left));
  };
  int last = 0;
  lowest[0] = 0;
  ends[0] = -kFar;
  // lowest[n] counts from ends[n] on, and the ends always ascend. A new parabola that is already
  // lower where the last one starts hides it completely, so the last one is dropped.
  for (int i = 1; i < count; i++) {
    while (last > 0 && meet(lowest[last], i) <= ends[last]) last--;
    const double end = meet(lowest[last], i);
    if (end > ends[last]) last++;
    lowest[last] = i;
    ends[last] = last == 0 ? -kFar : end;
  }
  for (int i = 0, at = 0; i < count; i++) {
    while (at < last && ends[at + 1] < i) at++;
    const double away = i - lowest[at];
    values[i * step] = line[lowest[at]] + away * away;
  }
}

void Spread(std::vector<double>& squares, int width, int height) {
  const int longest = std::max(width, height);
  std::vector<double> line(longest), ends(longest);
  std::vector<int> lowest(longest);
  // The rows build on the results of the columns, and the squares add up as in a right triangle: 3
  // down and 4 across give 9, then 9 + 16 = 25.
  for (int x = 0; x < width; x++) SpreadLine(&squares[x], height, width, line, lowest, ends);
  for (int y = 0; y < height; y++) SpreadLine(&squares[size_t(y) * width], width, 1, line, lowest, ends);
}

// Averages each value with its neighbours, twice in each direction. Distances are almost whole pixels, which would show
// as stairs on slanted edges.
void Smooth(std::vector<double>& values, int width, int height) {
  constexpr int kReach = 2;
  std::vector<double> line(std::max(width, height) + 2 * kReach);
  auto smooth = [&](double* first, int count, int step) {
    for (int pass = 0; pass < 2; pass++) {
      // Copies the line before it is overwritten, and repeats the outermost values beyond both
      // ends so that the average has five values there too.
      for (int i = -kReach; i < count + kReach; i++) line[i + kReach] = first[std::clamp(i, 0, count - 1) * step];
      double sum = std::accumulate(line.begin(), line.begin() + 2 * kReach, 0.);
      for (int i = 0; i < count; i++) {
        sum += line[i + 2 * kReach];
        first[i * step] = sum / (2 * kReach + 1);
        sum -= line[i];
      }
    }
  };
  for (int x = 0; x < width; x++) smooth(&values[x], height, width);
  for (int y = 0; y < height; y++) smooth(&values[size_t(y) * width], width, 1);
}

}  // namespace

Outline::Outline(Paper& picture) : _width(picture.width()), _height(picture.height()) {
  std::vector<double> cover(size_t(_width) * _height);
  for (int y = 0; y < _height; y++) {
    const uint32_t* row = picture.Row(y);
    for (int x = 0; x < _width; x++) cover[size_t(y) * _width + x] = (row[x] >> 24) / 255.;
  }
  Measure(std::move(cover));
}

// Calculates each pixel's distance from the edge. A partly covered pixel tells where the edge lies inside that pixel.
void Outline::Measure(std::vector<double> cover) {
  std::vector<double> inside(cover.size());
  for (size_t i = 0; i < cover.size(); i++) {
    const double edge = .5 - cover[i];
    // Spread() needs squares. A cover of .7 gives .04 inside and 0 outside, so the distance
    // becomes -.2 before smoothing; a cover of .3 gives .2.
    inside[i] = cover[i] <= 0 ? 0 : cover[i] >= 1 ? kFar : std::pow(std::max(0., -edge), 2);
    cover[i] = cover[i] >= 1 ? 0 : cover[i] <= 0 ? kFar : std::pow(std::max(0., edge), 2);
  }
  Spread(cover, _width, _height);
  Spread(inside, _width, _height);
  _distance.resize(cover.size());
  for (size_t i = 0; i < cover.size(); i++) _distance[i] = std::sqrt(cover[i]) - std::sqrt(inside[i]);
  Smooth(_distance, _width, _height);
}

double Outline::Cover(int x, int y, double within) const {
  // The edge is one pixel soft: for "within" = 10, a distance of 9.5 gives 1, 10 gives .5 and 10.5
  // gives 0.
  return std::clamp(within - At(x, y) + .5, 0., 1.);
}

Outline Outline::Grown(double rim, double gap) const {
  std::vector<double> cover(_distance.size());
  for (int y = 0; y < _height; y++) {
    for (int x = 0; x < _width; x++) cover[size_t(y) * _width + x] = Cover(x, y, rim + gap);
  }
  // Fills holes: only pixels that can be reached from the picture's corners are outside.
  std::vector<bool> isOutside(cover.size());
  std::vector<int> open{0, _width - 1, int(cover.size()) - _width, int(cover.size()) - 1};
  while (!open.empty()) {
    const int at = open.back();
    open.pop_back();
    // Only fully covered pixels stop the search. Partly covered ones count as outside and keep
    // their cover, which preserves the soft edge.
    if (isOutside[at] || cover[at] >= 1) continue;
    isOutside[at] = true;
    const int x = at % _width;
    if (x > 0) open.push_back(at - 1);
    if (x + 1 < _width) open.push_back(at + 1);
    if (at >= _width) open.push_back(at - _width);
    if (at + _width < int(cover.size())) open.push_back(at + _width);
  }
  for (size_t i = 0; i < cover.size(); i++) {
    if (!isOutside[i]) cover[i] = 1;
  }
  Outline grown(_width, _height, cover);
  // Moves the edge back by the gap. With a rim of 15 and a gap of 16, the shape grew by 31 and now
  // keeps 15, while narrow gaps that closed on the way stay closed.
  for (double& distance : grown._distance) distance += gap;
  return grown;
}
