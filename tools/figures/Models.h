#pragma once

#include <string>
#include <utility>
#include <vector>

// The names and texts of all meshes made of cards. Templates that use a mesh must have its bones at the same places.
std::vector<std::pair<std::string, std::string>> Models();
