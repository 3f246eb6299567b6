#include "care/ZORLegalMenus.h"

#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "care/ZORLegalLinks.h"
#include "care/ZORUserDataRightsFlags.h"
#include "care/ZORUserDataRightsManager.h"
#include "ui/framework/lists/ZORListViewController.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

namespace {

// These entries are always in English, as are the pages to which they lead.
std::shared_ptr<ZORListViewEntryModelBase> EnglishLink(const char* id, LocKey::ZOR name,
                                                       engine::Callback<> onSelected) {
  const auto link = engine::Make<ZORListViewEntryModelLink>();
  link->ID = id;
  link->name = ZORLocalization::GetEnglish(name);
  link->onSelected += std::move(onSelected);
  return link;
}

ZORLegalMenus::ListEntries CreateUserDataRightsList() {
  using Rights = ZORUserDataRightsManager;
  const auto rights = Rights::instance();
  const auto region = ZORUserDataRightsFlags::currentUserDataRightsDesignation();
  ZORLegalMenus::ListEntries entries{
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

ZORLegalMenus::ListEntries CreateLegalSettingsList() {
  return {
      EnglishLink("PrivacyPolicy", LocKey::ZOR::PRIVACY_POLICY, engine::Callback<>(&ZORLegalLinks::ShowPrivacyPolicy)),
      EnglishLink("TermsOfService", LocKey::ZOR::TERMS_OF_SERVICE,
                  engine::Callback<>(&ZORLegalLinks::ShowTermsOfService))};
}

}  // namespace

void ZORLegalMenus::ShowLegalSettings() {
  const auto ui = ZAVUIManager::instance();
  if (ui->IsViewDisplayed(*_legalSettings)) return;
  *_legalSettings =
      ui->CreateSettingsMenu(ZORLocalization::GetEnglish(LocKey::ZOR::GDPR_SETTINGS_LEGAL), CreateLegalSettingsList(),
                             engine::Callback<>(&ZORLegalMenus::DismissLegalSettings), {}, true);
  ui->AddInteractionAnalyticsEventsToSettingsMenu(*_legalSettings, "LegalSettings");
  if (ui->isTablet()) ui->DismissSettingsMenu();
  ui->ShowView(*_legalSettings);
}

void ZORLegalMenus::DismissLegalSettings() {
  const auto ui = ZAVUIManager::instance();
  if (*_legalSettings) ui->DismissView(*_legalSettings);
  if (ui->isTablet()) ui->ReturnToSettingsMenu();
}

void ZORLegalMenus::AddDataPrivacySettingsMenuEntries(ListEntries& entries) {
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

void ZORLegalMenus::ShowUserDataRightsSettings() {
  const auto ui = ZAVUIManager::instance();
  if (!ZORUserDataRightsManager::instance() || ui->IsViewDisplayed(*_userDataRightsSettings)) return;
  *_userDataRightsSettings =
      ui->CreateSettingsMenu(ZORLocalization::GetEnglish(LocKey::ZOR::GDPR_SETTINGS_DATA), CreateUserDataRightsList(),
                             engine::Callback<>(&ZORLegalMenus::DismissUserDataRightsSettings), {}, true);
  ui->AddInteractionAnalyticsEventsToSettingsMenu(*_userDataRightsSettings, "UserDataRights");
  if (ui->isTablet()) ui->DismissASettingsMenu(*_legalSettings);
  ui->ShowView(*_userDataRightsSettings);
}

void ZORLegalMenus::DismissUserDataRightsSettings() {
  const auto ui = ZAVUIManager::instance();
  if (*_userDataRightsSettings) ui->DismissView(*_userDataRightsSettings);
  if (ui->isTablet()) ShowLegalSettings();
}

ZORLegalMenus::Menu ZORLegalMenus::CreateGooglePlayGameMenu(const std::string& titleString, const ListEntries& entries,
                                                            engine::Callback<> argOnClose,
                                                            const std::string& buttonText) {
  return ZAVUIManager::instance()->CreateSettingsMenu(titleString, entries, std::move(argOnClose), buttonText, true);
}

}  // namespace ZOR
