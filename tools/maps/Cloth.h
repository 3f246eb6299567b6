#pragma once

#include <filesystem>
#include <vector>

#include "Stock.h"

// The background picture of a holiday's map repeats after this many pixels, on a screen that is 1080 pixels wide.
constexpr double kClothRepeat = 540;

// Draws the background picture of a holiday's map: a white pattern on one colour, like printed cloth. The picture
// repeats without a seam.
void SaveCloth(const std::vector<Item>& print, Colour ground, const Stock& stock, const Colours& colours,
               const std::filesystem::path& file);
