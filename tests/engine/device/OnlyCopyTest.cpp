/*
 * Checks that a second start of the program hands its words to the running copy and gives way.
 * Begin takes a lock or passes the words on, and TakeCall yields them once in the copy that holds
 * the lock. Child processes play the other copy. The last test looks at the access rights of the
 * reports file instead.
 */
#include "engine/device/OnlyCopy.h"

#include <sys/stat.h>

#include "engine/device/Reports.h"
#include "harness/Crash.h"
#include "harness/FreshGame.h"

namespace engine {
namespace {

using OnlyCopyTest = FreshGame;
using Texts = std::vector<std::string>;

TEST_F(OnlyCopyTest, ASecondStartCallsTheFirstCopy) {
  int told[2];
  ASSERT_EQ(pipe(told), 0);
  // The child sends one letter per stage, so the parent waits for real progress and not for a
  // guessed time.
  const auto tell = [&told](char word) { return write(told[1], &word, 1) == 1; };
  const auto hear = [&told] {
    char word = 0;
    return read(told[0], &word, 1) == 1 ? word : '?';
  };
  CrashingProcess first([&] {
    if (!OnlyCopy::Begin({}) || !tell('b')) return;
    for (std::optional<Texts> call; !call; call = OnlyCopy::TakeCall()) usleep(1000);
    tell('c');
    // The child must stay alive here, since its end would release the lock.
    pause();
  });
  ASSERT_EQ(hear(), 'b');
  EXPECT_FALSE(OnlyCopy::Begin({"quarrow://play"}));
  EXPECT_EQ(hear(), 'c');
  Restart();

  first.Kill();
  EXPECT_TRUE(OnlyCopy::Begin({})) << "the lock ends with its process";
  EXPECT_FALSE(OnlyCopy::TakeCall());
  // This process now holds the lock, so the child's words come here. Waiting for its end makes
  // sure that they have been sent before they are taken.
  CrashingProcess([] { OnlyCopy::Begin({"quarrow://a", "quarrow://b"}); }).WaitForEnd();
  EXPECT_EQ(OnlyCopy::TakeCall(), (Texts{"quarrow://a", "quarrow://b"}));
  EXPECT_FALSE(OnlyCopy::TakeCall());
}

TEST_F(OnlyCopyTest, WithoutAPlaceForTheLockTheGameRunsAllTheSame) {
  std::filesystem::remove_all(root);
  ReplaceFile(root, "a file where the folder was");
  EXPECT_TRUE(OnlyCopy::Begin({}));
  EXPECT_FALSE(OnlyCopy::TakeCall());
}

TEST_F(OnlyCopyTest, OnlyThePlayerReadsTheReports) {
  ReplaceFile(Folders::Cache() + "/reports.log", "");
  // The file already exists with wider rights, which merely opening it would leave as they are.
  std::filesystem::permissions(Folders::Cache() + "/reports.log", std::filesystem::perms{0644});
  Reports::Send("Service", "Subject");
  struct stat file {};
  ASSERT_EQ(stat((Folders::Cache() + "/reports.log").c_str(), &file), 0);
  EXPECT_EQ(file.st_mode & 0777, 0600u);
  EXPECT_GT(file.st_size, 0);
}

}  // namespace
}  // namespace engine
