#pragma once

#include <string>
#include <vector>

#include "Paper.h"
#include "Stock.h"

// Draws the picture of a place in one season and at one hour. The place's file lists everything from back to front;
// README.md explains the words in such a file.
class Scene {
 public:
  Scene(const pugi::xml_node& place, const pugi::xml_node& palettes, const Stock& stock, const Moment& moment);

  void Draw(Paper& paper);
  // Draws the place's main figure without anything around it.
  void DrawHero(Paper& paper);

 private:
  void DrawAll(const pugi::xml_node& parent);
  void DrawSky(const pugi::xml_node& node);
  void DrawHills(const pugi::xml_node& node);
  void DrawWave(const pugi::xml_node& node);
  void DrawSheet(const pugi::xml_node& node);
  void DrawWindow(const pugi::xml_node& node);
  void DrawPut(const pugi::xml_node& node);
  void DrawSome(const pugi::xml_node& node);
  void DrawRow(const pugi::xml_node& node);
  void DrawGrid(const pugi::xml_node& node);

  void FindKept(const pugi::xml_node& parent);
  void DrawItem(const Item& item, const pugi::xml_node& node);
  void LaySheet(const Path& path, Colour colour, const pugi::xml_node& node);
  Item NewItem(const pugi::xml_node& node, Point at, double scale, double turn, bool flipped);
  Colour ColourOf(const pugi::xml_node& node, const char* attribute, const char* otherwise);

  pugi::xml_node _place;
  const Stock& _stock;
  Colours _colours;
  Chance _chance{1};
  Paper* _paper = nullptr;
  std::vector<Box> _kept;  // areas of important things, above all of faces, on which no other things are scattered
};
