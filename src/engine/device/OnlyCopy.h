#pragma once

#include <functional>
#include <optional>
#include <string>
#include <thread>
#include <vector>

namespace engine {

// Makes sure that a player runs only one copy of the game, since two would overwrite each other's files. A second copy
// passes its links to the first one, which comes to the front, and ends. Where the folder can't hold a lock, a second
// copy runs as well.
class OnlyCopy {
 public:
  // Returns false when another copy runs, after passing the addresses to that copy.
  static bool Begin(const std::vector<std::string>& addresses);
  // The addresses of a second start since the last call of this function. None when there was no second start.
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
