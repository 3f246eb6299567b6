#include "engine/device/Programs.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <array>
#include <utility>

namespace engine {

std::optional<ProgramAnswer> AskProgram(std::vector<std::string> arguments) {
  std::vector<char*> plain;
  for (std::string& argument : arguments) plain.push_back(argument.data());
  plain.push_back(nullptr);

  int ends[2];
  if (pipe2(ends, O_CLOEXEC) != 0) return std::nullopt;
  posix_spawn_file_actions_t files;
  posix_spawn_file_actions_init(&files);
  posix_spawn_file_actions_adddup2(&files, ends[1], STDOUT_FILENO);
  posix_spawn_file_actions_addopen(&files, STDERR_FILENO, "/dev/null", O_WRONLY, 0);
  pid_t process;
  const bool isRunning = posix_spawnp(&process, plain[0], &files, nullptr, plain.data(), environ) == 0;
  posix_spawn_file_actions_destroy(&files);
  close(ends[1]);

  ProgramAnswer answer;
  std::array<char, 4096> buffer;
  for (ssize_t count; isRunning && (count = read(ends[0], buffer.data(), buffer.size())) > 0;) {
    answer.output.append(buffer.data(), static_cast<size_t>(count));
  }
  close(ends[0]);
  if (!isRunning) return std::nullopt;
  int status = 0;
  const bool hasEnded = waitpid(process, &status, 0) == process && WIFEXITED(status);
  answer.status = hasEnded ? WEXITSTATUS(status) : -1;
  return answer;
}

bool RunProgram(std::vector<std::string> arguments) {
  const auto answer = AskProgram(std::move(arguments));
  return answer && answer->status == 0;
}

}  // namespace engine
