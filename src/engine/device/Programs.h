#pragma once

#include <string>
#include <vector>

namespace engine {

// Runs another program of the machine to its end, without a shell and without its output. Answers whether it was there
// and succeeded.
bool RunProgram(std::vector<std::string> arguments);

}  // namespace engine
