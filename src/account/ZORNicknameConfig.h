#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "engine/core/Ref.h"
#include "ui/framework/localisation/LocKey.h"

namespace ZOR {

class ZORPlatformStrings;

// How the player comes to a nickname: the phone's own window asks for one, and the maker's server says whether it can
// be had. A refused one can be changed and tried again.
class ZORNicknameConfig {
 public:
  // One of the callbacks runs: once there is a name, or when the player doesn't want any.
  static void Show(engine::Callback<> argOnNicknameSet, engine::Callback<> argOnCancelled = nullptr);
  static void Show(engine::Callback<> argOnNicknameSet, engine::Callback<> argOnCancelled, LocKey::ZOR argDescription);
  // The phone's window answers by these.
  static void AttemptToSetNickname(const std::string& argNickname);
  static void OnNicknameCancelled();

  // Where the server of names is. Both have no value until somebody runs one, and then nobody can have a name.
  static engine::Ref<ZORPlatformStrings> GetBaseURL();
  static engine::Ref<ZORPlatformStrings> GetCreateAliasURL();
  static bool HasServer();
};

}  // namespace ZOR
