#include "appearance/ZORDynamicContentManager.h"
#include "appearance/customize/ZORCustomizePickerController.h"
#include "engine/ui/ScrollView.h"
#include "foundation/ScrollRectExtensions.h"
#include "foundation/ZORAvailable.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowMenuRows.h"
#include "quarrow/QuarrowStatistics.h"
#include "quarrow/QuarrowUIManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/lists/ZORListViewController.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {

void QuarrowUIManager::ShowSettingsMenu() {
  const auto app = QuarrowGameManager::AsGM();
  if (!settingsMenu) app->PreCacheSettingsMenu();
  app->UpdateSettingsMenu();
  ShowView(settingsMenu);
  app->IsCustomerServiceResponseWaiting({this, [this](bool isWaiting) {
                                           if (!isWaiting) return;
                                           SetSettingsButtonBadgeVisible(true);
                                           BringIntoView("Information");
                                         }});
  UpdateSettingsBadging();
  StopPlayButtonGlow();
}

engine::Ref<ZORCustomizePickerController> QuarrowUIManager::ShowThemesPickerMenu(
    ZORCustomizationPage pageToShow, ZORCustomizationType typeToShow, const ThemesPickerCallbacks& callbacks) {
  const auto picker = ZAVUIManager::ShowThemesPickerMenu(pageToShow, typeToShow, callbacks);
  if (const auto downloads = Available<ZORDynamicContentManager>(); downloads && picker) {
    picker->onCustomizationPageWillDisplay +=
        {downloads, &ZORDynamicContentManager::HandleCustomizationPageWillBeViewed};
    downloads->HandleCustomizationPageWillBeViewed(picker, typeToShow);
  }
  return picker;
}

void QuarrowUIManager::SetSettingsButtonBadgeVisible(bool visible) {
  settingsBadgeSupport = visible;
  UpdateSettingsBadging();
}

void QuarrowUIManager::HandleNewDynamicContent() {
  settingsBadgeBackgrounds = ZORDynamicContentManager::instance()->hasNewBackgrounds();
  UpdateSettingsBadging();
}

void QuarrowUIManager::UpdateSettingsBadging() {
  ZAVUIManager::SetSettingsButtonBadgeVisible(settingsBadgeSupport || settingsBadgeBackgrounds);
  if (!settingsMenu) return;
  const auto mark = [this](const char* id, bool isMarked) {
    for (const auto& row : settingsMenu->GetAllListViewEntriesForID(id)) {
      isMarked ? row->AddBadgeToButton(1) : row->RemoveBadgeFromButton();
    }
  };
  mark("Support", settingsBadgeSupport);
  mark("SETTINGS_CUSTOMIZE_BACKGROUND", settingsBadgeBackgrounds);
}

void QuarrowUIManager::BringIntoView(const char* rowOfSettings) {
  for (const auto& row : settingsMenu->GetAllListViewEntriesForID(rowOfSettings)) {
    const auto list = row->GetComponentInParent<engine::ScrollView>(engine::Among::All);
    if (list) ScrollRectExtensions::AutoPositionToItem(*list, *row->rectTransform());
  }
}

void QuarrowUIManager::ShowStatisticsMenu() {
  const auto app = QuarrowGameManager::AsGM();
  if (!statisticsMenu) {
    statisticsMenu = CreateSettingsMenu(ZORLocalization::Get(LocKey::ZOR::STATISTICS),
                                        app->gameLogic->stats()->GetEntriesForStatisticsMenu(),
                                        {this, &QuarrowUIManager::DismissStatisticsMenu});
    statisticsMenu->ConfigureResetButton(ZORLocalization::Get(LocKey::ZOR::RESET),
                                         {this, &QuarrowUIManager::OnResetStatistics});
    statisticsMenu->object()->name("STATISTICS_MENU");
    statisticsMenu->SetBannerTrackingName("Settings");
    AddInteractionAnalyticsEventsToSettingsMenu(statisticsMenu, "Statistics");
  }
  if (isTablet()) DismissSettingsMenu();
  ShowView(statisticsMenu);
  StopPlayButtonGlow();
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::SETTINGS_STATS);
}

void QuarrowUIManager::DismissStatisticsMenu() {
  DismissASettingsMenu(statisticsMenu);
  UpdateSettingsBadging();
  if (isTablet()) ShowSettingsMenu();
}

void QuarrowUIManager::OnResetStatistics() {
  static const ZORPrompt kPrompt{.title = LocKey::ZOR::RESET,
                                 .text = LocKey::ZOR::RESET_STATS_AND_LOCAL_LEADERBOARDS,
                                 .image = "Message Box Images/Img_Popup_Icon_MessageBox_Warning_",
                                 .button1 = {LocKey::ZOR::YES, ZORMessageBoxButtonColor::Red},
                                 .button2 = {LocKey::ZOR::NO}};
  ShowPrompt(kPrompt, {this, [this] {
                         // Also clears the local leaderboards.
                         ZORGameLogic::instance()->statisticsBase()->ResetAllRecords();
                         QuarrowMenuRows::ResetAddedStatistics();
                         statisticsMenu->Refresh();
                         ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData,
                                                       ZORAnalyticsKeys::PLAYER_RESET_STATS);
                       }});
}

}  // namespace ZOR
