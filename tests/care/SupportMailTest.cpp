#include <gtest/gtest.h>

#include "appearance/ZORListViewController.h"
#include "engine/assets/Assets.h"
#include "engine/core/Clock.h"
#include "engine/core/Encoding.h"
#include "engine/device/Device.h"
#include "foundation/ZORPlatformStrings.h"
#include "gamelogic/ZORStatistics.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowServiceDataCenter.h"
#include "quarrow/QuarrowUIManager.h"

namespace ZOR {
namespace {

class SupportMailTest : public testing::Test {
 protected:
  static engine::Ref<engine::SceneObject> SupportRow() {
    for (const auto& row : QuarrowUIManager::gameInstance()->settingsMenu->GetAllListViewEntriesForID("Support")) {
      if (row->object()->isActiveInTree()) return row->object();
    }
    return nullptr;
  }
  void OpenSettings() {
    game.Tap("Settings");
    game.Run(0.6);
  }
  static std::string ValueOf(const std::string& title) {
    return QuarrowServiceDataCenter().RetrieveHelpshiftData()[title];
  }

  TableGame game{"AH 2H 3H 4H -- 6C 5S AS 2S 5D 3C 3D 6H -- AD 5C -- 4S 5H 2C 6D AC 4D 6S 2D -- 4C 3S",
                 {.width = 1080, .height = 2400}};
};

TEST_F(SupportMailTest, SaysWhatSupportHasToKnow) {
  OpenSettings();
  ASSERT_TRUE(SupportRow());
  game.Tap(SupportRow());
  game.Run(0.5);
  ASSERT_EQ(engine::Device::openedLinks().size(), 1u);
  const std::string link = engine::Device::openedLinks().front();
  const std::string start = "mailto:help@kestrine.example?subject=Quarrow%20Solitaire%20Support&body=";
  ASSERT_EQ(link.substr(0, start.size()), start);
  EXPECT_EQ(link.find_first_of(" \n&", start.size()), std::string::npos);
  EXPECT_EQ(engine::PercentDecode(link.substr(start.size())), R"(
)");
}

TEST_F(SupportMailTest, IsOfferedOnlyWhereSomebodyAnswers) {
  engine::Assets::Load<ZORPlatformStrings>("settings/SupportAddress")->values[0].productionValue.clear();
  OpenSettings();
  EXPECT_FALSE(SupportRow());
}

TEST_F(SupportMailTest, TagsTellNewAndFrequentPlayers) {
  const auto app = QuarrowGameManager::AsGM();
  const engine::DateTime start = app->freshInstallDateTime();
  const auto tagsAfter = [&](double days) {
    engine::Clock::Hold(start.AddDays(days));
    return ValueOf("tags");
  };
  EXPECT_EQ(tagsAfter(7.0), "android,new user");
  EXPECT_EQ(tagsAfter(7.001), "android");

  const auto statistics = app->gameLogic->statisticsBase();
  const auto playUntil = [&](int32_t games) {
    while (statistics->GetNumGamesEverStarted() < games) {
      statistics->UpdateGameStartedStatistics(app->gameLogic->currDeal(), false);
    }
  };
  playUntil(499);
  EXPECT_EQ(ValueOf("tags"), "android");
  playUntil(500);
  EXPECT_EQ(ValueOf("tags"), "android,high frequency user");
}

TEST_F(SupportMailTest, SilenceCountsMoreThanReducedSounds) {
  QuarrowUserSettings& settings = QuarrowGameManager::AsGM()->gameSettings();
  settings.isReducedAudioEnabled = true;
  EXPECT_EQ(ValueOf("Sounds"), "Reduced");
  settings.isAudioEnabled = false;
  EXPECT_EQ(ValueOf("Sounds"), "Off");
}

}  // namespace
}  // namespace ZOR
