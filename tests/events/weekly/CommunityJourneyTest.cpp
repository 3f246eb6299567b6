#include <gtest/gtest.h>

#include "appearance/ZORVisualCustomizationUnlockableRewards.h"
#include "cards/atlas/ZORCardDefinition.h"
#include "engine/core/Log.h"
#include "engine/device/Device.h"
#include "engine/scene/Scenes.h"
#include "engine/device/Input.h"
#include "events/core/ZORTimedEventToolbarController.h"
#include "events/weekly/CommunityGame.h"
#include "events/weekly/ZORCommunityEventPopups.h"
#include "harness/FreshGame.h"
#include "harness/Memory.h"
#include "harness/ScreenGame.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {
namespace {

using engine::DateTime;
using engine::Screen;
using Status = ZORTimedEventStatus;

constexpr Screen::Device UPRIGHT{.width = 720, .height = 1280};
constexpr Screen::Device LYING{.width = 1280, .height = 720};

// A player's week, with the files that stay between two starts.
class CommunityJourneyTest : public FreshGame {
 protected:
  CommunityServer server;
  CommunityEvent event{.start = DateTime(2025, 6, 5), .end = DateTime(2025, 6, 8)};

  template <class Popup>
  static bool IsShowing() {
    return QuarrowUIManager::gameInstance()->IsShowingUI<Popup>();
  }
};

TEST_F(CommunityJourneyTest, FromTheChoiceOfAThemeToAllItsLooks) {
  const auto isOwned = [](int32_t cardBack) {
    using Looks = ZORVisualCustomizationUnlockableRewards;
    return Looks::FindLook(Looks::RewardType::CardBack, cardBack)->IsActive();
  };
  {
    CommunityGame game(server, event, DateTime(2025, 6, 4, 12), UPRIGHT);
    EXPECT_EQ(server.http.requests().size(), 0u) << "nothing to ask before the start";
    game.Choose("Theme1");
    EXPECT_TRUE(IsShowing<ZORCommunityEventStartingSoonController>());
    game.SavePicture("community_soon");
    game.Tap("Done");
    game.WinToResults();
    EXPECT_EQ(game.event()->playerWins, 0) << "too early";
  }
  {
    server.total = 98;
    CommunityGame game(server, event, DateTime(2025, 6, 5, 0, 1), UPRIGHT);
    EXPECT_EQ(game.event()->GetCommunityValue(), 98);
    game.library()->ShowStartupPrompts();
    game.Settle();
    EXPECT_TRUE(IsShowing<ZORCommunityEventTimeToPlayController>());
    game.SavePicture("community_start");
    game.Tap("More");
    game.Settle();
    EXPECT_TRUE(IsShowing<ZORCommunityEventHubController>());
    game.SavePicture("community_hub");
    game.Tap("Done");
    game.Settle();

    game.WinToResults();
    game.AwaitAnswers();
    game.SavePicture("community_results");
    EXPECT_EQ(server.total, 99);
    EXPECT_FALSE(isOwned(8));
    game.WinAgain();
    EXPECT_EQ(server.total, 100);
    game.Settle();
    EXPECT_TRUE(IsShowing<ZORCommunityEventRewardUnlockedController>());
    EXPECT_TRUE(isOwned(8));
    game.SavePicture("community_unlocked");
    game.Tap("Show");
    game.Settle();
    game.SavePicture("community_preview");
    game.Tap("Set");
    game.Run(2.0);
    EXPECT_EQ(game.logic()->currentCardBack()->UniqueId(), 8);
  }
  EXPECT_EQ(server.numForgeries, 0);
  {
    CommunityGame game(server, event, DateTime(2025, 6, 9, 8), UPRIGHT);
    EXPECT_EQ(game.event()->playerWins, 2);
    game.library()->ShowStartupPrompts();
    game.Settle();
    EXPECT_TRUE(IsShowing<ZORCommunityEventEndController>());
    game.SavePicture("community_end");
    game.WinAgain();
    EXPECT_EQ(game.event()->playerWins, 2) << "too late";
  }
  CommunityGame game(server, event, DateTime(2025, 6, 20, 8), UPRIGHT);
  EXPECT_FALSE(game.event()) << "it never comes back";
  for (const int32_t cardBack : {8, 9}) EXPECT_TRUE(isOwned(cardBack)) << "those of the other theme, too";
  EXPECT_EQ(game.logic()->currentCardBack()->UniqueId(), 8);
}

// --- Without a server ---

TEST_F(CommunityJourneyTest, WithoutAnAddressNothingIsThere) {
  std::string log;
  const auto play = [&](bool isAnnounced) {
    AlmostWonGame game(AlmostWonGame::Type::Random, UPRIGHT, [&] {
      engine::Clock::Hold(DateTime(2025, 6, 6, 9));
      if (isAnnounced) CommunityGame::Announce(event);
      engine::LogLines() += engine::Callback<engine::LogLevel, const std::string&>(
          [&log](engine::LogLevel, const std::string& line) { log += line + "\n"; });
    });
    game.Run(1.0);
    EXPECT_FALSE(CommunityGame::event());
    EXPECT_TRUE(CommunityGame::manager()->eventList().empty());
    EXPECT_FALSE(CommunityGame::library()->ShowStartupPrompts());
    EXPECT_FALSE(CommunityGame::ui()->timedEventToolbar);
    const glm::vec2 card = Game::PlaceOf(game.Card("6D")->object());
    game.WinToResults();
    EXPECT_FALSE(Game::Find("CommunityTiers"));
    return card;
  };
  const glm::vec2 before = play(false);
  const std::string usual = std::exchange(log, "");
  {
    CommunityGame joined(server, event, DateTime(2025, 6, 6, 9), UPRIGHT);
    joined.Choose("Theme1");
  }
  log.clear();
  const size_t numRequests = server.http.requests().size();
  EXPECT_EQ(play(true), before) << "saved and announced, and yet not there";
  EXPECT_EQ(server.http.requests().size(), numRequests);
  EXPECT_EQ(log.find("ommunity"), std::string::npos) << log;
}

// --- What can go wrong ---

TEST_F(CommunityJourneyTest, AServerThatIsLateWrongOrSilentCostsNothing) {
  server.total = 40;
  CommunityGame game(server, event, DateTime(2025, 6, 5, 9), UPRIGHT);
  game.Choose("Theme2");
  EXPECT_EQ(game.event()->GetCommunityValue(), 40);
  const auto pass = [&](double seconds) {
    engine::Clock::Hold(engine::Clock::UtcNow().AddSeconds(seconds));
    game.Step();
    game.AwaitAnswers();
  };
  const HttpServer::Reply replies[] = {{.body = "not for machines"},
                                       {.body = ""},
                                       {.status = 500},
                                       {.hangUp = true},
                                       {.body = R"({"success": true, "payload": {"event_obj": {"stats": [{"stat_id": 1, "value": 3}]}}})"},
                                       {.body = R"({"success": false, "payload": "no"})"}};
  for (const HttpServer::Reply& reply : replies) {
    const size_t numRequests = server.http.requests().size();
    server.http.Answer(CommunityServer::PATH, reply);
    pass(3599);
    EXPECT_EQ(server.http.requests().size(), numRequests);
    pass(2);
    EXPECT_EQ(server.http.requests().size(), numRequests + 1);
    EXPECT_EQ(game.event()->GetCommunityValue(), 40) << reply.body;
  }
  server.Serve();
  server.total = 99;
  pass(3601);
  EXPECT_EQ(game.event()->GetCommunityValue(), 99);
  engine::Device::facts().reachability = engine::Reachability::None;
  game.WinToResults();
  EXPECT_EQ(server.total, 99) << "a win without a connection is the player's alone";
  EXPECT_EQ(game.event()->playerWins, 1);
}

TEST_F(CommunityJourneyTest, APostponedEventWaitsWithTheWinsOfThePlayer) {
  {
    CommunityGame game(server, event, DateTime(2025, 6, 5, 9), UPRIGHT);
    game.Choose("Theme2");
    game.WinToResults();
  }
  event.start = event.start.AddDays(10);
  event.end = event.end.AddDays(10);
  {
    CommunityGame game(server, event, DateTime(2025, 6, 6, 9), UPRIGHT);  // hears of it
    game.Run(0.5);
  }
  {
    CommunityGame game(server, event, DateTime(2025, 6, 7, 9), UPRIGHT);
    EXPECT_FALSE(game.event());
  }
  CommunityGame game(server, event, DateTime(2025, 6, 15, 9), UPRIGHT);
  ASSERT_TRUE(game.event());
  EXPECT_EQ(game.event()->playerWins, 1);
  EXPECT_EQ(game.event()->variantSelected, "theme1");
}

TEST_F(CommunityJourneyTest, MidnightComesWhileThePlayerIsAtIt) {
  engine::Clock::zone("Asia/Tokyo");
  CommunityGame game(server, event, DateTime(2025, 6, 4, 14, 58), UPRIGHT);  // 23:58 there
  engine::Clock::zone("Asia/Tokyo");
  game.library()->UpdateActiveEventStatusIfNeeded();
  game.Choose("Theme1");
  game.Tap("Done");
  game.Settle();
  engine::Clock::Hold(DateTime(2025, 6, 4, 15, 1));
  game.WinAgain();
  EXPECT_EQ(game.event()->currentEventStatus(), Status::Playable);
  EXPECT_EQ(game.event()->playerWins, 1);
  EXPECT_EQ(server.total, 1);

  engine::Clock::Hold(DateTime(2025, 6, 7, 14, 59));
  game.ui()->DismissAllViewsImmediately();
  game.Deal(AlmostWonGame::DEAL, AlmostWonGame::Type::Random);
  engine::Clock::Hold(DateTime(2025, 6, 7, 15, 1));  // the deal began in time, and so its win counts
  game.WinToResults();
  EXPECT_EQ(game.event()->playerWins, 2);
  engine::Clock::Hold(DateTime(2025, 6, 4, 12));  // the clock is set back
  game.WinAgain();
  EXPECT_EQ(game.event()->playerWins, 3);
}

TEST_F(CommunityJourneyTest, TwoTiersAtOnceAreToldOneAfterAnother) {
  server.total = 480;
  event.tiers = {100, 481, 482, 5000};
  CommunityGame game(server, event, DateTime(2025, 6, 5, 9), LYING);
  game.Choose("Theme1");
  game.ui()->DismissAllViewsImmediately();
  EXPECT_EQ(game.event()->GetTierForNextUnlockPopup(), -1) << "reached before the player came";
  server.total = 481;
  game.WinToResults();
  game.AwaitAnswers();
  game.SavePicture("community_results_lying");
  game.Run(1.0);
  game.WinAgain();
  for (int tier = 1; tier <= 2; tier++) {
    game.Settle();
    EXPECT_TRUE(IsShowing<ZORCommunityEventRewardUnlockedController>()) << tier;
    EXPECT_TRUE(game.event()->hasShownUnlockedPopupForTier[tier]);
    game.Tap("Done");
    game.Settle();
  }
  EXPECT_FALSE(IsShowing<ZORCommunityEventRewardUnlockedController>());
}

// --- The button on the table ---

TEST_F(CommunityJourneyTest, TheButtonTellsOnceAndLeadsToTheEvent) {
  CommunityGame game(server, event, DateTime(2025, 6, 5, 9), UPRIGHT);
  game.Choose("Theme1");
  game.ui()->DismissAllViewsImmediately();
  const auto button = engine::Scenes::FindComponent<ZORTimedEventToolbarController>();
  ASSERT_TRUE(button);
  const auto isOpen = [&] { return button->currentlyDisplayedElement()->IsMessageOpen(); };
  EXPECT_TRUE(game.RunUntil(isOpen, 1.0));
  game.Run(1.0);
  game.SavePicture("community_bubble");
  EXPECT_EQ(ScreenGame::Flaws(), "");
  game.Run(9.0);
  EXPECT_FALSE(isOpen());
  if (CanCountAllocations()) EXPECT_EQ(AllocationsOf([&game] { game.Step(); }), 0u);
  game.Tap("CommunityButton/Button");
  game.Settle();
  EXPECT_TRUE(IsShowing<ZORCommunityEventTimeToPlayController>());
  game.PressKey(engine::Key::Escape);
  game.Settle();
  EXPECT_TRUE(IsShowing<ZORCommunityEventTimeToPlayController>()) << "it wants an answer";
}

// --- How it looks ---

TEST_F(CommunityJourneyTest, LooksGoodOnEveryScreen) {
  event.tiers = {1000, 5000, 20'000, 50'000, 100'000, 250'000};
  event.themes = {"Harbour Lights", "The Old Orchard", "Northern Winter", "Lanterns at Midnight"};
  server.total = 12'345;
  OnEveryScreen([&](const Screen::Device& shape, const std::string& language) {
    Restart();
    CommunityGame game(server, event, DateTime(2025, 6, 5, 9), shape, [&] { ZORLocalization::SetLanguage(language, false); });
    const std::string name = "community " + std::to_string(shape.width) + "x" + std::to_string(shape.height) + " " + language + " ";
    const auto look = [&](const char* what) {
      game.Settle();
      game.SavePicture(name + what);
      EXPECT_EQ(ScreenGame::Flaws(), "") << name << what;
    };
    game.library()->ShowStartupPrompts();
    look("choice");
    game.Tap("Theme2");
    look("chosen");
    game.Tap("Done");
    look("begins");
    game.Tap("More");
    look("hub");
    game.ui()->DismissAllViewsImmediately();
    game.Run(1.5);
    look("button");
    game.event()->SetCommunityValue(20'001);
    game.WinToResults();
    game.Run(1.5);
    look("results");
  });
}

}  // namespace
}  // namespace ZOR
