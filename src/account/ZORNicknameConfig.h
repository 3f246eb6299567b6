#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "engine/core/Ref.h"

namespace ZOR {

class ZORPlatformStrings;

// How the player comes to a nickname.
class ZORNicknameConfig {
 public:
  // Asks the player for one. One of the callbacks runs: once there is one, or when the player doesn't want any.
  static void Show(engine::Callback<> argOnNicknameSet, engine::Callback<> argOnCancelled = nullptr) {}
  // Asks the maker whether it may be used.
  static void AttemptToSetNickname(const std::string& argNickname) {}
  static void OnNicknameCancelled() {}
  // Where the server of nicknames is. Missing until somebody runs one.
  static engine::Ref<ZORPlatformStrings> GetBaseURL() { return nullptr; }
  static engine::Ref<ZORPlatformStrings> GetCreateAliasURL() { return nullptr; }
};

}  // namespace ZOR
