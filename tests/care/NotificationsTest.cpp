#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <set>

#include "app/ZORGameManagerBase.h"
#include "app/ZORLinkManager.h"
#include "care/ZORNotificationManager.h"
#include "daily/ZORDailyChallengesManager.h"
#include "daily/streak/ZORDailyStreakManager.h"
#include "engine/assets/Assets.h"
#include "engine/core/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/Notifications.h"
#include "engine/device/Phone.h"
#include "engine/storage/Files.h"
#include "events/braintraining/ZORBrainTrainingEventsManager.h"
#include "events/jigsaw/ZORJigsawEventsData.h"
#include "events/jigsaw/ZORPuzzleManager.h"
#include "events/jigsaw/ZORPuzzleProgress.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORDictionaryStorage.h"
#include "goals/ZORGoalsManager.h"
#include "harness/FreshGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowUIManager.h"
#include "services/ads/ZORAdManager.h"

namespace ZOR {
namespace {

using engine::NotificationPermission;
using engine::Notifications;
using Manager = ZORNotificationManager;

constexpr const char* DEAL = "AS 2S 3S 4S 5S 6S -- AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C 6C -- AD 2D 3D 4D 5D -- 6D";

// Reminds of a goal at a time that the test sets.
class Reminder : public engine::Object, public virtual ZAVINotificationProvider {
 public:
  std::vector<ZORNotification> GetLocalNotificationsToSchedule() override {
    ZORNotification goal;
    goal.requestCode = static_cast<int32_t>(ZORRequestCodes::NewGoals);
    goal.notificationChannelID = channel;
    goal.title = "New $today";
    goal.body = "Three goals are waiting";
    goal.fireDate = time;
    goal.userInfo = {{"isNewGoalsReminder", true}};
    return {goal};
  }
  std::string channel = ZORNotificationManager::NOTIFICATION_CHANNEL_ID_NEW_GOALS;
  engine::DateTime time = ZORDateTime::Today().AddDays(1).AddHours(20);
};

class NotificationsTest : public testing::Test {
 protected:
  // Starts the real game. The permission says whether the player has allowed notifications.
  void Start(NotificationPermission permission, const Game::Preparation& prepare = nullptr) {
    game.emplace(DEAL, engine::Screen::Device{}, ZORDealBaseType::Tutorial, [&] {
      Notifications::permission(permission);
      if (prepare) prepare();
    });
    const auto app = ZORGameManagerBase::instance();
    ASSERT_TRUE(game->RunUntil([&] { return app->isInitialized() && ZORAdManager::adParamsReceived(); }, 10.0));
    manager = ZORNotificationManager::instance();
    manager->RegisterNotificationProvider(reminder.get());
    manager->RegisterNotificationProvider(reminder.get());
  }
  using Codes = std::vector<int32_t>;
  static Codes ScheduledCodes() {
    Codes codes;
    for (const auto& one : Notifications::scheduled()) codes.push_back(one.requestCode);
    return codes;
  }

