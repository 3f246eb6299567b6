// figures FIGURES.xml FOLDER makes the shapes that the cards form after a win: flat figures, sculptures and meshes.
#include <cairo.h>

#include <cmath>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <pugixml.hpp>
#include <stdexcept>
#include <string>
#include <vector>

#include "Models.h"
#include "Path.h"
#include "Sculptures.h"

namespace {

// The lines and dots of a figure share these cards.
constexpr int kCards = 52;
constexpr double kCardWidth = 43, kCardHeight = 64;
constexpr double kOverlap = 1.1;  // cards are a little wider than their distance on a line

// A curved line, stored as short straight pieces.
class Line {
 public:
  // Cairo does the flattening, and nothing is painted; the surface is there only because a context
  // needs one. The tolerance is how far the straight pieces may stray from the curve. A line needs
  // at least two points, since Place reads a piece's both ends.
  explicit Line(const std::string& words) {
    cairo_surface_t* surface = cairo_recording_surface_create(CAIRO_CONTENT_ALPHA, nullptr);
    cairo_t* context = cairo_create(surface);
    cairo_set_tolerance(context, .05);
    Path(words).Trace(context);
    cairo_path_t* flat = cairo_copy_path_flat(context);
    // The length of an entry counts its header as well as its points, so this steps from header to
    // header. A flat path has no curves, so an entry that doesn't close the path has exactly one
    // point, in data[1].
    for (int i = 0; i < flat->num_data; i += flat->data[i].header.length) {
      const cairo_path_data_t* data = flat->data + i;
      if (data->header.type == CAIRO_PATH_CLOSE_PATH) {
        _isClosed = true;
        // The way back to the start becomes a piece of its own and counts for the length. Cairo
        // adds another move after closing, which must not become a point, so reading ends here.
        _points.push_back(_points.front());
        break;
      }
      _points.push_back({data[1].point.x, data[1].point.y});
    }
    cairo_path_destroy(flat);
    cairo_destroy(context);
    cairo_surface_destroy(surface);
    for (size_t i = 1; i < _points.size(); ++i) _length += Distance(i);
  }

  double length() const { return _length; }
  // Spreads "count" places evenly along the line. Returns one of them, and the line's direction there in radians.
  std::pair<Point, double> Place(int number, int count) const {
    // On an open line the places are the middles of equal parts: 4 cards on a length of 100 come
    // at 12.5, 37.5, 62.5 and 87.5. A closed line begins at its start, with 0, 25, 50 and 75, and
    // no card at 100, where the first one already is.
    double rest = _length * (number + (_isClosed ? 0. : .5)) / count;
    size_t i = 1;
    while (i + 1 < _points.size() && rest > Distance(i)) rest -= Distance(i++);
    const Point from = _points[i - 1], to = _points[i];
    // The loop stops at the last piece even if rounding leaves a little too much. The lower bound
    // avoids a division by zero where two points coincide.
    const double part = rest / std::max(Distance(i), 1e-9);
    return {{from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part},
            std::atan2(to.y - from.y, to.x - from.x)};
  }

 private:
  double Distance(size_t i) const {
    return std::hypot(_points[i].x - _points[i - 1].x, _points[i].y - _points[i - 1].y);
  }

