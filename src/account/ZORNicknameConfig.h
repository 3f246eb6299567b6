#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "engine/core/Ref.h"
#include "ui/framework/localisation/LocKey.h"

namespace ZOR {

class ZORPlatformStrings;

// Lets the player choose a name. The phone's own window asks for the name, and the maker's server accepts or refuses
// it. After a refusal the player can try again.
class ZORNicknameConfig {
 public:
  // Calls argOnNicknameSet when the player has a name, or argOnCancelled when the player doesn't want one.
  static void Show(engine::Callback<> argOnNicknameSet, engine::Callback<> argOnCancelled = nullptr);
  static void Show(engine::Callback<> argOnNicknameSet, engine::Callback<> argOnCancelled, LocKey::ZOR argDescription);
  // Called by the phone's window.
  static void AttemptToSetNickname(const std::string& argNickname);
  static void OnNicknameCancelled();

  // The addresses of the server for names. Until they are set, players can't have names.
  static engine::Ref<ZORPlatformStrings> GetBaseURL();
  static engine::Ref<ZORPlatformStrings> GetCreateAliasURL();
  static bool HasServer();
};

}  // namespace ZOR
