#include <memory>

#include "app/ZORThemeEventSpecifications.h"
#include "app/ZORThemeEvents.h"
#include "daily/ZORDailyChallengeMonthExpirationNotification.h"
#include "daily/ZORDailyChallengesManager.h"
#include "daily/challenges/ZORDailyChallengeStuckPrompt.h"
#include "engine/assets/Assets.h"
#include "engine/core/Clock.h"
#include "engine/device/Input.h"
#include "engine/device/Notifications.h"
#include "events/braintraining/ZORBrainTrainingEventInstance.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/jigsaw/ZORJigsawEventInstance.h"
#include "events/jigsaw/ZORJigsawEventsManager.h"
#include "events/jigsaw/ZORJigsawFtueController.h"
#include "events/royalgarden/ZORRoyalGardenEventInstance.h"
#include "events/travel/ZORTravelSouvenirEventsManager.h"
#include "foundation/ZORDictionaryStorage.h"
#include "harness/FreshGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowUIManager.h"

namespace ZOR {
namespace {

using engine::DateTime;

// Plays the whole game with all kinds of events on a device whose clock is wrong, for example after its battery was
// empty.
class WrongClockTest : public FreshGame {
 protected:
  ~WrongClockTest() override { game.reset(); }

  void Open(DateTime now) {
    game.reset();
    const auto prepare = [now] {
      engine::Clock::Hold(now);
      engine::Notifications::permission(engine::NotificationPermission::Allowed);
    };
    game = std::make_unique<AlmostWonGame>(AlmostWonGame::Type::Random, engine::Screen::Device{}, prepare);
    Game::FailOnErrors();
    game->Run(2.0);
  }
  void BeginAnew(DateTime now) {
    game.reset();
    std::filesystem::remove_all(root);
    std::filesystem::create_directories(root);
    Open(now);
  }
  void SetClock(DateTime now, bool withRestart) {
    if (!withRestart) {
      engine::Clock::Hold(now);
      game->Run(2.5);
      return;
    }
    QuarrowGameManager::AsGM()->SavePreferences({.force = true});
    Open(now);
  }

  void DealChallengeOf(DateTime day) {
    const auto deal = engine::Make<QuarrowDeal>(ZORDealBaseType::Daily, day);
    deal->LoadEncodedDealOrder(game->logic()->currDealBase()->GetEncodedDealOrder());
    game->logic()->DealGame(deal, false);
    game->Run(3.0);
  }

  // Gives the player some progress in each running event, so that the test can see later whether the event was kept.
  static void PlayAll() {
    for (const auto& manager : ZOREventsHubManager::instance()->eventManagers()) {
      const auto event = manager->activeEvent();
      if (!event) continue;
      event->MarkEventAttempted();
      event->rewardsStatus()->SetCurrentRewardStatusValue(1);
      if (const auto jigsaw = std::dynamic_pointer_cast<ZORJigsawEventInstance>(event)) {
        jigsaw->AwardNewPieces(7);
      } else if (const auto garden = std::dynamic_pointer_cast<ZORRoyalGardenEventInstance>(event)) {
        garden->AwardWateringCans(2);
        garden->SpendWateringCan();
      } else if (const auto training = std::dynamic_pointer_cast<ZORBrainTrainingEventInstance>(event)) {
        training->IncrementPoints(ZORBrainTrainingEventInstance::Side::CardGame, 2);
      } else {
        const bool isAtItsEnd = manager == ZORTravelSouvenirEventsManager::instance();
        event->SetEventProgress(isAtItsEnd ? event->GetNumberOfLevelsInEvent() : 3);
      }
    }
  }

