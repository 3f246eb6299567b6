#include <gtest/gtest.h>

#include "daily/ZORDailyChallengeMonthExpirationNotification.h"
#include "daily/ZORDailyChallengesManager.h"
#include "daily/challenges/ZORDailyChallengeNotificationPrompt.h"
#include "engine/core/Clock.h"
#include "engine/scene/Frame.h"
#include "engine/ui/Label.h"
#include "foundation/ZORDictionaryStorage.h"
#include "goals/ZORDailyGoalsNotificationPrompt.h"
#include "goals/ZORGoalsManager.h"
#include "harness/FreshGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameLogicState.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowStatistics.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/localisation/GameLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/popups/ZORMessageBoxElements.h"

namespace ZOR {
namespace {

using engine::DateTime;
using enum ZORDailyChallengeStatus;

// The whole game with its challenges. It is noon of 4 June 2025.
class ChallengePromptsTest : public testing::Test {
 protected:
  AlmostWonGame game;
  const engine::Ref<ZORDailyChallengesManager> challenges = ZORDailyChallengesManager::instance();
  const DateTime today{2025, 6, 4};
};

TEST_F(ChallengePromptsTest, TheFirstLateAndTheFirstImperfectCrownAreExplainedOnce) {
  challenges->SetDataForDay(today, CompletedOnTimePerfect, 0, 60, 40);
  EXPECT_FALSE(challenges->AttemptToShowLateCrownPrompt(today));
  EXPECT_FALSE(challenges->AttemptToShowNonPerfectCrownPrompt(today));
  const DateTime yesterday = today.AddDays(-1);
  challenges->SetDataForDay(yesterday, CompletedLate, 0, 60, 40);
  for (const bool isFirst : {true, false}) {
    EXPECT_EQ(challenges->AttemptToShowLateCrownPrompt(yesterday), isFirst);
    EXPECT_EQ(challenges->AttemptToShowNonPerfectCrownPrompt(yesterday), isFirst);
  }
}

TEST_F(ChallengePromptsTest, PlayersWithManyCrownsHearThatTheMonthEnds) {
  ZORDailyChallengeMonthExpirationNotification notification;
  const DateTime late(2025, 6, 23);
  const auto win = [this](int32_t month, int32_t count) {
    for (int32_t day = 1; day <= count; ++day) challenges->SetDataForDay({2025, month, day}, CompletedLate, 0, 60, 40);
  };
  win(5, 4);
  EXPECT_FALSE(notification.ShouldShow(late)) << "too few crowns";
  win(5, 5);
  const bool isOld = !QuarrowGameManager::AsGM()->isFreshInstall();
  EXPECT_EQ(notification.ShouldShow(late), isOld);
  EXPECT_FALSE(notification.ShouldShow(late.AddDays(-1))) << "more than a week is left";
  win(5, 31);
  EXPECT_FALSE(notification.ShouldShow(late)) << "there is nothing left to win";
}

TEST_F(ChallengePromptsTest, AStuckPlayerIsOfferedHelpOnce) {
  const auto deal = engine::Make<QuarrowDeal>(ZORDealBaseType::Daily, today);
  deal->LoadEncodedDealOrder(game.logic()->currDealBase()->GetEncodedDealOrder());
  game.logic()->DealGame(deal, false);
  game.Run(3.0);
  EXPECT_FALSE(challenges->AttemptToShowStuckPromptOnDeal()) << "the first time";
  EXPECT_FALSE(challenges->hasShownStuckPromptThisDeal);
  for (int i = 0; i < 2; ++i) challenges->archives()->MarkChallengeAttempted(today);
  challenges->currentDailyChallengeIsReplay(true);
  EXPECT_TRUE(challenges->AttemptToShowStuckPromptOnDeal());
  EXPECT_FALSE(challenges->AttemptToShowStuckPromptOnDeal());
}

TEST_F(ChallengePromptsTest, TheGameRemindsOnceBeforeThePhoneWould) {
  ZORDictionaryStorage store;
  challenges->SaveMyData(store);
  store.SetBool("DailyChallengeNotificationsEnabled", true);
  struct {
    int32_t daysSinceVisit, hour;
    bool isShown;
  } const cases[] = {{1, 13, true}, {4, 13, false}, {7, 13, true}, {1, 11, false}};
  for (const auto& c : cases) {
    store.SetDateTime("DailyChallengeNotificationScheduledDate", today.AddDays(-c.daysSinceVisit));
    store.SetInt("DailyChallengeNotificationTime_Hour", c.hour);
    challenges->LoadMyData(store);
    EXPECT_EQ(challenges->inGameReminder()->AttemptToShow(), c.isShown) << c.daysSinceVisit << " " << c.hour;
    EXPECT_FALSE(challenges->inGameReminder()->AttemptToShow());
  }
  for (const ZORNotification& reminder : challenges->GetLocalNotificationsToSchedule()) {
    EXPECT_NE(reminder.iconName, "") << "phones refuse those without";
  }
  const size_t numReminders = challenges->GetLocalNotificationsToSchedule().size();
  challenges->SetDataForDay(challenges->GetLocalNotificationsToSchedule()[0].fireDate, CompletedOnTime, 0, 60, 40);
  EXPECT_EQ(challenges->GetLocalNotificationsToSchedule().size(), numReminders - 1) << "that day is solved";
}

// Some challenges may have been solved on other devices.
TEST_F(ChallengePromptsTest, TheReminderLeadsToAChallengeThatIsStillOpen) {
  ZORDictionaryStorage store;
  challenges->SaveMyData(store);
  store.SetBool("DailyChallengeNotificationsEnabled", true);
  store.SetDateTime("DailyChallengeNotificationScheduledDate", today.AddDays(-1));
  const auto solve = [this](int32_t from, int32_t to) {
    for (int32_t day = from; day <= to; ++day) challenges->SetDataForDay(today.AddDays(day), CompletedLate, 0, 60, 40);
  };
  struct {
    int32_t solvedFrom, solvedTo, dealt;
  } const cases[] = {{1, 0, 0}, {0, 0, 7}, {7, 7, 6}, {0, 7, -1}};
  for (const auto& c : cases) {
    store.SetDateTime("DailyChallengeInGameReminder.LastDisplayedDate", {});
    challenges->LoadMyData(store);
    solve(c.solvedFrom, c.solvedTo);
    challenges->SaveMyData(store);
    ASSERT_TRUE(challenges->inGameReminder()->AttemptToShow());
    game.Run(1.0);
    game.Tap("Button2");
    game.Run(3.0);
    ASSERT_TRUE(game.logic()->currDealBase());
    EXPECT_EQ(game.logic()->currDealBase()->date(), today.AddDays(c.dealt));
  }
}

TEST_F(ChallengePromptsTest, RemindersAreOfferedThreeTimesAWeekApart) {
  const auto prompt = challenges->notificationPrompt();
  const auto wait = [](double days) { engine::Clock::Wait(days * 24 * 3600.0); };
  challenges->SetDataForDay(today.AddDays(-1), CompletedLate, 0, 60, 40);
  ASSERT_TRUE(challenges->AttemptToShowLateCrownPrompt(today.AddDays(-1)));
  EXPECT_FALSE(prompt->AttemptToShow()) << "the crown was enough for today";
  wait(1.1);
  ASSERT_TRUE(ZORGoalsManager::instance()->notificationPrompt()->AttemptToShow());
  EXPECT_FALSE(prompt->AttemptToShow()) << "one question about reminders a day is enough";
  wait(1.1);
  for (int32_t time = 1; time <= 3; ++time) {
    EXPECT_TRUE(prompt->AttemptToShow()) << time;
    wait(6.9);
    EXPECT_FALSE(prompt->AttemptToShow()) << time;
    wait(0.2);
  }
  EXPECT_FALSE(prompt->AttemptToShow());
}

class MonthsEndTest : public FreshGame {};

// The second message comes while the offered challenge is in play, which costs nothing.
TEST_F(MonthsEndTest, TheOfferOfAChallengeIsTheOnlyQuestionBeforeARowOfWinsEnds) {
  const auto late = [] { engine::Clock::Hold({2025, 6, 25, 12}); };
  {
    AlmostWonGame firstStart(AlmostWonGame::Type::Random, {}, late);  // new players hear nothing of last month
    engine::Frame::Pause(true);
  }
  AlmostWonGame game(AlmostWonGame::Type::Random, {}, late);
  const auto logic = game.logic();
  const auto ui = QuarrowUIManager::gameInstance();
  for (int32_t day = 1; day <= 5; ++day) {
    ZORDailyChallengesManager::instance()->SetDataForDay({2025, 5, day}, CompletedLate, 0, 60, 40);
  }
  for (int32_t win = 1; win <= 2; ++win) {
    game.WinToResults();
    game.Deal(AlmostWonGame::DEAL, AlmostWonGame::Type::Random);
  }
  for (const bool isLost : {true, false}) {
    logic->logicState().movesMade = 1;
    const auto message = engine::Make<ZORDailyChallengeMonthExpirationNotification>();
    ASSERT_TRUE(message->AttemptToShow());
    game.Run(1.0);
    game.SavePicture(isLost ? "last month's challenges, and a row of wins" : "last month's challenge in play");
    EXPECT_EQ(ui->GetShowingUI<ZORMessageBoxController>()->currentlyDisplayedElement()->mainText->text().ends_with(
                  ZORLocalization::Get(LocKey::Game::END_DEAL_PROMPT_BODY)),
              isLost);
    game.Tap("Button2");
    ASSERT_TRUE(game.RunUntil([&] { return logic->CanCardsBeTouchedRightNow(); }));
    EXPECT_EQ(logic->currDeal()->date(), DateTime(2025, 5, 31));
    EXPECT_EQ(logic->logicState().movesMade, isLost ? 0 : 1);
    EXPECT_EQ(logic->stats()->GetNumGamesEverLost(), 1);
  }
}

}  // namespace
}  // namespace ZOR
