#pragma once

#include <string>
#include <utility>
#include <vector>

// Returns the name and the file's content of each mesh that is made of cards. A template that shows such a mesh must
// have its bones where Models.cpp has them.
std::vector<std::pair<std::string, std::string>> Models();