  std::optional<TableGame> game;
  std::shared_ptr<Reminder> reminder = engine::Make<Reminder>();
  engine::Ref<ZORNotificationManager> manager;
};

TEST_F(NotificationsTest, ARefreshSetsWhatFeaturesWantAndInvitesThoseWhoStayAway) {
  Start(NotificationPermission::Allowed);
  manager->RefreshLocalNotifications();
  ASSERT_EQ(ScheduledCodes(), Codes({1, 7, 8, 9}));
  const engine::Notification goal = Notifications::scheduled()[0], back = Notifications::scheduled()[1];
  EXPECT_EQ(goal.fireTime, reminder->time.ToUniversalTime().ToUnixMilliseconds());
  EXPECT_EQ(goal.userInfo, R"({"isNewGoalsReminder":true})");
  EXPECT_EQ(back.fireTime, ZORDateTime::Today().AddDays(14).AddHours(19).ToUniversalTime().ToUnixMilliseconds());

  reminder->time = ZORDateTime::Now().AddSeconds(-1.0);
  manager->RefreshLocalNotifications();
  EXPECT_EQ(ScheduledCodes(), Codes({7, 8, 9}));

  Notifications::permission(NotificationPermission::Denied);
  EXPECT_TRUE(manager->RefreshLocalNotifications().empty());
  EXPECT_TRUE(Notifications::scheduled().empty());
}

TEST_F(NotificationsTest, ATapLeadsToWhatTheyRemindOf) {
  Start(NotificationPermission::Allowed);
  const auto ui = QuarrowUIManager::gameInstance();
  for (const auto& [reminder, screen] : {std::pair{"isDailyChallengeReminder", "Introduction"},
                                         {"isNewGoalsReminder", "Goals"},
                                         {"isBrainTrainingEventReminder", "BrainTraining"}}) {
    ZORLinkManager::instance()->OnNotificationReceived({{reminder, true}});
    game->Run(1.5);
    const auto shown = ui->GetTopDisplayedView().As<engine::Component>();
    EXPECT_TRUE(shown && shown->name().starts_with(screen)) << reminder << " leads to " << (shown ? shown->name() : "");
    ui->DismissAllViewsImmediately();
    game->Run(0.5);
  }
}

TEST_F(NotificationsTest, NothingRemindsOfAGameThatWasDeleted) {
  Start(NotificationPermission::Allowed);
  manager->RefreshLocalNotifications();
  manager->StopUntilNextStart();
  manager->OnAppResume();
  EXPECT_TRUE(Notifications::scheduled().empty());
}

TEST_F(NotificationsTest, ThePromptAsksThePhoneOnceAndLeadsToItsSettingsAfterThat) {
  Start(NotificationPermission::NotRequested);
  const auto openedSettings = [] {
    return engine::Phone::Calls("com.kestrine.zavnativeandroidutils.ZORUtils", "OpenAppNotificationsPage").size();
  };
  manager->SetPendingNotificationPermissionPrompt("later", {});
  EXPECT_TRUE(manager->AttemptToShowPendingNotificationPermissionPrompt("later"));
  EXPECT_FALSE(manager->AttemptToShowPendingNotificationPermissionPrompt("later"));
  Notifications::playerAnswers(NotificationPermission::Denied);
  game->Run(1.0);
  game->Tap("Button2");
  game->Run(1.0);
  EXPECT_EQ(Notifications::permission(), NotificationPermission::Denied);
  EXPECT_EQ(openedSettings(), 0u);

  EXPECT_TRUE(manager->AttemptToShowGenericNotificationPermissionPrompt({}));
  game->Run(1.0);
  game->Tap("Button2");
  EXPECT_EQ(openedSettings(), 1u);

  Notifications::permission(NotificationPermission::Allowed);
  EXPECT_FALSE(manager->AttemptToShowGenericNotificationPermissionPrompt({}));
}

// A phone drops a reminder without an icon, or of a channel that nobody created.
TEST_F(NotificationsTest, EachHasAnIconAndAChannel) {
  Start(NotificationPermission::Allowed);
  manager->UnRegisterNotificationProvider(reminder.get());
  ZORGoalsManager::instance()->SetGoalNotificationsEnabled(true);
  ZORDailyChallengesManager::instance()->EnableNotifications(nullptr);
  ZORDailyStreakManager::instance()->LogDailyWinStreak(ZORDateTime::Now(), false, false);
  ZORBrainTrainingEventsManager::instance()->ShowFTUEOverlay(false);
  const auto puzzle = engine::Make<ZORPuzzleDescriptor>();
  puzzle->puzzleShape = engine::Assets::Load<ZORJigsawEventsData>("events/jigsaw/Puzzles")->GetPuzzleShapeForSize(3, 3);
  const auto puzzles = engine::SceneObject::Create("Puzzles")->AddComponent<ZORPuzzleManager>();
  puzzles->puzzleDescriptors = {puzzle.get()};
  ZORDictionaryStorage nothing;
  puzzles->LoadMyData(nothing);
  puzzles->DoFirstUpdate();
  puzzles->SetPuzzlePieceNotificationsEnabled(true);
  game->Run(0.5);

  manager->RefreshLocalNotifications();
  std::set<std::string> channels;
  for (const engine::Notification& one : Notifications::scheduled()) {
    channels.insert(one.channel);
    EXPECT_NE(one.icon, "") << one.text;
    EXPECT_EQ(Notifications::FindChannel(one.channel).id, one.channel);
  }
  EXPECT_EQ(channels.size(), 5u) << "somebody doesn't remind: " << testing::PrintToString(channels);
}

// Puts scripts in the place of the two programs that set timers on the desktop. The scripts write down how they are
// called, and fail when there is no desktop session.
class Desktop {
 public:
  enum class Session { Open, None };
  explicit Desktop(Session session = Session::Open) {
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    for (const char* program : {"systemctl", "systemd-run"}) {
      std::ofstream(folder / program) << "#!/bin/sh\nprintf '%s|' \"$@\" >> '" << calls.string() << "'\necho >> '"
                                      << calls.string() << "'\nexit " << (session == Session::Open ? 0 : 1) << "\n";
      std::filesystem::permissions(folder / program, std::filesystem::perms::owner_all);
    }
    setenv("PATH", (folder.string() + ":" + path).c_str(), 1);
  }
  ~Desktop() { setenv("PATH", path.c_str(), 1); }

