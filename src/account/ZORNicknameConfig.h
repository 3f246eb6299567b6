#pragma once

#include <string>

namespace ZOR {

// How the player comes to a nickname.
class ZORNicknameConfig {
 public:
  // Asks the maker whether it may be used.
  static void AttemptToSetNickname(const std::string& argNickname) {}
  static void OnNicknameCancelled() {}
};

}  // namespace ZOR
