/*
 * Turns the written colours of drawings into RGB values, in two steps. Choose follows names, lists
 * and shaded sides, calling itself, until the text begins with "#" or "!", and appends the tones
 * it met on the way. Get reads that text, applies its tones and then mixes in the light of the
 * hour. A leading "!" tells Get that this light must leave the colour alone. The constructor
 * gathers the entries and the light that both steps rely on.
 */
#include "Colours.h"

#include <algorithm>
#include <cstdlib>
#include <stdexcept>
#include <vector>

namespace {

constexpr Colour kWhite{1, 1, 1};
constexpr Colour kShade{.06, .09, .17};

std::vector<std::string> Split(const std::string& words) {
  std::vector<std::string> list;
  for (size_t at = words.find_first_not_of(' '); at < words.size();) {
    const size_t end = std::min(words.find(' ', at), words.size());
    list.push_back(words.substr(at, end - at));
    at = words.find_first_not_of(' ', end);
  }
  return list;
}

// A missing attribute reads as an empty text, and an empty list fits each season and hour.
bool Names(const char* list, const std::string& word) {
  const std::vector<std::string> words = Split(list);
  return words.empty() || std::find(words.begin(), words.end(), word) != words.end();
}

// Skips the first character and stops at the first that isn't a hex digit. "#63B56C" gives 99, 181
// and 108, each divided by 255.
Colour FromHex(const std::string& hex) {
  const unsigned long value = std::strtoul(hex.c_str() + 1, nullptr, 16);
  return {double(value >> 16 & 255) / 255, double(value >> 8 & 255) / 255, double(value & 255) / 255};
}

// The place where a tone such as "+.2" or "-.2" begins in the text of a colour.
size_t ToneAt(const std::string& colour) {
  return std::min(colour.find_first_of("+-"), colour.size());
}

}  // namespace

Colour Mix(Colour from, Colour to, double part) {
  return {from.red + (to.red - from.red) * part, from.green + (to.green - from.green) * part,
          from.blue + (to.blue - from.blue) * part};
}

bool Moment::Has(const pugi::xml_node& node) const {
  return Names(node.attribute("season").value(), season) && Names(node.attribute("hour").value(), hour);
}

Colours::Colours(std::initializer_list<pugi::xml_node> nodes, Moment moment) : _moment(std::move(moment)) {
  for (const pugi::xml_node& node : nodes) {
    for (const pugi::xml_node& colours : node.children("colours")) {
      if (!_moment.Has(colours)) continue;
      const bool tinted = colours.attribute("hour").empty();
      for (const pugi::xml_attribute& colour : colours.attributes()) {
        // A colour for a certain hour, such as the night, isn't tinted by the light of that hour. Colours for all hours
        // never replace it.
        const auto [entry, isNew] = _entries.try_emplace(colour.name());
        if (isNew || entry->second.tinted || !tinted) entry->second = {colour.value(), tinted};
      }
    }
  }
  // Without "part", _part stays 0 and Get changes no colour by the light.
  if (_entries.count("light")) _light = FromHex(_entries["light"].words);
  if (_entries.count("dark")) _dark = FromHex(_entries["dark"].words);
  if (_entries.count("part")) _part = std::stod(_entries["part"].words);
}

std::string Colours::Choose(const std::string& words, const Own& own, Chance& chance) const {
  const std::vector<std::string> list = Split(words);
  if (list.empty()) throw std::runtime_error("a colour is missing");
  // A single word takes no number from chance, so turning it into a list shifts the choices that
  // follow.
  const std::string one = list.size() == 1 ? list[0] : list[chance.Below(int(list.size()))];
  std::string name = one.substr(0, ToneAt(one));
  const std::string tone = one.substr(ToneAt(one));
  // "roof~+.1" first resolves "roof". If that is "#63B56C/#419457", the result is "#419457+.1".
  // The one-sided "#F7C95A" gives "#F7C95A-.15+.1".
  if (name.back() == '~') {
    name.pop_back();
    const std::string lit = Choose(name, own, chance), other = OtherSide(lit);
    return (other.empty() ? lit + "-.15" : other) + tone;
  }
  if (name[0] == '#' || name[0] == '!') return one;
  if (const auto found = own.find(name); found != own.end()) return Choose(found->second, own, chance) + tone;

  const size_t dot = name.find('.');
  const auto found = _entries.find(name.substr(0, dot));
  if (found == _entries.end()) throw std::runtime_error("no colour is named " + name);
  const std::vector<std::string> entry = Split(found->second.words);
  // The number counts from 0 and wraps around: with three colours, "sea.4" picks 4 % 3 = 1, the
  // second.
  const std::string chosen = dot == std::string::npos ? entry[chance.Below(int(entry.size()))]
                                                      : entry.at(std::stoul(name.substr(dot + 1)) % entry.size());
  if (chosen[0] != '#') return Choose(chosen, own, chance) + tone;
  return (found->second.tinted ? "" : "!") + chosen + tone;
}

Colour Colours::Get(const std::string& chosen, double tint) const {
  const bool asItStands = chosen[0] == '!';
  const std::string words = asItStands ? chosen.substr(1) : chosen;
  Colour colour = FromHex(words.substr(0, 7));
  // Tones apply in order: "+.2-.1" goes a fifth of the way to white, then a tenth of the way to
  // kShade.
  for (size_t at = ToneAt(words); at < words.size();) {
    const size_t end = std::min(words.find_first_of("+-", at + 1), words.size());
    const double tone = std::stod(words.substr(at, end - at));
    colour = Mix(colour, tone > 0 ? kWhite : kShade, std::abs(tone));
    at = end;
  }
  if (asItStands) return colour;
  // White has brightness 1 and black 0. A brightness of .5 gives .5 * .7 = .35, so middle tones
  // lean towards _dark.
  const double brightness = .3 * colour.red + .59 * colour.green + .11 * colour.blue;
  return Mix(colour, Mix(_dark, _light, brightness * (.4 + .6 * brightness)), _part * tint);
}

// The "/" makes room for the "!", so "!#63B56C/#419457" gives "!#419457". A tone at the end stays.
std::string Colours::OtherSide(const std::string& chosen) {
  const size_t other = chosen.find('/');
  if (other == std::string::npos) return "";
  std::string side = chosen.substr(other);
  side[0] = '!';
  return chosen[0] == '!' ? side : side.substr(1);
}
