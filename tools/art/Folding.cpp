/*
 * Rewrites a copy of a drawing until it is plain SVG, and returns it as text with its definitions
 * in front. CastShadows puts a blurred copy before each shape that has "cast", then FoldPaper
 * swaps paints of two colours for links to gradients and collects these in a map. Shadows come
 * first, so that the paints in their copies become valid links, too.
 */
#include "Folding.h"

#include <map>
#include <sstream>
#include <string_view>
#include <utility>
#include <vector>

namespace {

using Folds = std::map<std::string, std::string>;  // from a fold's two colours to its id

void FoldPaper(pugi::xml_node node, Folds& folds) {
  for (const char* name : {"fill", "stroke"}) {
    pugi::xml_attribute paint = node.attribute(name);
    const std::string colours = paint.value();
    if (colours.find(' ') == std::string::npos) continue;
    // The number is the map's size before the insertion: the first pair of colours becomes fold0,
    // the next new pair fold1. A pair that is already known keeps its id, so shapes share
    // gradients.
    const auto [fold, isNew] = folds.try_emplace(colours, "fold" + std::to_string(folds.size()));
    paint = ("url(#" + fold->second + ")").c_str();
  }
  for (pugi::xml_node child : node.children()) FoldPaper(child, folds);
}

// Makes shapes without a colour visible, so that they cast a shadow, too.
void Fill(pugi::xml_node node) {
  node.remove_attribute("cast");
  // Without the attribute the shape takes an inherited fill or SVG's black. The colour doesn't
  // matter, because the filter uses only the alpha. A shape with a stroke stays hollow, and its
  // outline casts the shadow.
  if (std::string_view(node.attribute("fill").value()) == "none" && !node.attribute("stroke"))
    node.remove_attribute("fill");
  for (pugi::xml_node child : node.children()) Fill(child);
}

void CastShadows(pugi::xml_node node) {
  const std::vector<pugi::xml_node> children(node.begin(), node.end());
  for (pugi::xml_node child : children) {
    if (const pugi::xml_attribute cast = child.attribute("cast")) {
      std::istringstream text(cast.value());
      std::string strength, down;
      text >> strength >> down;
      // Right before its shape, the shadow lies under it but over earlier shapes. A cast of ".3 5"
      // becomes opacity .3 and a shift of 5 down.
      pugi::xml_node shadow = node.insert_child_before("g", child);
      shadow.append_attribute("opacity") = strength.c_str();
      shadow.append_attribute("transform") = ("translate(0 " + down + ")").c_str();
      pugi::xml_node blurred = shadow.append_child("g");
      blurred.append_attribute("filter") = "url(#cast)";
      Fill(blurred.append_copy(child));
      child.remove_attribute("cast");
    }
    // This comes after the copying, so a group's shadow doesn't contain the shadows of the shapes
    // inside it.
    CastShadows(child);
  }
}

}  // namespace

std::string DrawFolded(const pugi::xml_node& drawing) {
  pugi::xml_document copy;
  pugi::xml_node root = copy.append_copy(drawing);
  CastShadows(root);
  Folds folds;
  FoldPaper(root, folds);

  std::ostringstream out;
  out << "<defs>";
  const std::string blur = drawing.attribute("blur").as_string("2.6");
  // The filter's area reaches 30% of the shape's box beyond each side, since a blur is cut off
  // where the area ends.
  for (const auto& [id, source] : {std::pair{"cast", "SourceAlpha"}, std::pair{"glow", "SourceGraphic"}}) {
    out << "<filter id='" << id << "' x='-.3' y='-.3' width='1.6' height='1.6'><feGaussianBlur in='" << source
        << "' stdDeviation='" << blur << "'/></filter>";
  }
  for (const auto& [colours, id] : folds) {
    // There is a blank in each key, because FoldPaper skips paints without one.
    const size_t blank = colours.find(' ');
    out << "<linearGradient id='" << id
        << "' gradientUnits='userSpaceOnUse' x1='-1' x2='1'><stop offset='.5' stop-color='" << colours.substr(0, blank)
        << "'/><stop offset='.5' stop-color='" << colours.substr(blank + 1) << "'/></linearGradient>";
  }
  out << "</defs>";
  for (const pugi::xml_node& child : root.children()) child.print(out, "", pugi::format_raw);
  return out.str();
}
