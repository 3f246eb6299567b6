#include <gtest/gtest.h>

#include <map>

#include "app/ZORLinkManager.h"
#include "daily/ZORDailyChallengesManager.h"
#include "daily/challenges/ZORDailyChallengesCalendarView.h"
#include "daily/challenges/ZORDailyChallengesController.h"
#include "engine/assets/Assets.h"
#include "engine/core/Clock.h"
#include "engine/device/Input.h"
#include "engine/device/Phone.h"
#include "engine/net/Http.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Label.h"
#include "foundation/ZORPlatformStrings.h"
#include "harness/HttpServer.h"
#include "harness/Memory.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/game/playmenu/ZORDailyChallengeTile.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"

namespace ZOR {
namespace {

using engine::DateTime;
using enum ZORDailyChallengeStatus;

// The whole game with its calendar open. It is noon of 4 June 2025.
class CalendarTest : public testing::Test {
 protected:
  void Open() {
    challenges->hasViewedDailyChallengeMenu = true;
    QuarrowUIManager::gameInstance()->ShowDailyChallengesUI();
    game.Run(1.0);
    calendar = QuarrowUIManager::gameInstance()->GetShowingUI<ZORDailyChallengesController>();
    ASSERT_TRUE(calendar);
  }
  ZORDailyChallengeDayIcon& Day(int32_t day) {
    return *calendar->currentlyDisplayedElement()->calendar->days()[static_cast<size_t>(day - 1)];
  }

