#pragma once

#include <optional>
#include <string>
#include <vector>

namespace engine {

struct ProgramAnswer {
  int status = 0;  // 0 is success
  std::string output;
};

// Runs another program without a shell and waits for its end. None when the machine doesn't have the program.
std::optional<ProgramAnswer> AskProgram(std::vector<std::string> arguments);
// Runs another program and returns whether that worked.
bool RunProgram(std::vector<std::string> arguments);

}  // namespace engine
