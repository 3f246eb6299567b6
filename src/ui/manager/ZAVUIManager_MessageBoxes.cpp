#include "app/ZORGameManagerBase.h"
#include "appearance/customize/ZORCustomizePickerController.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/popups/ZORLoadingIndicator.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/popups/ZORMessageBoxElements.h"
#include "ui/framework/popups/ZORPaginatedPopupController.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORPrompt.h"
#include "ui/manager/badges/ZORBadge.h"

namespace ZOR {

using Box = engine::Ref<ZORMessageBoxController>;

Box ZAVUIManager::CreateMessageBox(engine::Ref<engine::Transform> argParent) {
  return InstantiateMultiLayoutUI(messageBoxUIPrefab, argParent);
}

Box ZAVUIManager::CreateMessageBox(Box argTemplate) {
  return InstantiateMultiLayoutUI(argTemplate);
}

void ZAVUIManager::ShowMessageBox(Box argMessageBox, ZORShowViewOptions options) {
  ShowView(argMessageBox, std::move(options));
  if (const auto app = ZORGameManagerBase::instance()) app->PauseGameplayTimer();
}

void ZAVUIManager::ShowMessageBox(Box argMessageBox, std::string_view analyticsPopupName) {
  ShowMessageBox(argMessageBox);
  ZORAnalyticsManager::FirePopupShownEvent(analyticsPopupName);
}

void ZAVUIManager::ShowMessageBox(Box argMessageBox, std::string_view analyticsPopupName,
                                  const engine::Dictionary<std::string, std::string>& analyticsParams) {
  ShowMessageBox(argMessageBox);
  ZORAnalyticsManager::FirePopupShownEvent(analyticsPopupName, analyticsParams);
}

void ZAVUIManager::ShowMessageBoxWithoutDefaultAudio(Box argMessageBox) {
  ShowMessageBox(argMessageBox, {.playDefaultSound = false});
}

void ZAVUIManager::DismissMessageBox(Box argMessageBox) {
  DismissView(argMessageBox);
  HandleStartupPopupDismissed();
}

uint32_t ZAVUIManager::StartLoading(engine::Callback<> onLoadingCancelled, float showDelay, bool cancellable,
                                    bool isAdPlacement) {
  return loadingIndicator->StartLoading(std::move(onLoadingCancelled), showDelay, cancellable, isAdPlacement);
}

bool ZAVUIManager::StopLoading(uint32_t operationId) {
  return loadingIndicator->StopLoading(operationId);
}

void ZAVUIManager::SetLoadingIndicatorVisibility(bool visible) {
  if (!visible) {
    DismissView(loadingIndicator);
    return;
  }
  // It may still be on its way out.
  if (!IsViewDisplayed(loadingIndicator)) DismissViewImmediately(loadingIndicator);
  ShowView(loadingIndicator);
}

Box ZAVUIManager::CreatePrompt(const ZORPrompt& prompt, engine::Callback<> onButton1, engine::Callback<> onButton2) {
  const Box box = CreateMessageBox();
  if (prompt.title.IsValid()) box->SetTitle(prompt.title.Get());
  if (prompt.text.IsValid()) box->SetMainText(prompt.text.Get());
  if (!prompt.image.empty()) box->SetImage(prompt.image);
  const auto clickOf = [&](const ZORPrompt::Button& button) {
    return button.clickName.empty() ? ZORPopupClick() : ZORPopupClick{prompt.popupName, button.clickName};
  };
  const ZORPrompt::Button &first = prompt.button1, &second = prompt.button2;
  box->SetButton1Active(first.label.IsValid()).SetButton2Active(second.label.IsValid());
  if (first.label.IsValid()) {
    box->SetButton1(first.label.Get(), std::move(onButton1), first.color, clickOf(first));
  }
  if (second.label.IsValid()) {
    box->SetButton2(second.label.Get(), std::move(onButton2), second.color, clickOf(second));
  }
  return box;
}

Box ZAVUIManager::ShowPrompt(const ZORPrompt& prompt, engine::Callback<> onButton1, engine::Callback<> onButton2) {
  const Box box = CreatePrompt(prompt, std::move(onButton1), std::move(onButton2));
  if (prompt.popupName.empty()) {
    ShowMessageBox(box);
  } else {
    ShowMessageBox(box, prompt.popupName);
  }
  return box;
}

void ZAVUIManager::ShowNetworkNotAvailableMessageBox(engine::Callback<> onDismissAction) {
  static const ZORPrompt kPrompt{.text = LocKey::ZOR::NONET2,
                                 .image = "Message Box Images/Img_Popup_Icon_MessageBox_Wifi_",
                                 .button1 = {LocKey::ZOR::OK},
                                 .popupName = ZORAnalyticsKeys::INTERNET_REQUIRED_PROMPT};
  // Whoever closes it by the back key expects the same to follow.
  ShowPrompt(kPrompt)->SetOnDismissedAction(std::move(onDismissAction));
}

void ZAVUIManager::ShowDailyChallengeNetworkNotAvailableMessageBox(engine::Callback<> argOnNoDealPressed,
                                                                   engine::Callback<> argOnDealRandomPressed) {
  static const ZORPrompt kPrompt{.text = LocKey::ZOR::ERROR_DC_DEAL_NO_NET,
                                 .image = "Message Box Images/Img_Popup_Icon_MessageBox_Warning_",
                                 .button1 = {LocKey::ZOR::NO},
                                 .button2 = {LocKey::ZOR::YES}};
  ShowPrompt(kPrompt, argOnNoDealPressed, std::move(argOnDealRandomPressed))->SetCancelAction(argOnNoDealPressed);
}

void ZAVUIManager::ShowDailyChallengeFutureDaysMessageBox(engine::Callback<> argOnClassicDealPressed,
                                                          engine::Callback<> argOnFutureDealPressed) {
  static const ZORPrompt kPrompt{
      .title = LocKey::ZOR::DAILY_CHALLENGE_RV_HEADER,
      .text = LocKey::ZOR::DAILY_CHALLENGE_RV_BODY,
      .image = "Message Box Images/img_messagebox_icon_purple_crowns",
      .button1 = {LocKey::ZOR::NAVIGATION_CLASSIC_HEADER},
      .button2 = {LocKey::ZOR::DAILY_CHALLENGE_RV_BUTTON_FUTURE, ZORMessageBoxButtonColor::Green},
      .popupName = ZORAnalyticsKeys::DC_FUTURE_DAYS_POPUP};
  rvMessageBox = ShowPrompt(kPrompt, argOnClassicDealPressed, std::move(argOnFutureDealPressed));
  rvMessageBox->SetCancelAction(argOnClassicDealPressed)
      .SetDismissOnButton2Click(false)
      .SetButton2Badge(ZORBadge::BADGE_RV_PREFAB_RESOURCE_PATH)
      .GodRaysEnabled(true)
      .DotBlurEnabled(true);
}

void ZAVUIManager::CloseRVFutureDayPopUp() {
  if (rvMessageBox) DismissView(rvMessageBox);
}

void ZAVUIManager::ShowRepeatableNetworkNotAvailableMessageBox(engine::Function<bool()> hasInternet,
                                                               engine::Callback<> onSuccess) {
  static const ZORPrompt kPrompt{.title = LocKey::ZOR::REPEATABLE_NO_NET_HEADER,
                                 .text = LocKey::ZOR::REPEATABLE_NO_NET_BODY,
                                 .image = "Message Box Images/Img_Popup_Icon_MessageBox_Wifi_",
                                 .button1 = {LocKey::ZOR::RETRY, ZORMessageBoxButtonColor::Grey},
                                 .popupName = "InternetRequiredPrompt"};
  const Box box = ShowPrompt(kPrompt);
  // The back key is no way round it.
  box->SetOnDismissedAction({this, [this, box, hasInternet, onSuccess] {
                               if (hasInternet()) {
                                 box->SetOnDismissedCompleteAction(onSuccess);
                               } else {
                                 box->SetOnDismissedCompleteAction({this, [this, hasInternet, onSuccess] {
                                                                      ShowRepeatableNetworkNotAvailableMessageBox(
                                                                          hasInternet, onSuccess);
                                                                    }});
                               }
                             }});
}

void ZAVUIManager::ShowGenericNetworkErrorMessageBox(engine::Callback<> onDismissed) {
  static const ZORPrompt kPrompt{.text = LocKey::ZOR::GDPR_ERROR_BODY,
                                 .image = "Message Box Images/Img_Popup_Icon_MessageBox_Wifi_",
                                 .button1 = {LocKey::ZOR::OK}};
  ShowPrompt(kPrompt, onDismissed)->SetCancelAction(onDismissed);
}

void ZAVUIManager::ShowOrientationLockSettingRemovedPopup() {
  static const ZORPrompt kPrompt{.title = LocKey::ZOR::ORIENTATION_SETTING_REMOVED_POPUP_HEADER,
                                 .text = LocKey::ZOR::ORIENTATION_SETTING_REMOVED_POPUP_BODY,
                                 .image = "Message Box Images/Img_Popup_Icon_MessageBox_Orientation_Setting",
                                 .button1 = {LocKey::ZOR::OK}};
  ShowPrompt(kPrompt)->ChangeImageSize(true, 1.2f, 0.6f);
}

// Its second button leads to the looks, once they can be chosen.
void ZAVUIManager::ShowCustomizationOptionsReset(ZORCustomizationType resetType) {
  static const ZORPrompt kPrompt{.title = LocKey::ZOR::CUSTOMIZATION_LOAD_FAIL_TITLE,
                                 .text = LocKey::ZOR::CUSTOMIZATION_LOAD_FAIL_DESCRIPTION,
                                 .image = "Message Box Images/Img_Popup_Icon_MessageBox_Cry_",
                                 .button1 = {LocKey::ZOR::MAYBE_LATER, ZORMessageBoxButtonColor::Grey},
                                 .button2 = {LocKey::ZOR::CUSTOMIZE}};
  ShowPrompt(kPrompt, nullptr,
             {this, [this, resetType] { ShowThemesPickerMenu(ZORCustomizationPage::BasicCustomization, resetType); }});
}

// --- Pages ---

void ZAVUIManager::ShowDailyChallengeFTUE(bool argOpenToLastPage) {
  const auto pages = InstantiateMultiLayoutUI<ZORPaginatedPopupController>(prefabDefs().dailyChallengeFTUEPath);
  if (!pages) return;
  ZORAnalyticsManager::LogEvent(AnalyticsServices::Flurry, ZORAnalyticsKeys::FTUE_DAILY);
  pages->ShowPage(argOpenToLastPage ? pages->GetPageCount() - 1 : 0);
  pages->SetOnCloseButtonPressed({this, [this, pages] { DismissView(pages); }});
  ShowView(pages);
  if (const auto app = ZORGameManagerBase::instance()) app->PauseGameplayTimer();
}

}  // namespace ZOR
