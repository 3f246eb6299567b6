#include <gtest/gtest.h>

#include "engine/ui/Label.h"
#include "foundation/ZORDictionaryStorage.h"
#include "goals/progression/ZORGameWonExpResult.h"
#include "goals/progression/ZORPlayerProfile.h"
#include "goals/progression/ZORProgressionManager.h"
#include "harness/ScreenGame.h"
#include "harness/StillApp.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/game/header/ZORHeaderController.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"
#include "ui/game/progression/ZORProgressionController.h"
#include "ui/game/progression/ZORTitleScrollList.h"
#include "winning/ZORQuickVictoryAnimationSequence.h"

namespace ZOR {
namespace {

TEST(ProgressionCycle, LevelsShareTheTimeByTheirExperience) {
  const auto expForLevel = [](uint32_t level) { return level * 20 + 20; };  // 100 for level 4, 120 for level 5
  struct {
    uint32_t start, award;
    std::vector<std::pair<uint32_t, float>> cycles;
  } const cases[] = {
      {80, 150, {{20, 0.2667f}, {120, 1.6f}, {10, 0.1333f}}},
      {80, 20, {{20, 2.0f}}},
      {80, 0, {{0, 2.0f}}},
      {80, 10, {{10, 2.0f}}},
  };
  for (const auto& expected : cases) {
    SCOPED_TRACE(expected.award);
    const auto cycles = ZORProgressionCycle::Split(3, expected.start, expected.award, 2.0f, expForLevel);
    ASSERT_EQ(cycles.size(), expected.cycles.size());
    for (size_t i = 0; i < cycles.size(); ++i) {
      EXPECT_EQ(cycles[i].level, 3 + i);
      EXPECT_EQ(cycles[i].expAward, expected.cycles[i].first);
      EXPECT_NEAR(cycles[i].duration, expected.cycles[i].second, 0.001f);
    }
    EXPECT_EQ(cycles.back().ReachesNextLevel(), expected.award == 20);
  }
}

TEST(TitleScrollList, LockedTitlesShowAsDots) {
  EXPECT_EQ(ZORTitleScrollList::ObfuscateLockedTitleName("Four fünfe", U'•'), "•••• •••••");
}

class ProgressionGame : public ScreenGame {
 public:
  explicit ProgressionGame(const engine::Screen::Device& shape = {}, const std::string& language = "EN",
                           uint32_t experience = 17'000 + 640)
      : ScreenGame(shape, language) {
    ZORDictionaryStorage nothing;
    profile->LoadMyData(nothing);
    progression->SetProgressionProfile(profile);
    progression->AddExpToPlayer(experience, false, true);
  }
  engine::Ref<ZORProgressionController> bar() const { return ui()->progressionBarController; }
  // Runs frames and updates the UI manager, which nothing else updates in this test.
  void Wait(double seconds) {
    for (double time = 0.0; time < seconds; time += 0.05) {
      ui()->DoUpdate({0.05f, 0.05f});
      Step(0.05);
    }
  }

  engine::Ref<StillApp> app = engine::SceneObject::Create("App")->AddComponent<StillApp>();
  engine::Ref<ZORProgressionManager> progression = ZORProgressionManager::instance();
  std::shared_ptr<ZORPlayerProfile> profile = engine::Make<ZORPlayerProfile>();
};

TEST(ProgressionBarTest, FitsEveryScreenAndLanguage) {
  OnEveryScreen([&](const engine::Screen::Device& shape, const std::string& language) {
    ProgressionGame game(shape, language);
    for (const auto& label : game.ui()->inGameHeader->GetComponents<engine::Label>(engine::Scope::Children)) {
      label->enabled(false);  // the experience bar covers these labels
    }
    game.ui()->ShowPlayMenu();
    game.Wait(0.6);
    game.Check("play menu with the bar");
    game.Tap(Game::Find("TitleButton"));
    game.Wait(0.5);
    game.Check("titles");
    EXPECT_TRUE(game.ui()->OnAndroidBackButtonPressed());
    game.Wait(0.4);
    EXPECT_FALSE(game.bar()->IsTitlePopupVisible());
    EXPECT_TRUE(game.ui()->playMenu->object()->isActiveInTree()) << "only the list goes";
    game.ui()->DismissAllViewsImmediately();
    game.Wait(0.5);

    const auto result = engine::Make<ZORGameWonExpResult>(150);
    result->AddBonus(ZORGameWonExpBonusType::TenthWinOfTheDay, 100);
    const auto words = std::dynamic_pointer_cast<ZORQuickVictoryAnimationSequence>(
        game.ui()->CreateVictorySequence(ZORLocalization::Get(LocKey::ZOR::BONUS_EXP_EARNED_TENTH_WIN_OF_THE_DAY),
                                         ZORLocalization::Get(LocKey::ZOR::ADD_XP, 250), false, "", 0.0f));
    ASSERT_TRUE(words);
    words->xpEarned = 250;
    words->StartSequence(nullptr);
    game.Wait(1.0);
    game.Check("quick words");
    game.Wait(4.0);

    const auto experience = game.ui()->CreateExperienceVictorySequence(250, true, result);
    experience->StartSequence(nullptr);
    game.Wait(1.2);
    game.Check("experience");
    game.Wait(4.0);

    game.ui()->ShowProgressionUI(true);
    game.ui()->ShowLevelUpDialog(50, game.progression->GetRewardTextForPlayerLevel(50, 49), nullptr);
    game.ui()->SetProgressUIInteractable(true);
    game.Wait(0.8);
    game.Check("level up");
    game.ui()->DismissAllViewsImmediately();
    game.ui()->ShowGenderPickerDialog(nullptr);
    game.Wait(0.5);
    game.Check("wording");
  });
}

TEST(ProgressionBarTest, TheBarChangesDirectionWhileItMoves) {
  ProgressionGame game;
  int shown = 0, hidden = 0;
  game.ui()->ShowProgressionUI(true, engine::Callback<>([&shown] { ++shown; }));
  game.Wait(0.15);
  const auto edge = [] { return Game::Find("TitleButton")->transform()->position().y; };
  const float before = edge();
  game.ui()->HideProgressionUI(engine::Callback<>([&hidden] { ++hidden; }));
  EXPECT_EQ(edge(), before);
  game.ui()->ShowProgressionUI(true);
  EXPECT_EQ(edge(), before);
  game.Wait(0.4);
  EXPECT_TRUE(game.bar()->visible());
  EXPECT_LT(edge(), before);
  EXPECT_EQ(shown, 1);
  EXPECT_EQ(hidden, 1);
  game.ui()->HideProgressionUI();
  game.Wait(0.4);
  EXPECT_FALSE(Game::Find("TitleButton"));
}

TEST(ProgressionBarTest, AnAwardWhoseOriginIsGoneEndsAndCallsBack) {
  ProgressionGame game;
  game.ui()->ShowProgressionUI(false);
  game.Wait(0.4);
  const auto origin = engine::SceneObject::Create("Origin");
  int numDone = 0;
  const auto award = [&](engine::Ref<engine::SceneObject> from) {
    game.ui()->StartProgressionAnimation({from->transform()}, 250, engine::Callback<>([&numDone] { ++numDone; }));
  };
  award(origin);
  game.Wait(0.1);
  origin->Destroy();
  game.Wait(0.1);
  EXPECT_EQ(numDone, 1);
  award(engine::SceneObject::Create("Another origin"));
  game.Wait(0.3);
  EXPECT_EQ(numDone, 1);
  game.Wait(3.0);
  EXPECT_EQ(numDone, 2);
}

// The game shows the male form of a title until the player has chosen. So the tab "Male" is selected, and the other tab
// can be tapped.
TEST(ProgressionBarTest, TheTabOfTheShownFormIsSelected) {
  ProgressionGame game;
  game.ui()->ShowProgressionUI(true);
  game.Wait(0.4);
  game.Tap(Game::Find("TitleButton"));
  game.Wait(0.4);
  EXPECT_EQ(game.progression->GetTitleGenderSelected(), ZORGender::Unknown);
  const auto numSecrets = [] {
    const std::string mask = ZORLocalization::Get(LocKey::ZOR::PROGRESSION_LOCKED_TITLE_CHAR);
    return std::ranges::count_if(engine::Scenes::FindComponents<engine::Label>(engine::Among::Active),
                                 [&](const auto& label) { return label->text().starts_with(mask); });
  };
  const auto secrets = numSecrets();
  EXPECT_GT(secrets, 0);
  game.Tap(Game::Find("Right"));
  EXPECT_EQ(game.progression->GetTitleGenderSelected(), ZORGender::Unknown);
  game.Tap(Game::Find("Left"));
  EXPECT_EQ(game.progression->GetTitleGenderSelected(), ZORGender::Female);
  EXPECT_EQ(numSecrets(), secrets) << "in either wording";
}

TEST(ProgressionBarTest, TheListOpensAtTheChosenTitleAlsoAfterARoll) {
  ProgressionGame game;
  game.ui()->ShowProgressionUI(true);
  game.Wait(0.4);
  const auto tick = [] {
    const auto check = Game::Find("Check");
    return check ? Game::PlaceOf(check).y : 0.0f;
  };
  game.Tap(Game::Find("TitleButton"));
  game.Wait(0.4);
  const float before = tick();
  EXPECT_GT(before, 0.0f);
  const glm::vec2 list = Game::PlaceOf(Game::Find("Scroll"));
  game.Drag(list, list - glm::vec2(0.0f, 200.0f), 0.05);
  game.Tap(Game::Find("TitleButton"));
  game.Wait(0.5);
  game.Tap(Game::Find("TitleButton"));
  game.Wait(0.4);
  EXPECT_EQ(tick(), before);
}

// A win leads to a title with a male and a female form. Goals then lead to the next title, which has only one form.
TEST(ProgressionBarTest, TheChoiceOfAFormUsesTheTitleThatWasShown) {
  ProgressionGame game({}, "EN", 2950);
  game.progression->AddExpToPlayer(100, true, true);
  game.progression->DequeueProgressionDeltaQueue();
  game.progression->AddExpToPlayer(1200, true, true);
  ASSERT_EQ(game.progression->GetPlayerLevel(), 7u);
  game.ui()->ShowGenderPickerDialog(nullptr);
  game.Wait(0.5);
  const auto wordingOf = [](const char* button) {
    return Game::Find(button)->GetComponentInChildren<engine::Label>()->text();
  };
  EXPECT_EQ(wordingOf("Female"), "Countess to Six");
  EXPECT_EQ(wordingOf("Male"), "Count to Six");
}

// Other games show the bar at a lower place, and without its panel.
TEST(ProgressionBarTest, CanBeShownLower) {
  ProgressionGame game({.width = 1080, .height = 2400, .dpi = 420, .insets = {0, 60, 0, 110}});
  game.ui()->ShowProgressionUI(true);
  game.Wait(0.4);
  const auto view = game.bar()->currentlyDisplayedElement();
  const float before = Game::PlaceOf(Game::Find("TitleButton")).y;
  view->SetHeaderOffset(300.0f, false);
  view->SetProgressionBarBackground(false);
  game.Wait(0.1);
  EXPECT_LT(Game::PlaceOf(Game::Find("TitleButton")).y, before);
  EXPECT_EQ(view->GetFinalAnchorPosition(), glm::vec2(0.0f, -300.0f));
  game.SavePicture("bar on a veil");
  game.ui()->HideProgressionUI();
  game.Wait(0.4);
  game.ui()->ShowProgressionUI(true);
  game.Wait(0.4);
  EXPECT_EQ(view->GetPresentationTarget()->rectTransform()->anchoredPosition(), glm::vec2(0.0f, -300.0f));
}

}  // namespace
}  // namespace ZOR
