#pragma once

#include <string>

#include "account/ZORAuthenticationManager.h"
#include "engine/core/Callback.h"
#include "ui/framework/localisation/LocString.h"

namespace ZOR {

// The screen in which players sign in to their account, and the message boxes about it.
class ZORCloudSavePrompts {
 public:
  using Provider = ZORAuthenticationProvider;

  // entryPoint tells analytics where the screen was opened.
  static void ShowCloudSavePopup(const std::string& entryPoint, engine::Callback<> onDismissed = nullptr);
  static void DismissCloudSavePopup();

  // Both show a message about the result and then run the callback.
  static void AttemptToSignIn(Provider provider, const ZORAuthenticationManager::OnSignedIn& onSignedIn);
  static void AttemptToSignOut(Provider provider, const engine::Callback<>& onSignedOut);
  static void ShowSignInNetworkNotAvailablePrompt();

  static void ShowCloudSaveReminderPopup(const char* image, LocString text, const std::string& entryPoint);
  static void ShowDCCloudSaveReminderPopup();
  static void ShowSagaMapEventsCloudSaveReminderPopup();
  static void ShowJigsawEventsCloudSaveReminderPopup();
  static void ShowRoyalGardenEventsCloudSaveReminderPopup();
};

}  // namespace ZOR