  std::vector<std::string> Calls() const {
    std::ifstream file(calls);
    std::vector<std::string> all;
    for (std::string line; std::getline(file, line);) all.push_back(line);
    return all;
  }
  // The timers that are set now.
  std::vector<std::string> Timers() const {
    std::vector<std::string> timers;
    for (const std::string& line : Calls()) {
      if (line.find("|stop|") != std::string::npos) {
        timers.clear();
      } else {
        timers.push_back(line);
      }
    }
    return timers;
  }
  // Waits until the condition is true, since another thread sets the timers.
  bool WaitFor(const std::function<bool()>& condition) const {
    for (int tries = 0; tries < 200 && !condition(); tries++) usleep(20'000);
    return condition();
  }

 private:
  const std::filesystem::path folder =
      std::filesystem::path(testing::TempDir()) / ("desktop" + std::to_string(getpid()));
  const std::filesystem::path calls = folder / "calls";
  const std::string path = std::getenv("PATH");
};

TEST_F(NotificationsTest, TheDesktopShowsThemWhileTheGameIsClosed) {
  const Desktop desktop;
  reminder->time = engine::DateTime(2031, 3, 30, 20, 0, 0, 0, engine::DateTime::Kind::Local);
  Start(NotificationPermission::NotRequested, [] { engine::Device::facts().showsNotifications = true; });
  manager->RefreshLocalNotifications();
  game->Run(0.1);
  ASSERT_TRUE(desktop.WaitFor([&] {
    const auto timers = desktop.Timers();
    return !timers.empty() && timers.back().find("Three goals") != std::string::npos;
  }));
  const std::string last = desktop.Timers().back();
  EXPECT_NE(last.find("--on-calendar=" + reminder->time.ToUniversalTime().ToText("yyyy-MM-dd HH:mm:ss") + " UTC|"),
            std::string::npos)
      << last;
  EXPECT_NE(last.find("|New $$today|"), std::string::npos) << last;
  for (const std::string& line : desktop.Calls()) {
    EXPECT_EQ(line.find("reminder-7"), std::string::npos) << "can't be switched off";
  }
}

// --- A player of the desktop who asked for them ---

class GoalRemindersTest : public FreshGame {
 protected:
  void StartOn(engine::DateTime local, const char* zone) {
    if (game) QuarrowGameManager::AsGM()->SavePreferences({.force = true});
    game.reset();
    game.emplace("scenes/Main", engine::Screen::Device{}, [&] {
      engine::Device::facts().showsNotifications = true;
      engine::Clock::zone(zone);
      engine::Clock::Hold(local.WithKind(engine::DateTimeKind::Local).ToUniversalTime());
    });
    ASSERT_TRUE(game->RunUntil([] { return QuarrowGameManager::AsGM()->isInitialized(); }));
    game->Run(1.0);
  }
  // Returns the time of the first reminder in UTC, or an empty text when there is no reminder.
  std::string First(const Desktop& desktop) {
    game->Run(0.1);
    usleep(300'000);
    const auto timers = desktop.Timers();
    constexpr std::string_view kTime = "--on-calendar=";
    return timers.empty() ? "" : timers.front().substr(timers.front().find(kTime) + kTime.size(), 19);
  }
  static engine::Ref<ZORGoalsManager> goals() { return ZORGoalsManager::instance(); }

  std::optional<Game> game;
};

TEST_F(GoalRemindersTest, GiveWayToThoseOfTheDailyChallenge) {
  const Desktop desktop;
  StartOn(engine::DateTime(2031, 3, 29, 15), "Europe/Berlin");
  goals()->SetGoalNotificationsEnabled(true);
  ZORDailyChallengesManager::instance()->EnableNotificationsAnyway();
  EXPECT_EQ(First(desktop), "2031-03-30 18:00:00");
  const auto timers = desktop.Timers();
  EXPECT_EQ(timers.size(), 5u) << "one an evening";
  for (const std::string& line : timers) EXPECT_NE(line.find("Care for a crown?"), std::string::npos) << line;
}

TEST_F(GoalRemindersTest, ComeAtEightInTheEveningWhereverThePlayerIs) {
  const Desktop desktop;
  StartOn(engine::DateTime(2031, 3, 29, 15), "Europe/Berlin");
  EXPECT_EQ(First(desktop), "") << "nobody asked for them";
  goals()->SetGoalNotificationsEnabled(true);
  EXPECT_EQ(First(desktop), "2031-03-30 18:00:00") << "summer time begins in that night";

  StartOn(engine::DateTime(2031, 3, 31, 9), "Europe/Berlin");
  EXPECT_TRUE(goals()->goalNotificationsEnabled());
  EXPECT_EQ(First(desktop), "2031-04-01 18:00:00");
  StartOn(engine::DateTime(2031, 4, 2, 9), "Asia/Tokyo");
  EXPECT_EQ(First(desktop), "2031-04-03 11:00:00");
  StartOn(engine::DateTime(2031, 3, 20, 9), "Asia/Tokyo");
  EXPECT_EQ(First(desktop), "2031-03-21 11:00:00") << "the clock was set back";

  goals()->SetGoalNotificationsEnabled(false);
  EXPECT_EQ(First(desktop), "");
  StartOn(engine::DateTime(2031, 3, 22, 9), "Asia/Tokyo");
  EXPECT_EQ(First(desktop), "");
}

TEST_F(GoalRemindersTest, StayOnWhereNoDesktopShowsThem) {
  const Desktop desktop(Desktop::Session::None);
  StartOn(engine::DateTime(2031, 3, 29, 15), "Europe/Berlin");
  goals()->SetGoalNotificationsEnabled(true);
  First(desktop);
  EXPECT_LE(desktop.Timers().size(), 1u) << "one is tried";
  StartOn(engine::DateTime(2031, 3, 30, 15), "Europe/Berlin");
  EXPECT_TRUE(goals()->goalNotificationsEnabled());
}

}  // namespace
}  // namespace ZOR