  std::unique_ptr<AlmostWonGame> game;
};

// For some time after their first start, new players hear more of events and are asked fewer questions.
TEST_F(WrongClockTest, AfterAFirstStartWithAClockAheadThePlayerIsNotNewForAYear) {
  const DateTime today(2026, 3, 4, 12);
  BeginAnew(today.AddDays(400));
  for (const int32_t day : {1, 3}) SetClock(today.AddDays(day), true);
  EXPECT_NEAR((today.AddDays(3) - QuarrowGameManager::AsGM()->freshInstallDateTime()).totalDays(), 2.0, 0.1);
}

TEST_F(WrongClockTest, BadgesOfEndedEventsAreKept) {
  const DateTime today(2026, 3, 2, 12);
  std::string asItShouldBe;
  for (const bool wasBehind : {false, true}) {
    BeginAnew(today);
    PlayAll();
    if (wasBehind) SetClock({2020, 1, 1}, true);
    SetClock(today.AddDays(8), true);
    std::string earned = std::to_string(ZORJigsawEventsManager::instance()->GetTotalNumPiecesCollected()) + " pieces";
    for (const auto& manager : ZOREventsHubManager::instance()->eventManagers()) {
      earned += ", " + std::to_string(manager->GetNumRewardsEarned());
    }
    if (!wasBehind) asItShouldBe = earned;
    EXPECT_EQ(earned, asItShouldBe);
  }
}

TEST_F(WrongClockTest, AFirstStartWithAClockAheadHidesNoEvent) {
  const DateTime now(2026, 3, 4, 12);
  const auto countEvents = [] {
    return std::ranges::count_if(ZOREventsHubManager::instance()->eventManagers(), [](const auto& manager) {
      return manager->activeEvent() && manager->activeEvent()->IsEventInProgress();
    });
  };
  std::vector<std::ptrdiff_t> counts;
  for (const int32_t days : {-2, 40}) {
    BeginAnew(now.AddDays(days));
    SetClock(now, true);
    counts.push_back(countEvents());
  }
  EXPECT_GT(counts[0], 0);
  EXPECT_EQ(counts[1], counts[0]);
}

// Each prompt saves the date on which it was last shown, and doesn't come again for some time. A saved date that lies
// ten years ahead is ignored.
TEST_F(WrongClockTest, NoPromptWaitsForTheDateOfAWrongClock) {
  BeginAnew({2025, 6, 24, 12});
  const DateTime now(2025, 6, 25, 12);
  SetClock(now, true);
  const auto challenges = ZORDailyChallengesManager::instance();
  for (int32_t day = 1; day <= 5; ++day) {
    challenges->SetDataForDay({2025, 6, day}, ZORDailyChallengeStatus::CompletedLate, 0, 60, 40);
  }
  DealChallengeOf(now);
  for (const bool wasWrong : {true, false}) {
    const DateTime last = now.AddDays(wasWrong ? 3650 : -1);
    ZORDictionaryStorage noted;
    noted.SetBool("HasBeenDismissed", true);
    for (const char* key : {"DAILY_CHALLENGE_EXPIRATION_NOTIFICATION_LAST_SHOWN", "LastTimeDisplayed", "LastTimeShown0",
                            "LastTimeShown1", "LastTimeShown2"}) {
      noted.SetDateTime(key, last);
    }
    noted.SetDateTime("EarliestDisplayDate", last.AddDays(60));
    ZORDailyChallengeMonthExpirationNotification warning;
    warning.LoadMyData(noted);
    EXPECT_EQ(warning.ShouldShow(now), wasWrong);
    challenges->notificationPrompt()->LoadMyData(noted);
    EXPECT_EQ(challenges->notificationPrompt()->ShouldShow(), wasWrong);
    ZORDailyChallengeStuckPrompt help;
    help.LoadMyData(noted);
    EXPECT_EQ(help.ShouldShow(ZORDailyChallengeStuckPrompt::Trigger::Hint), wasWrong);
    const auto seasons = engine::Make<ZORThemeEvents>();
    seasons->themeEventSpecs(engine::Assets::Load<ZORThemeEventSpecifications>("settings/Seasons"));
    noted.SetInt("ZORThemeEvents_Handled_" + seasons->GetThemeEventForDate(now)->title, last.year());
    seasons->LoadMyData(noted);
    EXPECT_EQ(seasons->AttemptToShowThemeEventMessageBox(), wasWrong);
  }
}

TEST_F(WrongClockTest, ANewPlayerIsAskedForARatingInTime) {
  const DateTime now(2025, 6, 24, 12);
  BeginAnew(now.AddDays(3650));
  for (const int32_t days : {0, 2, 4}) {
    SetClock(now.AddDays(days), true);
    EXPECT_EQ(QuarrowGameManager::AsGM()->AttemptToShowAppRater(), days == 4) << days;
  }
}

// The event may end while its board opens for the first time. The player must be able to go on with the cards.
TEST_F(WrongClockTest, CardsCanBePlayedWhenAnEventEndsWhileItsBoardOpens) {
  for (const int32_t days : {-9, 7, 400}) {
    for (const double seconds : {0.1, 0.6, 3.0}) {
      const DateTime monday(2026, 3, 2, 12);
      BeginAnew(monday);
      ZORJigsawEventsManager::instance()->ShowPuzzleUI("Test");
      game->Run(seconds);
      SetClock(monday.AddDays(days), false);
      const auto ui = QuarrowUIManager::gameInstance();
      EXPECT_TRUE(game->RunUntil([&] { return ui->IsInputEnabled(); })) << days << " after " << seconds;
      // The introduction waits for a tap, and message boxes for Escape.
      for (int i = 0; i < 6 && ui->IsViewDisplayed(); ++i) {
        const bool isIntroduced = static_cast<bool>(ui->GetShowingUI<ZORJigsawFtueController>());
        isIntroduced ? game->Tap(glm::vec2(engine::Screen::size()) * 0.5f) : game->PressKey(engine::Key::Escape);
        game->Run(1.0);
      }
      game->Tap(game->Card("6D")->object());
      EXPECT_TRUE(game->RunUntil([&] { return game->logic()->HasGameBeenWon(); })) << days << " after " << seconds;
    }
  }
}

}  // namespace
}  // namespace ZOR
