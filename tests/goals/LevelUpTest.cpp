#include <filesystem>
#include <map>

#include "cards/ZORDealDescription.h"
#include "engine/device/Input.h"
#include "engine/device/Phone.h"
#include "engine/render/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Label.h"
#include "goals/progression/ZORPlayerProfile.h"
#include "goals/progression/ZORProgressionManager.h"
#include "harness/FreshGame.h"
#include "harness/ScreenGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowGameManager.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/game/progression/ZORProgressionController.h"
#include "ui/game/progression/ZORTitleScrollList.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

class WonGame : public AlmostWonGame {
 public:
  explicit WonGame(uint32_t experience) { BeginAt(experience); }
  static bool HasResults() { return ZAVUIManager::instance()->IsResultsUIShowing(); }
  void WinToDialog() {
    Win();
    EXPECT_TRUE(RunUntil([] { return ZAVUIManager::instance()->IsLevelUpViewShowing(); }, 8.0));
    Run(0.8);
  }
};

// What a player sees of experience, levels and titles, in the real game.
class LevelUp : public FreshGame {
 protected:
  static engine::Ref<ZORProgressionManager> progression() { return ZORProgressionManager::instance(); }
  static engine::Ref<ZORProgressionController> bar() { return ZAVUIManager::instance()->progressionBarController; }
  static std::string TextOf(const std::string& name) {
    const auto object = Game::Find(name);
    const auto label = object ? object->GetComponent<engine::Label>() : nullptr;
    return label ? label->text() : "";
  }
  static bool IsDialogOpen() { return ZAVUIManager::instance()->IsLevelUpViewShowing(); }
};

TEST_F(LevelUp, AWinFillsTheBarAndReachesLevelTwo) {
  WonGame game(100);
  EXPECT_FALSE(bar()->visible());
  game.Win();
  game.Run(0.5);
  EXPECT_TRUE(bar()->visible());
  EXPECT_EQ(TextOf("Level"), "Level 1");
  EXPECT_EQ(TextOf("XP"), "100 / 300 XP");
  for (int i = 0; i < 4; ++i) {
    game.Run(0.1);
    game.SavePicture("levels-flight" + std::to_string(i));
  }
  // The bar is full before the banner leaves.
  game.Run(2.4);
  game.SavePicture("levels-filled");
  EXPECT_EQ(TextOf("Level"), "Level 2");
  EXPECT_EQ(TextOf("XP"), "50 / 450 XP");
  EXPECT_FALSE(bar()->currentlyDisplayedElement()->isAnimating());

  ASSERT_TRUE(game.RunUntil(IsDialogOpen, 6.0));
  game.Run(1.0);
  game.SavePicture("levels-dialog");
  EXPECT_TRUE(bar()->visible());
  EXPECT_EQ(TextOf("Title"), progression()->GetPlayerTitleWithLevel(false));
  EXPECT_EQ(progression()->GetSelectedTitleID(), 1);
  game.Tap("Done");
  ASSERT_TRUE(game.RunUntil([&] { return game.HasResults(); }, 2.0));
  game.Run(0.5);
  EXPECT_FALSE(bar()->visible());
  EXPECT_FALSE(Game::Find("TitleButton"));
}

// The moments lie between the banner of the win and the dialog for the new level.
TEST_F(LevelUp, ATapAtAnyMomentLeadsToTheDialogWithItsBar) {
  for (const double moment : {0.1, 0.7, 2.5, 3.6, 4.4}) {
    SCOPED_TRACE(moment);
    std::filesystem::remove_all(root);  // with the saved game, the fourth win would reach a goal
    Restart();
    WonGame game(100);
    game.Win();
    game.Run(moment);
    for (int taps = 0; taps < 3 && !IsDialogOpen(); ++taps) game.Tap({540, 300});
    ASSERT_TRUE(game.RunUntil(IsDialogOpen, 1.0));
    game.Run(0.6);
    EXPECT_TRUE(bar()->visible());
    EXPECT_EQ(TextOf("Level"), "Level 2");
    EXPECT_EQ(progression()->GetSelectedTitleID(), 1);
    EXPECT_FALSE(progression()->PeekProgressionDeltaQueue());
  }
}

