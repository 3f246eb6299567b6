#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/popups/ZORLoadingIndicator.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {

using Box = engine::Ref<ZORMessageBoxController>;

Box ZAVUIManagerBase::CreateMessageBox(engine::Ref<engine::Transform> argParent) {
  return InstantiateMultiLayoutUI(messageBoxUIPrefab, argParent);
}

Box ZAVUIManagerBase::CreateMessageBox(Box argTemplate) {
  return InstantiateMultiLayoutUI(argTemplate);
}

void ZAVUIManagerBase::ShowMessageBox(Box argMessageBox, ZORShowViewOptions options) {
  ShowView(argMessageBox, std::move(options));
}

void ZAVUIManagerBase::ShowMessageBox(Box argMessageBox, std::string_view analyticsPopupName) {
  ShowMessageBox(argMessageBox);
  ZORAnalyticsManager::FirePopupShownEvent(analyticsPopupName);
}

void ZAVUIManagerBase::ShowMessageBox(Box argMessageBox, std::string_view analyticsPopupName,
                                      const engine::Dictionary<std::string, std::string>& analyticsParams) {
  ShowMessageBox(argMessageBox);
  ZORAnalyticsManager::FirePopupShownEvent(analyticsPopupName, analyticsParams);
}

void ZAVUIManagerBase::ShowMessageBoxWithoutDefaultAudio(Box argMessageBox) {
  ShowMessageBox(argMessageBox, {.playDefaultSound = false});
}

void ZAVUIManagerBase::DismissMessageBox(Box argMessageBox) {
  DismissView(argMessageBox);
  HandleStartupPopupDismissed();
}

uint32_t ZAVUIManagerBase::StartLoading(engine::Callback<> onLoadingCancelled, float showDelay, bool cancellable,
                                        bool isAdPlacement) {
  return loadingIndicator->StartLoading(std::move(onLoadingCancelled), showDelay, cancellable, isAdPlacement);
}

bool ZAVUIManagerBase::StopLoading(uint32_t operationId) {
  return loadingIndicator->StopLoading(operationId);
}

void ZAVUIManagerBase::SetLoadingIndicatorVisibility(bool visible) {
  if (!visible) {
    DismissView(loadingIndicator);
    return;
  }
  // The spinner may still be closing. Only a view that has closed can be shown again.
  if (!IsViewDisplayed(loadingIndicator)) DismissViewImmediately(loadingIndicator);
  ShowView(loadingIndicator);
}

Box ZAVUIManagerBase::CreatePrompt(const ZORPrompt& prompt, engine::Callback<> onButton1,
                                   engine::Callback<> onButton2) {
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

Box ZAVUIManagerBase::ShowPrompt(const ZORPrompt& prompt, engine::Callback<> onButton1, engine::Callback<> onButton2) {
  const Box box = CreatePrompt(prompt, std::move(onButton1), std::move(onButton2));
  if (prompt.popupName.empty()) {
    ShowMessageBox(box);
  } else {
    ShowMessageBox(box, prompt.popupName);
  }
  return box;
}

void ZAVUIManagerBase::ShowNetworkNotAvailableMessageBox(engine::Callback<> onDismissAction) {
  static const ZORPrompt kPrompt{.text = LocKey::ZOR::NONET2,
                                 .image = "Message Box Images/Img_Popup_Icon_MessageBox_Wifi_",
                                 .button1 = {LocKey::ZOR::OK},
                                 .popupName = ZORAnalyticsKeys::INTERNET_REQUIRED_PROMPT};
  // The action also runs when the player closes the box by the back key.
  ShowPrompt(kPrompt)->SetOnDismissedAction(std::move(onDismissAction));
}

void ZAVUIManagerBase::ShowRepeatableNetworkNotAvailableMessageBox(engine::Function<bool()> hasInternet,
                                                                   engine::Callback<> onSuccess) {
  static const ZORPrompt kPrompt{.title = LocKey::ZOR::REPEATABLE_NO_NET_HEADER,
                                 .text = LocKey::ZOR::REPEATABLE_NO_NET_BODY,
                                 .image = "Message Box Images/Img_Popup_Icon_MessageBox_Wifi_",
                                 .button1 = {LocKey::ZOR::RETRY, ZORMessageBoxButtonColor::Grey},
                                 .popupName = "InternetRequiredPrompt"};
  const Box box = ShowPrompt(kPrompt);
  // The box also comes back after the back key, as long as there is no connection.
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

void ZAVUIManagerBase::ShowGenericNetworkErrorMessageBox(engine::Callback<> onDismissed) {
  static const ZORPrompt kPrompt{.text = LocKey::ZOR::GDPR_ERROR_BODY,
                                 .image = "Message Box Images/Img_Popup_Icon_MessageBox_Wifi_",
                                 .button1 = {LocKey::ZOR::OK}};
  ShowPrompt(kPrompt, onDismissed)->SetCancelAction(onDismissed);
}

}  // namespace ZOR
