#include "playthrough/AlbumTest.h"

#include "app/ZORLoadingScreenController.h"
#include "appearance/customize/ZORCustomizeItem.h"
#include "appearance/customize/ZORCustomizePickerController.h"
#include "cards/ZORImagePickerHandler.h"
#include "care/ZORLegalMenus.h"
#include "daily/AlmostWonChallenge.h"
#include "daily/ZORDailyChallengesManager.h"
#include "daily/challenges/ZORDailyChallengesController.h"
#include "daily/leaderboards/ZORLocalLeaderboardsManager.h"
#include "daily/streak/ZORDailyStreakHubController.h"
#include "daily/streak/ZORDailyStreakManager.h"
#include "daily/streak/ZORDailyStreakPromptController.h"
#include "engine/core/Clock.h"
#include "engine/render/Texture.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Label.h"
#include "events/core/ZOREventsHubManager.h"
#include "foundation/ZORDateTime.h"
#include "gamelogic/ZORGameWonResult.h"
#include "goals/ZORGoal.h"
#include "goals/ZORGoalsManager.h"
#include "goals/screens/ZORGoalsController.h"
#include "quarrow/QuarrowMoveFinder.h"
#include "quarrow/QuarrowTableauCardStack.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/game/header/ZORHeaderFTUEOverlayController.h"
#include "ui/game/header/ZORHintsBannerController.h"
#include "ui/game/toolbar/ZORToolbarController.h"

