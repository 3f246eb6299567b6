#pragma once

#include <string>

// A text as an outline, so that it can be fitted to the pixel, which an SVG text can't.
struct Lettering {
  std::string path;  // one unit is the height of a capital; its foot stands on y = 0, and its ink begins at x = 0
  double width = 0;
};

// Inter Display ExtraBold, the usual face of ranks, and Noto Serif Bold, of those that look printed.
enum class Letters { Plain, Serif };
// "tracking" widens the gaps, in the same unit.
Lettering OutlineRank(const std::string& text, Letters letters = Letters::Plain, double tracking = 0);
