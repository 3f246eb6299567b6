#include "account/screens/ZAVKSCloudSaveSignInPopupController.h"

#include "account/ZORAuthenticationManager.h"
#include "care/ZORUserDataRightsManager.h"
#include "engine/device/Device.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "foundation/ZORTimerManager.h"
#include "foundation/ZORUtil.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORCloudSavePrompts.h"

namespace ZOR {
namespace {

using Key = LocKey::ZOR;
using Keys = ZORAnalyticsKeys;

constexpr float PALE = 0.5f;

ZORAuthenticationManager& Account() {
  return *ZORAuthenticationManager::instance();
}

bool IsOnline() {
  return engine::Device::reachability() != engine::Reachability::None;
}

// Google's window for signing in exists only on phones.
bool HasGoogleWindow() {
  return !engine::Device::facts().hasDesktop;
}

}  // namespace

ENGINE_COMPONENT(ZAVKSCloudSaveSignInPopupController)
ENGINE_COMPONENT(ZAVKSCloudSaveSignInPopupElements)

void ZAVKSCloudSaveSignInPopupController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZAVKSCloudSaveSignInPopupElements::quitButton, {this, &ZAVKSCloudSaveSignInPopupController::Leave});
  WireButton(&ZAVKSCloudSaveSignInPopupElements::googleSignInButton, {this, [this] { SignIn(Provider::Google); }});
  WireButton(&ZAVKSCloudSaveSignInPopupElements::appleSignInButton, {this, [this] { SignIn(Provider::Apple); }});
  WireButton(&ZAVKSCloudSaveSignInPopupElements::googleSignOutButton, {this, [this] { SignOut(Provider::Google); }});
  WireButton(&ZAVKSCloudSaveSignInPopupElements::appleSignOutButton, {this, [this] { SignOut(Provider::Apple); }});
}

void ZAVKSCloudSaveSignInPopupController::ShowState(ZAVKSCloudSaveSignInPopupElements& layout) {
  const bool isSignedIn = Account().IsLoggedIn();
  for (const auto& [button, provider] :
       {std::pair(layout.googleSignInButton, Provider::Google), std::pair(layout.appleSignInButton, Provider::Apple)}) {
    button->object()->SetActive(!isSignedIn && (provider != Provider::Google || HasGoogleWindow()));
    button->label->text(ZORLocalization::Get(Key::CLOUD_SAVE_SIGN_IN_WITH, ZORLocalization::Get(RowOf(provider).name)));
  }
  for (const auto& [button, provider] : {std::pair(layout.googleSignOutButton, Provider::Google),
                                         std::pair(layout.appleSignOutButton, Provider::Apple)}) {
    button->object()->SetActive(Account().IsLoggedIn(provider));
    button->label->text(ZORLocalization::Get(RowOf(provider).signOut));
  }
  if (!HasGoogleWindow()) {  // only Apple's button is left, so it gets the golden look
    const auto gold = layout.googleSignInButton->GetComponent<engine::Image>()->sprite();
    layout.appleSignInButton->GetComponent<engine::Image>()->sprite(gold);
  }
  isSessionShown = Account().HasValidSessionToken();
  layout.signInButtons->alpha(isSignedIn || isSessionShown ? 1.0f : PALE);
  layout.bodyText->text(ZORLocalization::Get(isSignedIn ? Key::CLOUD_SAVE_SCREEN_SIGN_OUT_BODY_TEXT
                                                        : Key::CLOUD_SAVE_SCREEN_SIGN_IN_BODY_TEXT));
  layout.quitButton->label->text(ZORLocalization::Get(isSignedIn ? Key::CLOSE : Key::MAYBE_LATER));
  const auto rights = ZORUserDataRightsManager::instance();
  layout.legalText->object()->SetActive(rights && rights->CanRequestEmail());
}

// Updates the buttons when the session with the server begins or ends.
void ZAVKSCloudSaveSignInPopupController::DoUpdate(ZORTimeVals argTimeVals) {
  ZORMultiLayoutScreen::DoUpdate(argTimeVals);
  if (Account().HasValidSessionToken() != isSessionShown) StateChanged();
}

// --- Signing in and out ---

bool ZAVKSCloudSaveSignInPopupController::MayPress() {
  if (buttonCooldownTimer) return false;
  buttonCooldownTimer = ZORTimerManager::instance()->StartCountdownTimer(
      BUTTON_COOLDOWN_SECONDS, {this, [this] { buttonCooldownTimer = nullptr; }});
  return true;
}

