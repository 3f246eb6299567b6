#pragma once

#include <string>

// A text as an outline. Unlike SVG text, an outline can be placed exactly on pixels.
struct Lettering {
  std::string path;  // a capital is one unit high; the text stands on y = 0 and begins at x = 0
  double width = 0;
};

// Plain is Inter Display ExtraBold, Serif is Noto Serif Bold.
enum class Letters { Plain, Serif };
// "tracking" widens the gaps between letters, in heights of a capital.
Lettering OutlineRank(const std::string& text, Letters letters = Letters::Plain, double tracking = 0);
