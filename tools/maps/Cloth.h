#pragma once

#include <filesystem>
#include <pugixml.hpp>

#include "Stock.h"

// The printed cloth of a holiday: its pictures in white on one colour, woven, which repeat without a seam. Beside it,
// the dark that gathers at the edges of a screen.
void SaveCloth(const pugi::xml_node& cloth, const Stock& stock, const Colours& colours,
               const std::filesystem::path& folder);
