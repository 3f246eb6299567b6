#include <array>

#include "cards/ZORDealAsset.h"
#include "cards/ZORDealBase.h"
#include "engine/core/Text.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "foundation/ZORDictionaryStorage.h"
#include "gamelogic/ZORHintManager.h"
#include "goals/progression/ZORProgressionManager.h"
#include "harness/FreshGame.h"
#include "harness/ScreenGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowScore.h"
#include "quarrow/QuarrowStatistics.h"
#include "quarrow/QuarrowTableauCardStack.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/audio/ZORAudioManager.h"
#include "ui/framework/lists/ZORListViewController.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {
namespace {

using List = engine::Ref<ZORListViewController>;

constexpr const char* kDeal = "AH 2H 3H 4H -- 6C 5S AS 2S 5D 3C 3D 6H -- AD 5C -- 4S 5H 2C 6D AC 4D 6S 2D -- 4C 3S";
// Two taps win this deal.
constexpr const char* kNearlyWon =
    "AH 2H 3H 4H 5H 6H -- AS 2S 3S 4S 5S 6S -- AD 2D 3D 4D 5D 6D -- AC 2C 3C 4C -- 5C 6C";
constexpr engine::Screen::Device kTall{.width = 1080, .height = 2800};  // shows all settings at once

class Player : public TableGame {
 public:
  explicit Player(const engine::Screen::Device& screen = kTall) : TableGame(kDeal, screen) {}

  static QuarrowUserSettings& settings() { return QuarrowGameManager::AsGM()->gameSettings(); }
  static engine::Ref<QuarrowUIManager> ui() { return QuarrowUIManager::gameInstance(); }

  glm::vec2 PlaceOf(const char* name) const {
    return Game::PlaceOf(engine::Scenes::FindObject(name, engine::Among::Active));
  }
  void TapObject(const char* name) {
    ASSERT_TRUE(engine::Scenes::FindObject(name, engine::Among::Active)) << name;
    Tap(PlaceOf(name));
    Run(0.6);
  }
  void TapRow(List list, const std::string& id) {
    for (const auto& row : list->GetAllListViewEntriesForID(id)) {
      if (row->object()->isActiveInTree()) Tap(row->object());
    }
    Run(0.6);
  }

