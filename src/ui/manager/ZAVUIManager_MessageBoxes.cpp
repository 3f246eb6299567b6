#include "appearance/customize/ZORCustomizePickerController.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/popups/ZORMessageBoxElements.h"
#include "ui/framework/popups/ZORPaginatedPopupController.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORPrompt.h"
#include "ui/manager/badges/ZORBadge.h"

namespace ZOR {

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

void ZAVUIManager::ShowOrientationLockSettingRemovedPopup() {
  static const ZORPrompt kPrompt{.title = LocKey::ZOR::ORIENTATION_SETTING_REMOVED_POPUP_HEADER,
                                 .text = LocKey::ZOR::ORIENTATION_SETTING_REMOVED_POPUP_BODY,
                                 .image = "Message Box Images/Img_Popup_Icon_MessageBox_Orientation_Setting",
                                 .button1 = {LocKey::ZOR::OK}};
  ShowPrompt(kPrompt)->ChangeImageSize(true, 1.2f, 0.6f);
}

// The second button opens the menu in which players choose backgrounds and cards.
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
}

}  // namespace ZOR
