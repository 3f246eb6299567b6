#include "ui/manager/ZORCloudSavePrompts.h"

#include <cmath>
#include <memory>

#include "account/screens/ZAVKSCloudSaveSignInPopupController.h"
#include "app/ZORGameManagerBase.h"
#include "engine/core/Text.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORTimerManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {
namespace {

using Key = LocKey::ZOR;
using Keys = ZORAnalyticsKeys;
using ButtonColor = ZORMessageBoxButtonColor;

constexpr const char* CAUTION = "Message Box Images/img_messagebox_caution";
constexpr const char* SUCCESS = "Message Box Images/img_messagebox_success";
constexpr const char* EVENT_BADGES = "Message Box Images/img_messagebox_cloudsave_eventbadges";

const ZORPrompt NO_NETWORK{.text = Key::NONET2,
                           .image = "Message Box Images/Img_Popup_Icon_MessageBox_Wifi_",
                           .button1 = {Key::OK},
                           .popupName = "InternetRequiredPrompt"};
const ZORPrompt SIGNED_IN{.title = Key::CLOUD_SAVE_SUCCESS_TITLE,
                          .text = Key::CLOUD_SAVE_SUCCESS_BODY,
                          .image = SUCCESS,
                          .button1 = {Key::CONTINUE, ButtonColor::Blue, "Continue"},
                          .popupName = Keys::CLOUD_SAVE_SIGN_IN_SUCCESS_POPUP_NAME};
const ZORPrompt NOT_SIGNED_IN{.title = Key::CLOUD_SAVE_FAILURE_TITLE,
                              .text = Key::CLOUD_SAVE_FAILURE_BODY,
                              .image = "Message Box Images/img_messagebox_error",
                              .button1 = {Key::CONTINUE, ButtonColor::Blue, "Continue"},
                              .popupName = Keys::CLOUD_SAVE_SIGN_IN_FAIL_POPUP_NAME};
const ZORPrompt SIGNED_OUT{.title = Key::CLOUD_SAVE_SUCCESS_TITLE,
                           .text = Key::CLOUD_SAVE_COMPLETION_BODY,
                           .image = SUCCESS,
                           .button1 = {Key::CONTINUE, ButtonColor::Blue, "Continue"},
                           .popupName = Keys::CLOUD_SAVE_SIGN_OUT_SUCCESS_POPUP_NAME};
const ZORPrompt CONFIRM_SIGN_OUT{.title = Key::CLOUD_SAVE_CONFIRMATION_TITLE,
                                 .image = CAUTION,
                                 .button1 = {Key::CLOSE, ButtonColor::Grey, "Close"},
                                 .button2 = {Key::CLOUD_SAVE_SIGN_OUT, ButtonColor::Blue, "SignOut"},
                                 .popupName = Keys::CLOUD_SAVE_SIGN_OUT_CONFIRMATION_POPUP_NAME};
const ZORPrompt SWITCH_ACCOUNTS{.title = Key::CLOUD_SAVE_SWITCH_ACCOUNTS_TITLE,
                                .text = Key::CLOUD_SAVE_SWITCH_ACCOUNTS_BODY,
                                .image = CAUTION,
                                .button1 = {Key::CANCEL, ButtonColor::Blue},
                                .button2 = {Key::CLOUD_SAVE_SWITCH_ACCOUNTS_CONTINUE_BUTTON_TEXT, ButtonColor::Green}};

engine::Ref<ZAVUIManagerBase> UI() {
  return ZAVUIManagerBase::instance();
}

// True when the player has closed the sign-in window of Google or Apple.
bool IsCancelled(ZORAuthenticationProvider provider, const std::string& reason) {
  if (provider == ZORAuthenticationProvider::Google) {
    return reason.find("GetCredentialCancellationException") != std::string::npos;
  }
  return reason.starts_with("1001 ");
}

float MillisecondsSince(engine::DateTime moment) {
  return static_cast<float>((ZORDateTime::Now() - moment).totalMilliseconds());
}

void LogSwitch(engine::DateTime began, float millisecondsUntilReset, bool isLoaded, const std::string& reason) {
  ZORTypedEventParameters parameters{{Keys::CLOUD_SAVE_AUTHENTICATION_LATENCY_PARAM_KEY, millisecondsUntilReset}};
  if (isLoaded) {
    parameters[Keys::CLOUD_SAVE_MERGE_DURATION_PARAM_KEY] = std::trunc(MillisecondsSince(began));
  } else {
    parameters[Keys::CLOUD_SAVE_FAILURE_REASON_PARAM_KEY] = reason;
  }
  ZORAnalyticsManager::LogEventWithTypedParameters(
      AnalyticsServices::TreasureData,
      isLoaded ? Keys::CLOUD_SAVE_ACCOUNT_SWITCH_SUCCEEDED_EVENT : Keys::CLOUD_SAVE_ACCOUNT_SWITCH_FAILED_EVENT,
      parameters);
}

// Asked after a sign-in, when the account already has another saved game. The present game is replaced only if the
// player agrees.
void PromptForAccountSwitch(const engine::Callback<bool>& decide) {
  const engine::Callback<> keep{UI(), [decide] {
                                  decide(false);
                                  const auto popup = UI()->GetShowingUI<ZAVKSCloudSaveSignInPopupController>();
                                  if (popup) popup->RefreshViews();
                                }};
  const engine::Callback<> change{
      UI(), [decide] {
        const engine::DateTime began = ZORDateTime::Now();
        const auto untilReset = std::make_shared<float>(0.0f);
        ZORAuthenticationManager::instance()->onAccountSwitchInitialLoadResult =
            engine::Callback<bool, std::string>([began, untilReset](bool isLoaded, const std::string& reason) {
              LogSwitch(began, *untilReset, isLoaded, reason);
            });
        decide(true);
        *untilReset = MillisecondsSince(began);
      }};
  const auto box = UI()->CreatePrompt(SWITCH_ACCOUNTS, keep, change);
  box->SetCancelAction(keep);
  UI()->ShowMessageBox(box);
}

}  // namespace

