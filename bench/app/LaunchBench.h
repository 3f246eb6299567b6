#pragma once

#include <optional>
#include <string_view>

// What is measured from outside, launches and rest, runs in a process of its own: this program starts itself with an
// argument that names it. Nothing where there is no such program.
std::optional<int> RunProgram(std::string_view argument);