namespace ZOR {
namespace {

using engine::DateTime;
using engine::Screen;

TEST_F(AlbumTest, DISABLED_FirstSteps) {
  Open<Game>("scenes/Start", screen);
  game->RunUntil([] { return ZORLoadingScreenController::isLoadingScreenVisible(); }, 1.0);
  LookAfter(0.05, "the game starts");
  ASSERT_TRUE(game->RunUntil([] { return QuarrowUIManager::gameInstance() && Ui().IsTutorialViewShowing(); }, 20.0));
  LookAfter(1.0, "how to play, first page");
  Show("how to play, second page", [&] { game->Tap("Next"); });
  Show("how to play, last page", [&] { game->Tap("Next"); });
  game->Tap("Close");
  const auto logic = QuarrowGameManager::AsGM()->gameLogic;
  std::set<std::string> read;
  for (int deal = 1; deal <= 3; ++deal) {
    ASSERT_TRUE(game->RunUntil([&] { return logic->CanCardsBeTouchedRightNow() && !Ui().IsViewDisplayed(); }, 20.0));
    for (int move = 0; move < 60 && logic->IsGameInProgress() && !logic->HasGameBeenWon(); ++move) {
      const auto isHintThere = [] { return Ui().hintBanner->object()->isActiveInTree(); };
      game->RunUntil(isHintThere, read.size() < 5 ? 9.0 : 1.0);
      Pass(0.6);
      const std::string hint = isHintThere() ? Ui().hintBanner->GetComponentInChildren<engine::Label>()->text() : "";
      if (!hint.empty() && read.insert(hint).second) Look(engine::Format("lesson {0}, move {1}", deal, move + 1));
      const QuarrowUsefulMoves moves = GetUsefulMovesList(logic->GetBoard());
      if (moves.empty()) {
        game->Tap("Shuffle");
      } else {
        const int cell = moves[0].from;
        game->Tap(logic->GetTableau(QuarrowBoard::Row(cell), QuarrowBoard::Column(cell))->object());
      }
      Pass(0.5);
    }
    LookAfter(1.2, engine::Format("lesson {0}, won", deal));
    Pass(3.0);
    game->Tap(glm::vec2(Screen::size()) * 0.2f);
    Pass(2.0);
  }
  LookAfter(1.0, "after the lessons");
}

// --- The first day ---

TEST_F(AlbumTest, DISABLED_FirstWins) {
  auto& table = Open<TableGame>(AlmostWonGame::DEAL, screen, TableGame::Type::Random);
  for (int win = 1; win <= 4; ++win) {
    if (win > 1) table.Deal(AlmostWonGame::DEAL, TableGame::Type::Random);
    game->Tap(table.Card("6D")->object());
    if (win == 1) {
      LookAfter(1.8, "first win");
      LookAfter(2.0, "the cards celebrate");
    }
    if (win == 2) {  // no new screens follow the second win
      Pass(12.0);
      Leave();
    } else {
      LookAtAllThatFollows(engine::Format("win {0}", win));
    }
  }
}

// --- Menus ---

struct Page {
  const char* name;
  void (*open)();
};

engine::Ref<ZORCustomizePickerController> PickLook(ZORCustomizationType type) {
  return Ui().ShowThemesPickerMenu(ZORCustomizationPage::BasicCustomization, type);
}

void PointAt(ZORHeaderFTUEOverlayElements::OverlayType type, LocKey::ZOR text) {
  const auto overlay =
      Ui().InstantiateMultiLayoutUI<ZORHeaderFTUEOverlayController>(Ui().prefabDefs().ftueHeaderOverlayPath);
  overlay->SetText(ZORLocalization::GetTranslatedValue(text));
  Ui().ShowView(overlay);
  overlay->EnableSpecificOverlay(type);
}

constexpr Page MENUS[] = {
    {"play menu", [] { Ui().ShowPlayMenu(); }},
    {"settings", [] { Ui().ShowSettingsMenu(); }},
    {"legal", [] { ZORLegalMenus::ShowLegalSettings(); }},
    {"statistics", [] { Ui().ShowStatisticsMenu(); }},
    {"leaderboards", [] { Ui().ShowLocalLeaderboardsSettings(); }},
    {"best games", [] { Ui().ShowLocalLeaderboard(0); }},
    {"backgrounds", [] { PickLook(ZORCustomizationType::Backgrounds); }},
    {"card faces", [] { PickLook(ZORCustomizationType::CardFace); }},
    {"card backs", [] { PickLook(ZORCustomizationType::CardBack); }},
    {"dark mode", [] { Ui().AttemptToEnableDarkMode(nullptr, nullptr); }},
    {"badge collection", [] { ZOREventsHubManager::instance()->ShowEventsRewardCollection(); }},
    {"celebrations",
     [] { Ui().ShowAnimationCollectionMenu(ZORStringBackedAsset("Resources/screens/winning/Collection")); }},
    {"a new celebration", [] { Ui().ShowWinAnimationCollectionPopup("Heart"); }},
    {"numbered deals", [] { Ui().ShowNumberedDealMenu(); }},
    {"give up", [] { Ui().ShowEndDealMessageBox(); }},
    {"new features", [] { Ui().ShowNewFeaturesPopup(); }},
    {"more games", [] { QuarrowGameManager::AsGM()->ShowMoreGamesPopup(); }},
    {"a new level", [] { Ui().ShowLevelUpDialog(5, "", nullptr); }},
    {"wording of titles", [] { Ui().ShowGenderPickerDialog(nullptr); }},
    {"the header's tutorial",
     [] { PointAt(ZORHeaderFTUEOverlayElements::OverlayType::Settings, LocKey::ZOR::UI_FTUE_OVERLAY_SETTINGS); }},
};

TEST_F(AlbumTest, DISABLED_Menus) {
  auto& table = Open<AlmostWonGame>(AlmostWonGame::Type::Random, screen);
  for (int32_t i = 0; i < 12; ++i) {
    ZORLocalLeaderboardsManager::instance()->UpdateLeaderboardsForGameWonResult(
        0, ZORGameWonResult({.score = 104'500 - i * 3'120, .time = 90, .moves = 50}));
    engine::Clock::Wait(24 * 3600.0);
  }
  table.Win();
  game->RunUntil([] { return Ui().IsResultsUIShowing(); }, 40.0);
  Leave();
  table.Deal("AS 2S 3S 4S -- 6H 5D AH 2H 5S 3H -- 4D 6S AC 2C 3C 4C 5C 6C -- AD 2D 3D 5H 4H -- 6D",
             TableGame::Type::Random);
  LookAfter(1.0, "table");
  Show(
      "a hint", [&] { game->Tap("Hint"); }, 0.6);
  Pass(8.0);
  table.Deal("AS 3S 2S 4S 5S 6S -- AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C 6C -- AD 2D 3D 4D 5D 6D --",
             TableGame::Type::Random);
  Show(
      "no moves left", [&] { game->Tap("Hint"); }, 1.5);
  Show(
      "cards are shuffled", [&] { game->Tap("Shuffle"); }, 0.5);
  Pass(3.0);
  for (const Page& page : MENUS) ShowAll(page.name, page.open);
  Try("titles", [&] {
    Ui().ShowPlayMenu();
    Pass(0.8);
    game->Tap("TitleButton");
    Pass(0.6);
    Look("titles");
  });
  Leave();
  Try("preview", [&] {
    const auto picker = PickLook(ZORCustomizationType::CardBack);
    Pass(1.0);
    game->Tap(picker->currentlyDisplayedElement()->items()[2]->object());
    Pass(1.0);
    Look("preview of a card back");
  });
  Leave();
  const ZORImagePickerResults photo{"", "", engine::Texture::Create(400, 300)};
  photo.previewTexture->Fill(engine::Color(0.5f, 0.7f, 0.8f));
  ShowAlone("a photo as table", [&] { Ui().ShowCustomBackgroundImagePreview(photo, nullptr); });
  ShowAlone("a photo as card back", [&] { Ui().ShowCustomCardBackImagePreview(photo, nullptr); });
}

// --- Every day ---

TEST_F(AlbumTest, DISABLED_Goals) {
  auto& table = Open<AlmostWonGame>(AlmostWonGame::Type::Random, screen);
  ZORGoalsManager& goals = *ZORGoalsManager::instance();
  game->Tap(Ui().toolBar->currentlyDisplayedElement()->GetToolbarButton(ZORToolbarButtons::Goals)->object());
  LookAfter(2.0, "goals explained");
  Show("goals explained, second page", [&] { game->Tap("Next"); });
  Show(
      "goals", [&] { game->PressKey(engine::Key::Escape); }, 1.5);
  Leave();
  for (int32_t slot = 0; slot < 4; ++slot) {
    goals.GetActiveGoalAtIndex(slot)->currentGoalState(ZORGoal::GoalState::Achieved);
  }
  table.Win();
  game->RunUntil([] { return Ui().IsShowingUI<ZORGoalsController>(); }, 20.0);
  LookAfter(2.0, "a goal is reached");
  LookAfter(14.0, "all goals are reached");
}

void WinDays(const ZORDailyChallengesManager& challenges, int32_t month, int32_t from, int32_t to) {
  constexpr ZORDailyChallengeStatus KINDS[] = {
      ZORDailyChallengeStatus::CompletedOnTime, ZORDailyChallengeStatus::CompletedOnTimePerfect,
      ZORDailyChallengeStatus::Attempted, ZORDailyChallengeStatus::CompletedLate};
  for (int32_t day = from; day <= to; ++day) {
    challenges.archives()->SetDataForDay({2025, month, day}, KINDS[day % 4], 0, 60, 40);
  }
}

TEST_F(AlbumTest, DISABLED_DailyChallenges) {
  auto& table = Open<AlmostWonChallenge>(DateTime(2025, 6, 4), screen);
  const ZORDailyChallengesManager& challenges = *ZORDailyChallengesManager::instance();
  LookAfter(1.0, "daily challenge");
  ShowAlone("daily challenges explained", [] { Ui().ShowDailyChallengeFTUE(false); });
  ShowAlone("trophies explained", [] { Ui().ShowDailyChallengeFTUE(true); });
  WinDays(challenges, 5, 1, 31);
  WinDays(challenges, 6, 1, 3);
  const auto calendar = [] { return Ui().GetShowingUI<ZORDailyChallengesController>(); };
  Ui().ShowDailyChallengesUI();
  Pass(1.0);
  game->PressKey(engine::Key::Escape);  // closes the introduction
  LookAfter(1.0, "daily calendar");
  Show("a day ahead", [&] { calendar()->SelectDay({2025, 6, 9}); });
  Show("last month", [&] { calendar()->SelectMonth({2025, 5, 1}); });
  Leave();
  ShowAll("trophy room", [] { Ui().ShowTrophyRoom(); });
  challenges.archives()->ClearAllData();
  for (int32_t day = 5; day <= 13; ++day) {
    challenges.archives()->SetDataForDay({2025, 6, day}, ZORDailyChallengeStatus::CompletedOnTime, 0, 60, 40);
  }
  table.Win();
  game->RunUntil([] { return static_cast<bool>(Game::Find("WonCalendar")); }, 20.0);
  LookAfter(1.5, "a crown is won");
  game->RunUntil([] { return Game::Find("Trophy") && Game::Find("Words"); }, 10.0);
  LookAfter(2.0, "a trophy is won");
  game->RunUntil([] { return Ui().IsResultsUIShowing(); }, 20.0);
  LookAfter(1.3, "results of a daily challenge");
}

TEST_F(AlbumTest, DISABLED_Streak) {
  auto& table = Open<AlmostWonGame>(AlmostWonGame::Type::Random, screen);
  ZORDailyStreakManager& streak = *ZORDailyStreakManager::instance();
  streak.shouldShowDailyStreakNewFeaturePopup = true;
  ShowAlone("streak, news", [] { Ui().AttemptToShowDailyStreakNewFeaturePrompt(); });
  streak.ResetPlayerAccountData();
  streak.SetLastSeenWinAnimationsDay(DateTime());
  for (int32_t day = 2; day >= 1; --day) streak.LogDailyWinStreak(ZORDateTime::Now().AddDays(-day), false, false);
  table.Win();
  game->RunUntil([] { return static_cast<bool>(Ui().dailyStreakEndGameScreenController); }, 20.0);
  LookAfter(2.0, "streak grows");
  game->RunUntil([] { return static_cast<bool>(Ui().rewardPromptMessageBox); }, 12.0);
  LookAfter(1.0, "streak freeze");
  Leave();
  ShowAlone("streak", [] { Ui().ShowDailyStreakHub(DailyStreakHubEntryPoint::PlayMenu); });
}

}  // namespace
}  // namespace ZOR
