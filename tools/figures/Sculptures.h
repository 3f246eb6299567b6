#pragma once

#include <string>
#include <utility>
#include <vector>

// The sculptures of cards that winning animations show, each with its name and its text. Each line of a text gives a
// card's name, place, turn and scale, in the format of modelling programs.
std::vector<std::pair<std::string, std::string>> Sculptures();
