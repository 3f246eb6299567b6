#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <string>

namespace {

// Runs the tests whose source files lie in one folder below tests/, so that CTest needs no list of suites.
void SelectFolder(const std::string& folder) {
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
      filter += std::string(test.test_suite_name()) + "." + test.name() + ":";
    }
  }
  GTEST_FLAG_SET(filter, filter.empty() ? "-*" : filter);
}

}  // namespace

int main(int argc, char** argv) {
  testing::InitGoogleTest(&argc, argv);
  // Saved games that a killed run left under the same process number.
  std::filesystem::remove_all(testing::TempDir() + "quarrow" + std::to_string(getpid()));
  for (int i = 1; i < argc; ++i) {
    const std::string argument = argv[i];
    if (argument.starts_with("--folder=")) SelectFolder(argument.substr(9));
  }
  return RUN_ALL_TESTS();
}
