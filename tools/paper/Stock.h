#pragma once

#include <initializer_list>
#include <map>
#include <string>
#include <vector>

#include "Colours.h"
#include "Paper.h"
#include "Path.h"

// One of the shapes that make up a thing such as a mushroom: folded paper, flat paper or a line.
struct Shape {
  Path path;
  std::string colour;
  std::string shade;  // the colour of the fold's right side; if empty, a darker tone of "colour"
  double foldAt = 0;
  bool flat = false;
  double line = 0;
  Point dash;
  double cast = 0;
  double opacity = 1;
  double odds = 1;
  bool glows = false;  // keeps its colours at every hour of the day
  pugi::xml_node node;

  // Set if another thing is drawn here instead of a path, such as a leaf on a tree.
  std::string thing;
  cairo_matrix_t place{1, 0, 0, 1, 0, 0};
  Colours::Own own;
  Path window;
};

struct Thing {
  Colours::Own own;   // colours that each use of the thing can change, with their defaults
  double tint = .55;  // how much the time of day changes its colours; low for small, bright things
  std::vector<Shape> shapes;
};

// An object of a scene, such as a mushroom, with its place and its colours.
struct Item {
  std::string thing;
  cairo_matrix_t place;
  Colours::Own own;
  uint64_t seed = 0;
  double tint = 1;
  double haze = 0;
};

// The things with which scenes are furnished. A thing stands on the point 0,0 and is about 100 high:
//   <thing name="mushroom" a="#E2493F">
//     <p d="M-10,0C…Z" c="#FFFBF0"/>         a path, folded at x = 0 or at "at"; two colours are the fold's sides;
//                                            "w" makes a line, "dash" a stitched line
//     <o x="5" y="-56" r="4.8" c="#FFF6E4"/> a circle, or an ellipse with r="5 6"; flat unless "fold" is set
//     <eyes x="18" y="-91" r="5"/>           a pair of eyes
//     <use t="leaf" x="0" y="-50" k=".5" turn="30"/>   another thing; "window" shows only a part of it
// m="1" adds a mirrored copy. n="5" step="14 0" draws a shape five times in a row. "cast" is how far the shape's shadow
// falls on the shapes before. "season", "hour" and "odds" say when the shape is there, and "glow" keeps its colours at
// night.
class Stock {
 public:
  // If several <thing> elements have the same name, the last one counts.
  explicit Stock(std::initializer_list<pugi::xml_node> things = {}) {
    for (const pugi::xml_node& node : things) Add(node);
  }
  void Add(const pugi::xml_node& things);
  const Thing& Get(const std::string& name) const;
  Box Bounds(const std::string& name, const Moment& moment) const;

  enum class As { Itself, Silhouette };
  // Draws the item at the paper's current origin. The caller moves the origin to the item's place before, with
  // Paper::Within.
  void Draw(Paper& paper, const Colours& colours, const Item& item, As as = As::Itself) const;

 private:
  std::map<std::string, Thing> _things;
};

cairo_matrix_t Place(Point at, double scale, double turn, bool flipped, double stretch = 1);
