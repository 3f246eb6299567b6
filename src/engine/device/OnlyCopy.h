#pragma once

#include <functional>
#include <optional>
#include <string>
#include <thread>
#include <vector>

namespace engine {

// Makes sure that a player runs only one copy of the game, since two would overwrite each other's files. A second copy
// passes its links to the first copy and ends.
class OnlyCopy {
 public:
  // Returns false when another copy of the game runs. The other copy then gets the links.
  static bool Begin(const std::vector<std::string>& addresses);
  // The links that were passed on since the last call, because the player has started the game a second time. None if
  // that didn't happen.
  static std::optional<std::vector<std::string>> TakeCall();

  // Calls `onCall` on another thread each time the game is started again.
  class Listener {
   public:
    explicit Listener(std::function<void()> onCall);

   private:
    std::jthread _thread;
  };
};

}  // namespace engine