  void DealNearlyWon(bool isHardMode) {
    const std::string order = engine::ReplaceAll(kNearlyWon, "--", "7S");
    const auto deal = QuarrowDeal::CreateTutorialDeal(ZORDealAsset::GetEncodedStringForDeal(order), {});
    deal->SetType(ZORDealBase::Type::Random);
    deal->hardModeEnabled(isHardMode);
    logic()->DealGame(deal, false);
    Step();
    EXPECT_TRUE(RunUntil([this] { return logic()->gameState() == ZORGameLogic::State::Normal; }));
    Run(0.5);
    ui()->DismissAllViewsImmediately();  // closes the views of the last deal
    Run(0.5);
  }
  void Play(const char* card) {
    Tap(Card(card)->object());
    Run(1.0);
  }
};

// --- Settings ---

class SettingsTest : public FreshGame {};

// A tap changes each setting, and the change survives a restart. Settings are on at first, unless `atFirst` is false.
TEST_F(SettingsTest, EachTakesEffectAtOnceAndOutlivesARestart) {
  struct Setting {
    const char* row;
    bool (*isOn)(Player& player);
    bool atFirst = true;
  };
  static constexpr Setting kSettings[] = {
      {"Sounds", [](Player&) { return ZORAudioManager::isAudioEnabled(); }},
      {"AutoHints",
       [](Player& player) {
         return player.RunUntil([&] { return player.logic()->hintManagerBase()->ShowingHints(); }, 60.0);
       }},
      {"GapGuides",
       [](Player& player) {
         return player.logic()->GetTableau(0, 4)->gapImage()->meshComponents().renderer->enabled();
       }},
      {"HardMode", [](Player&) { return QuarrowDeal::CreateRandomDeal()->hardModeEnabled(); }, false},
      {"OutOfMovesDetection", [](Player& player) { return player.settings().outOfMovesDetectionEnabled; }},
      {"FewerAnimations", [](Player& player) { return player.settings().isReducedAnimationsEnabled; }, false},
      {"RightHanded", [](Player& player) { return player.PlaceOf("Play").x < player.PlaceOf("Undo").x; }},
      {"ShowWinPercentages", [](Player& player) { return player.settings().showWinPercentages; }},
      {"Information", [](Player& player) { return !player.settings().informationHeaderCollapsed; }},
  };
  for (const bool isFirstRun : {true, false}) {
    Player player;
    for (const Setting& setting : kSettings) {
      EXPECT_EQ(setting.isOn(player), setting.atFirst == isFirstRun) << setting.row;
      if (!isFirstRun) continue;
      player.TapObject("Settings");
      player.TapRow(player.ui()->settingsMenu, setting.row);
      if (setting.row == std::string("HardMode")) player.TapObject("Button1");
      player.TapObject("Done");
      EXPECT_FALSE(player.ui()->IsViewDisplayed()) << setting.row;
      EXPECT_EQ(setting.isOn(player), !setting.atFirst) << setting.row;
    }
  }
}

TEST_F(SettingsTest, HintsAreGoneOnceAnotherDeviceHasSwitchedThemOff) {
  Player player;
  const auto hints = player.logic()->hintManagerBase();
  EXPECT_TRUE(player.RunUntil([&] { return hints->ShowingHints(); }, 60.0));
  ZORDictionaryStorage before;
  QuarrowGameManager::AsGM()->SaveMyData(before);
  ZORDictionaryStorage news = before;
  news.SetBool("autoHintsEnabled", false);
  QuarrowGameManager::AsGM()->MergeNewDataFromCloud(news, &before);
  EXPECT_FALSE(hints->ShowingHints());
}

TEST_F(SettingsTest, ASwitchInViewFollowsAnotherDevice) {
  Player player;
  player.TapObject("Settings");
  ZORDictionaryStorage before;
  QuarrowGameManager::AsGM()->SaveMyData(before);
  ZORDictionaryStorage news = before;
  news.SetBool("fewerAnimations", true);
  QuarrowGameManager::AsGM()->MergeNewDataFromCloud(news, &before);
  player.Run(0.5);  // until the switch shows the change
  player.TapRow(player.ui()->settingsMenu, "FewerAnimations");
  EXPECT_FALSE(player.settings().isReducedAnimationsEnabled);
}

TEST_F(SettingsTest, LooksOutliveARestart) {
  const auto looksOf = [](const Player& player) {
    const auto logic = player.logic();
    return std::array{logic->currentCardFace()->UniqueId(), logic->currentCardBack()->UniqueId(),
                      logic->currentBackground()->UniqueId(), logic->currentCardSpot()->UniqueId()};
  };
  const std::array chosen = {9, 2, 1, 1};
  {
    Player player;
    EXPECT_NE(looksOf(player), chosen);
    player.Look(chosen[0], chosen[1], chosen[2], chosen[3]);
  }
  EXPECT_EQ(looksOf(Player()), chosen);
}

TEST_F(SettingsTest, TheScreenIsTurnedToTheOrientation) {
  const auto isLying = [] { return engine::Screen::width() > engine::Screen::height(); };
  {
    Player player;
    player.TapObject("Settings");
    player.TapObject("Middle");
    EXPECT_TRUE(isLying());
    EXPECT_EQ(ScreenGame::Flaws(), "");
    player.TapObject("Done");
  }
  Player player;
  EXPECT_TRUE(isLying());
  player.TapObject("Settings");
  const glm::vec2 list = glm::vec2(engine::Screen::size()) * 0.5f;
  player.Drag(list, list + glm::vec2(0.0f, 150.0f), 0.5);  // scrolls to the row
  player.Run(1.0);
  player.TapObject("Left");
  EXPECT_FALSE(isLying());
  QuarrowGameManager::AsGM()->ResetPlayerAccountData();
  EXPECT_TRUE(engine::Screen::autorotateToLandscapeLeft()) << "another player has chosen nothing yet";
}

TEST_F(SettingsTest, HardModeWaitsForTheNextDeal) {
  Player player;
  const auto app = QuarrowGameManager::AsGM();
  app->SetHardModeEnabled(true);
  EXPECT_TRUE(player.ui()->IsViewDisplayed());  // a message says that hard mode begins later
  EXPECT_FALSE(player.logic()->currDeal()->hardModeEnabled());
  player.ui()->DismissAllViewsImmediately();
  app->SetHardModeEnabled(false);
  EXPECT_FALSE(player.ui()->IsViewDisplayed());
  player.logic()->LoseGame(false);
  app->SetHardModeEnabled(true);
  EXPECT_FALSE(player.ui()->IsViewDisplayed());
}

// --- Statistics ---

TEST_F(SettingsTest, TheTimeOfAWonDealStopsInTheBackground) {
  Player player;
  player.DealNearlyWon(false);
  player.Play("5C");
  player.Run(2.3);
  player.Play("6C");
  ASSERT_TRUE(player.RunUntil([&] { return !player.logic()->IsGameInProgress(); }));
  const float time = player.logic()->gameplayTime();
  engine::Frame::Pause(true);
  engine::Frame::Pause(false);
  player.Run(0.5);
  EXPECT_EQ(player.logic()->gameplayTime(), time);
}

TEST_F(SettingsTest, StatisticsAgreeWithTheDealsThatWerePlayed) {
  Player player;
  ZORProgressionManager::instance()->AddExpToPlayer(9'000, false, false);  // so that no win brings a new level
  const auto win = [&player](bool isHardMode, double seconds, bool withUndo = false) {
    player.DealNearlyWon(isHardMode);
    player.Play("5C");
    if (withUndo) {
      player.TapObject("Undo");
      player.Play("5C");
    }
    player.Run(seconds);
    player.Play("6C");
    EXPECT_TRUE(player.RunUntil([&] { return !player.logic()->IsGameInProgress(); }));
    EXPECT_TRUE(player.RunUntil([&] { return !player.logic()->IsDoingWinningSequence(); }, 60.0));
    return player.logic()->score()->value();
  };
  const int32_t first = win(false, 20.0), second = win(false, 70.0, true), hard = win(true, 30.0);
  player.DealNearlyWon(false);
  player.Play("5C");
  player.logic()->LoseGame(false);
  player.ui()->ShowSettingsMenu();
  player.Run(0.5);
  player.TapRow(player.ui()->settingsMenu, "Statistics");
  // Returns what a row shows for normal and for hard mode.
  const auto read = [&player](const char* row) {
    std::vector<std::string> values;
    for (const auto& entry : player.ui()->statisticsMenu->GetAllListViewEntriesForID(row)) {
      const auto labels = entry->GetComponents<engine::Label>(engine::Scope::Children, engine::Among::Active);
      if (entry->object()->isActiveInTree()) values.push_back(labels.back()->text());
    }
    return values[0] + ", " + values[1];
  };
  const auto scores = [](int32_t normal, int32_t hard) { return engine::Format("{0:N0}, {1:N0}", normal, hard); };
  const std::pair<const char*, std::string> kExpected[] = {
      {"WonGames", "2 (66.67%), 1 (100.00%)"},
      {"LostGames", "1, 0"},
      {"HighScore", scores(first, hard)},
      {"AverageScore", scores((first + second) / 2, hard)},
      {"CurrentWinningStreak", "0, 1"},
      {"LongestWinningStreak", "2, 1"},
      {"FewestWinningMoves", "2, 2"},
      {"MostWinningMoves", "3, 2"},
      {"AverageWinningMoves", "2, 2"},  // 2.5 in normal mode, shown as a whole number
      {"StatWinsNoUndo", "1, 1"},
      {"StatWinsNoShuffle", "2 (100.00%), 1 (100.00%)"},
      {"StatWinsOneShuffle", "0 (0.00%), 0 (0.00%)"},
      {"ShortestWinningTime", "0:21, 0:32"},
      {"LongestWinningTime", "1:13, 0:32"},
      {"AverageWinningTime", "0:47, 0:32"},
  };
  for (const auto& [row, values] : kExpected) EXPECT_EQ(read(row), values) << row;

  player.TapObject("Reset");
  player.TapObject("Button1");
  EXPECT_EQ(read("WonGames"), "0, 0");
  EXPECT_EQ(read("AverageWinningTime"), "0:00, 0:00");
  EXPECT_EQ(player.logic()->stats()->GetNumGamesEverWon(), 3);
}

// --- How they look ---

// Checks the beginning and the end of a list for flaws.
void Look(Game& game, List list, const std::string& name) {
  const auto scroll = list->currentlyDisplayedElement()->scrollRect();
  for (int page = 0; page < 2; ++page) {
    scroll->verticalNormalizedPosition(page == 0 ? 1.0f : 0.0f);
    game.Run(0.3);
    EXPECT_EQ(ScreenGame::Flaws(), "") << name;
    game.SavePicture(name + (page == 0 ? "" : ", end"));
  }
}

TEST_F(SettingsTest, TheScrollbarShowsThePlaceInTheList) {
  Player player({.width = 720, .height = 1280});
  player.ui()->ShowSettingsMenu();
  player.Run(1.0);
  const auto handle = player.Find("Handle");
  ASSERT_TRUE(handle);
  EXPECT_GT(Game::PlaceOf(handle).y, Game::PlaceOf(handle->transform()->parent()->object()).y) << "at the top";
}

TEST_F(SettingsTest, FollowTheSizeOfTheirWindow) {
  constexpr float kDesk = 192.0f;
  Player player({.width = 520, .height = 900, .dpi = kDesk});
  const auto isDrawnFor = [&player](ZORLayoutDevices device) {
    player.TapObject("Settings");
    const bool isIt = player.ui()->settingsMenu->currentlyDisplayedElement()->layoutType().device == device;
    player.TapObject("Done");
    return isIt;
  };
  EXPECT_TRUE(isDrawnFor(ZORLayoutDevices::Phone));
  player.Resize({.width = 1536, .height = 864, .dpi = kDesk});
  player.Run(0.4);
  EXPECT_TRUE(isDrawnFor(ZORLayoutDevices::Tablet));
}

TEST_F(SettingsTest, BothScreensLookRightEverywhere) {
  for (const engine::Screen::Device& shape : kScreenShapes) {
    Player player(shape);
    const auto ui = player.ui();
    for (const char* language : {"EN", "DE", "JA"}) {
      ZORLocalization::SetLanguage(language, false);
      const std::string name =
          ", " + std::to_string(shape.width) + "x" + std::to_string(shape.height) + ", " + language;
      ui->ShowSettingsMenu();
      player.Run(1.0);
      Look(player, ui->settingsMenu, "settings" + name);
      ui->ShowStatisticsMenu();
      player.Run(1.0);
      Look(player, ui->statisticsMenu, "statistics" + name);
      player.TapObject("Done");
      EXPECT_TRUE(ui->IsViewDisplayed(ui->settingsMenu)) << name;
      player.TapObject("Done");
      EXPECT_FALSE(ui->IsViewDisplayed()) << name;
      ui->settingsMenu->object()->Destroy();
      ui->statisticsMenu->object()->Destroy();
      player.Step();
    }
  }
}

}  // namespace
}  // namespace ZOR
