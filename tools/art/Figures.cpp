/*
 * Fills a suit's name into the drawings of figures.svg and adds gradients in that suit's colours.
 * The constructor reads the drawings once and keeps them as text, Definitions makes a copy for
 * each suit, and Inks builds the gradients that go with the copy. Gradient ids begin with the
 * suit, so definitions of several suits can stand in one document.
 */
#include "Figures.h"

#include <pugixml.hpp>
#include <sstream>
#include <stdexcept>

// The search goes on behind the inserted text, so "with" may contain "what". "what" must not be
// empty, since an empty text is found everywhere and the loop would not end.
void ReplaceAll(std::string& text, std::string_view what, std::string_view with) {
  for (size_t at = text.find(what); at != std::string::npos; at = text.find(what, at + with.size())) {
    text.replace(at, what.size(), with);
  }
}

Figures::Figures(const std::filesystem::path& vectors) : _colours(vectors / "colours.xml") {
  pugi::xml_document file;
  if (!file.load_file((vectors / "figures.svg").c_str())) throw std::runtime_error("figures.svg can't be read");
  std::ostringstream out;
  file.child("svg").child("defs").print(out, "", pugi::format_raw);
  _drawings = out.str();
}

std::string Figures::Definitions(const std::vector<std::string>& suits, const std::string& colours) const {
  std::string out;
  for (const std::string& suit : suits) {
    std::string drawings = _drawings;
    ReplaceAll(drawings, "{suit}", suit);
    out += drawings + "<defs>" + Inks(suit, colours) + "</defs>";
  }
  return out;
}

std::string Figures::Inks(const std::string& suit, const std::string& colours) const {
  pugi::xml_document file;
  if (!file.load_file(_colours.c_str())) throw std::runtime_error("colours.xml can't be read");
  const pugi::xml_node own = file.child("colours").child(colours.c_str()), light = file.child("colours").child("light");
  if (!own) throw std::runtime_error("colours.xml has no " + colours);

  std::ostringstream out;
  auto add = [&](const pugi::xml_node& ink) {
    // An attribute "all" wins over the suit's own. "#F00 #A00" gives lit #F00 and shade #A00; a
    // single colour serves as both.
    std::istringstream text(ink.attribute(ink.attribute("all") ? "all" : suit.c_str()).value());
    std::string lit, shade;
    text >> lit;
    if (!(text >> shade)) shade = lit;
    // Both stops lie halfway between x = -1 and x = 1, which gives a hard edge at x = 0 instead of
    // a blend.
    auto fold = [&](const char* kind, const std::string& left, const std::string& right) {
      out << "<linearGradient id='" << suit << '-' << ink.name() << kind
          << "' gradientUnits='userSpaceOnUse' x1='-1' x2='1'>"
          << "<stop offset='.5' stop-color='" << left << "'/><stop offset='.5' stop-color='" << right
          << "'/></linearGradient>";
    };
    fold("", lit, shade);
    fold("-turned", shade, lit);
    fold("-lit", lit, lit);
    fold("-shade", shade, shade);
    out << "<linearGradient id='" << suit << '-' << ink.name()
        << "-falling' x2='0' y2='1'><stop offset='.3' stop-color='" << lit << "'/><stop offset='1' stop-color='"
        << shade << "'/></linearGradient>";
  };
  for (const pugi::xml_node& ink : own) add(ink);
  for (const pugi::xml_node& ink : light) {
    // Inks that the group has itself are skipped, so no id is defined twice. For the group "light"
    // this loop adds nothing.
    if (!own.child(ink.name())) add(ink);
  }
  return out.str();
}
