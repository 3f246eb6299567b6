#include <sys/time.h>

#include <csignal>
#include <cstdlib>
#include <string>

#include "app/ZORUserSettings.h"
#include "appearance/customize/ZORCustomizePickerController.h"
#include "cards/ZORCustomBackgroundDefinition.h"
#include "cards/ZORImagePickerHandler.h"
#include "cards/playfield/ZORBackgroundDefinition.h"
#include "engine/render/Texture.h"
#include "harness/KilledGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowUIManager.h"

namespace ZOR {
namespace {

constexpr const char* MOMENT_VARIABLE = "MICROSECONDS_UNTIL_THE_GAME_IS_KILLED";
constexpr const char* FRAME_VARIABLE = "FRAME_IN_WHICH_THE_GAME_IS_KILLED";
constexpr const char* kDeal = "AS 2S 3S 4S -- 6H 5D AH 2H 5S 3H -- 4D 6S AC 2C 3C 4C 5C 6C -- AD 2D 3D 5H 4H -- 6D";

bool IsDark() {
  return QuarrowGameManager::AsGM()->baseSettings().isDarkModeEnabled;
}

}  // namespace

class LooksAfterKillTest : public KilledGame {};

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

TEST_F(LooksAfterKillTest, AreEitherAllDarkOrAllLight) {
  int32_t darkOnes = 0;
  for (const int frame : {0, 20, 60}) {
    TakeOverFrom("--gtest_filter=LooksAfterKillTest.GoesDarkAndIsKilled", FRAME_VARIABLE, frame);
    TableGame game(kDeal);
    EXPECT_EQ(IsDark(), game.logic()->looks() == game.looks().GetDarkModeLooks()) << frame;
    EXPECT_EQ(game.logic()->lastSavedLooks().background->name, "Felt") << frame;
    darkOnes += IsDark();
  }
  EXPECT_EQ(darkOnes, 1);
}

TEST_F(LooksAfterKillTest, ReplacesAPhotoAndIsKilled) {
  const char* moment = std::getenv(MOMENT_VARIABLE);
  if (!moment) GTEST_SKIP() << "The next test runs this one in a process of its own.";
  TableGame game(kDeal);
  const auto photo = engine::Texture::Create(400, 300);
  photo->Fill(engine::Color(0.3f, 0.6f, 0.9f));
  const auto save = [&] {
    const auto fit = ZORImagePickerHandler::GetBestFitCropTransformation({300, 400}, {400, 300});
    bool isSaved = false;
    ZORImagePickerHandler::CropAndSaveCustomBackground(photo, fit, fit,
                                                       engine::Callback<bool>([&](bool isDone) { isSaved = isDone; }));
    return game.RunUntil([&] { return isSaved; });
  };
  ASSERT_TRUE(save());
  std::signal(SIGALRM, SIG_DFL);
  const itimerval kill{.it_interval = {}, .it_value = {.tv_sec = 0, .tv_usec = std::atoi(moment)}};
  setitimer(ITIMER_REAL, &kill, nullptr);
  while (save()) {
  }
}

TEST_F(LooksAfterKillTest, PhotoFilesAreComplete) {
  using Definition = ZORCustomBackgroundDefinition;
  for (const int moment : {30'000, 170'000, 410'000}) {
    TakeOverFrom("--gtest_filter=LooksAfterKillTest.ReplacesAPhotoAndIsKilled", MOMENT_VARIABLE, moment);
    for (const std::string& path : {Definition::GetLandscapeName(), Definition::GetLandscapeThumbnailName(),
                                    Definition::GetPortraitName(), Definition::GetPortraitThumbnailName()}) {
      std::string bytes;
      ASSERT_TRUE(engine::ReadFile(path, bytes)) << path;
      EXPECT_TRUE(bytes.starts_with("\xFF\xD8") && bytes.ends_with("\xFF\xD9")) << path << " isn't a whole JPEG file";
    }
  }
}

}  // namespace ZOR
