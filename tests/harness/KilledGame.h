#pragma once

#include <cstdlib>
#include <filesystem>
#include <string>

#include "harness/Crash.h"
#include "harness/FreshGame.h"

// For tests of what a player finds after the game was killed. A first test plays up to some moment, set by an
// environment variable, and kills its own process. A second test runs the first one and goes on with its files:
//
//   for (const int frame : {0, 20, 60}) {
//     TakeOverFrom("--gtest_filter=MyTest.GoesDarkAndIsKilled", FRAME_VARIABLE, frame);
//     TableGame game(kDeal);
class KilledGame : public FreshGame {
 protected:
  // Runs the named test in a process of its own, until that test kills itself. The next game then finds the files it
  // left.
  void TakeOverFrom(const char* test, const char* variable, int value) {
    namespace fs = std::filesystem;
    const fs::path folder = testing::TempDir() + "killed" + std::to_string(getpid());
    fs::create_directories(folder);
    CrashingProcess killed([&] {
      setenv(variable, std::to_string(value).c_str(), 1);
      setenv("TEST_TMPDIR", folder.c_str(), 1);
      execl("/proc/self/exe", "quarrow_tests", test, nullptr);
    });
    EXPECT_TRUE(WIFSIGNALED(killed.WaitForEnd())) << value;
    fs::remove_all(root);
    fs::rename(fs::directory_iterator(folder)->path(), root);
    fs::remove_all(folder);
  }
};