  AlmostWonGame game;
  const engine::Ref<ZORDailyChallengesManager> challenges = ZORDailyChallengesManager::instance();
  engine::Ref<ZORDailyChallengesController> calendar;
  const DateTime today{2025, 6, 4};
};

TEST_F(CalendarTest, ShowsTheStateOfEachDay) {
  const ZORDailyChallengeStatus won[] = {CompletedLate, CompletedOnTime, CompletedOnTimePerfect};
  for (int32_t day = 1; day <= 3; ++day) challenges->SetDataForDay({2025, 6, day}, won[day - 1], 0, 60, 40);
  Open();
  game.SavePicture("calendar");
  for (const int32_t day : {3, 4}) {
    EXPECT_EQ(static_cast<bool>(Day(day).GetComponentInChildren<engine::Label>()), day == 4) << "a crown or a number";
  }
  const auto colorOfState = [this](int32_t day) {
    calendar->SelectDay({2025, 6, day});
    return calendar->currentlyDisplayedElement()->solvedStateLabel->color();
  };
  EXPECT_EQ(colorOfState(2), colorOfState(3));
  EXPECT_NE(colorOfState(2), colorOfState(1)) << "on time is worth more than late";
  calendar->SelectDay(today);
  EXPECT_EQ(calendar->selectedDay(), today);
  EXPECT_TRUE(Day(4).IsCurrentDay());
  EXPECT_TRUE(Day(11).IsFutureWindowDay());
  EXPECT_FALSE(Day(12).IsFutureWindowDay());
  EXPECT_FALSE(Day(12).interactable());
  game.Tap(Day(11).object());
  EXPECT_EQ(calendar->selectedDay(), DateTime(2025, 6, 11));
  game.Tap(Day(12).object());
  EXPECT_EQ(calendar->selectedDay(), DateTime(2025, 6, 11));
  game.Tap(Day(2).object());
  EXPECT_EQ(calendar->selectedDay(), DateTime(2025, 6, 2)) << "a day with its crown";
}

TEST_F(CalendarTest, AnOpenPlayMenuShowsTheNewDayAfterMidnight) {
  const auto ui = QuarrowUIManager::gameInstance();
  ui->ShowPlayMenu();
  game.Run(1.0);
  const auto tile = Game::Find("DailyChallenge")->GetComponent<ZORDailyChallengeTile>();
  const auto says = [&tile](const char* day) {
    return std::ranges::any_of(tile->GetComponents<engine::Label>(engine::Scope::Children),
                               [day](const auto& label) { return label->text() == day; });
  };
  EXPECT_TRUE(says("4"));
  engine::Clock::Wait(13.0 * 3600.0);
  game.Run(0.1);
  EXPECT_TRUE(says("5"));

  // The device sleeps for a week. Then the open menu must show the same texts as a menu that is opened anew.
  const auto texts = [&ui] {
    std::string text = Game::Find("Streak")->GetComponentInChildren<engine::Label>()->text();
    for (const auto& label : ui->playMenu->GetComponents<engine::Label>(engine::Scope::Children)) {
      if (label->name() == "Status") text += ", " + label->text();
    }
    return text;
  };
  const std::string before = texts();
  engine::Clock::Wait(7.0 * 24.0 * 3600.0);
  game.Run(3.0);
  const std::string asleep = texts();
  EXPECT_NE(asleep, before);
  ui->DismissAllViewsImmediately();
  ui->ShowPlayMenu();
  game.Run(1.0);
  EXPECT_EQ(texts(), asleep);
}

TEST_F(CalendarTest, ADayIsPlayedFromIt) {
  Open();
  game.Tap(Day(3).object());
  game.Tap("Play");
  EXPECT_TRUE(game.RunUntil(
      [] {
        return std::ranges::any_of(engine::Scenes::FindComponents<engine::Label>(engine::Among::Active),
                                   [](const auto& label) { return label->text().starts_with("Daily challenge, "); });
      },
      5.0))
      << "a new one, not one that goes on";
  game.Run(3.0);
  EXPECT_FALSE(calendar);
  EXPECT_TRUE(challenges->IsChallengeInProgress(today.AddDays(-1)));
}

TEST_F(CalendarTest, ArrowsTurnTheMonthsAndMidnightMovesTheCurrentDay) {
  Open();
  game.Tap("Previous");
  EXPECT_EQ(calendar->selectedDay(), DateTime(2025, 5, 31));
  game.Run(0.5);
  game.SavePicture("calendar-may");
  game.Tap("Previous");
  game.Run(0.7);
  EXPECT_EQ(calendar->selectedDay(), DateTime(2025, 5, 31)) << "this is as far back as it goes";
  QuarrowUIManager::gameInstance()->DismissView(QuarrowUIManager::gameInstance()->GetTopmostUI());
  game.Run(0.7);
  game.Tap(Day(20).object());
  game.Tap("Next");
  EXPECT_EQ(calendar->selectedDay(), today);
  EXPECT_TRUE(Day(4).isOn());
  engine::Clock::Wait(13.0 * 3600.0);
  game.Run(0.1);
  EXPECT_TRUE(Day(5).IsCurrentDay());
  EXPECT_FALSE(Day(4).IsCurrentDay());
}

// The clock goes back to May while the calendar shows June. Once the player taps "Play", the calendar shows May.
TEST_F(CalendarTest, FollowsAClockThatIsSetBack) {
  challenges->SetDataForDay(today, CompletedOnTime, 0, 60, 40);
  Open();
  engine::Clock::Hold({2025, 5, 20, 12});
  game.Run(0.2);
  EXPECT_FALSE(Day(5).interactable());
  game.Tap("Play");
  game.Run(0.5);
  EXPECT_EQ(calendar->selectedDay(), DateTime(2025, 5, 20));
  EXPECT_TRUE(Day(20).IsCurrentDay());
  EXPECT_EQ(challenges->archives()->GetStatusForDay(today), CompletedOnTime);
}

TEST_F(CalendarTest, AnIdleFrameAllocatesNothing) {
  if (!CanCountAllocations()) GTEST_SKIP();
  Open();
  game.Run(20.0);  // until the button has gleamed once and all reports are sent
  EXPECT_EQ(AllocationsOf([&] { game.Run(8.0); }), 0u);
}

TEST_F(CalendarTest, ASwipeTurnsOneMonthAtTheSameSpeedOnEveryScreen) {
  Open();
  const glm::vec2 middle = glm::vec2(engine::Screen::size()) / 2.0f;
  game.Drag(middle, middle + glm::vec2(60.0f, 0.0f), 0.5);
  EXPECT_EQ(calendar->selectedDay(), today) << "too slow";
  game.Drag(middle, middle + glm::vec2(450.0f, 0.0f), 0.06);
  EXPECT_EQ(calendar->selectedDay(), DateTime(2025, 5, 31));
  const auto turnWheel = [this](float lines) {
    engine::Input::Scrolled({0.0f, lines});
    game.Run(0.5);
  };
  turnWheel(-1.0f);
  EXPECT_EQ(calendar->selectedDay(), today) << "the wheel turns back";
  turnWheel(-1.0f);
  turnWheel(1.0f);
  EXPECT_EQ(calendar->selectedDay(), DateTime(2025, 5, 31)) << "no box tells that July is to come";
}

TEST_F(CalendarTest, ALinkToADayOpensItThere) {
  challenges->hasViewedDailyChallengeMenu = true;
  using Link = ZORLinkManager;
  Link::instance()->OnDeepLinkReceived("quarrow://open?dailychallenge=06-02-2025");
  EXPECT_TRUE(game.RunUntil([&] {
    calendar = QuarrowUIManager::gameInstance()->GetShowingUI<ZORDailyChallengesController>();
    return static_cast<bool>(calendar);
  }));
  EXPECT_EQ(calendar->selectedDay(), DateTime(2025, 6, 2));
  game.Run(1.0);
  Link::instance()->OnDeepLinkReceived("quarrow://open?dailychallenge=05-20-2025");
  game.Run(0.5);
  EXPECT_EQ(calendar->selectedDay(), DateTime(2025, 5, 20));
}

// A link to a day has to wait while cards are dealt. If the player opens the calendar meanwhile, the link must not
// choose the day.
TEST_F(CalendarTest, ALinkThatWaitsDoesNotChooseTheDay) {
  game.logic()->DealDailyChallenge(today);
  ASSERT_EQ(game.logic()->gameState(), ZORGameLogic::State::Dealing);
  ZORLinkManager::instance()->OnDeepLinkReceived("quarrow://open?dailychallenge=06-02-2025");
  ASSERT_TRUE(game.RunUntil([this] { return game.logic()->gameState() == ZORGameLogic::State::Normal; }));
  Open();
  EXPECT_EQ(calendar->selectedDay(), today);
}

// The game's first request for the server's time got no answer. "Play" asks again and shows that the game waits.
TEST(CalendarWithServerTest, PlayAsksForTheTimeThatIsMissing) {
  HttpServer server;
  AlmostWonGame game(ZORDealBaseType::Random, {}, [&server] {
    engine::Assets::Load<ZORPlatformStrings>("settings/TimeServer")->values[0].productionValue = server.url("/");
  });
  const auto ui = QuarrowUIManager::gameInstance();
  ZORDailyChallengesManager::instance()->hasViewedDailyChallengeMenu = true;
  const auto arrive = [&game] {
    EXPECT_TRUE(engine::Http::Settle());
    game.Run(1.0);
  };
  arrive();
  ui->ShowDailyChallengesUI();
  arrive();
  // The device's clock shows 4 June, but the server's shows 3 June. So the 11th is more than a week ahead.
  ui->GetShowingUI<ZORDailyChallengesController>()->SelectDay({2025, 6, 11});
  server.Answer("/unix", {.body = "<string>1748952000</string>", .delay = 0.3});
  game.Tap("Play");
  game.Run(0.1);
  game.SavePicture("waiting for the time");
  EXPECT_TRUE(Game::Find("Spinner"));
  arrive();
  EXPECT_FALSE(ZORDailyChallengesManager::instance()->IsChallengeInProgress());
  ASSERT_TRUE(ui->IsDailyChallengesUIShowing());
  ui->GetShowingUI<ZORDailyChallengesController>()->SelectDay({2025, 6, 10});
  game.Tap("Play");
  EXPECT_TRUE(game.RunUntil([] { return ZORDailyChallengesManager::instance()->IsChallengeInProgress(); }));
}

// During a campaign, players can play more past months. The server's time decides whether a campaign is on.
TEST(CampaignTest, OpensMoreMonths) {
  HttpServer server;
  server.Answer("/unix", {.body = "<?xml version=\"1.0\"?>\n<string>1749038400</string>"});
  const std::map<std::string, std::string> texts{{"DCC_EventID", "june"},
                                                 {"DCC_StartDate", "6/1/2025"},
                                                 {"DCC_EndDate", "6/4/2025"},
                                                 {"DCC_TitleEnding", "Last chance!"}};
  AlmostWonGame game(ZORDealBaseType::Random, {}, [&] {
    constexpr const char* LIBRARY = "com.kestrine.advertising.EngineAdControl";
    engine::Phone::Answer(LIBRARY, "getAdparamString", [&texts](const engine::JavaCall& call) {
      const auto found = texts.find(call.Argument<std::string>(0));
      return found == texts.end() ? call.Argument<std::string>(1) : found->second;
    });
    engine::Phone::Answer(LIBRARY, "getAdparamInt", [](const engine::JavaCall& call) {
      return call.Argument<std::string>(0) == "DCC_NumberOfMonthsAvailable" ? 4 : call.Argument<int32_t>(1);
    });
    engine::Assets::Load<ZORPlatformStrings>("settings/TimeServer")->values[0].productionValue = server.url("/");
  });
  EXPECT_TRUE(engine::Http::Settle());
  game.Run(0.2);
  const DateTime today(2025, 6, 4);
  EXPECT_TRUE(ZORDailyChallengesManager::CanViewMonth({2025, 3, 1}, today));
  EXPECT_FALSE(ZORDailyChallengesManager::CanViewMonth({2025, 2, 1}, today));
  const auto campaign = ZORDailyChallengesManager::instance()->dailyChallengeCampaign();
  EXPECT_TRUE(campaign->ShouldShowCampaignMessage());
  campaign->ShowCampaignMessage();
  game.Run(1.0);
  game.SavePicture("campaign");
  EXPECT_FALSE(campaign->ShouldShowCampaignMessage());
  game.Tap("Button2");
  EXPECT_TRUE(game.RunUntil([] { return ZORDailyChallengesManager::instance()->IsChallengeInProgress(); }));
  engine::Clock::Wait(24.0 * 3600.0);
  EXPECT_FALSE(ZORDailyChallengesManager::CanViewMonth({2025, 3, 1}, today)) << "it is over";
}

}  // namespace
}  // namespace ZOR
