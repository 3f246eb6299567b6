#pragma once

#include <optional>
#include <string_view>

// Runs the part of a measurement that an argument such as "--launch" names, and returns the exit code. Returns nothing
// for any other argument. To measure the game in a process of its own, the benchmark starts itself again with such an
// argument.
std::optional<int> RunProgram(std::string_view argument);
