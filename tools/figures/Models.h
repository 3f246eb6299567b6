#pragma once

#include <string>
#include <utility>
#include <vector>

// Meshes of cards that follow bones, by name. Where their bones are at rest stands in the templates that use them, too.
std::vector<std::pair<std::string, std::string>> Models();
