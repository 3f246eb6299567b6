#pragma once

#include <optional>
#include <string_view>

// Runs the program that an argument names. None when there is no such program. Launches and the game at rest are
// measured in processes of their own, for which the benchmark starts itself with such an argument.
std::optional<int> RunProgram(std::string_view argument);
