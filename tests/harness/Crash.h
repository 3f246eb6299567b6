#pragma once

#include <signal.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cerrno>
#include <system_error>

// The worst that happens to a game that writes its files.

// A copy of this process that does some work and is gone after it, or is killed in the middle. Either way the game in
// it doesn't end as games do, which would save what is left to save.
class CrashingProcess {
 public:
  template <class Work>
  explicit CrashingProcess(Work work) : _process(fork()) {
    if (_process < 0) throw std::system_error(errno, std::generic_category(), "fork");
    if (_process > 0) return;
    try {
      work();
    } catch (...) {
    }
    _exit(1);  // never back into the tests
  }
  ~CrashingProcess() { Kill(); }
  CrashingProcess(const CrashingProcess&) = delete;
  CrashingProcess& operator=(const CrashingProcess&) = delete;

  // False when it had ended before.
  bool Kill() {
    if (_process > 0) kill(_process, SIGKILL);
    return WIFSIGNALED(WaitForEnd());
  }
  int WaitForEnd() {
    int status = 0;
    if (_process > 0) waitpid(_process, &status, 0);
    _process = 0;
    return status;
  }

 private:
  pid_t _process;
};

// While this lives, no file of this process can grow beyond a few bytes.
class FullDisk {
 public:
  explicit FullDisk(rlim_t bytesLeft = 100) : _handler(signal(SIGXFSZ, SIG_IGN)) {
    getrlimit(RLIMIT_FSIZE, &_before);
    const rlimit full{bytesLeft, _before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
  }
  ~FullDisk() {
    setrlimit(RLIMIT_FSIZE, &_before);
    signal(SIGXFSZ, _handler);
  }
  FullDisk(const FullDisk&) = delete;
  FullDisk& operator=(const FullDisk&) = delete;

 private:
  void (*_handler)(int);
  rlimit _before{};
};
