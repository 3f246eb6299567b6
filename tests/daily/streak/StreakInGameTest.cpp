#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <functional>

#include "care/ZORNotificationManager.h"
#include "daily/streak/ZORDailyStreakCalendar.h"
#include "daily/streak/ZORDailyStreakEndGameController.h"
#include "daily/streak/ZORDailyStreakHubController.h"
#include "daily/streak/ZORDailyStreakManager.h"
#include "daily/streak/ZORDailyStreakPromptController.h"
#include "engine/core/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/device/Notifications.h"
#include "engine/device/Phone.h"
#include "engine/render/Camera.h"
#include "engine/scene/Frame.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "foundation/ZORDictionaryStorage.h"
#include "harness/FreshGame.h"
#include "harness/Memory.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"

namespace ZOR {
namespace {

using engine::Clock;
using engine::DateTime;

const engine::Screen::Device LYING{.width = 1920, .height = 1080, .dpi = 420};

engine::Ref<QuarrowUIManager> UI() {
  return QuarrowUIManager::gameInstance();
}
engine::Ref<ZORDailyStreakManager> Streak() {
  return ZORDailyStreakManager::instance();
}

// Opens a link like those with which customer support restores a streak. The restored streak ends yesterday.
void Restore(int32_t streak) {
  const std::string text = std::to_string(streak);
  engine::Device::ReceiveAddress("quarrow://launch?kert=" + text +
                                 "&kerth=" + ZORDailyStreakManager::STREAK_RESTORE_MD5_SALT.CalcHash(text));
  EXPECT_EQ(Streak()->GetCurrentStreak(), streak);
}

// The player hasn't won yet today.
class FirstWinGame : public AlmostWonGame {
 public:
  explicit FirstWinGame(const engine::Screen::Device& screen = {}) : AlmostWonGame(Type::Random, screen) {
    Streak()->ResetPlayerAccountData();
  }

