#include <gtest/gtest.h>

#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "appearance/ZORVisualCustomizationUnlockableRewards.h"
#include "cards/atlas/ZORCardDefinition.h"
#include "engine/core/Log.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/render/Camera.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/Scenes.h"
#include "events/core/ZORTimedEventToolbarController.h"
#include "events/weekly/CommunityGame.h"
#include "events/weekly/ZORCommunityEventPopups.h"
#include "events/weekly/ZORCommunityEventRewardGroupView.h"
#include "gamelogic/ZORGameWonResult.h"
#include "goals/ZORGoalsManager.h"
#include "harness/FreshGame.h"
#include "harness/Memory.h"
#include "harness/ScreenGame.h"
#include "harness/SetField.h"
#include "quarrow/QuarrowTableauCardStack.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/game/results/ZORResultsController.h"

namespace ZOR {
namespace {

using engine::DateTime;
using engine::Screen;
using Status = ZORTimedEventStatus;

constexpr Screen::Device UPRIGHT{.width = 720, .height = 1280};
constexpr Screen::Device LYING{.width = 1280, .height = 720};

// Plays through the days of an event. The saved files stay between two starts of the game.
class CommunityJourneyTest : public FreshGame {
 protected:
  CommunityServer server;
  CommunityEvent event{.start = DateTime(2025, 6, 5), .end = DateTime(2025, 6, 8)};

