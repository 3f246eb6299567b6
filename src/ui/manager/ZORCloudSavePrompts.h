#pragma once

#include <string>

#include "account/ZORAuthenticationManager.h"
#include "engine/core/Callback.h"
#include "ui/framework/localisation/LocString.h"

namespace ZOR {

// What players are asked and told about their account: the screen to sign in, and the boxes round it.
class ZORCloudSavePrompts {
 public:
  using Provider = ZORAuthenticationProvider;

  // The name of the place that it is opened from is for analytics.
  static void ShowCloudSavePopup(const std::string& entryPoint, engine::Callback<> onDismissed = nullptr);
  static void DismissCloudSavePopup();

  // Both tell the player how it ended before they call back.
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
