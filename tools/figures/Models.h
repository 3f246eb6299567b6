#pragma once

#include <string>
#include <utility>
#include <vector>

// Returns the name and the file's content of each mesh that is made of cards. Templates that use a mesh must have its
// bones at the same places.
std::vector<std::pair<std::string, std::string>> Models();
