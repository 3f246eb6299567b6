#pragma once

#include <string>
#include <utility>
#include <vector>

// Cards in space, a line for each: its name, place, turn and scale, as modelling programs write them. By name.
std::vector<std::pair<std::string, std::string>> Sculptures();
