#pragma once

#include <optional>
#include <string>
#include <vector>

namespace engine {

struct ProgramAnswer {
  int status = 0;  // 0 is success
  std::string output;
};

// Runs another program of the machine to its end, without a shell. None when the machine doesn't have it.
std::optional<ProgramAnswer> AskProgram(std::vector<std::string> arguments);
// Whether it was there and succeeded.
bool RunProgram(std::vector<std::string> arguments);

}  // namespace engine
