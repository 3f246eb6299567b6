#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <string>

#include "app/ZORUserSettings.h"
#include "appearance/customize/ZORCustomizePickerController.h"
#include "cards/playfield/ZORBackgroundDefinition.h"
#include "harness/Crash.h"
#include "harness/FreshGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowUIManager.h"

namespace ZOR {
namespace {

constexpr const char* FRAME_VARIABLE = "FRAME_IN_WHICH_THE_GAME_IS_KILLED";
constexpr const char* kDeal = "AS 2S 3S 4S -- 6H 5D AH 2H 5S 3H -- 4D 6S AC 2C 3C 4C 5C 6C -- AD 2D 3D 5H 4H -- 6D";

bool IsDark() {
  return QuarrowGameManager::AsGM()->baseSettings().isDarkModeEnabled;
}

}  // namespace

// A game that is killed some frames after the player has set the dark looks.
class LooksAfterKillTest : public FreshGame {};

TEST_F(LooksAfterKillTest, GoesDarkAndIsKilled) {
  const char* frame = std::getenv(FRAME_VARIABLE);
  if (!frame) GTEST_SKIP() << "The next test runs this one in a process of its own.";
  TableGame game(kDeal);
  QuarrowUIManager::gameInstance()->ShowThemesPickerMenu(ZORCustomizationPage::BasicCustomization,
                                                         ZORCustomizationType::CardFace);
  game.Run(1.0);
  game.Tap("DarkMode");
  game.Run(1.0);
  game.Tap("Set");
  for (int i = std::atoi(frame); i > 0; --i) game.Step();
  std::raise(SIGKILL);
}

TEST_F(LooksAfterKillTest, AreAllDarkOrNoneIs) {
  namespace fs = std::filesystem;
  int32_t darkOnes = 0;
  for (const int frame : {0, 20, 60}) {
    const fs::path folder = testing::TempDir() + "killed" + std::to_string(getpid());
    fs::create_directories(folder);
    CrashingProcess killed([&] {
      setenv(FRAME_VARIABLE, std::to_string(frame).c_str(), 1);
      setenv("TEST_TMPDIR", folder.c_str(), 1);
      execl("/proc/self/exe", "quarrow_tests", "--gtest_filter=LooksAfterKillTest.GoesDarkAndIsKilled", nullptr);
    });
    EXPECT_TRUE(WIFSIGNALED(killed.WaitForEnd())) << frame;
    fs::remove_all(root);
    fs::rename(fs::directory_iterator(folder)->path(), root);
    fs::remove_all(folder);

    TableGame game(kDeal);
    EXPECT_EQ(IsDark(), game.logic()->looks() == game.looks().GetDarkModeLooks()) << frame;
    EXPECT_EQ(game.logic()->lastSavedLooks().background->name, "Felt") << frame;
    darkOnes += IsDark();
  }
  EXPECT_EQ(darkOnes, 1);
}

}  // namespace ZOR
