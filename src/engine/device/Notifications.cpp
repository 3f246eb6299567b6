#include "engine/device/Notifications.h"

#include <algorithm>
#include <thread>

#include "engine/core/Culture.h"
#include "engine/core/DateTime.h"
#include "engine/core/PerGame.h"
#include "engine/core/Text.h"
#include "engine/device/Device.h"
#include "engine/device/Phone.h"
#include "engine/device/Programs.h"
#include "engine/scene/Frame.h"

namespace engine {

namespace {

struct State {
  NotificationPermission permission = NotificationPermission::NotRequested;
  NotificationPermission answer = NotificationPermission::Allowed;
  std::vector<NotificationChannel> channels;
  std::vector<Notification> scheduled;
  std::optional<std::vector<Notification>> onDesktop;  // what was handed to the desktop; none before the first time
  bool willBeHandedOver = false;
};

PerGame<State> Current;

// --- To the desktop ---

// Players can switch off this channel only in a phone's settings. A desktop has no such settings, so it doesn't show
// these daily notifications at all.
const std::string kHasNoSwitch = "ComeBackNotificationChannelID";

// Each notification becomes a timer of the desktop's session. These timers leave no files behind.
void HandToDesktop(const std::vector<Notification>& notifications) {
  const std::string name = "quarrow-reminder-";
  RunProgram({"systemctl", "--user", "stop", name + "*.timer"});
  for (const Notification& one : notifications) {
    const std::string time =
        DateTime::FromUnixMilliseconds(one.fireTime).ToText("yyyy-MM-dd HH:mm:ss", Culture::Invariant()) + " UTC";
    // A single dollar sign would begin a variable.
    const auto plain = [](const std::string& text) { return ReplaceAll(text, "$", "$$"); };
    if (!RunProgram({"systemd-run", "--user", "--collect", "--unit=" + name + std::to_string(one.requestCode),
                     "--on-calendar=" + time, "--timer-property=AccuracySec=1s", "notify-send",
                     "--app-name=Quarrow Solitaire", "--", plain(one.title), plain(one.text)})) {
      return;  // this desktop has no such timers
    }
  }
}

bool IsVisible(const Notification& notification) {
  const NotificationChannel channel = Notifications::FindChannel(notification.channel);
  return !channel.id.empty() && channel.enabled && channel.id != kHasNoSwitch;
}

// Chooses at most one notification a day: of several, the one whose channel comes first in the game's list.
std::vector<Notification> ChooseForDesktop() {
  const auto order = [](const Notification& one) {
    const auto day = DateTime::FromUnixMilliseconds(one.fireTime).ToLocalTime().date();
    const auto channel = std::ranges::find(Current->channels, one.channel, &NotificationChannel::id);
    return std::pair(day, channel - Current->channels.begin());
  };
  std::vector<Notification> chosen;
  std::ranges::copy_if(Current->scheduled, std::back_inserter(chosen), IsVisible);
  std::ranges::stable_sort(chosen, {}, order);
  const auto isSameDay = [&](const Notification& one, const Notification& other) {
    return order(one).first == order(other).first;
  };
  chosen.erase(std::unique(chosen.begin(), chosen.end(), isSameDay), chosen.end());
  return chosen;
}

// Hands the notifications to the desktop once at the end of the frame, if any have changed. Another thread does the
// work, since twenty notifications take up to a second.
void HandOverAfterThisFrame() {
  if (!Device::facts().showsNotifications || std::exchange(Current->willBeHandedOver, true)) return;
  Frame::OnMainThread(Callback<>([] {
    Current->willBeHandedOver = false;
    const std::vector<Notification> chosen = ChooseForDesktop();
    if (Current->onDesktop == chosen) return;
    Current->onDesktop = chosen;
    static std::jthread worker;  // the game waits for this thread before it ends
    worker = std::jthread([chosen, previous = std::move(worker)]() mutable {
      if (previous.joinable()) previous.join();
      HandToDesktop(chosen);
    });
  }));
}

// --- From the game ---

// The class of the maker's plug-in that shows notifications on a phone.
const std::string kService = "com.kestrine.zavnativeandroidutils.ZORNotificationServices";

JavaValue Schedule(const JavaCall& call) {
  Notifications::Schedule({.fireTime = call.Argument<int64_t>(0),
                           .repeatInterval = call.Argument<int64_t>(1),
                           .requestCode = call.Argument<int32_t>(2),
                           .id = call.Argument<int32_t>(3),
                           .channel = call.Argument<std::string>(4),
                           .title = call.Argument<std::string>(5),
                           .text = call.Argument<std::string>(6),
                           .icon = call.Argument<std::string>(8),
                           .largeIcon = call.Argument<std::string>(9),
                           .userInfo = call.Argument<std::string>(10)});
  return nullptr;
}

const bool kKnowsService =
    Phone::Register(kService, {{"instance", Phone::NewObject(kService)},
                               {"createNotificationChannel",
                                [](const JavaCall& call) {
                                  Notifications::AddChannel({.id = call.Argument<std::string>(0),
                                                             .name = call.Argument<std::string>(1),
                                                             .description = call.Argument<std::string>(2)});
                                  return nullptr;
                                }},
                               {"deleteNotificationChannel",
                                [](const JavaCall& call) {
                                  Notifications::RemoveChannel(call.Argument<std::string>(0));
                                  return nullptr;
                                }},
                               {"scheduleNotification", Schedule},
                               {"cancelNotification",
                                [](const JavaCall& call) {
                                  Notifications::Cancel(call.Argument<int32_t>(0));
                                  return nullptr;
                                }},
                               {"clearAllNotifications", nullptr}});

}  // namespace

NotificationPermission Notifications::permission() {
  // A desktop needs no permission, since players can use the switches in the game.
  return Device::facts().showsNotifications ? NotificationPermission::Allowed : Current->permission;
}
void Notifications::permission(NotificationPermission permission) {
  Current->permission = permission;
}
void Notifications::playerAnswers(NotificationPermission answer) {
  Current->answer = answer;
}

void Notifications::RequestPermission() {
  if (Current->permission != NotificationPermission::NotRequested) return;
  Current->permission = NotificationPermission::RequestPending;
  Frame::OnMainThread(Callback<>([] { Current->permission = Current->answer; }));
}

void Notifications::AddChannel(NotificationChannel channel) {
  RemoveChannel(channel.id);
  Current->channels.push_back(std::move(channel));
}

void Notifications::RemoveChannel(const std::string& id) {
  std::erase_if(Current->channels, [&](const NotificationChannel& channel) { return channel.id == id; });
}

NotificationChannel Notifications::FindChannel(const std::string& id) {
  for (const NotificationChannel& channel : Current->channels) {
    if (channel.id == id) return channel;
  }
  return {};
}

void Notifications::Schedule(Notification notification) {
  Cancel(notification.requestCode);
  Current->scheduled.push_back(std::move(notification));
  HandOverAfterThisFrame();
}

void Notifications::Cancel(int32_t requestCode) {
  std::erase_if(Current->scheduled, [=](const Notification& one) { return one.requestCode == requestCode; });
  HandOverAfterThisFrame();
}

const std::vector<Notification>& Notifications::scheduled() {
  return Current->scheduled;
}

}  // namespace engine
