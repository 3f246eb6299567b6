#pragma once

#include <optional>
#include <string_view>

// Launches and rest are measured from outside, in processes of their own. For this the program starts itself with an
// argument, and runs here what the argument names. None when it names nothing.
std::optional<int> RunProgram(std::string_view argument);