  // Lets the event begin while the game is open, and returns the button that appears.
  static engine::Ref<ZORTimedEventToolbarController> BeginToday(CommunityGame& game) {
    engine::Clock::Hold(DateTime(2025, 6, 5, 9));
    game.library()->UpdateActiveEventStatusIfNeeded();
    game.Run(1.5);
    return engine::Scenes::FindComponent<ZORTimedEventToolbarController>();
  }
  // Opens the results screen with all parts that it can have.
  static void ShowResults(const CommunityGame& game) {
    using enum LocKey::ZOR;
    const auto results = game.ui()->ShowResultsUI(false, nullptr);
    results->SetHeaderText(ZORLocalization::Get(RESULTS));
    results->SetSubHeaderText(ZORLocalization::Get(CONGRATS_NEW_BEST), true);
    results->SetupButtonOne(ZORLocalization::Get(MENU), nullptr);
    results->SetupButtonTwo(ZORLocalization::Get(NEXT_DEAL), nullptr);
    results->SetupForBrainTraining(nullptr);
    const auto row = [](LocKey::ZOR title, const std::string& text) {
      return ZORResultDataRow{ZORLocalization::Get(title), ZORResultsStaticValue(text), ZORResultsStaticValue(text)};
    };
    results->InsertTableEntries(
        {"",
         ZORLocalization::Get(YOUR_BEST),
         {row(SCORE, LocalizationExtensions::ToDelimitedString(133'400)), row(TIME, "20:34"), row(MOVES, "104")}});
    game.library()->ConfigureResultsScreen(ZORGameWonResult({}), *results);
  }
  void LookAtAll(const char* language, const std::vector<size_t>& shapes) {
    Restart();
    std::filesystem::remove_all(root + "/");
    CommunityGame game(server, event, DateTime(2025, 6, 2, 9), kScreenShapes[shapes.front()],
                       [&] { ZORLocalization::SetLanguage(language, false); });
    const auto button = BeginToday(game);
    ZORCommunityEventData& data = *game.event();
    const auto look = [&](const std::string& what) {
      game.Settle();
      const std::string name = "community " + what + " " + language + std::to_string(engine::Screen::width());
      game.SavePicture(name);
      EXPECT_EQ(ScreenGame::Flaws(), "") << name;
      game.ui()->DismissAllViewsImmediately();
    };
    const auto tell = [&](Status status, bool ZORCommunityEventData::*wasShown, const char* what) {
      data.SetTimedEventStatus(status);
      data.*wasShown = false;
      game.library()->ShowStartupPrompts();
      look(what);
    };
    for (const size_t shape : shapes) {
      game.Resize(kScreenShapes[shape]);
      for (const ZORHandedness hand : {ZORHandedness::Left, ZORHandedness::Right}) {
        ZORGameManagerBase::instance()->baseSettings().handedness.value(hand);
        game.Run(0.5);
        button->currentlyDisplayedElement()->ShowMessage(
            ZORLocalization::Get(LocKey::ZOR::COMMUNITY_EVENTS_BUTTON_MESSAGE_UNLOCK_PLURAL, "Lanterns at Midnight"));
        game.Run(0.5);
        look(hand == ZORHandedness::Left ? "left" : "right");
      }
      data.variantSelected.clear();
      game.library()->ShowStartupPrompts();
      game.Settle();
      game.Tap("Theme4");
      look("choice");
      data.variantSelected = "theme3";
      data.hasParticipatedInEvent = true;
      data.hasShownUnlockedPopupForTier.assign(event.tiers.size(), true);
      tell(Status::BeforePlayable, &ZORCommunityEventData::hasShownEventStartingSoonPopup, "soon");
      tell(Status::Playable, &ZORCommunityEventData::hasShownEventStartPopup, "start");
      game.manager()->ShowHub();
      look("hub");
      ShowResults(game);
      look("results");
      data.hasShownEventEndPopup = true;
      data.hasShownUnlockedPopupForTier[0] = false;
      game.library()->ShowStartupPrompts();
      look("unlocked");
      tell(Status::AfterPlayable, &ZORCommunityEventData::hasShownEventEndPopup, "end");
      data.hasShownEventEndPopup = false;
      data.SetTimedEventStatus(Status::Playable);
    }
  }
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
    game.WinToResults();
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
    game.ui()->DismissAllViewsImmediately();
    EXPECT_FALSE(game.library()->ShowStartupPrompts()) << "the end speaks of all tiers";
    game.WinToResults();
    EXPECT_EQ(game.event()->playerWins, 2) << "too late";
  }
  CommunityGame game(server, event, DateTime(2025, 6, 20, 8), UPRIGHT);
  EXPECT_FALSE(game.event()) << "it never comes back";
  for (const int32_t cardBack : {8, 9}) EXPECT_TRUE(isOwned(cardBack)) << "those of the other theme, too";
  EXPECT_EQ(game.logic()->currentCardBack()->UniqueId(), 8);
}

// All players together have reached three tiers. The event's screen shows them one after another, and only once.
TEST_F(CommunityJourneyTest, ReachedTiersAreCelebratedOnce) {
  server.total = 90;
  CommunityGame game(server, event, DateTime(2025, 6, 5, 9), UPRIGHT);
  game.Choose("Theme1");
  game.ui()->DismissAllViewsImmediately();
  game.event()->SetCommunityValue(1000);
  game.manager()->ShowHub();
  game.RunUntil([&] { return !game.ui()->IsViewAnimating(); });
  const auto tiers = engine::Scenes::FindComponents<ZORCommunityEventRewardItemView>(engine::Among::Active);
  ASSERT_EQ(tiers.size(), 3u);
  const auto reached = [&](size_t tier) {
    return tiers[tier]->transform()->Find("Reached")->object()->isActiveInTree();
  };
  for (size_t tier = 0; tier < 3; tier++) {
    EXPECT_TRUE(game.RunUntil([&] { return reached(tier); }, 3.0)) << tier;
    if (tier < 2) EXPECT_FALSE(reached(tier + 1)) << "one after another";
    game.Run(0.55);
    game.SavePicture("community_tier" + std::to_string(tier));
  }
  game.Run(2.0);
  game.SavePicture("community_tiers");
  game.ui()->DismissAllViewsImmediately();
  game.manager()->ShowHub();
  game.Step();
  EXPECT_EQ(game.event()->GetNumberOfTiersCompleted(ZORCommunityEventData::Total::LastViewed), 3);
}

TEST_F(CommunityJourneyTest, AnEventMayBeAFileOfTheGame) {
  CommunityEvent nothing;
  nothing.id.clear();
  CommunityGame game(server, nothing, DateTime(2025, 6, 5, 9), UPRIGHT, [] {
    engine::Assets::Folders().push_back("tests/events/weekly/assets");
    const auto manager =
        engine::Assets::LoadTemplate("events/community/Manager")->GetComponent<ZORCommunityEventManager>();
    SetField(*manager, "communityEventLibrary.definitionAssets", "community/Harvest");
  });
  ASSERT_TRUE(game.event());
  game.Choose("Theme2");
  EXPECT_EQ(game.event()->GetSelectedVariantName(), "Apples");
  game.WinToResults();
  EXPECT_TRUE(Game::Find("CommunityTiers(Clone)"));
  EXPECT_EQ(server.total, 1);
}

// --- Without a server ---

TEST_F(CommunityJourneyTest, WithoutAServersAddressThereIsNoEvent) {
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
    EXPECT_FALSE(Game::Find("CommunityTiers(Clone)"));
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

TEST_F(CommunityJourneyTest, AServerThatWasLateIsAskedAgainSoon) {
  server.http.Answer(CommunityServer::PATH, HttpServer::Reply{.body = "{}", .delay = 1.5});
  CommunityGame game(server, event, DateTime(2025, 6, 5, 9), UPRIGHT, [] {
    const auto manager =
        engine::Assets::LoadTemplate("events/community/Manager")->GetComponent<ZORCommunityEventManager>();
    SetField(*manager, "communityEventServerConfig.timeOutSeconds", "1");
  });
  server.Serve();
  server.total = 5;
  for (const auto& [seconds, total] : {std::pair(250, 0), {60, 5}}) {
    engine::Clock::Hold(engine::Clock::UtcNow().AddSeconds(seconds));
    game.Step();
    game.AwaitAnswers();
    EXPECT_EQ(game.event()->GetCommunityValue(), total) << seconds;
  }
}

TEST_F(CommunityJourneyTest, AServerThatIsWrongOrSilentCostsNothing) {
  server.total = 40;
  CommunityGame game(server, event, DateTime(2025, 6, 5, 9), UPRIGHT);
  game.Choose("Theme2");
  EXPECT_EQ(game.event()->GetCommunityValue(), 40);
  const auto pass = [&](double seconds) {
    engine::Clock::Hold(engine::Clock::UtcNow().AddSeconds(seconds));
    game.Step();
    game.AwaitAnswers();
  };
  const HttpServer::Reply replies[] = {
      {.body = "not for machines"},
      {.body = ""},
      {.status = 500},
      {.hangUp = true},
      {.body = R"({"success": true, "payload": {"event_obj": {"stats": [{"stat_id": 1, "value": 3}]}}})"},
      {.body = R"({"success": false, "payload": "no"})"}};
  for (const HttpServer::Reply& reply : replies) {
    const size_t numRequests = server.http.requests().size();
    server.http.Answer(CommunityServer::PATH, reply);
    pass(3580);
    EXPECT_EQ(server.http.requests().size(), numRequests);
    pass(21);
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
    CommunityGame game(server, event, DateTime(2025, 6, 6, 9), UPRIGHT);  // this start loads the event's new dates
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

TEST_F(CommunityJourneyTest, TheEventBeginsAndEndsWhileTheGameIsOpen) {
  engine::Clock::zone("Asia/Tokyo");
  CommunityGame game(server, event, DateTime(2025, 6, 4, 14, 58), UPRIGHT);  // 23:58 in Tokyo
  engine::Clock::zone("Asia/Tokyo");
  game.library()->UpdateActiveEventStatusIfNeeded();
  game.Choose("Theme1");
  game.Tap("Done");
  game.Settle();
  engine::Clock::Hold(DateTime(2025, 6, 4, 15, 1));
  game.WinToResults();
  EXPECT_EQ(game.event()->currentEventStatus(), Status::Playable);
  EXPECT_EQ(game.event()->playerWins, 1);
  EXPECT_EQ(server.total, 1);

  engine::Clock::Hold(DateTime(2025, 6, 7, 14, 58));
  game.ui()->DismissAllViewsImmediately();
  game.Deal(AlmostWonGame::DEAL, AlmostWonGame::Type::Random);
  engine::Clock::Hold(DateTime(2025, 6, 7, 15, 1));
  game.WinToResults();
  EXPECT_EQ(game.event()->playerWins, 1) << "too late";
  game.ui()->DismissAllViewsImmediately();
  game.library()->HandleToolbarButtonClicked();
  EXPECT_TRUE(IsShowing<ZORCommunityEventEndController>());
  engine::Clock::Hold(DateTime(2025, 6, 5, 12));  // the clock is set back
  game.WinToResults();
  EXPECT_EQ(game.event()->playerWins, 1);
}

TEST_F(CommunityJourneyTest, TheChosenThemeIsKeptAfterAKill) {
  const std::string kept = root + " of the killed game";
  {
    CommunityGame game(server, event, DateTime(2025, 6, 5, 9), UPRIGHT);
    game.Choose("Theme2");
    std::filesystem::copy(root, kept, std::filesystem::copy_options::recursive);
  }
  Restart();
  std::filesystem::remove_all(root);
  std::filesystem::rename(kept, root);
  CommunityGame game(server, event, DateTime(2025, 6, 5, 9), UPRIGHT);
  EXPECT_EQ(game.event()->GetSelectedVariantName(), "Orchard");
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

TEST_F(CommunityJourneyTest, TheButtonAnnouncesTheEventOnceAndOpensIt) {
  CommunityGame game(server, event, DateTime(2025, 6, 2, 9), UPRIGHT);
  EXPECT_FALSE(game.ui()->timedEventToolbar);
  const auto button = BeginToday(game);
  const auto isOpen = [&] { return button->currentlyDisplayedElement()->IsMessageOpen(); };
  EXPECT_TRUE(isOpen());
  game.SavePicture("community_bubble");
  EXPECT_EQ(ScreenGame::Flaws(), "");
  game.Run(9.0);
  EXPECT_FALSE(isOpen());
  game.Choose("Theme1");
  game.ui()->DismissAllViewsImmediately();
  game.Run(1.0);
  EXPECT_FALSE(isOpen()) << "it tells once";
  if (CanCountAllocations()) EXPECT_EQ(AllocationsOf([&game] { game.Step(); }), 0u);
  game.Tap(button->currentlyDisplayedElement()->buttonRoot->object());
  game.Settle();
  EXPECT_TRUE(IsShowing<ZORCommunityEventHubController>());
  game.PressKey(engine::Key::Escape);
  game.Settle();
  EXPECT_TRUE(IsShowing<ZORCommunityEventHubController>()) << "it wants an answer";
}

TEST_F(CommunityJourneyTest, TheOpenBubbleLeavesTheCardsFree) {
  CommunityGame game(server, event, DateTime(2025, 6, 2, 9), UPRIGHT);
  const auto button = BeginToday(game);
  ZORGoalsManager::instance()->SetGoalAnimationsEnabled(false);  // the notice of a goal would close the bubble
  const auto camera = game.ui()->uiCamera;
  std::vector<Screen::Device> shapes = kScreenShapes;
  shapes.insert(shapes.end(), {{900, 900, 96}, {1280, 1024, 96}, {1812, 2176, 370}, {2076, 2152, 390}});
  for (const Screen::Device& shape : shapes) {
    game.Resize(shape);
    for (const ZORHandedness hand : {ZORHandedness::Left, ZORHandedness::Right}) {
      ZORGameManagerBase::instance()->baseSettings().handedness.value(hand);
      game.Run(0.3);
      const auto layout = button->currentlyDisplayedElement();
      layout->ShowMessage(ZORLocalization::Get(LocKey::ZOR::COMMUNITY_EVENTS_BUTTON_MESSAGE_FIRST));
      game.Run(0.8);
      const std::string name = engine::Format("bubble {0}x{1} {2}", shape.width, shape.height, engine::NameOf(hand));
      game.SavePicture(name);
      ASSERT_TRUE(layout->IsMessageOpen()) << name;
      const auto corners = layout->messageMaskContainer->GetWorldCorners();
      const auto bubble =
          engine::Rect::FromCorners(camera->WorldToScreenPoint(corners[0]), camera->WorldToScreenPoint(corners[2]));
      const engine::Rect card = game.playfield()->GetCurrentCardRect();
      for (const auto& cell : game.playfield()->tableaus()) {
        const glm::vec2 middle = cell->transform()->position();
        const auto place = [&](glm::vec2 corner) {
          return game.playfield()->gameCamera()->WorldToScreenPoint(glm::vec3(middle + corner, 0.0f));
        };
        EXPECT_FALSE(engine::Rect::FromCorners(place(card.min()), place(card.max())).Overlaps(bubble))
            << name << ": row " << cell->row() << ", column " << cell->column();
      }
    }
  }
}

// --- How it looks ---

// Phones and tablets are turned while the game is open. German has the longest words, so the other languages are used
// only for pictures.
TEST_F(CommunityJourneyTest, LooksGoodOnEveryScreen) {
  event.tiers = {1000, 5000, 20'000, 50'000, 100'000, 250'000};
  event.themes = {"Harbour Lights", "The Old Orchard", "Northern Winter", "Lanterns at Midnight"};
  server.total = 12'345;
  for (const char* language : getenv("PICTURES") ? std::vector{"EN", "DE", "JA"} : std::vector{"DE"}) {
    LookAtAll(language, {0, 3, 1, 4});
    LookAtAll(language, {2, 5});
  }
}

}  // namespace
}  // namespace ZOR
