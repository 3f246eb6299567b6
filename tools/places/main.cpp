// Draws the places of the jigsaw puzzles, and looks at what their pieces show. README.md says more.
#include <algorithm>
#include <filesystem>
#include <iostream>
#include <pugixml.hpp>
#include <sstream>
#include <stdexcept>
#include <string>
#include <vector>

#include "Judge.h"
#include "Scene.h"

namespace fs = std::filesystem;

namespace {

constexpr int kPixels = 1280;

// The three pictures of a place: the hero close by, all of it by day, and at night.
struct View {
  const char* name;
  const char* hour;
  bool near;
};
constexpr View kViews[] = {{"near", "day", true}, {"day", "day", false}, {"night", "night", false}};

pugi::xml_document Read(const fs::path& file) {
  pugi::xml_document document;
  const pugi::xml_parse_result result = document.load_file(file.c_str());
  if (!result) throw std::runtime_error(file.string() + ": " + result.description());
  return document;
}

// draw THINGS PLACE FOLDER
void Draw(const std::vector<std::string>& words) {
  const pugi::xml_document things = Read(words.at(0)), file = Read(words.at(1));
  const pugi::xml_node place = file.child("place");
  Stock stock;
  stock.Add(things.child("things"));
  stock.Add(place);
  std::istringstream seasons(place.attribute("seasons").value());
  for (std::string season; seasons >> season;) {
    for (const View& view : kViews) {
      const Point corner{place.attribute("nearX").as_double(), place.attribute("nearY").as_double()};
      Paper paper(kPixels, view.near ? corner : Point{}, view.near ? place.attribute("nearSide").as_double() : 1000);
      Scene(place, things.child("things"), stock, {season, view.hour}).Draw(paper);
      paper.Save(fs::path(words.at(2)) / (season + ".bundle") / (std::string(view.name) + ".jpg"));
    }
  }
}

// judge FOLDER
void JudgeAll(const fs::path& folder) {
  std::vector<fs::path> pictures;
  for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder)) {
    if (entry.path().extension() == ".jpg" && !entry.path().stem().string().ends_with("_thumb")) {
      pictures.push_back(entry.path());
    }
  }
  std::sort(pictures.begin(), pictures.end());
  for (const fs::path& picture : pictures) std::cout << Judge(picture);
}

}  // namespace

int main(int count, char** arguments) {
  const std::string what = count > 1 ? arguments[1] : "";
  const std::vector<std::string> words(arguments + std::min(count, 2), arguments + count);
  try {
    if (what == "draw" && words.size() == 3) {
      Draw(words);
    } else if (what == "judge" && words.size() == 1) {
      JudgeAll(words[0]);
    } else {
      std::cerr << "places draw THINGS PLACE FOLDER\nplaces judge FOLDER\n";
      return 2;
    }
  } catch (const std::exception& error) {
    std::cerr << "places: " << (words.size() > 1 ? words[1] + ": " : "") << error.what() << "\n";
    return 1;
  }
}