TEST_F(LevelUp, ATitleWithTwoWordingsAsksOnceForOne) {
  WonGame game(2800);  // 200 points before level 6
  game.WinToDialog();
  game.Tap("TitleButton");
  game.Run(0.5);
  EXPECT_TRUE(bar()->IsTitlePopupVisible());
  game.PressKey(engine::Key::Escape);
  game.Run(0.5);
  EXPECT_FALSE(bar()->IsTitlePopupVisible());
  ASSERT_TRUE(IsDialogOpen()) << "the list of titles lies above it";
  game.Tap("Done");
  game.Run(0.6);
  game.SavePicture("levels-wording");
  EXPECT_FALSE(game.HasResults());
  game.Tap("Female");
  ASSERT_TRUE(game.RunUntil([&] { return game.HasResults(); }, 2.0));
  EXPECT_EQ(progression()->GetTitleGenderSelected(), ZORGender::Female);
  EXPECT_EQ(progression()->GetPlayerTitleWithLevel(false), "Countess to Six");
}

TEST_F(LevelUp, OlderTitlesCanBeWornAgainAndStayAfterARestart) {
  {
    WonGame game(3050);  // level 6
    ZAVUIManager::instance()->ShowPlayMenu();
    game.Run(0.6);
    game.SavePicture("levels-menu");
    game.Tap("TitleButton");
    game.Run(0.4);
    game.SavePicture("levels-titles");
    ASSERT_TRUE(bar()->IsTitlePopupVisible());
    // The device is turned with the list open.
    game.Resize({.width = 1920, .height = 1080});
    game.Run(0.3);
    game.SavePicture("levels-titles-lying");
    EXPECT_TRUE(bar()->IsTitlePopupVisible());
    game.Resize({.width = 1080, .height = 1920});
    game.Run(0.4);
    for (const auto& cell : engine::Scenes::FindComponents<ZORTitleScrollListCell>(engine::Among::Active)) {
      if (cell->dataIndex() == 2) game.Tap(cell->object());
    }
    EXPECT_EQ(progression()->GetSelectedTitleID(), 2);
    EXPECT_EQ(TextOf("Title"), "Three’s a Row");
    game.Tap("Darkening");
    game.Run(0.4);
    EXPECT_FALSE(bar()->IsTitlePopupVisible());
    QuarrowGameManager::AsGM()->SavePreferences({.force = true});
  }
  Game game("scenes/Main");
  ASSERT_TRUE(game.RunUntil([] { return QuarrowGameManager::AsGM()->isInitialized(); }));
  EXPECT_EQ(progression()->GetPlayerLevel(), 6u);
  EXPECT_EQ(progression()->GetSelectedTitleID(), 2);
}

TEST_F(LevelUp, EveryFiftiethLevelIsCelebratedMore) {
  for (const auto& [level, isSignificant] : {std::pair(49u, false), {50u, true}, {51u, false}}) {
    WonGame game(0);
    progression()->AddExpToPlayer(progression()->GetTotalExperiencePointsNeededForLevel(level) - 100, false, true);
    game.WinToDialog();
    if (isSignificant) game.SavePicture("levels-fifty");
    EXPECT_EQ(static_cast<bool>(Game::Find("Celebration")), isSignificant) << level;
  }
}

