#pragma once

#include <cairo.h>

#include <filesystem>
#include <string>

#include "Paper.h"
#include "Stock.h"

// Maps are drawn in the pixels of a screen 1080 wide, of which a unit of the map's world has so many.
constexpr double kUnit = 248 / 3.;

// How high it seems to lie over the ground: "none", "piece", "card" or "fly".
void CastShadow(Paper& paper, const Stock& stock, const Colours& colours, const Item& item, const std::string& height);

struct PictureOptions {
  std::string height = "none";  // of its shadow
  double finer = 1.5;           // what stands on a map stays sharp on larger screens
  Path window;                  // only what lies within it is there
  double unit = kUnit;          // pixels of a screen for each unit of the world
  bool isWhole = false;         // as large as the window, so that it fits its neighbours to the pixel
};

// Draws a thing of the stock alone, cut to what can be seen of it, with a clear pixel all round. Its 0,0 is the pivot.
void SaveThing(const Stock& stock, const Colours& colours, const Item& item, const PictureOptions& options,
               const std::filesystem::path& file);
// The same for what a paper shows, whose "corner" and scale are those that it was made with.
void SaveSeen(const Paper& paper, Point corner, double finer, const std::filesystem::path& file, double unit = kUnit);
// The part of a paper that isn't clear, with a clear pixel all round. Returns which part that is.
Box SaveSeen(const Paper& paper, const std::filesystem::path& file);
// What the game has to know of a picture.
void WriteNotes(const std::filesystem::path& picture, double pixelsPerUnit, Point pivot, const char* more = "");