  // Wins and skips the celebration, until the panel with the streak shows.
  void WinToPanel() {
    Win();
    const auto isThere = [this] {
      if (!Panel()) Tap(glm::vec2(20.0f, 400.0f));
      return static_cast<bool>(Panel());
    };
    EXPECT_TRUE(RunUntil(isThere, 20.0));
  }
  static engine::Ref<ZORDailyStreakEndGameController> Panel() { return UI()->dailyStreakEndGameScreenController; }
  bool RunToResults() {
    return RunUntil([] { return UI()->IsResultsUIShowing() && !UI()->IsViewAnimating(); }, 15.0);
  }
  // Runs the game. With the environment variable PICTURES set, a picture is saved every 0.3 seconds.
  void Watch(const std::string& name, double seconds) {
    if (!std::getenv("PICTURES")) return Run(seconds);
    for (int i = 0; i * 0.3 < seconds; ++i) {
      Run(0.3);
      SavePicture(name + std::to_string(100 + i));
    }
  }
};

TEST(StreakInGameTest, TheFirstWinOfADayIsCelebratedOnce) {
  FirstWinGame game;
  game.WinToPanel();
  game.Watch("panel", 4.0);
  EXPECT_TRUE(game.RunToResults());
  game.SavePicture("results with streak");
  EXPECT_FALSE(game.Panel());
  EXPECT_EQ(Streak()->GetCurrentStreak(), 1);
  EXPECT_TRUE(Streak()->HasSeenDailyStreakAnimationsToday());
}

TEST(StreakInGameTest, AWinInHardModeCountsToo) {
  FirstWinGame game;
  Restore(4);
  game.logic()->currDeal()->hardModeEnabled(true);
  game.WinToPanel();
  EXPECT_TRUE(game.RunToResults());
  EXPECT_EQ(Streak()->GetCurrentStreak(), 5);
}

// The player wins a freeze, which flies to the experience bar, and a message explains it. The results follow when the
// player closes the message.
TEST(StreakInGameTest, AGiftOpensAndItsFreezeIsExplained) {
  FirstWinGame game;
  Restore(2);
  game.WinToPanel();
  EXPECT_TRUE(Streak()->pendingFreezeAward());
  EXPECT_TRUE(game.RunUntil([] { return static_cast<bool>(UI()->rewardPromptMessageBox); }, 12.0));
  game.Run(0.5);
  game.SavePicture("freeze explained");
  game.PressKey(engine::Key::Escape);
  EXPECT_TRUE(game.RunToResults());
  EXPECT_EQ(Streak()->streakFreezeInventory().freezesAvailable(), 1);
}

// Whatever interrupts the celebration, the results open once and their buttons work.
TEST(StreakInGameTest, TheCelebrationEndsWhateverHappens) {
  struct Case {
    const char* what;
    double when;
    std::function<void(FirstWinGame&)> happens;
  };
  const Case CASES[] = {
      {"a tap", 0.2, [](FirstWinGame& game) { game.Tap(glm::vec2(500.0f, 300.0f)); }},
      {"a tap late", 3.8, [](FirstWinGame& game) { game.Tap(glm::vec2(500.0f, 300.0f)); }},
      {"the back key", 2.0, [](FirstWinGame& game) { game.PressKey(engine::Key::Escape); }},
      {"turned", 1.0, [](FirstWinGame& game) { game.Resize(LYING); }},
      {"turned late", 3.8, [](FirstWinGame& game) { game.Resize(LYING); }},
      {"pulled once the flame has flown into the bar", 0.0,
       [](FirstWinGame& game) {
         const auto layout = FirstWinGame::Panel()->currentlyDisplayedElement();
         layout->useDunkingAnimation = true;
         EXPECT_TRUE(game.RunUntil([&] { return !layout->dailyStreakMedal; }, 12.0));
         game.Resize({.width = 1000, .height = 1900});
       }},
      {"closed by others", 1.0, [](FirstWinGame&) { UI()->DismissDailyStreakEndGameController(); }},
      {"midnight", 0.5, [](FirstWinGame&) { Clock::Wait(13 * 3600.0); }},
  };
  for (const Case& one : CASES) {
    SCOPED_TRACE(one.what);
    FirstWinGame game;
    Game::FailOnErrors();
    game.WinToPanel();
    game.Run(one.when);
    ASSERT_TRUE(game.Panel());
    one.happens(game);
    EXPECT_TRUE(game.RunToResults());
    game.Run(1.0);
    EXPECT_FALSE(game.Panel());
    EXPECT_FALSE(game.logic()->IsDoingWinningSequence());
    EXPECT_TRUE(UI()->IsResultsUIShowing());
  }
}

TEST(StreakInGameTest, ATapMeantForTheCardsDoesNotSkipTheStreak) {
  FirstWinGame game;
  game.Win();
  ASSERT_TRUE(game.RunUntil([&] { return static_cast<bool>(game.Panel()); }));
  game.Tap(glm::vec2(500.0f, 300.0f));
  game.Run(0.45);
  EXPECT_TRUE(game.Panel());
  game.Tap(glm::vec2(500.0f, 300.0f));
  game.Run(0.1);
  EXPECT_FALSE(game.Panel());
}

TEST(StreakInGameTest, TheResultsFollowWhenTheDeviceTurnsDuringTheExplanation) {
  FirstWinGame game;
  Restore(6);
  game.WinToPanel();
  EXPECT_TRUE(game.RunUntil([] { return static_cast<bool>(UI()->rewardPromptMessageBox); }, 12.0));
  game.Run(0.5);
  game.Resize(LYING);
  game.Run(1.0);
  ASSERT_TRUE(game.Panel());
  game.SavePicture("freeze explained, turned");
  game.Tap("Button1");
  EXPECT_TRUE(game.RunToResults());
  game.SavePicture("results with streak, lying");
}

TEST(StreakInGameTest, NoScreenCutsTheFlameOfTheResults) {
  const engine::Screen::Device SHAPES[] = {
      {.width = 720, .height = 1280, .dpi = 320},
      {.width = 2400, .height = 1080, .dpi = 420},
      {.width = 2048, .height = 1536, .dpi = 264},
  };
  for (const engine::Screen::Device& shape : SHAPES) {
    AlmostWonGame game(ZORDealBaseType::Random, shape);
    game.WinToResults();
    const auto flame = Game::Find("BoardsButton")->transform()->parent()->Find("Streak/Flame");
    ASSERT_TRUE(flame);
    const auto camera = flame->object()->GetComponentInParent<engine::Canvas>()->rootCanvas()->worldCamera();
    const auto screen = engine::Rect::FromCorners(glm::vec2(0.0f), engine::Screen::size());
    for (const glm::vec3 corner : flame->object()->rectTransform()->GetWorldCorners()) {
      EXPECT_TRUE(screen.Contains(glm::vec2(camera->WorldToScreenPoint(corner)))) << shape.width;
    }
  }
}

TEST(StreakInGameTest, TheFlameInTheBarOpensTheStreaksScreen) {
  FirstWinGame game;
  Restore(12);
  game.Tap("Play");
  game.Run(1.0);
  game.SavePicture("play menu with streak");
  game.Tap("Streak");
  game.Run(1.0);
  ASSERT_TRUE(UI()->dailyStreakHubController);
  game.SavePicture("streak over play menu");
  if (CanCountAllocations()) {
    const auto twoFrames = [&game] {
      game.Step();
      game.Step();
    };
    EXPECT_EQ(AllocationsOf(twoFrames), 0u);
  }
  game.PressKey(engine::Key::Escape);
  game.Run(1.0);
  EXPECT_FALSE(UI()->dailyStreakHubController);
  EXPECT_TRUE(UI()->IsShowingUI<ZORPlayMenuController>());
  game.SavePicture("play menu again");
}

// Each win moves the next reminder to the following evening. The reminder's picture shows the length of the streak.
TEST(StreakInGameTest, RemindersFollowTheStreak) {
  FirstWinGame game;
  Restore(5);
  const auto evening = [] {
    const auto& all = engine::Notifications::scheduled();
    const auto first = std::ranges::min_element(all, {}, &engine::Notification::fireTime);
    return first == all.end() ? engine::Notification() : *first;
  };
  const auto sevenOClock = [](int32_t day) {
    return ZORDateTime::Today().AddDays(day).AddHours(19).ToUniversalTime().ToUnixMilliseconds();
  };
  EXPECT_EQ(evening().fireTime, sevenOClock(0));
  Streak()->LogDailyWinStreak(ZORDateTime::Now(), true, true);
  EXPECT_EQ(evening().fireTime, sevenOClock(1));
  EXPECT_TRUE(evening().largeIcon.ends_with("GoldBadgeWithNumber_badgeWithNumber.png")) << evening().largeIcon;
  EXPECT_TRUE(std::filesystem::exists(evening().largeIcon));
  const engine::Notification before = evening();
  ZORNotificationManager::instance()->RefreshLocalNotifications();
  EXPECT_EQ(evening().text.empty(), false);
  EXPECT_EQ(evening().largeIcon, before.largeIcon);
  if (!std::getenv("PICTURES")) return;
  for (const int32_t number : {1, 7, 12, 48, 150, 365, 1234}) {
    for (const auto type : {DailyStreakNotificationTextureType::GoldBadgeWithNumber,
                            DailyStreakNotificationTextureType::SilverBadgeWithNumber}) {
      const std::string file = Streak()->PrepareNotificationBadgeImageWithNumber(number, type);
      std::filesystem::copy_file(
          file,
          "build/pictures/badge" + std::string(engine::NameOf(type).substr(0, 4)) + std::to_string(number) + ".png",
          std::filesystem::copy_options::overwrite_existing);
    }
  }
}

// The saved game may name a reminder that an update has removed.
TEST(StreakInGameTest, AReminderThatWasRemovedIsReplacedByAnotherOne) {
  FirstWinGame game;
  Restore(5);
  ZORDictionaryStorage saved;
  Streak()->SaveMyData(saved);
  saved.SetInt("nextGenericDailyStreakNotificationIndex", 99);
  saved.SetDateTime("lastGenericDailyStreakNotificationDate", {});
  Streak()->LoadMyData(saved);
  EXPECT_EQ(Streak()->GetLocalNotificationsToSchedule().front().fireDate, ZORDateTime::Today().AddHours(19));
}

TEST(StreakInGameTest, AWinningMoveBeforeMidnightCountsForItsDay) {
  FirstWinGame game;
  Restore(7);
  const int32_t freezes = Streak()->streakFreezeInventory().freezesAvailable();
  ASSERT_GT(freezes, 0);
  const DateTime today = Clock::UtcNow().date();
  Clock::Hold(today.AddDays(1).AddSeconds(-0.1));
  game.Tap(game.Card("6D")->object());
  Clock::Hold(today.AddDays(1).AddSeconds(0.2));
  Streak()->TryUseAvailableStreakFreezes();  // also runs every two seconds by itself
  ASSERT_TRUE(game.RunUntil([&] { return game.logic()->IsDoingWinningSequence(); }));
  EXPECT_TRUE(Streak()->IsActivityLogged(today));
  EXPECT_FALSE(Streak()->IsActivityLogged(today.AddDays(1)));
  EXPECT_EQ(Streak()->GetCurrentStreak(), 8);
  EXPECT_EQ(Streak()->streakFreezeInventory().freezesAvailable(), freezes);
}

// Each day without a visit uses a freeze.
TEST(StreakInGameTest, RemindersKnowHowManyFreezesWillBeLeft) {
  FirstWinGame game;
  Restore(9);
  const int32_t freezes = Streak()->streakFreezeInventory().freezesAvailable();
  ASSERT_GT(freezes, 1);
  const std::string left = std::to_string(freezes - 1) + " left";
  EXPECT_NE(Streak()->GetLocalNotificationsToSchedule()[1].body.find(left), std::string::npos);
}

// The game asks only at certain lengths of the streak, never on two days in a row, and not when reminders are allowed
// already.
TEST(StreakInGameTest, AsksNowAndThenWhetherRemindersMayCome) {
  using enum engine::NotificationPermission;
  FirstWinGame game;
  const auto asksAt = [&](int32_t streak) {
    Streak()->ResetPlayerAccountData();
    Restore(streak);
    const bool isAsked = Streak()->AttemptToShowDailyStreakNotification();
    game.Run(0.6);
    return isAsked;
  };
  EXPECT_FALSE(asksAt(3)) << "they come already";
  engine::Notifications::permission(NotRequested);
  EXPECT_FALSE(asksAt(2));
  EXPECT_TRUE(asksAt(3));
  game.PressKey(engine::Key::Escape);
  game.SavePicture("reminders at 3");
  game.Tap("Close");
  game.Run(0.6);
  EXPECT_FALSE(asksAt(3)) << "once is enough";

  EXPECT_TRUE(asksAt(13));
  engine::Notifications::playerAnswers(Denied);
  game.Tap("Enable");
  game.Run(1.0);
  EXPECT_FALSE(UI()->IsShowingUI<ZORDailyStreakPromptController>());
  Restore(14);
  EXPECT_FALSE(Streak()->AttemptToShowDailyStreakNotification()) << "a day later";
  EXPECT_TRUE(asksAt(29));
  game.Tap("Enable");  // the phone asks only once, so the button opens the phone's settings
  game.Run(1.0);
  EXPECT_FALSE(UI()->IsShowingUI<ZORDailyStreakPromptController>());
  EXPECT_EQ(engine::Phone::Calls("com.kestrine.zavnativeandroidutils.ZORUtils", "OpenAppNotificationsPage").size(), 1u);
}

TEST(StreakInGameTest, AFeatureThatIsNewIsIntroducedOnce) {
  FirstWinGame game;
  EXPECT_FALSE(UI()->AttemptToShowDailyStreakNewFeaturePrompt()) << "new players know no other game";
  const auto play = [&game] {
    Streak()->shouldShowDailyStreakNewFeaturePopup = true;
    EXPECT_TRUE(UI()->AttemptToShowDailyStreakNewFeaturePrompt());
    EXPECT_FALSE(UI()->AttemptToShowDailyStreakNewFeaturePrompt());
    game.Run(0.6);
    game.Tap("Button2");
    game.Run(2.0);
  };
  const auto deal = game.logic()->currDeal();
  play();
  EXPECT_EQ(game.logic()->currDeal(), deal) << "a game was in progress";
  game.WinToResults();
  UI()->DismissResultsUI();
  game.Run(0.6);
  play();
  EXPECT_NE(game.logic()->currDeal(), deal);
}

TEST(StreakInGameTest, FreezesAreUsedWhileTheGameStaysOpen) {
  FirstWinGame game;
  Restore(7);
  EXPECT_EQ(Streak()->streakFreezeInventory().freezesAvailable(), 2);
  UI()->ShowDailyStreakHub(DailyStreakHubEntryPoint::PlayMenu);
  game.Run(1.0);
  for (int night = 1; night <= 2; ++night) {
    Clock::Wait(24 * 3600.0);
    game.Run(2.5);
    EXPECT_EQ(Streak()->streakFreezeInventory().freezesAvailable(), 2 - night);
    EXPECT_EQ(Streak()->GetCurrentStreak(), 7);
    game.SavePicture("night" + std::to_string(night));
  }
  EXPECT_FALSE(Streak()->ShouldShowStreakHubStartup()) << "the player was there";
}

// The player's only freeze covers the missed day.
void MissADay() {
  Restore(3);
  Clock::Wait(24 * 3600.0);
  Streak()->DoFirstUpdate();
  EXPECT_TRUE(Streak()->ShouldShowStreakHubStartup());
}

// The player closes the greeting or turns the device at different moments, also while the freeze flies. The start of
// the game must go on exactly once.
TEST(StreakInGameTest, TheGreetingEndsOnceWhateverInterruptsIt) {
  struct Case {
    double when;
    std::function<void(FirstWinGame&)> happens;
  };
  const Case CASES[] = {
      {0.1, [](FirstWinGame& game) { game.PressKey(engine::Key::Escape); }},
      {1.0, [](FirstWinGame& game) { game.Tap("Continue"); }},
      {1.0, [](FirstWinGame& game) { game.Resize(LYING); }},
      {2.2, [](FirstWinGame& game) { game.Resize(LYING); }},
      {2.2, [](FirstWinGame& game) { game.PressKey(engine::Key::Escape); }},
  };
  for (const Case& one : CASES) {
    SCOPED_TRACE(one.when);
    FirstWinGame game;
    MissADay();
    int numEnds = 0;
    EXPECT_TRUE(UI()->AttemptShowDailyStreakHubStartup({UI(), [&numEnds] { ++numEnds; }}));
    EXPECT_FALSE(UI()->AttemptShowDailyStreakHubStartup(nullptr));
    game.Run(one.when);
    one.happens(game);
    game.Run(3.0);
    if (const auto hub = UI()->dailyStreakHubController) {
      EXPECT_EQ(hub->currentlyDisplayedElement()->freezesUsed->text(), "0/6");
      const auto place = game.PlaceOf(Game::Find("Continue"));
      game.Tap(place);
      game.Tap(place);
      game.Run(1.0);
    }
    EXPECT_FALSE(UI()->dailyStreakHubController);
    EXPECT_EQ(numEnds, 1);
  }
}

// The cloud brings a win from another device after the screen has opened.
TEST(StreakInGameTest, NoFreezeFliesToADayThatWasWonElsewhere) {
  for (const double when : {0.5, 2.2}) {
    FirstWinGame game;
    MissADay();
    EXPECT_TRUE(UI()->AttemptShowDailyStreakHubStartup(nullptr));
    game.Run(when);
    ZORDictionaryStorage cloud;
    const DateTime yesterday = ZORDateTime::Today().AddDays(-1);
    cloud.SetString("dailyWinStreakWeekData", yesterday.ToText("yyyyMMdd"));
    cloud.SetInt("StreakFreezeFreezesAvailable", 1);
    Streak()->MergeNewDataFromCloud(cloud, nullptr);
    game.Run(4.0);
    game.SavePicture("won elsewhere " + std::to_string(when));
    const auto view = UI()->dailyStreakHubController->currentlyDisplayedElement();
    EXPECT_EQ(view->dailyStreakCalendar->GetYesterday()->currentState(), StreakDayState::Completed) << when;
    EXPECT_EQ(view->freezesUsed->text(), "1/6") << when;
    EXPECT_EQ(view->textDayStreak->text(), "Day streak") << when;
  }
}

// The other layout shows the result at once, without the rest of the animation.
TEST(StreakInGameTest, ADeviceThatIsTurnedEndsTheFlightOfTheFreeze) {
  FirstWinGame game;
  MissADay();
  EXPECT_TRUE(UI()->AttemptShowDailyStreakHubStartup(nullptr));
  const auto view = [] { return UI()->dailyStreakHubController->currentlyDisplayedElement(); };
  const auto sizeOfCount = [&] { return view()->freezesUsed->transform()->localScale().x; };
  ASSERT_TRUE(game.RunUntil([&] { return sizeOfCount() > 1.1f; }));
  game.Resize(LYING);
  EXPECT_FALSE(game.RunUntil([&] { return view()->textDayStreak->transform()->localScale().x > 1.01f; }, 1.5));
  game.Resize({});
  game.Run(0.5);
  EXPECT_EQ(sizeOfCount(), 1.0f);
}

// The player wins on three days in a row and misses the next day.
class SavedStreakTest : public FreshGame {};

TEST_F(SavedStreakTest, GreetsThePlayerWithTheStreakThatAFreezeHasSaved) {
  const std::string killed = root + "killed";
  {
    FirstWinGame game;
    Restore(2);
    game.logic()->UpdateTutorialDealToExitTutorial();
    game.Win();
    EXPECT_FALSE(game.Panel());
    // The game is killed between the win and its reward. A game that ends normally saves, so the test copies the files
    // at this moment.
    std::filesystem::copy(root, killed, std::filesystem::copy_options::recursive);
  }
  std::filesystem::remove_all(root);
  std::filesystem::rename(killed, root);
  const auto open = [](Game& game) {
    game.Open("scenes/Main");
    EXPECT_TRUE(game.RunUntil([] { return QuarrowGameManager::AsGM()->isInitialized(); }));
    game.Run(1.2);
  };
  {
    Game game;
    Clock::Hold(DateTime(2025, 6, 6, 9));
    open(game);
    ASSERT_TRUE(UI()->dailyStreakHubController);
    const auto freezes = [] {
      return UI()->dailyStreakHubController->currentlyDisplayedElement()->freezesUsed->text();
    };
    EXPECT_EQ(freezes(), "1/6");
    for (int i = 0; i < 16; ++i) {
      game.SavePicture("saved" + std::to_string(100 + i));
      game.Run(0.15);
    }
    EXPECT_EQ(freezes(), "0/6");
    EXPECT_EQ(Streak()->GetCurrentStreak(), 3);
    game.Tap("Continue");
    game.Run(1.0);
    EXPECT_FALSE(UI()->dailyStreakHubController);
    EXPECT_EQ(UI()->GetTopDisplayedView().As<engine::Component>()->name(), "EventPrompt(Clone)") << "the start goes on";
    engine::Frame::Pause(true);
  }
  {
    Game game;
    Clock::Hold(DateTime(2025, 6, 6, 20));
    open(game);
    EXPECT_FALSE(UI()->dailyStreakHubController);
    EXPECT_EQ(Streak()->GetCurrentStreak(), 3);
    Restore(7);  // this streak ends yesterday and brings a freeze
    engine::Frame::Pause(true);
  }
  Game game;
  Clock::Hold(DateTime(2025, 6, 7, 9));
  open(game);
  ASSERT_TRUE(UI()->dailyStreakHubController);
  game.Tap("Continue");
  game.Run(1.0);
  EXPECT_TRUE(UI()->IsViewDisplayed(UI()->playMenu)) << "The start doesn't go on after the greeting.";
}

}  // namespace
}  // namespace ZOR
