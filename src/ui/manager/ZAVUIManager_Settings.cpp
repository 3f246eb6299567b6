#include "app/ZORDarkModePrompt.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/lists/ZORListViewController.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORWinningDealsSettingMenuController.h"

namespace ZOR {

using Menu = engine::Ref<ZORListViewController>;
using Keys = ZORAnalyticsKeys;

namespace {

void LogSelection(const std::string& id, const std::string& value) {
  ZOREventParameters parameters{{Keys::SETTING_SELECTION_PARAM_KEY, id}};
  if (!value.empty()) parameters.Add(Keys::SETTING_SELECTION_VALUE_PARAM_KEY, value);
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, Keys::SETTING_SELECTED, parameters);
}

// Reports to analytics when the player uses this row of the settings.
void LogInteractionsWith(std::shared_ptr<ZORListViewEntryModelBase> entry) {
  const std::string id = entry->ID;
  if (dynamic_cast<ZORListViewEntryModelToggleLink*>(entry.get())) return;
  if (auto* link = dynamic_cast<ZORListViewEntryModelLink*>(entry.get())) {
    if (link->onSelected.empty()) return;  // a row without an action can't be tapped, and must stay so
    link->onSelected += engine::Callback<>([id] { LogSelection(id, {}); });
  } else if (auto* toggle = dynamic_cast<ZORListViewEntryModelToggle*>(entry.get())) {
    toggle->setCheckBoxValue += engine::Callback<bool>([id](bool on) { LogSelection(id, on ? "True" : "False"); });
  } else if (auto* group = dynamic_cast<ZORListViewEntryModelToggleGroup*>(entry.get())) {
    group->setSelection += engine::Callback<int32_t>([id](int32_t at) { LogSelection(id, std::to_string(at)); });
  }
}

}  // namespace

Menu ZAVUIManager::CreateListViewController() {
  return InstantiateMultiLayoutUI<ZORListViewController>(prefabDefs().listViewControllerPath);
}

Menu ZAVUIManager::CreateSettingsMenu(const std::string& titleString, const ListEntries& entries,
                                      engine::Callback<> argOnClose, const std::string& buttonText,
                                      bool argDestroyOnDismiss) {
  const Menu menu = CreateListViewController();
  ConfigureSettingsMenu(menu, titleString, entries, std::move(argOnClose), buttonText, argDestroyOnDismiss);
  return menu;
}

void ZAVUIManager::ConfigureSettingsMenu(Menu menu, const std::string& titleString, const ListEntries& entries,
                                         engine::Callback<> argOnClose, const std::string& buttonText,
                                         bool argDestroyOnDismiss) {
  menu->SetLabelStrings(titleString,
                        buttonText.empty() ? ZORLocalization::GetTranslatedValue(LocKey::ZOR::DONE) : buttonText);
  menu->AddEntries(entries);
  menu->delOnDoneButtonPressed = std::move(argOnClose);
  menu->destroyOnDismiss = argDestroyOnDismiss;
}

Menu ZAVUIManager::CreateAndShowSettingsMenu(const std::string& titleString, const ListEntries& entries,
                                             engine::Callback<> argOnClose) {
  const Menu menu = CreateSettingsMenu(titleString, entries, std::move(argOnClose));
  ShowView(menu);
  return menu;
}

void ZAVUIManager::ReturnToSettingsMenu() {
  if (lastShownSettingsMenu == simpleSettingsMenu) {
    ShowSettingsMenu();
  } else {
    ShowFullSettingsMenu();
  }
}

engine::Ref<ZORWinningDealsSettingMenuController> ZAVUIManager::ShowWinningDealsSettingMenu(
    engine::Function<float()> argWinningDealsSettingGetter, engine::Callback<float> argWinningDealsSettingSetter,
    const ZORStringBackedAsset& argPrefabReference) {
  const auto menu = InstantiateMultiLayoutUI<ZORWinningDealsSettingMenuController>(argPrefabReference);
  menu->SetWinningDealsSettingAccessors(std::move(argWinningDealsSettingGetter),
                                        std::move(argWinningDealsSettingSetter));
  if (isTablet()) {
    menu->SetOnDoneButtonPressed({this, &ZAVUIManager::ReturnToSettingsMenu});
    DismissSettingsMenu();
  }
  ShowView(menu);
  return menu;
}

void ZAVUIManager::DismissASettingsMenu(Menu menu) {
  RemoveDarkModeBadgeFromSettings();
  if (menu) DismissView(menu);
}

void ZAVUIManager::RemoveDarkModeBadgeFromSettings() {
  if (!settingsMenu) return;
  for (const char* id : ZORDarkModePrompt::SETTINGS_IDS) {
    for (const auto& entry : settingsMenu->GetAllListViewEntriesForID(id)) entry->RemoveBadgeFromButton();
  }
}

void ZAVUIManager::AddInteractionAnalyticsEventsToSettingsMenu(Menu menu, const std::string& argMenuName) {
  menu->ForEachEntryModel(engine::Callback<std::shared_ptr<ZORListViewEntryModelBase>>(LogInteractionsWith));
  menu->delOnFirstScrolled = engine::Callback<>([argMenuName] {
    ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, Keys::SETTING_SCROLL, {{"MenuName", argMenuName}});
  });
}

}  // namespace ZOR
