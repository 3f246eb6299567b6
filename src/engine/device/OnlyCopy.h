#pragma once

#include <functional>
#include <optional>
#include <string>
#include <thread>
#include <vector>

namespace engine {

// Two copies of the game would overwrite each other's files, so a player has one. A second start hands over the links
// that it was given and ends; the first copy comes to the front. The lock ends with its process, however that ends.
// Where the folder can't hold a lock, the game runs without one.
class OnlyCopy {
 public:
  // False when there is another copy, which has been called.
  static bool Begin(const std::vector<std::string>& addresses);
  // Whether another start has called since the last time, and with which addresses.
  static std::optional<std::vector<std::string>> TakeCall();

  // Waits for calls of other starts on a thread of its own, and runs `onCall` there.
  class Listener {
   public:
    explicit Listener(std::function<void()> onCall);

   private:
    std::jthread _thread;
  };
};

}  // namespace engine
