#include "engine/device/Programs.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

namespace engine {

bool RunProgram(std::vector<std::string> arguments) {
  std::vector<char*> plain;
  for (std::string& argument : arguments) plain.push_back(argument.data());
  plain.push_back(nullptr);

  posix_spawn_file_actions_t files;
  posix_spawn_file_actions_init(&files);
  for (const int output : {STDOUT_FILENO, STDERR_FILENO}) {
    posix_spawn_file_actions_addopen(&files, output, "/dev/null", O_WRONLY, 0);
  }
  pid_t process;
  const bool isRunning = posix_spawnp(&process, plain[0], &files, nullptr, plain.data(), environ) == 0;
  posix_spawn_file_actions_destroy(&files);
  int status = 0;
  return isRunning && waitpid(process, &status, 0) == process && WIFEXITED(status) && WEXITSTATUS(status) == 0;
}

}  // namespace engine