// --- The screen ---

void ZORCloudSavePrompts::ShowCloudSavePopup(const std::string& entryPoint, engine::Callback<> onDismissed) {
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, Keys::CLOUD_SAVE_CLICKED_EVENT,
                                {{Keys::CLOUD_SAVE_ENTRY_POINT_PARAM_KEY, entryPoint}});
  DismissCloudSavePopup();
  const auto popup = UI()->InstantiateMultiLayoutUI<ZAVKSCloudSaveSignInPopupController>(
      UI()->prefabDefs().ksCloudSaveSignInPopupPath);
  if (!popup) return;
  popup->entryPoint = entryPoint;
  popup->onCloudSaveFlowDismiss = std::move(onDismissed);
  UI()->ShowView(popup);
}

void ZORCloudSavePrompts::DismissCloudSavePopup() {
  if (const auto popup = UI()->GetShowingUI<ZAVKSCloudSaveSignInPopupController>()) UI()->DismissView(popup);
}

// --- Signing in and out ---

void ZORCloudSavePrompts::AttemptToSignIn(Provider provider, const ZORAuthenticationManager::OnSignedIn& onSignedIn) {
  const auto tell = [provider, onSignedIn](bool isSignedIn, const std::string& reason, float seconds) {
    if (isSignedIn) {
      // Waits a frame, because the sign-in screen closes first.
      ZORTimerManager::instance()->StartFrameTimer(1, {UI(), [] { UI()->ShowPrompt(SIGNED_IN); }});
    } else if (!IsCancelled(provider, reason)) {
      UI()->ShowPrompt(NOT_SIGNED_IN);
    }
    onSignedIn(isSignedIn, reason, seconds);
  };
  ZORAuthenticationManager::instance()->AttemptAuthLogin(
      provider, {UI(), tell}, ZORAuthenticationManager::AccountSwitchPromptCallback(PromptForAccountSwitch));
}