void ZAVKSCloudSaveSignInPopupController::SignIn(Provider provider) {
  if (!MayPress()) return;
  if (!Account().HasValidSessionToken()) {
    OnSignIn("", false, "ks cloud login not ready", -1.0f);
    ZORCloudSavePrompts::ShowSignInNetworkNotAvailablePrompt();
    return Account().LoginToGameServer(true);
  }
  const ZOREventParameters attempt = {{Keys::POPUP_ENTRY_POINT_KEY, entryPoint},
                                      {Keys::CLOUD_SAVE_PLATFORM_ATTEMPTED_PARAM_KEY, RowOf(provider).type}};
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, Keys::CLOUD_SAVE_SIGN_IN_ATTEMPTED_EVENT, attempt);
  ZORAnalyticsManager::FirePopupClickedEvent(Keys::CLOUD_SAVE_SIGN_IN_POPUP_NAME, RowOf(provider).signInName, attempt);
  // Apple's page opens in the browser. The phone must not end the game in the background meanwhile.
  if (provider == Provider::Apple && ZORUtil::IsDontKeepActivitiesEnabled()) {
    OnSignIn(RowOf(provider).type, false, "dont keep activities", -1.0f);
    return ZAVUIManager::instance()->ShowDisableDontKeepActivitiesPrompt();
  }
  if (!IsOnline()) {
    OnSignIn(RowOf(provider).type, false, "no internet connection", -1.0f);
    return ZAVUIManagerBase::instance()->ShowNetworkNotAvailableMessageBox();
  }
  ZORCloudSavePrompts::AttemptToSignIn(
      provider, {this, [this, provider](bool isSignedIn, const std::string& reason, float seconds) {
                   OnSignIn(RowOf(provider).type, isSignedIn, reason, seconds);
                 }});
}

void ZAVKSCloudSaveSignInPopupController::OnSignIn(const std::string& platform, bool isSignedIn,
                                                   const std::string& reason, float seconds) {
  ZORTypedEventParameters parameters;
  parameters[Keys::CLOUD_SAVE_ENTRY_POINT_PARAM_KEY] = entryPoint;
  parameters[Keys::CLOUD_SAVE_AUTHENTICATION_LATENCY_PARAM_KEY] = seconds;
  if (!isSignedIn) {
    parameters[Keys::CLOUD_SAVE_FAILURE_REASON_PARAM_KEY] = reason;
    parameters[Keys::CLOUD_SAVE_PLATFORM_ATTEMPTED_PARAM_KEY] = platform;
  }
  ZORAnalyticsManager::LogEventWithTypedParameters(
      AnalyticsServices::TreasureData,
      isSignedIn ? Keys::CLOUD_SAVE_SIGN_IN_SUCCEEDED_EVENT : Keys::CLOUD_SAVE_SIGN_IN_FAILED_EVENT, parameters);
  if (!isSignedIn) return;
  Account().OnSuccessfulSignIn();
  DismissView();
}

void ZAVKSCloudSaveSignInPopupController::SignOut(Provider provider) {
  if (!MayPress()) return;
  ZORAnalyticsManager::FirePopupClickedEvent(Keys::CLOUD_SAVE_SIGN_OUT_POPUP_NAME, "SignOut");
  if (!IsOnline()) return ZAVUIManagerBase::instance()->ShowNetworkNotAvailableMessageBox();
  // Without a session the server can't be told that the player signs out, and would sign the player in again.
  if (!Account().HasValidSessionToken()) {
    ZORCloudSavePrompts::ShowSignInNetworkNotAvailablePrompt();
    return Account().LoginToGameServer(true);
  }
  ZORCloudSavePrompts::AttemptToSignOut(provider, {this, [this] {
                                                     Account().OnSignOut();
                                                     ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData,
                                                                                   Keys::CLOUD_SAVE_SIGN_OUT_EVENT);
                                                     DismissView();
                                                   }});
}

// --- Opening and closing ---

void ZAVKSCloudSaveSignInPopupController::ViewWillBeShown() {
  if (Account().IsLoggedIn()) {
    ZORAnalyticsManager::FirePopupShownEvent(Keys::CLOUD_SAVE_SIGN_OUT_POPUP_NAME);
  } else {
    ZORAnalyticsManager::FirePopupShownEvent(Keys::CLOUD_SAVE_SIGN_IN_POPUP_NAME,
                                             {{Keys::POPUP_ENTRY_POINT_KEY, entryPoint}});
  }
}

void ZAVKSCloudSaveSignInPopupController::Leave() {
  if (Account().IsLoggedIn()) {
    ZORAnalyticsManager::FirePopupClickedEvent(Keys::CLOUD_SAVE_SIGN_OUT_POPUP_NAME, "Close");
  } else {
    ZORAnalyticsManager::FirePopupClickedEvent(Keys::CLOUD_SAVE_SIGN_IN_POPUP_NAME, "MaybeLater",
                                               {{Keys::POPUP_ENTRY_POINT_KEY, entryPoint}});
  }
  DismissView();
  onCloudSaveFlowDismiss();
}

void ZAVKSCloudSaveSignInPopupController::ViewWillBeDismissed() {
  const auto menu = ZAVUIManagerBase::instance()->GetShowingUI<ZORPlayMenuController>();
  if (menu) menu->RefreshCloudSaveButton();
}

void ZAVKSCloudSaveSignInPopupElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("quitButton", quitButton);
  fields.Needs("googleSignInButton", googleSignInButton);
  fields.Needs("googleSignOutButton", googleSignOutButton);
  fields.Needs("appleSignInButton", appleSignInButton);
  fields.Needs("appleSignOutButton", appleSignOutButton);
  fields.Needs("signInButtons", signInButtons);
  fields.Needs("bodyText", bodyText);
  fields.Needs("legalText", legalText);
}

}  // namespace ZOR
