#pragma once

#include <string>

#include "engine/core/Callback.h"

namespace ZOR {

// How the player comes to a nickname.
class ZORNicknameConfig {
 public:
  // Asks the player for one. The callback runs once there is one.
  static void Show(engine::Callback<> argOnNicknameSet) {}
  // Asks the maker whether it may be used.
  static void AttemptToSetNickname(const std::string& argNickname) {}
  static void OnNicknameCancelled() {}
};

}  // namespace ZOR
