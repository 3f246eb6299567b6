#pragma once

#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Json.h"

namespace engine {

// The phone library in which players chat with customer support. A desktop has no such library: calls are kept for
// tests, and nothing shows. Tests send the library's events by Tell.
class SupportChat {
 public:
  struct Screen {
    std::string name;  // "conversation", "articles", "section" or "article"
    std::string id;    // of the section or article
    Json options;
  };

  static void Install(const std::string& appId, const std::string& domain, const Json& options);
  // Sets the function that is called with each event of the library, on any thread.
  static void listener(Callback<const std::string&, const Json&> listener);
  static void Show(Screen screen);
  // Asks for the number of unread messages, which arrives as an event.
  static void AskForUnreadMessages();

  // For tests.
  static bool isInstalled();
  static const std::vector<Screen>& shown();
  static void unreadMessages(int count);
  static void Tell(const std::string& event, const Json& data = {});
};

}  // namespace engine
