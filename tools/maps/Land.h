#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <pugixml.hpp>
#include <string>
#include <vector>

#include "Paper.h"
#include "Shore.h"
#include "Stock.h"

// The landscape of an event's map, from the first level to the last. Paper sheets are the ground, and pieces such as
// trees and houses stand on it. README.md explains the XML files.
class Land {
 public:
  Land(const pugi::xml_node& land, const Stock& stock, const Colours& colours);

  int tiles() const { return _tiles; }

  // Saves everything that the game needs: the ground, a picture for each piece, and a template for each tile. If
  // "ending" has names, saves only the last tiles, under these names.
  void Save(const std::filesystem::path& folder, const std::string& name, const std::vector<std::string>& ending = {});
  // Saves the whole land as one picture, for looking at it.
  void Show(const std::filesystem::path& file, double scale);

 private:
  struct Piece {
    Item item;
    Point foot;
    std::string height;    // how high the piece seems to lie, which decides its shadow
    std::string name;      // the file name of its picture
    double up = 0;         // how high it hangs above its foot
    std::string movement;  // the name of an animation clip
    bool hidden = false;   // invisible until it moves
    int order = 0;
    bool printed = false;  // drawn as part of the ground
  };

  void ReadTile(const pugi::xml_node& node, double middle);
  Piece ReadPiece(const pugi::xml_node& node, Point foot, double scale);
  void Strew(const pugi::xml_node& node, double middle, const Shore& dry);
  int TileAt(double y) const;
  double top() const;
  void BuildShore();
  Shore ShoreWithRivers(double wider) const;
  void CutSheets();
  void DrawGround(Paper& paper);
  void SavePieces(const std::filesystem::path& folder, int first);
  void LaySheet(Paper& paper, const Path& path, const std::string& colour);
  void DrawPiece(Paper& paper, const Piece& piece);
  static void WritePiece(std::ostream& out, const Piece& piece, const std::string& land, double middle);

  const Stock& _stock;
  const Colours& _colours;
  unsigned _hills;  // the seed for the land's hills; 0 for a land without hills
  Chance _chance{1};
  int _tiles = 0;
  std::vector<Point> _coast;
  std::optional<Shore> _shore;  // the coastline, lakes and islands, but not the rivers
  struct Outline {
    std::string kind;
    std::vector<Point> points;
    double width = 0;
    std::string colour;
    Box window;
  };
  std::vector<Outline> _outlines;
  struct Sheet {
    Path path;
    std::string colour;
    Path window;
  };
  std::vector<Sheet> _sheets;  // the paper sheets of the ground, from the deep water up to the hills
  std::vector<Piece> _pieces;
};
