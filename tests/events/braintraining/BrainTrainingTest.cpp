#include <gtest/gtest.h>

#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "engine/device/Input.h"
#include "engine/ui/Label.h"
#include "events/braintraining/BrainTrainingGame.h"
#include "events/braintraining/ZORBrainTrainingEventRewardsStatus.h"
#include "events/braintraining/ZORBrainTrainingEventSection.h"
#include "events/core/ZOREventsPromptController.h"
#include "foundation/ZORDictionaryStorage.h"
#include "harness/FreshGame.h"
#include "harness/ScreenGame.h"
#include "quarrow/QuarrowGameManager.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"
#include "ui/manager/toasts/ZORToastManagerToastType.h"

namespace ZOR {
namespace {

using engine::Clock;
using engine::DateTime;
using engine::Screen;
using Side = BrainTrainingGame::Side;
using Tier = BrainTrainingGame::Tier;

constexpr Screen::Device UPRIGHT{.width = 720, .height = 1280};
constexpr Screen::Device LYING{.width = 1280, .height = 720};

class BrainTrainingTest : public FreshGame {
 protected:
  // The second row of this deal is complete once "6H" has moved to the gap behind "5H".
  static constexpr const char* ONE_ROW =
      "AS 2S 3S 4S 5S 6S -- AH 2H 3H 4H 5H -- 6H AC 2C 4C 3C 5C 6C -- AD 2D 4D 3D 5D 6D --";
};

// --- Points ---

TEST_F(BrainTrainingTest, BothSidesTogetherBringFourBadges) {
  BrainTrainingGame game;
  const auto manager = game.manager();
  struct Step {
    int32_t cards, pairs;
    Tier badge;
  };
  constexpr Step STEPS[] = {
      {8, 12, Tier::First}, {12, 12, Tier::Second}, {12, 12, Tier::Third}, {16, 24, Tier::Fourth}};
  for (const auto& [cards, pairs, badge] : STEPS) {
    for (int32_t i = 0; i < cards; i++) EXPECT_TRUE(manager->AttemptToAwardCardPoint());
    EXPECT_FALSE(manager->AttemptToAwardCardPoint()) << "that side is full";
    EXPECT_EQ(game.event()->points(Side::CardGame).pendingInvalid, 1);
    game.event()->ClearPendingInvalidPoints();
    manager->AttemptToAwardMiniGamePoints(pairs - 1);
    EXPECT_LT(game.event()->brainTrainingRewards().highestCompletedBadgeTier(), badge);
    manager->AttemptToAwardMiniGamePoints(3);
    EXPECT_EQ(game.event()->brainTrainingRewards().highestCompletedBadgeTier(), badge);
    EXPECT_EQ(game.event()->points(Side::MiniGame).pendingInvalid, 2);
    game.event()->ClearPendingInvalidPoints();
  }
  EXPECT_TRUE(game.event()->IsEventCompleted());
  EXPECT_TRUE(game.manager()->IsPlayingEventDeal()) << "until the last badge was seen";
  game.OpenPage();
  EXPECT_FALSE(game.manager()->IsPlayingEventDeal());
  game.SavePicture("brain_completed");
}

TEST_F(BrainTrainingTest, DamagedEventsAndThresholdsAreDropped) {
  BrainTrainingGame game;
  game.Earn(3, 4);
  const auto loadWith = [&game](const char* key, const auto& value) {
    ZORDictionaryStorage store;
    game.manager()->SaveMyData(store);
    if constexpr (std::is_integral_v<std::decay_t<decltype(value)>>) {
      store.SetInt("BrainTrainingEventsActive_0" + std::string(key), value);
    } else {
      store.SetString("BrainTrainingEventsActive_0" + std::string(key), value);
    }
    game.manager()->LoadMyData(store);
  };
  for (const char* tiers : {"1,5,2;2,10,4;3,15,6;", "1,5,2;2,0,4;3,15,6;4,20,8;", "1,5;2,10,4;3,15,6;4,20,8;", "x"}) {
    loadWith("eventTierPointsConfig", std::string(tiers));
    EXPECT_EQ(game.event()->GetPointsRequired(Side::CardGame), 8) << tiers;
  }
  loadWith("eventTierPointsConfig", std::string("1,5,2;2,10,4;3,15,6;4,20,8;"));
  EXPECT_EQ(game.event()->GetPointsRequired(Side::CardGame), 5);
  EXPECT_EQ(game.Cards(), 3);
  loadWith("MiniGamePoints", 65'536);
  EXPECT_EQ(game.Pairs(), 2) << "each would fly";
  loadWith("CurrentTier", 7);
  EXPECT_FALSE(game.event());
}

TEST_F(BrainTrainingTest, ARowCountsOnceInADealHoweverOftenItIsUndone) {
  BrainTrainingGame game;
  game.Deal(ONE_ROW, BrainTrainingGame::Type::Random);
  const auto complete = [&game] {
    game.Tap(game.Card("6H")->object());
    game.Run(0.1);
  };
  complete();
  EXPECT_EQ(game.Cards(), 1);
  EXPECT_TRUE(game.RunUntil([&] { return game.manager()->IsAnimatingBrainTrainingCardPoints(); }, 2.0));
  game.Run(0.4);
  game.SavePicture("brain_point");
  game.Run(3.0);
  game.logic()->PerformUndo();
  game.Run(1.0);
  complete();
  game.Run(2.0);
  EXPECT_EQ(game.Cards(), 1);
  game.logic()->DealReplay();
  ASSERT_TRUE(game.RunUntil([&] { return game.logic()->CanCardsBeTouchedRightNow(); }));
  complete();
  EXPECT_EQ(game.Cards(), 1) << "nor does the same deal again count";
  game.Deal(ONE_ROW, BrainTrainingGame::Type::Daily);
  complete();
  EXPECT_EQ(game.Cards(), 1) << "challenges are no deals of the event";
}

TEST_F(BrainTrainingTest, PointsFromTwoDevicesAddUpToABadge) {
  BrainTrainingGame game;
  ZORDictionaryStorage other;
  game.Earn(0, 12);
  game.manager()->SaveMyData(other);
  game.event()->ResetEventProgress();
  game.Earn(8, 0);
  game.manager()->MergeNewDataFromCloud(other, nullptr);
  EXPECT_EQ(game.event()->brainTrainingRewards().highestCompletedBadgeTier(), Tier::First);
}

TEST_F(BrainTrainingTest, TheFirstRowExplainsTheEventToWhoHasNotOpenedItYet) {
  const auto isTold = [](BrainTrainingGame& game) {
    game.Deal(ONE_ROW, BrainTrainingGame::Type::Random);
    game.Tap(game.Card("6H")->object());
    return game.RunUntil(
        [&] { return game.ui()->IsToastOfTypeQueuedOrShowing(ZORToastManagerToastType::EventPlayfieldButton); }, 3.0);
  };
  {
    BrainTrainingGame game;
    EXPECT_TRUE(isTold(game));
    game.Run(2.0);
    game.SavePicture("brain_first_point");
    game.Run(4.0);
    EXPECT_FALSE(isTold(game)) << "once is enough";
  }
  Restart();
  BrainTrainingGame game({}, DateTime(2026, 3, 11, 12));
  game.OpenPage();
  game.Tap("Home");
  game.Run(1.0);
  game.ui()->DismissAllViewsImmediately();
  EXPECT_FALSE(isTold(game)) << "the page has explained it";
}

// With this point the player completes the last event, so the events' button isn't needed afterwards.
TEST_F(BrainTrainingTest, TheEventsButtonStaysUntilTheLastPointHasReachedIt) {
  BrainTrainingGame game;
  for (const auto& event : ZOREventsHubManager::instance()->GetActiveEvents()) {
    event->SetEventProgress(event->GetNumberOfLevelsInEvent());
  }
  for (const auto& [cards, pairs] : {std::pair{8, 12}, {12, 12}, {12, 12}, {15, 24}}) game.Earn(cards, pairs);
  game.Deal(ONE_ROW, BrainTrainingGame::Type::Random);
  const auto isButtonThere = [] {
    return static_cast<bool>(ZOREventsHubManager::instance()->GetPlayfieldButtonElements());
  };
  const auto isFlying = [&game] { return game.manager()->IsAnimatingBrainTrainingCardPoints(); };
  EXPECT_TRUE(isButtonThere());
  game.Tap(game.Card("6H")->object());
  EXPECT_TRUE(game.event()->IsEventCompleted());
  EXPECT_TRUE(game.RunUntil(isFlying, 2.0));
  EXPECT_TRUE(game.RunUntil([&] { return !isFlying(); }, 5.0));
  game.Run(0.5);
  EXPECT_TRUE(isButtonThere());
  game.SavePicture("brain_last_point");
  game.Run(1.0);
  EXPECT_FALSE(isButtonThere());
}

// --- The player's way ---

TEST_F(BrainTrainingTest, FromARowToTheFirstBadgeAfterARestart) {
  {
    BrainTrainingGame game(UPRIGHT);
    game.Earn(7, 0);
    game.WinToResults();
    EXPECT_EQ(game.Cards(), 8);
    game.Run(1.0);
    game.SavePicture("brain_results");
    EXPECT_EQ(ScreenGame::Flaws(), "");
    game.Tap("Train");
    game.SettlePage();
    ASSERT_TRUE(game.page());
    game.Tap("Play");
    game.Run(3.0);
    game.FindPairs(11);
    EXPECT_FALSE(game.event()->rewardsStatus()->IsRewardEarned());
    game.FindPairs(1);
    EXPECT_TRUE(game.RunUntil([&] { return !game.memory().IsActive(); }, 6.0));
    for (int i = 0; i < 10; i++) {
      game.Run(0.5);
      game.SavePicture("brain_badge" + std::to_string(i));
    }
    game.SettlePage();
    game.SavePicture("brain_badge_won");
    game.Tap("Home");
    game.Run(1.0);
    EXPECT_FALSE(game.page());
    EXPECT_FALSE(game.manager()->IsEventViewDisplayed());
    EXPECT_TRUE(game.ui()->IsViewDisplayed(game.ui()->playMenu)) << "no deal is in play";
  }
  BrainTrainingGame game(UPRIGHT);
  EXPECT_EQ(game.event()->currentTier(), Tier::Second);
  EXPECT_EQ(game.manager()->GetNumRewardsEarned(), 1);
  EXPECT_TRUE(ZOREventsHubManager::instance()->ShouldBadgeRewardCollection());
  ZOREventsHubManager::instance()->ShowEventsRewardCollection();
  game.Run(1.0);
  game.SavePicture("brain_rewards");
}

TEST_F(BrainTrainingTest, AMemoryGameGoesOnAfterAKillWithTenPairsFound) {
  {
    BrainTrainingGame game;
    game.OpenMemory();
    game.FindPairs(10);
  }
  BrainTrainingGame game;
  EXPECT_EQ(game.Pairs(), 10);
  game.OpenMemory();
  EXPECT_EQ(std::ranges::count_if(game.memory().cardDataList(), [](const auto& card) { return card.isFacingFront; }),
            20);
  game.FindPairs(2);
  EXPECT_EQ(game.Pairs(), 12);
  EXPECT_TRUE(game.RunUntil([&] { return !game.memory().IsActive(); }, 6.0));
  game.SettlePage();
  EXPECT_TRUE(game.page());
}

// After its battery was empty, the device shows the year 1970 at first.
TEST_F(BrainTrainingTest, AMemoryGameIsKeptWhenAnEmptyBatteryResetsTheClock) {
  {
    BrainTrainingGame game;
    game.OpenMemory();
    game.FindPairs(10);
    game.Run(3.0);
  }
  for (const engine::DateTime now : {engine::DateTime(1970, 1, 1), engine::DateTime(2026, 3, 4, 13)}) {
    Restart();
    BrainTrainingGame game({}, now);
    game.Run(2.0);
    QuarrowGameManager::AsGM()->SavePreferences({.force = true});
    if (now.year() == 1970) continue;
    game.OpenMemory();
    EXPECT_EQ(std::ranges::count_if(game.memory().cardDataList(), [](const auto& card) { return card.isFacingFront; }),
              20);
  }
}

TEST_F(BrainTrainingTest, ThePageNeverShowsMorePointsThanThereAre) {
  BrainTrainingGame game(UPRIGHT);
  game.Earn(8, 12);
  game.event()->MarkPointsShown();
  game.event()->hasPendingBadgeAnimation = false;
  game.Earn(2, 0);
  ZORDictionaryStorage other;
  game.manager()->SaveMyData(other);
  game.event()->ResetEventProgress();
  game.Earn(5, 7);
  game.event()->MarkPointsShown();
  game.manager()->MergeNewDataFromCloud(other, nullptr);
  game.event()->hasPendingBadgeAnimation = false;
  game.OpenPage();
  for (const auto side : {BrainTrainingGame::Side::CardGame, BrainTrainingGame::Side::MiniGame}) {
    const auto layout = game.page()->currentlyDisplayedElement();
    const auto& section = side == BrainTrainingGame::Side::CardGame ? layout->cardGameSectionComponents
                                                                    : layout->miniGameSectionComponents;
    EXPECT_EQ(section->pointRectTransform->GetComponentInChildren<engine::Label>()->text(),
              engine::Format("{0} / {1}", game.event()->points(side).earned, game.event()->GetPointsRequired(side)));
  }
}

TEST_F(BrainTrainingTest, ABadgeShowsWithFewerAnimationsAndNoSound) {
  BrainTrainingGame game(UPRIGHT);
  ZORUserSettings& settings = ZORGameManagerBase::instance()->baseSettings();
  settings.isReducedAnimationsEnabled = true;
  settings.SetIsAudioEnabled(false);
  game.Earn(8, 12);
  game.OpenPage();
  ASSERT_TRUE(game.page());
  EXPECT_FALSE(game.event()->hasPendingBadgeAnimation);
  EXPECT_EQ(ScreenGame::Flaws(), "");
  game.SavePicture("brain_badge_reduced");
  game.Tap("Home");
  game.Run(1.0);
  EXPECT_FALSE(game.page());
}

TEST_F(BrainTrainingTest, ThePromptAndTheHubLeadToThePage) {
  BrainTrainingGame game(UPRIGHT);
  const auto hub = ZOREventsHubManager::instance();
  hub->RemoveEventLockoutForNewUsers();
  EXPECT_TRUE(game.manager()->AttemptToShowStartupPrompt());
  game.Run(1.0);
  game.SavePicture("brain_prompt");
  EXPECT_EQ(ScreenGame::Flaws(), "");
  const auto prompt = engine::Scenes::FindComponent<ZOREventsPromptController>();
  game.Tap(prompt->currentlyDisplayedElement()->playButton->object());
  game.SettlePage();
  ASSERT_TRUE(game.page());
  game.PressKey(engine::Key::Escape);
  game.Run(1.0);
  EXPECT_FALSE(game.page());
  EXPECT_TRUE(hub->IsEventsHubDisplayed());
  game.SavePicture("brain_hub");
  EXPECT_EQ(ScreenGame::Flaws(), "");
  hub->DismissEventsHub(false);
  hub->HandleEventSelected(game.manager()->ZOREventManagerBase::activeEvent());
  game.SettlePage();
  ASSERT_TRUE(game.page());
  game.Tap(game.page()->currentlyDisplayedElement()->cardGameSectionComponents->groupImageButton->object());
  game.Run(1.5);
  EXPECT_FALSE(game.page());
  EXPECT_TRUE(game.logic()->IsGameInProgress()) << "the deal has waited";
}

TEST_F(BrainTrainingTest, AnnouncesTheNewWeekAndNotTheLastOne) {
  BrainTrainingGame game(UPRIGHT);
  ZOREventsHubManager::instance()->RemoveEventLockoutForNewUsers();
  game.Earn(1, 0);
  Clock::Hold(DateTime(2026, 3, 11, 12));  // the device sleeps until the next event has begun
  game.Run(3.0);
  EXPECT_FALSE(engine::Scenes::FindComponent<ZOREventsPromptController>());
  EXPECT_TRUE(game.manager()->AttemptToShowStartupPrompt());
  game.ui()->DismissAllViewsImmediately();
  EXPECT_FALSE(game.manager()->AttemptToShowStartupPrompt());
}

TEST_F(BrainTrainingTest, ThePageIsCompleteAfterATurnOrAnExitAtAnyMoment) {
  BrainTrainingGame game(UPRIGHT);
  game.Earn(8, 12);
  for (const float moment : {0.2f, 0.7f, 1.3f, 2.1f, 3.0f, 4.2f, 5.0f}) {
    game.event()->hasPendingBadgeAnimation = true;
    game.manager()->ShowEventPage("Test");
    game.Run(moment);
    game.Resize(LYING);
    game.SettlePage();
    ASSERT_TRUE(game.page()) << moment;
    EXPECT_EQ(ScreenGame::Flaws(), "") << moment;
    game.Tap("Home");
    game.Run(0.2);
    game.Resize(UPRIGHT);
    game.Run(1.0);
    EXPECT_FALSE(game.page()) << moment;
    ZOREventsHubManager::instance()->DismissEventsHub(false);
  }
  EXPECT_TRUE(game.ui()->IsInputEnabled());
}

// --- Its end ---

TEST(BrainTrainingEndTest, PlayGoesOnWhereverThePlayerIs) {
  const DateTime last(2026, 3, 8, 9, 59, 50);
  struct Place {
    const char* name;
    std::function<void(BrainTrainingGame&)> go;
  };
  const Place places[] = {{"the deal", [](BrainTrainingGame&) {}},
                          {"the results", [](BrainTrainingGame& game) { game.WinToResults(); }},
                          {"over the results",
                           [](BrainTrainingGame& game) {
                             game.WinToResults();
                             game.Tap("Boards");
                             game.Run(1.0);
                           }},
                          {"the page", [](BrainTrainingGame& game) { game.OpenPage(); }},
                          {"the memory game", [](BrainTrainingGame& game) {
                             game.OpenMemory();
                             game.FindPairs(2);
                           }}};
  for (const Place& place : places) {
    SCOPED_TRACE(place.name);
    BrainTrainingGame game(UPRIGHT);
    game.Earn(1, 0);
    place.go(game);
    Clock::Hold(last.AddMinutes(2));
    game.Run(4.0);
    EXPECT_FALSE(game.event());
    EXPECT_FALSE(game.manager()->IsEventViewDisplayed());
    EXPECT_FALSE(game.ui()->IsResultsUIShowing());
    game.SavePicture(std::string("brain_end_") + place.name);
    const auto prompt = engine::Scenes::FindComponent<ZOREventsPromptController>();
    EXPECT_TRUE(prompt || game.ui()->IsViewDisplayed(game.ui()->playMenu) || game.logic()->IsGameInProgress());
    if (prompt) game.PressKey(engine::Key::Escape);
    game.Run(1.0);
    Clock::Hold(DateTime(2026, 3, 11, 12));  // the next event has begun
    game.Run(3.0);
    ASSERT_TRUE(game.event());
    game.ui()->DismissAllViewsImmediately();
    game.OpenPage();
    EXPECT_TRUE(game.page()) << "opens again";
  }
}

TEST_F(BrainTrainingTest, CustomerSupportRestoresOnlyWeeksThatHaveEnded) {
  BrainTrainingGame game;
  EXPECT_TRUE(ZOREventsHubManager::instance()->HandleMultiRestoreParameters({{"brain", "3"}}));
  const auto& archives = game.manager()->eventArchiveCollection().GetEventArchives();
  ASSERT_EQ(archives.size(), 3u);
  EXPECT_EQ(archives.front()->startTime, DateTime(2026, 2, 24, 10));
  EXPECT_EQ(game.manager()->GetNumRewardsEarned(), 3);
  EXPECT_EQ(game.manager()->GetNumMiniGamesCompleted(), 3 * 5);
}

// Two cards that don't match turn back after a moment.
TEST(BrainTrainingGameTest, RepeatedTapsTurnACardAsSoonAsItCanBeTurned) {
  BrainTrainingGame game;
  game.OpenMemory();
  const auto& card = game.memory().cards()[0];
  game.TapCard(BrainTrainingGame::PartnerOf(0) == 1 ? 2 : 1);
  const auto tapUntil = [&](ZORCardSide side) {
    for (int i = 0; i < 10 && card->sideShown() != side; ++i) {
      game.TapCard(0);
      game.Run(0.17);
    }
    return card->sideShown() == side;
  };
  EXPECT_TRUE(tapUntil(ZORCardSide::Front));
  EXPECT_TRUE(tapUntil(ZORCardSide::Back));
  EXPECT_TRUE(tapUntil(ZORCardSide::Front));
}

}  // namespace
}  // namespace ZOR
