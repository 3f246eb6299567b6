#pragma once

#include <initializer_list>
#include <map>
#include <string>
#include <vector>

#include "Colours.h"
#include "Paper.h"
#include "Path.h"

// One flat shape of a thing: folded at the middle, a line, or flat.
struct Shape {
  Path path;
  std::string colour;
  std::string shade;  // the right side's own colour; without it, it is darker than the left
  double foldAt = 0;
  bool flat = false;
  double line = 0;
  Point dash;
  double cast = 0;
  double opacity = 1;
  double odds = 1;
  bool glows = false;  // the hour doesn't tint it
  pugi::xml_node node;

  // In place of a path: another thing.
  std::string thing;
  cairo_matrix_t place{1, 0, 0, 1, 0, 0};
  Colours::Own own;
  Path window;
};

struct Thing {
  Colours::Own own;   // colours that a place can choose, with their defaults
  double tint = .55;  // how much of the hour's light it takes; what is small and gay keeps its colours
  std::vector<Shape> shapes;
};

// A thing that stands somewhere.
struct Item {
  std::string thing;
  cairo_matrix_t place;
  Colours::Own own;
  uint64_t seed = 0;
  double tint = 1;
  double haze = 0;
};

// Everything that scenes are furnished with. A thing stands on 0,0 and is some 100 high:
//   <thing name="mushroom" a="#E2493F">
//     <p d="M-10,0C…Z" c="#FFFBF0"/>        folded at x 0, or "at"; two colours are its sides; with "w" a line,
//                                             with "dash" a stitched one
//     <o x="5" y="-56" r="4.8" c="#FFF6E4"/> circle, or ellipse with r="5 6"; flat, unless "fold"
//     <eyes x="18" y="-91" r="5"/>           both of them
//     <use t="leaf" x="0" y="-50" k=".5" turn="30"/>   another thing; with "window", only what lies within it
// With m="1" a shape is there twice, mirrored; with n="5" step="14 0" five times in a row. "cast" is how far down its
// shadow falls on the shapes before it. "season", "hour" and "odds" say when it is there at all, "glow" keeps
// the night off it.
class Stock {
 public:
  // What more of them name is taken from the last one.
  explicit Stock(std::initializer_list<pugi::xml_node> things = {}) {
    for (const pugi::xml_node& node : things) Add(node);
  }
  void Add(const pugi::xml_node& things);
  const Thing& Get(const std::string& name) const;
  Box Bounds(const std::string& name, const Moment& moment) const;

  enum class As { Itself, Silhouette };
  // On the paper's present place; the item's own is the caller's to set.
  void Draw(Paper& paper, const Colours& colours, const Item& item, As as = As::Itself) const;

 private:
  std::map<std::string, Thing> _things;
};

cairo_matrix_t Place(Point at, double scale, double turn, bool flipped, double stretch = 1);
