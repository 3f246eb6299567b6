#pragma once

#include <memory>
#include <string>

#include "account/ZORAuthenticationProvider.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class CanvasGroup;
class Label;
}  // namespace engine

namespace ZOR {

class ZAVTMPButton;
class ZORTimerBase;

class ZAVKSCloudSaveSignInPopupElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<ZAVTMPButton> quitButton;
  engine::Ref<ZAVTMPButton> googleSignInButton;
  engine::Ref<ZAVTMPButton> googleSignOutButton;
  engine::Ref<ZAVTMPButton> appleSignInButton;
  engine::Ref<ZAVTMPButton> appleSignOutButton;
  engine::Ref<engine::CanvasGroup> signInButtons;  // shown pale while the game isn't connected to the account server
  engine::Ref<engine::Label> bodyText;
  engine::Ref<engine::Label> legalText;

  void Fields(engine::FieldVisitor& fields) override;
};

// The popup in which players sign in and out. Signed-in players can take their game to other devices.
class ZAVKSCloudSaveSignInPopupController final : public ZORMultiLayoutScreen<ZAVKSCloudSaveSignInPopupElements> {
 public:
  static constexpr float BUTTON_COOLDOWN_SECONDS = 3.0f;

  std::string entryPoint;  // where the player came from, for analytics
  engine::Callback<> onCloudSaveFlowDismiss;

  // Call this when the player's account has changed.
  void RefreshViews() { StateChanged(); }

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void DoUpdate(ZORTimeVals argTimeVals) override;
  void ViewWillBeShown() override;
  void ViewWillBeDismissed() override;

 protected:
  void Leave() override;
  void ShowState(ZAVKSCloudSaveSignInPopupElements& layout) override;

 private:
  using Provider = ZORAuthenticationProvider;

  // Returns false when a button was pressed within the last few seconds.
  bool MayPress();
  void SignIn(Provider provider);
  void SignOut(Provider provider);
  // Reports the result of a sign-in to analytics. A successful sign-in also closes the popup.
  void OnSignIn(const std::string& platform, bool isSignedIn, const std::string& reason, float seconds);

  std::shared_ptr<ZORTimerBase> buttonCooldownTimer;
  bool isSessionShown = false;
};

}  // namespace ZOR
