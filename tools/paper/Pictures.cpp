/*
 * Draws a single item with its shadow on a clear paper, saves it and writes a small XML file
 * beside it with scale and pivot. The paper's size comes from the item's moved bounds plus some
 * room, or from the window if there is one. The paper's corner and its scale are passed on to the
 * end, because the pivot can only be worked out once the saved part is known.
 */
#include "Pictures.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <map>
#include <stdexcept>
#include <vector>

namespace {

// Most shadows have two layers, since a single one looks flat.
const std::map<std::string, std::vector<Shadow>> kShadows = {{"none", {}},
                                                             {"piece", {{6, 6, .24}, {1.5, 1.5, .30}}},
                                                             {"card", {{9, 9, .30}, {2, 2, .34}}},
                                                             {"cloud", {{12, 16, .18}, {3, 3, .10}}},
                                                             {"fly", {{26, 9, .22}}}};

// The place of the scene's point 0,0 in a part of a picture, as a share of that part's size.
Point PivotOf(Point corner, double finer, const Box& part) {
  // With corner -100,-200 and "finer" 1.5, the point 0,0 lies at pixel 150,300. In a part of 300 x
  // 400 pixels from 0,0 the pivot is .5 .25, since y is counted from the bottom.
  return {(-corner.x * finer - part.left) / (part.right - part.left),
          1 - (-corner.y * finer - part.top) / (part.bottom - part.top)};
}

}  // namespace

void CastShadow(Paper& paper, const Stock& stock, const Colours& colours, const Item& item, const std::string& height) {
  const auto shadows = kShadows.find(height);
  if (shadows == kShadows.end()) throw std::runtime_error("no shadow is named " + height);
  // These bounds are in the thing's own coordinates, because the shadow is cast within the item's
  // place.
  Box bounds = stock.Bounds(item.thing, colours.moment());
  constexpr double kLines = 20;  // room for thick lines, which reach beyond the bounds
  bounds = {bounds.left - kLines, bounds.top - kLines, bounds.right + kLines, bounds.bottom + kLines};
  for (const Shadow& shadow : shadows->second) {
    paper.Within(item.place,
                 [&] { paper.Cast(shadow, bounds, [&] { stock.Draw(paper, colours, item, Stock::As::Silhouette); }); });
  }
}

void SaveThing(const Stock& stock, const Colours& colours, const Item& item, const PictureOptions& options,
               const std::filesystem::path& file) {
  constexpr double kRoom = 50;  // for shadows and thick lines
  const double finer = options.finer;
  Box bounds = Moved(stock.Bounds(item.thing, colours.moment()), item.place);
  bounds = {bounds.left - kRoom, bounds.top - kRoom, bounds.right + kRoom, bounds.bottom + kRoom};
  // The window replaces the room around the item too. It is given in the scene's coordinates and
  // isn't moved by the item's place.
  if (!options.window.empty()) bounds = options.window.Bounds();
  const Point corner{std::floor(bounds.left), std::floor(bounds.top)};
  Paper paper(int((bounds.right - corner.x) * finer), int((bounds.bottom - corner.y) * finer), corner, finer,
              Paper::Ground::Clear);
  // The shadow has to come first, so that the item covers it.
  CastShadow(paper, stock, colours, item, options.height);
  paper.Within(item.place, [&] { stock.Draw(paper, colours, item); });

  if (!options.isWhole) return SaveSeen(paper, corner, finer, file, options.unit);
  paper.Save(file);
  // The paper has "finer" times as many pixels, so the scale grows with it: 248 / 3 with 1.5 gives
  // 124 pixels per unit.
  WriteNotes(file, options.unit * finer, PivotOf(corner, finer, {0, 0, double(paper.width()), double(paper.height())}));
}

void SaveSeen(const Paper& paper, Point corner, double finer, const std::filesystem::path& file, double unit) {
  WriteNotes(file, unit * finer, PivotOf(corner, finer, SaveSeen(paper, file)));
}

Box SaveSeen(const Paper& paper, const std::filesystem::path& file) {
  const Box seen = paper.Seen();
  if (seen.empty()) throw std::runtime_error("nothing can be seen of " + file.stem().string());
  // The extra pixel is left out where the drawing touches the paper's edge, as the part must not
  // reach beyond the paper.
  const Box part{std::max(seen.left - 1, 0.), std::max(seen.top - 1, 0.),
                 std::min(seen.right + 1, double(paper.width())), std::min(seen.bottom + 1, double(paper.height()))};
  paper.Save(file, part);
  return part;
}

void WriteNotes(const std::filesystem::path& picture, double pixelsPerUnit, Point pivot, const char* more) {
  std::filesystem::path notes = picture;
  // The notes get the picture's name with another ending. "more" is put in as it is, so it has to
  // begin with a space if it adds an attribute.
  std::ofstream out(notes.replace_extension(".xml"));
  out << "<sprite pixelsPerUnit=\"" << pixelsPerUnit << "\" pivot=\"" << pivot.x << ' ' << pivot.y << "\"" << more
      << "/>\n";
}
