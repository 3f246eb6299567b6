#pragma once

#include <string>

#include "engine/core/Callback.h"

namespace ZOR {

// How the player comes to a nickname.
class ZORNicknameConfig {
 public:
  // Asks the player for one. One of the callbacks runs: once there is one, or when the player doesn't want any.
  static void Show(engine::Callback<> argOnNicknameSet, engine::Callback<> argOnCancelled = nullptr) {}
  // Asks the maker whether it may be used.
  static void AttemptToSetNickname(const std::string& argNickname) {}
  static void OnNicknameCancelled() {}
};

}  // namespace ZOR