  std::vector<Point> _points;
  double _length = 0;
  bool _isClosed = false;
};

// Divides the cards among the lines, so that cards are about equally close on all lines.
std::vector<int> Share(const std::vector<Line>& lines, int cards) {
  double length = 0;
  for (const Line& line : lines) length += line.length();
  std::vector<int> shares;
  double due = 0;
  int given = 0;
  for (const Line& line : lines) {
    // Rounding the running total keeps the errors from adding up. Three equal lines and 52 cards
    // give totals of 17.33, 34.67 and 52, and so shares of 17, 18 and 17.
    due += cards * line.length() / length;
    // Even a tiny line gets a card, and LayOut can divide by the first share. The extra card
    // counts as given, so the next line gets fewer.
    shares.push_back(std::max(1, static_cast<int>(std::lround(due)) - given));
    given += shares.back();
  }
  return shares;
}

class Drawing {
 public:
  explicit Drawing(const std::string& firstLine) {
    _text = "<svg xmlns=\"http://www.w3.org/2000/svg\" xmlns:xlink=\"http://www.w3.org/1999/xlink\">\n";
    _text += "<path d=\"" + firstLine + "\"/>\n";
  }
  void AddCard(Point centre, double angle, double size) {
    const double x = std::cos(angle) * size, y = std::sin(angle) * size;
    char line[300];
    // The last two numbers of the matrix move the picture so that its middle, not its corner,
    // lands on the centre. Without a turn, at size 1 and centre (100, 100), they are 78.5 and 68.
    // The width and height in the text must match kCardWidth and kCardHeight.
    std::snprintf(line, sizeof line,
                  "<image xlink:href=\"2x/l%d%c@2x.png\" width=\"43\" height=\"64\" "
                  "transform=\"matrix(%.4f %.4f %.4f %.4f %.3f %.3f)\"/>\n",
                  _count % 13 + 1, "sdch"[_count / 13 % 4], x, y, -y, x,
                  centre.x - x * kCardWidth / 2 + y * kCardHeight / 2,
                  centre.y - y * kCardWidth / 2 - x * kCardHeight / 2);
    _text += line;
    ++_count;
  }
  std::string Finish() const { return _text + "</svg>\n"; }

 private:
  std::string _text;
  int _count = 0;
};

// Turns cards that would be upside down, as on half of a closed line.
double Upright(double angle) {
  // The small tolerance keeps cards on a vertical line from flipping one by one when rounding
  // makes the cosine slightly negative.
  return std::cos(angle) < -1e-6 ? angle + M_PI : angle;
}

std::string LayOut(const pugi::xml_node& figure) {
  std::vector<Line> lines;
  for (const pugi::xml_node& line : figure.children("line")) lines.emplace_back(line.attribute("d").value());
  const auto dots = figure.children("dot");
  // Dots take their cards first: with 2 dots, 50 cards remain for the lines.
  const std::vector<int> shares = Share(lines, kCards - static_cast<int>(std::distance(dots.begin(), dots.end())));

  // One size serves the whole figure, as Share makes the distances on all lines similar. If the
  // first line is 860 long and has 20 cards, they are 43 apart and the size is 1.1. A figure
  // therefore needs at least one line.
  const double size = lines[0].length() / shares[0] / kCardWidth * kOverlap;
  Drawing drawing(figure.child("line").attribute("d").value());
  for (size_t i = 0; i < lines.size(); ++i) {
    for (int card = 0; card < shares[i]; ++card) {
      const auto [place, angle] = lines[i].Place(card, shares[i]);
      drawing.AddCard(place, Upright(angle), size);
    }
  }
  // Dots come last, so they get the last cards and lie on top of the lines. Their own size is a
  // factor on the common one.
  for (const pugi::xml_node& dot : dots) {
    Point place;
    std::sscanf(dot.attribute("at").value(), "%lf %lf", &place.x, &place.y);
    drawing.AddCard(place, 0, size * dot.attribute("size").as_double(1));
  }
  return drawing.Finish();
}

void Write(const std::filesystem::path& file, const std::string& text) {
  std::filesystem::create_directories(file.parent_path());
  // Binary mode keeps the line ends the same on all platforms. A file that can't be opened leaves
  // the stream failed, and main reports the exception.
  if (!(std::ofstream(file, std::ios::binary) << text)) throw std::runtime_error("can't write " + file.string());
}

}  // namespace

int main(int argc, char** argv) {
  try {
    if (argc != 3) throw std::runtime_error("usage: figures FIGURES.xml FOLDER");
    const std::filesystem::path folder = argv[2];
    pugi::xml_document figures;
    const pugi::xml_parse_result result = figures.load_file(argv[1]);
    if (!result) throw std::runtime_error(std::string(argv[1]) + ": " + result.description());
    for (const pugi::xml_node& figure : figures.document_element().children("figure")) {
      Write(folder / "figures" / (std::string(figure.attribute("name").value()) + ".svg"), LayOut(figure));
    }
    for (const auto& [name, text] : Models()) Write(folder / "meshes" / (name + ".xml"), text);
    for (const auto& [name, text] : Sculptures()) Write(folder / "sculptures" / (name + ".txt"), text);
  } catch (const std::exception& problem) {
    std::cerr << problem.what() << "\n";
    return 1;
  }
}
