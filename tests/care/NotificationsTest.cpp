#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "app/ZORGameManagerBase.h"
#include "care/ZORNotificationManager.h"
#include "engine/core/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/Notifications.h"
#include "engine/device/Phone.h"
#include "engine/storage/Files.h"
#include "foundation/ZORDateTime.h"
#include "harness/TableGame.h"
#include "services/ads/ZORAdManager.h"

namespace ZOR {
namespace {

using engine::NotificationPermission;
using engine::Notifications;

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
  // The real game, whose player has allowed reminders, or not.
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

// The desktop's two programs are played by scripts that write down how they were called.
TEST_F(NotificationsTest, TheDesktopShowsThemWhileTheGameIsClosed) {
  const std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / "desktop";
  const std::filesystem::path calls = folder / "calls";
  std::filesystem::remove_all(folder);
  std::filesystem::create_directories(folder);
  for (const char* program : {"systemctl", "systemd-run"}) {
    std::ofstream(folder / program) << "#!/bin/sh\nprintf '%s|' \"$@\" >> '" << calls.string() << "'\necho >> '"
                                    << calls.string() << "'\n";
    std::filesystem::permissions(folder / program, std::filesystem::perms::owner_all);
  }
  const std::string path = std::getenv("PATH");
  setenv("PATH", (folder.string() + ":" + path).c_str(), 1);
  const auto lines = [&] {
    std::ifstream file(calls);
    std::vector<std::string> all;
    for (std::string line; std::getline(file, line);) all.push_back(line);
    return all;
  };

  reminder->time = engine::DateTime(2031, 3, 30, 20, 0, 0, 0, engine::DateTime::Kind::Local);
  Start(NotificationPermission::NotRequested, [] { engine::Device::facts().showsNotifications = true; });
  manager->RefreshLocalNotifications();
  game->Run(0.1);
  const auto isSet = [&] { return lines().size() >= 2 && lines().back().find("Three goals") != std::string::npos; };
  for (int tries = 0; tries < 200 && !isSet(); tries++) usleep(20'000);
  ASSERT_TRUE(isSet());
  const std::string last = lines().back();
  EXPECT_NE(last.find("--on-calendar=" + reminder->time.ToUniversalTime().ToText("yyyy-MM-dd HH:mm:ss") + " UTC|"),
            std::string::npos)
      << last;
  EXPECT_NE(last.find("|New $$today|"), std::string::npos) << last;
  for (const std::string& line : lines())
    EXPECT_EQ(line.find("reminder-7"), std::string::npos) << "can't be switched off";
  setenv("PATH", path.c_str(), 1);
}

}  // namespace
}  // namespace ZOR
