// Draws the pictures of the jigsaw puzzles, and checks whether their pieces can be told apart. README.md says more.
#include <algorithm>
#include <filesystem>
#include <iostream>
#include <map>
#include <pugixml.hpp>
#include <sstream>
#include <stdexcept>
#include <string>
#include <vector>

#include "Judge.h"
#include "Repaint.h"
#include "Scene.h"

namespace fs = std::filesystem;

namespace {

constexpr int kPixels = 1280, kThumbnail = 256, kBadge = 288;

// The three pictures of a place: its main figure from close by, the whole place by day, and the whole place at night.
struct View {
  const char* name;
  const char* hour;
  bool near;
  int mostPieces;  // most puzzle pieces along a side; a picture from close by has fewer details
};
constexpr View kViews[] = {{"near", "day", true, 4}, {"day", "day", false, 5}, {"night", "night", false, 5}};

// A square part of a place's picture. The whole picture is 1000 units wide.
struct Part {
  Point corner;
  double side = 1000;
};

Part PartOf(const pugi::xml_node& place, const std::string& name) {
  return {{place.attribute((name + "X").c_str()).as_double(), place.attribute((name + "Y").c_str()).as_double()},
          place.attribute((name + "Side").c_str()).as_double()};
}

pugi::xml_document Read(const fs::path& file) {
  pugi::xml_document document;
  const pugi::xml_parse_result result = document.load_file(file.c_str());
  if (!result) throw std::runtime_error(file.string() + ": " + result.description());
  return document;
}

// The colours of a metal badge. The badge shows the head of a picture's main figure, such as a fox.
struct Metal {
  const char* picture;
  Colour dark, light;  // the figure's darkest and lightest colours
  Colour ground, shadedGround;
};
constexpr Metal kMetals[] = {{"bronzebadge", {.42, .25, .14}, {.99, .89, .80}, {.64, .41, .25}, {.60, .38, .23}},
                             {"silverbadge", {.34, .39, .46}, {1, 1, 1}, {.60, .65, .71}, {.56, .61, .67}}};

void DrawBadge(Scene scene, const Part& face, const std::string& season, const Metal* metal, const fs::path& file) {
  static const std::map<std::string, std::pair<Colour, Colour>> kGrounds = {
      {"spring", {{.79, .90, .70}, {.68, .83, .58}}},
      {"summer", {{.70, .88, .95}, {.56, .80, .91}}},
      {"autumn", {{.98, .86, .65}, {.94, .77, .50}}},
      {"winter", {{.82, .89, .97}, {.70, .81, .93}}}};
  constexpr double kMargin = .06;  // room for the ears around the figure's face, as a share of the face's size
  const double side = face.side * (1 + 2 * kMargin), radius = side / 2 * (1 - 2. / kBadge);
  const Point corner{face.corner.x - face.side * kMargin, face.corner.y - face.side * kMargin};
  const Point middle{corner.x + side / 2, corner.y + side / 2};
  Paper hero(kBadge, kBadge, corner, kBadge / side, Paper::Ground::Clear);
  scene.DrawHero(hero);
  if (metal) {
    Repaint(hero, [metal](Colour colour) { return Ink{Mix(metal->dark, metal->light, Brightness(colour))}; });
  }
  const auto [lit, shade] = metal ? std::pair(metal->ground, metal->shadedGround) : kGrounds.at(season);
  const Path disc = Path::Ellipse(middle, radius, radius);
  Paper paper(kBadge, kBadge, corner, kBadge / side, Paper::Ground::Clear);
  paper.Fold(disc, lit, shade, middle.x);
  paper.Clipped(disc, [&] { paper.Put(hero, corner, side); });
  paper.Save(file);
}

// Draws all pictures of one place. Arguments: draw THINGS PLACE FOLDER
void Draw(const std::vector<std::string>& words) {
  const pugi::xml_document things = Read(words.at(0)), file = Read(words.at(1));
  const pugi::xml_node place = file.child("place");
  Stock stock;
  stock.Add(things.child("things"));
  stock.Add(place);
  std::istringstream seasons(place.attribute("seasons").value());
  for (std::string season; seasons >> season;) {
    for (const View& view : kViews) {
      const Part part = view.near ? PartOf(place, "near") : Part{};
      Paper paper(kPixels, kPixels, part.corner, kPixels / part.side);
      Scene(place, things.child("things"), stock, {season, view.hour}).Draw(paper);
      const fs::path folder = fs::path(words.at(2)) / (season + ".bundle");
      paper.Save(folder / (std::string(view.name) + ".jpg"));
      paper.SaveSmall(folder / (std::string(view.name) + "_thumb.jpg"), kThumbnail, kThumbnail);
    }
    const Scene day(place, things.child("things"), stock, {season, "day"});
    const fs::path folder = fs::path(words.at(2)) / (season + ".bundle");
    const Part face = PartOf(place, "face");
    DrawBadge(day, face, season, nullptr, folder / "badge.png");
    for (const Metal& metal : kMetals) {
      DrawBadge(day, face, season, &metal, folder / (std::string(metal.picture) + ".png"));
    }
  }
}

// Checks the pieces of all pictures in a folder. Arguments: judge FOLDER
void JudgeAll(const std::vector<std::string>& words) {
  std::vector<fs::path> pictures;
  for (const fs::directory_entry& entry : fs::recursive_directory_iterator(words.at(0))) {
    if (entry.is_regular_file()) pictures.push_back(entry.path());
  }
  std::sort(pictures.begin(), pictures.end());
  std::string faults;
  for (const fs::path& picture : pictures) {
    for (const View& view : kViews) {
      if (picture.stem() == view.name) faults += Judge(picture, view.mostPieces);
    }
  }
  if (!faults.empty()) throw std::runtime_error("some pieces bore\n" + faults);
}

// Prints where the main figure's head lies in each picture. Arguments: faces PLACE...
void ListFaces(const std::vector<std::string>& words) {
  for (const std::string& name : words) {
    const pugi::xml_document file = Read(name);
    const pugi::xml_node place = file.child("place");
    const Part face = PartOf(place, "face");
    for (const View& view : kViews) {
      const Part all = view.near ? PartOf(place, "near") : Part{};
      const double side = face.side / all.side;
      std::cout << fs::path(name).stem().string() << " " << view.name << " "
                << (face.corner.x - all.corner.x) / all.side << " "
                << 1 - (face.corner.y - all.corner.y) / all.side - side << " " << side << " " << side << "\n";
    }
  }
}

const std::map<std::string, void (*)(const std::vector<std::string>&)> kOrders = {
    {"draw", Draw}, {"judge", JudgeAll}, {"faces", ListFaces}};

}  // namespace

int main(int count, char** arguments) {
  const std::vector<std::string> words(arguments + std::min(count, 2), arguments + count);
  const auto order = kOrders.find(count > 1 ? arguments[1] : "");
  if (order == kOrders.end() || words.size() < (order->first == "draw" ? 3 : 1)) {
    std::cerr << "places draw THINGS PLACE FOLDER\nplaces judge FOLDER\nplaces faces PLACE...\n";
    return 2;
  }
  try {
    order->second(words);
  } catch (const std::exception& error) {
    std::cerr << "places: " << (words.size() > 1 ? words[1] + ": " : "") << error.what() << "\n";
    return 1;
  }
}
