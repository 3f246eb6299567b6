#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/EnumNames.h"

namespace engine {

// Whether the app may show notifications, as the player told the phone.
enum class NotificationPermission : int32_t {
  NotRequested,
  Allowed,
  Denied,
  DeniedDontAskAgain,
  RequestPending,
  NotificationsBlockedForApp,
};

constexpr auto NamesOf(NotificationPermission) {
  using P = NotificationPermission;
  return Names<P>({{"NotRequested", P::NotRequested},
                   {"Allowed", P::Allowed},
                   {"Denied", P::Denied},
                   {"DeniedDontAskAgain", P::DeniedDontAskAgain},
                   {"RequestPending", P::RequestPending},
                   {"NotificationsBlockedForApp", P::NotificationsBlockedForApp}});
}

// A group of notifications that the player can switch off in the phone's settings.
struct NotificationChannel {
  std::string id;  // empty when there is no such channel
  std::string name;
  std::string description;
  bool enabled = true;
};

struct Notification {
  int64_t fireTime = 0;        // milliseconds since 1970, UTC
  int64_t repeatInterval = 0;  // milliseconds; 0 fires once
  int32_t requestCode = 0;     // a later notification with the same code replaces this one
  int32_t id = 0;
  std::string channel;
  std::string title;
  std::string text;
  std::string icon;
  std::string largeIcon;
  std::string userInfo;  // text for the app when the notification opens it

  bool operator==(const Notification&) const = default;
};

// Shows notifications at set times, even while the game is closed. On a PC, planned notifications are lost when the
// player logs out, until the game starts again.
class Notifications {
 public:
  static NotificationPermission permission();
  static void permission(NotificationPermission permission);
  // Asks the player, who says yes unless `playerAnswers` sets another answer. Until the answer, `permission` is
  // RequestPending.
  static void RequestPermission();
  static void playerAnswers(NotificationPermission answer);

  // Adds a channel, or replaces the one with the same id.
  static void AddChannel(NotificationChannel channel);
  static void RemoveChannel(const std::string& id);
  static NotificationChannel FindChannel(const std::string& id);

  static void Schedule(Notification notification);
  static void Cancel(int32_t requestCode);
  static const std::vector<Notification>& scheduled();
};

}  // namespace engine
