#pragma once

#include <filesystem>
#include <vector>

#include "Stock.h"

// A cloth repeats after so many pixels of a screen 1080 wide.
constexpr double kClothRepeat = 540;

// The printed cloth of a holiday: things in white on one colour, woven, which repeat without a seam.
void SaveCloth(const std::vector<Item>& print, Colour ground, const Stock& stock, const Colours& colours,
               const std::filesystem::path& file);