void ZORCloudSavePrompts::AttemptToSignOut(Provider provider, const engine::Callback<>& onSignedOut) {
  const auto signOut = [provider, onSignedOut] {
    ZORGameManagerBase::instance()->SavePreferences({.force = true, .cloud = CloudSaveType::SaveForAccountSwitch});
    ZORAuthenticationManager::instance()->LogOutAuth(provider);
    UI()->ShowPrompt(SIGNED_OUT);
    onSignedOut();
  };
  const auto box = UI()->CreatePrompt(CONFIRM_SIGN_OUT, nullptr, {UI(), signOut});
  box->SetMainText(ZORLocalization::Get(Key::CLOUD_SAVE_CONFIRMATION_BODY, ZORLocalization::Get(RowOf(provider).name)));
  UI()->ShowMessageBox(box, CONFIRM_SIGN_OUT.popupName);
}

void ZORCloudSavePrompts::ShowSignInNetworkNotAvailablePrompt() {
  UI()->ShowPrompt(NO_NETWORK);
}

// --- Reminders ---

void ZORCloudSavePrompts::ShowCloudSaveReminderPopup(const char* image, LocString text, const std::string& entryPoint) {
  constexpr const char* NAME = Keys::CLOUD_SAVE_INTRO_POPUP_NAME;
  const ZOREventParameters parameters{{Keys::POPUP_ENTRY_POINT_KEY, entryPoint}};
  const auto box = UI()->CreateMessageBox();
  box->SetTitle(ZORLocalization::Get(Key::CLOUD_SAVE_REMINDER_HEADER_TEXT))
      .SetMainText(text.Get())
      .SetImage(image)
      .ChangeImageSizeUsingImageAspectRatio(1.3f, 0.7f)
      .SetButton1(ZORLocalization::Get(Key::NO_THANKS), nullptr, ButtonColor::Grey, {NAME, "NoThanks", parameters})
      .SetButton2(ZORLocalization::Get(Key::CLOUD_SAVE_REMINDER_SIGN_IN_BUTTON_TEXT),
                  {UI(), [entryPoint] { ZORCloudSavePrompts::ShowCloudSavePopup(entryPoint); }}, ButtonColor::Blue,
                  {NAME, "SignIn", parameters});
  UI()->ShowMessageBox(box, NAME, parameters);
}

void ZORCloudSavePrompts::ShowDCCloudSaveReminderPopup() {
  ShowCloudSaveReminderPopup("Message Box Images/img_messagebox_cloudsave_dailychallenge",
                             Key::CLOUD_SAVE_REMINDER_DC_BODY_TEXT, Keys::CLOUD_SAVE_ENTRY_POINT_DAILY_CHALLENGE_WIN);
}
void ZORCloudSavePrompts::ShowSagaMapEventsCloudSaveReminderPopup() {
  ShowCloudSaveReminderPopup(EVENT_BADGES, Key::CLOUD_SAVE_REMINDER_EVENT_BODY_TEXT,
                             Keys::CLOUD_SAVE_ENTRY_POINT_EVENT_SAGA_MAP);
}
void ZORCloudSavePrompts::ShowJigsawEventsCloudSaveReminderPopup() {
  ShowCloudSaveReminderPopup(EVENT_BADGES, Key::CLOUD_SAVE_REMINDER_EVENT_BODY_TEXT,
                             Keys::CLOUD_SAVE_ENTRY_POINT_JIGSAW_EVENT_BOARD);
}
void ZORCloudSavePrompts::ShowRoyalGardenEventsCloudSaveReminderPopup() {
  ShowCloudSaveReminderPopup(EVENT_BADGES, Key::CLOUD_SAVE_REMINDER_EVENT_BODY_TEXT,
                             Keys::CLOUD_SAVE_ENTRY_POINT_ROYAL_GARDEN_EVENT_BOARD);
}

}  // namespace ZOR
