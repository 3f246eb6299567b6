#pragma once

#include <cairo.h>

#include <filesystem>
#include <string>

#include "Paper.h"
#include "Stock.h"

// The number of pixels for each unit of the map's world, on a screen that is 1080 pixels wide.
constexpr double kUnit = 248 / 3.;

// "height" says how high the item seems to lie above the ground: "none", "piece", "card", "cloud" or "fly".
void CastShadow(Paper& paper, const Stock& stock, const Colours& colours, const Item& item, const std::string& height);

struct PictureOptions {
  std::string height = "none";  // how high the item seems to lie above the ground; see CastShadow
  double finer = 1.5;           // draws more pixels, so that things stay sharp on large screens
  Path window;                  // cuts off everything outside; empty for no cut
  double unit = kUnit;          // pixels of a screen for each unit of the world
  bool isWhole = false;         // also saves transparent edges, so that the picture is as large as `window`
};

// Saves a picture of a single item, cut to its visible part plus one transparent pixel on each side. The item's point
// 0,0 becomes the picture's pivot.
void SaveThing(const Stock& stock, const Colours& colours, const Item& item, const PictureOptions& options,
               const std::filesystem::path& file);
// Saves the drawn part of a picture, together with its pivot. "corner" and "finer" are the corner and the scale with
// which the paper was made.
void SaveSeen(const Paper& paper, Point corner, double finer, const std::filesystem::path& file, double unit = kUnit);
// Saves the part on which something was drawn, plus one transparent pixel on each side. Returns the saved part.
Box SaveSeen(const Paper& paper, const std::filesystem::path& file);
// Writes the picture's scale and pivot into an XML file for the game.
void WriteNotes(const std::filesystem::path& picture, double pixelsPerUnit, Point pivot, const char* more = "");
