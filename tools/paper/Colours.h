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

// The season and hour that a picture shows. Drawings with these attributes appear only then: <... season="winter"
// hour="dusk night">.
struct Moment {
  std::string season;  // spring, summer, autumn, winter
  std::string hour;    // day, dusk, night

  bool Has(const pugi::xml_node& node) const;
};

// The named colours of a picture that shows one season and hour. A colour is written as "#F7C95A", as "roof", or as
// "sea.2" for an entry of a list. For a list without a number, chance picks an entry. "roof+.2" is lighter and
// "roof-.2" darker. "#63B56C/#419457" are the two sides of a fold, and "roof~" is the side in the shade.
class Colours {
 public:
  // Reads the <colours> of these nodes that fit the season and hour. Later colours replace earlier ones. Colours for a
  // certain hour replace all others, and the light of the hour doesn't change them.
  Colours(std::initializer_list<pugi::xml_node> nodes, Moment moment);

  const Moment& moment() const { return _moment; }

  // Picks one colour for Get, by chance if "words" lists several. Names are looked up in "own" first.
  using Own = std::map<std::string, std::string>;
  std::string Choose(const std::string& words, const Own& own, Chance& chance) const;
  // "tint" says how much the light of the hour, such as dusk, changes the colour. With 0, the colour stays as it is.
  Colour Get(const std::string& chosen, double tint) const;
  // The colour of the paper on the other side of a fold. Empty if the chosen colour has only one side.
  static std::string OtherSide(const std::string& chosen);

 private:
  struct Entry {
    std::string words;
    bool tinted = true;
  };

  Moment _moment;
  std::map<std::string, Entry> _entries;
  // The light of the hour: dark colours are mixed with _dark, and bright ones with _light. _part says how strongly.
  Colour _dark, _light;
  double _part = 0;
};
