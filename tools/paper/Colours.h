#pragma once

#include <initializer_list>
#include <map>
#include <pugixml.hpp>
#include <string>

#include "Chance.h"

struct Colour {
  double red = 0, green = 0, blue = 0;
};

Colour Mix(Colour from, Colour to, double part);

// When a picture shows its place. Drawings can be bound to it: <... season="winter" hour="dusk night">.
struct Moment {
  std::string season;  // spring, summer, autumn, winter
  std::string hour;    // day, dusk, night

  bool Has(const pugi::xml_node& node) const;
};

// The colours of a moment by name. A colour reads "#F7C95A", "roof" or, from a list, "sea.2"; "roof+.2" is lighter and
// "roof-.2" darker. Of a list without a number, chance takes one. "#63B56C/#419457" names the two sides of its folds;
// "roof~" is the one in the shade.
class Colours {
 public:
  // Every <colours> of the nodes that has this moment. Later ones go before earlier ones, and those of an hour before
  // the others: they are meant as they stand, while all else takes the hour's tint.
  Colours(std::initializer_list<pugi::xml_node> nodes, Moment moment);

  const Moment& moment() const { return _moment; }

  // The words for one colour: names are looked up in "own" first.
  using Own = std::map<std::string, std::string>;
  std::string Choose(const std::string& words, const Own& own, Chance& chance) const;
  // "tint": how much of the hour's light falls on it, 0 to 1.
  Colour Get(const std::string& chosen, double tint) const;
  // The colour of a fold's other side, where the chosen one names it.
  static std::string OtherSide(const std::string& chosen);

 private:
  struct Entry {
    std::string words;
    bool tinted = true;
  };

  Moment _moment;
  std::map<std::string, Entry> _entries;
  // The hour turns each colour towards one between these two, as bright as it was.
  Colour _dark, _light;
  double _part = 0;
};
