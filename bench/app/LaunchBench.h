#pragma once

#include <optional>
#include <string_view>

// To measure the game in a process of its own, the benchmark starts itself again with an argument such as "--launch".
// This function then does what the argument says, and returns the exit code. Returns nothing for any other argument.
std::optional<int> RunProgram(std::string_view argument);
