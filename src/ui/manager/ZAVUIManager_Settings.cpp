#include "app/ZORDarkModePrompt.h"
#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "appearance/ZORListViewController.h"
#include "care/ZORLegalLinks.h"
#include "care/ZORUserDataRightsFlags.h"
#include "care/ZORUserDataRightsManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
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

// After what the row does itself.
void LogInteractionsWith(std::shared_ptr<ZORListViewEntryModelBase> entry) {
  const std::string id = entry->ID;
  if (dynamic_cast<ZORListViewEntryModelToggleLink*>(entry.get())) return;
  if (auto* link = dynamic_cast<ZORListViewEntryModelLink*>(entry.get())) {
    if (link->onSelected.empty()) return;  // a mere line of text would become a link
    link->onSelected += engine::Callback<>([id] { LogSelection(id, {}); });
  } else if (auto* toggle = dynamic_cast<ZORListViewEntryModelToggle*>(entry.get())) {
    toggle->setCheckBoxValue += engine::Callback<bool>([id](bool on) { LogSelection(id, on ? "True" : "False"); });
  } else if (auto* group = dynamic_cast<ZORListViewEntryModelToggleGroup*>(entry.get())) {
    group->setSelection += engine::Callback<int32_t>([id](int32_t at) { LogSelection(id, std::to_string(at)); });
  }
}

// In English for everybody, as the pages are to which these menus lead.
std::shared_ptr<ZORListViewEntryModelBase> EnglishLink(const char* id, LocKey::ZOR name,
                                                       engine::Callback<> onSelected) {
  const auto link = engine::Make<ZORListViewEntryModelLink>();
  link->ID = id;
  link->name = ZORLocalization::GetEnglish(name);
  link->onSelected += std::move(onSelected);
  return link;
}

ZAVUIManager::ListEntries CreateUserDataRightsList() {
  using Rights = ZORUserDataRightsManager;
  const auto rights = Rights::instance();
  const auto region = ZORUserDataRightsFlags::currentUserDataRightsDesignation();
  ZAVUIManager::ListEntries entries{
      EnglishLink("userDataPortability", LocKey::ZOR::GDPR_SETTINGS_PORTABILITY,
                  {rights, &Rights::StartPortabilityRequestFlow}),
      EnglishLink("userDataDeleteMyData", LocKey::ZOR::GDPR_SETTINGS_RTBF, {rights, &Rights::StartDeleteMyDataFlow})};
  if (region == UserDataRightsDesignation::CCPA) {
    entries.push_back(EnglishLink("californiaRights", LocKey::ZOR::CCPA_CALIFORNIA_RIGHTS_TITLE,
                                  {rights, &Rights::ShowCaliforniaRightsPopup}));
  } else if (region == UserDataRightsDesignation::GDPR) {
    entries.push_back(EnglishLink("userDataRevocation", LocKey::ZOR::GDPR_SETTINGS_REVOKE_CONSENT_TITLE,
                                  {rights, &Rights::StartRevocationFlow}));
  }
  return entries;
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

// --- Terms, privacy, data ---

void ZAVUIManager::ShowLegalSettings() {
  legalSettings = CreateSettingsMenu(ZORLocalization::GetEnglish(LocKey::ZOR::GDPR_SETTINGS_LEGAL),
                                     CreateLegalSettingsList(), {this, &ZAVUIManager::DismissLegalSettings}, {}, true);
  AddInteractionAnalyticsEventsToSettingsMenu(legalSettings, "LegalSettings");
  if (isTablet()) DismissSettingsMenu();
  ShowView(legalSettings);
}

ZAVUIManager::ListEntries ZAVUIManager::CreateLegalSettingsList() const {
  return {
      EnglishLink("PrivacyPolicy", LocKey::ZOR::PRIVACY_POLICY, engine::Callback<>(&ZORLegalLinks::ShowPrivacyPolicy)),
      EnglishLink("TermsOfService", LocKey::ZOR::TERMS_OF_SERVICE,
                  engine::Callback<>(&ZORLegalLinks::ShowTermsOfService))};
}

void ZAVUIManager::DismissLegalSettings() {
  if (legalSettings) DismissView(legalSettings);
  if (isTablet()) ReturnToSettingsMenu();
}

void ZAVUIManager::AddDataPrivacySettingsMenuEntries(ListEntries& entries) {
  if (ZORUserDataRightsFlags::currentUserDataRightsDesignation() == UserDataRightsDesignation::NONE) return;
  const auto app = ZORGameManagerBase::instance();
  const auto header = engine::Make<ZORListViewEntryModelHeader>();
  header->ID = "DataHeader";
  header->header = ZORLocalization::GetEnglish(LocKey::ZOR::GDPR_SETTINGS_DATA);
  header->isCollapsed = app->baseSettings().dataHeaderCollapsed;
  header->collapsibleStatusChanged = {
      app, [app](bool isCollapsed) { app->baseSettings().dataHeaderCollapsed = isCollapsed; }};
  entries.push_back(header);
  const ListEntries rights = CreateUserDataRightsList();
  entries.insert(entries.end(), rights.begin(), rights.end());
}

void ZAVUIManager::ShowUserDataRightsSettings() {
  if (!ZORUserDataRightsManager::instance()) return;
  userDataRightsSettings =
      CreateSettingsMenu(ZORLocalization::GetEnglish(LocKey::ZOR::GDPR_SETTINGS_DATA), CreateUserDataRightsList(),
                         {this, &ZAVUIManager::DismissUserDataRightsSettings}, {}, true);
  AddInteractionAnalyticsEventsToSettingsMenu(userDataRightsSettings, "UserDataRights");
  if (isTablet()) DismissASettingsMenu(legalSettings);
  ShowView(userDataRightsSettings);
}

void ZAVUIManager::DismissUserDataRightsSettings() {
  if (userDataRightsSettings) DismissView(userDataRightsSettings);
  if (isTablet()) ShowLegalSettings();
}

Menu ZAVUIManager::CreateGooglePlayGameMenu(const std::string& titleString, const ListEntries& entries,
                                            engine::Callback<> argOnClose, const std::string& buttonText) {
  return CreateSettingsMenu(titleString, entries, std::move(argOnClose), buttonText, true);
}

// --- More ---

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