// The title after the last one is the first again, with a numeral.
TEST_F(LevelUp, OneWinMayBringSeveralLevelsAndTitlesBeginAnew) {
  WonGame game(0);
  progression()->levelData->expEarnedOnGameWon = 3350;
  game.WinToDialog();
  EXPECT_EQ(TextOf("Reward"), "Your new title:\n“Countess to Six” or “Count to Six”");
  EXPECT_EQ(TextOf("Level"), "Level 6");
  EXPECT_EQ(progression()->GetSelectedTitleID(), 5);

  const uint32_t experience = progression()->GetTotalExperiencePointsNeededForLevel(936);
  progression()->AddExpToPlayer(experience - progression()->GetTotalPlayerExp(), false, true);
  EXPECT_EQ(progression()->GetPlayerTitleWithLevel(false), "Found an Ace II");
}

TEST_F(LevelUp, ATurnOfTheDeviceLeadsToTheDialog) {
  for (const double moment : {0.3, 1.2, 3.6}) {
    SCOPED_TRACE(moment);
    WonGame game(100);
    game.Win();
    game.Run(moment);
    game.Resize({.width = 1920, .height = 1080});
    ASSERT_TRUE(game.RunUntil(IsDialogOpen, 1.0));
    game.Run(0.8);
    EXPECT_EQ(TextOf("XP"), "50 / 450 XP");
    EXPECT_EQ(ScreenGame::Flaws(), "");
  }
}

TEST_F(LevelUp, NothingIsLostWhenTheGameEndsDuringTheCelebration) {
  {
    WonGame game(100);
    game.Win();
    game.Run(1.2);
  }
  Game game("scenes/Main");
  ASSERT_TRUE(game.RunUntil([] { return QuarrowGameManager::AsGM()->isInitialized(); }));
  EXPECT_EQ(progression()->GetPlayerLevel(), 2u);
  EXPECT_EQ(progression()->GetSelectedTitleID(), 1);
}

// Each case has the dates of an event, and the title of the message that must appear when the game starts on 4 June.
TEST_F(LevelUp, EachStageOfAnEventIsAnnouncedOnce) {
  {
    WonGame player(0);
    player.logic()->DealGameForDealDescription({ZORDealBaseType::Random, ""});  // ends the tutorial
    player.Run(3.0);
    QuarrowGameManager::AsGM()->SavePreferences({.force = true});
  }
  struct {
    const char *start, *end, *title;
  } const starts[] = {
      {"6/6/2025", "6/8/2025", ""}, {"6/5/2025", "6/8/2025", "XP days ahead"}, {"6/4/2025", "6/8/2025", "XP days"},
      {"6/3/2025", "6/8/2025", ""}, {"6/1/2025", "6/4/2025", "Last XP day"},   {"6/1/2025", "6/3/2025", ""},
  };
  for (const auto& expected : starts) {
    SCOPED_TRACE(expected.start);
    const std::map<std::string, std::string> parameters = {
        {"PE_EventID", "june"},        {"PE_StartDate", expected.start},
        {"PE_EndDate", expected.end},  {"PE_TitlePrior", "XP days ahead"},
        {"PE_TitleDuring", "XP days"}, {"PE_TitleEnding", "Last XP day"}};
    Game game("scenes/Start", {}, [&parameters] {
      engine::Phone::Answer("com.kestrine.advertising.EngineAdControl", "getAdparamString",
                            [parameters](const engine::JavaCall& call) {
                              const auto found = parameters.find(call.Argument<std::string>(0));
                              return found == parameters.end() ? call.Argument<std::string>(1) : found->second;
                            });
    });
    ASSERT_TRUE(game.RunUntil([] { return !engine::Scenes::FindObject("Loading Screen"); }, 30.0));
    game.Run(0.6);
    const auto box = ZAVUIManager::instance()->GetTopmostUI().As<ZORMessageBoxController>();
    EXPECT_EQ(box ? TextOf("Title") : "", expected.title);
    EXPECT_EQ(ScreenGame::Flaws(), "");
    game.SavePicture(std::string("levels-event ") + expected.title);
    QuarrowGameManager::AsGM()->SavePreferences({.force = true});
  }
}

}  // namespace
}  // namespace ZOR
