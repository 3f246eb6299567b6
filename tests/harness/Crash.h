#pragma once

#include <signal.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cerrno>
#include <system_error>

// Runs some work in a copy of this process, which then ends without closing the game or is killed earlier. So the game
// has no chance to save anything at its end.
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
    _exit(1);  // the copied process must not run the remaining tests
  }
  ~CrashingProcess() { Kill(); }
  CrashingProcess(const CrashingProcess&) = delete;
  CrashingProcess& operator=(const CrashingProcess&) = delete;

  // Returns false when the process had already ended by itself.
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

// Simulates a full disk: while this object exists, no file of this process can grow beyond a few bytes.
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
