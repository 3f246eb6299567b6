#pragma once

#include <string>
#include <utility>
#include <vector>

// The names and texts of all sculptures. Each line of a text is a card: its name, place, turn and scale, in the format
// of modelling programs.
std::vector<std::pair<std::string, std::string>> Sculptures();
