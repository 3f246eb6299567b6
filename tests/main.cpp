#include <gtest/gtest.h>
#include <sys/mman.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <string>

#include "engine/core/Random.h"

namespace {

// Gives each test the same random numbers in each run, so that results can be repeated. Another seed may find rarer
// faults, so a failed test prints its seed.
class Chance : public testing::EmptyTestEventListener {
 public:
  Chance() {
    if (GTEST_FLAG_GET(random_seed) == 0) GTEST_FLAG_SET(random_seed, 1);
    // Processes that tests start use the same seed.
    setenv("GTEST_RANDOM_SEED", std::to_string(GTEST_FLAG_GET(random_seed)).c_str(), 1);
  }

 private:
  void OnTestStart(const testing::TestInfo&) override { engine::Random::General().Seed(GTEST_FLAG_GET(random_seed)); }
  void OnTestEnd(const testing::TestInfo& test) override {
    if (!test.result()->Failed()) return;
    std::printf("Again with the same chance: %s --gtest_filter='%s.%s' --gtest_random_seed=%d\n",
                program_invocation_name, test.test_suite_name(), test.name(), GTEST_FLAG_GET(random_seed));
  }
};

// Runs the tests whose source files lie in one folder below tests/, so that CTest needs no list of suites. The tests
// can be split into parts: part 2 of 4, for example, has the tests 2, 6, 10 and so on.
void SelectFolder(const std::string& folder, int part, int parts) {
  int found = 0;
  const std::string inside = "tests/" + folder + "/";
  std::string filter;
  const testing::UnitTest& all = *testing::UnitTest::GetInstance();
  for (int s = 0; s < all.total_test_suite_count(); ++s) {
    const testing::TestSuite& suite = *all.GetTestSuite(s);
    for (int t = 0; t < suite.total_test_count(); ++t) {
      const testing::TestInfo& test = *suite.GetTestInfo(t);
      const std::string file = test.file();
      const size_t at = file.rfind(inside);
      if (at == std::string::npos || file.find('/', at + inside.size()) != std::string::npos) continue;
      if (found++ % parts != part - 1) continue;
      filter += std::string(test.test_suite_name()) + "." + test.name() + ":";
    }
  }
  GTEST_FLAG_SET(filter, filter.empty() ? "-*" : filter);
}

}  // namespace

// The sanitizers ask these functions for their options. With "intercept_tls_get_addr", the leak checker crashes on
// libraries that are loaded late.
extern "C" const char* __asan_default_options() {
  return "detect_stack_use_after_return=1:check_initialization_order=1:intercept_tls_get_addr=0:"
         "external_symbolizer_path=/usr/bin/llvm-symbolizer-19";
}
extern "C" const char* __lsan_default_options() {
  return "print_suppressions=0";
}
// These libraries keep some memory until the process ends.
extern "C" const char* __lsan_default_suppressions() {
  return "leak:libfontconfig\nleak:FcPattern\nleak:libpango\nleak:libSDL2\nleak:swrast\nleak:libgallium\nleak:libEGL\n"
         "leak:libGLX\nleak:libglib\nleak:libdbus\n";
}

// The sanitizer maps each large block of memory anew, and most of them are pictures. Large pages make this several
// times faster.
extern "C" void __sanitizer_malloc_hook(const volatile void* memory, size_t size) {
  constexpr uintptr_t kLargePage = uintptr_t{2} << 20;
  if (size < 2 * kLargePage) return;
  const uintptr_t start = reinterpret_cast<uintptr_t>(memory), first = (start + kLargePage - 1) & ~(kLargePage - 1);
  madvise(reinterpret_cast<void*>(first), (start + size - first) & ~(kLargePage - 1), MADV_HUGEPAGE);
}

int main(int argc, char** argv) {
  setenv("SDL_VIDEODRIVER", "offscreen", 1);
  testing::InitGoogleTest(&argc, argv);
  testing::UnitTest::GetInstance()->listeners().Append(new Chance);
  // Deletes saved games that an earlier run with the same process number has left.
  std::filesystem::remove_all(testing::TempDir() + "quarrow" + std::to_string(getpid()));
  std::string folder;
  int part = 1, parts = 1;
  for (int i = 1; i < argc; ++i) {
    const std::string argument = argv[i];
    if (argument.starts_with("--folder=")) folder = argument.substr(9);
    std::sscanf(argv[i], "--part=%d/%d", &part, &parts);
  }
  if (!folder.empty()) SelectFolder(folder, part, parts);
  const int failed = RUN_ALL_TESTS();
  if (testing::UnitTest::GetInstance()->test_to_run_count() > 0) return failed;
  std::puts("There is no such test.");
  return 1;
}
