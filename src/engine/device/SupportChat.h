#pragma once

#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Json.h"

namespace engine {

// The library through which players chat with customer support, on screens of its own. A desktop has none: there every
// call is kept and nothing shows. Tests play the library by telling its events.
class SupportChat {
 public:
  struct Screen {
    std::string name;  // "conversation", "articles", "section" or "article"
    std::string id;    // of the section or article
    Json options;
  };

  static void Install(const std::string& appId, const std::string& domain, const Json& options);
  // Hears of everything that happens there, on any thread.
  static void listener(Callback<const std::string&, const Json&> listener);
  static void Show(Screen screen);
  // The answer is an event.
  static void AskForUnreadMessages();

  // For tests.
  static bool isInstalled();
  static const std::vector<Screen>& shown();
  static void unreadMessages(int count);
  static void Tell(const std::string& event, const Json& data = {});
};

}  // namespace engine
