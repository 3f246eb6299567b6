#include "app/ZORGameManagerBase.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORLoadingIndicator.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/popups/ZORMessageBoxElements.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

using Box = engine::Ref<ZORMessageBoxController>;

Box ZAVUIManager::CreateMessageBox(engine::Ref<engine::Transform> argParent) {
  return InstantiateMultiLayoutUI(messageBoxUIPrefab, argParent);
}

Box ZAVUIManager::CreateMessageBox(Box argTemplate) {
  return InstantiateMultiLayoutUI(argTemplate);
}

void ZAVUIManager::ShowMessageBox(Box argMessageBox, bool playMessageBoxSound) {
  ShowView(argMessageBox, {.playDefaultSound = playMessageBoxSound});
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
  ShowMessageBox(argMessageBox, false);
}

void ZAVUIManager::DismissMessageBox(Box argMessageBox) {
  DismissView(argMessageBox);
  HandleStartupPopupDismissed();
}

uint32_t ZAVUIManager::StartLoading(engine::Callback<> onLoadingCancelled, float showDelay, bool cancellable,
                                    bool isAdPlacement) {
  return loadingIndicator->StartLoading(std::move(onLoadingCancelled), showDelay, cancellable, isAdPlacement);
}

void ZAVUIManager::StopLoading(uint32_t operationId) {
  loadingIndicator->StopLoading(operationId);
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

void ZAVUIManager::ShowNetworkNotAvailableMessageBox(engine::Callback<> onDismissAction) {
  const Box box = CreateMessageBox();
  box->SetMainText(ZORLocalization::GetTranslatedValue(LocKey::ZOR::NONET2))
      .SetImage("Message Box Images/Img_Popup_Icon_MessageBox_Wifi_")
      .SetButton1(ZORLocalization::GetTranslatedValue(LocKey::ZOR::OK))
      .SetButton2Active(false)
      .SetOnDismissedAction(std::move(onDismissAction));
  ShowMessageBox(box, "InternetRequiredPrompt");
}

}  // namespace ZOR
