#include "engine/device/Notifications.h"

#include "engine/core/PerGame.h"
#include "engine/device/Phone.h"
#include "engine/scene/Frame.h"

namespace engine {

namespace {

struct State {
  NotificationPermission permission = NotificationPermission::NotRequested;
  NotificationPermission answer = NotificationPermission::Allowed;
  std::vector<NotificationChannel> channels;
  std::vector<Notification> scheduled;
};

PerGame<State> Current;

// The maker's plug-in gives the app its service for notifications.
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
  return Current->permission;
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
}

void Notifications::Cancel(int32_t requestCode) {
  std::erase_if(Current->scheduled, [=](const Notification& one) { return one.requestCode == requestCode; });
}

const std::vector<Notification>& Notifications::scheduled() {
  return Current->scheduled;
}

}  // namespace engine
