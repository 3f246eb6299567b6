#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/PerGame.h"
#include "engine/core/Ref.h"

namespace ZOR {

class ZORListViewController;
class ZORListViewEntryModelBase;

// The settings menus for legal texts and for the player's rights on personal data. A tablet shows only one menu at a
// time, so closing a menu opens the one before it.
class ZORLegalMenus {
 public:
  using ListEntries = std::vector<std::shared_ptr<ZORListViewEntryModelBase>>;
  using Menu = engine::Ref<ZORListViewController>;

  // The menu with the terms of service and the privacy policy.
  static void ShowLegalSettings();
  static void DismissLegalSettings();

  // The player's rights on personal data, either as the last part of the settings menu or as a menu of its own.
  static void AddDataPrivacySettingsMenuEntries(ListEntries& entries);
  static void ShowUserDataRightsSettings();
  static void DismissUserDataRightsSettings();

  // A menu for the platform's game services. The caller must show it. Without buttonText the button says "Done".
  static Menu CreateGooglePlayGameMenu(const std::string& titleString, const ListEntries& entries,
                                       engine::Callback<> argOnClose, const std::string& buttonText = {});

 private:
  static inline engine::PerGame<Menu> _legalSettings;
  static inline engine::PerGame<Menu> _userDataRightsSettings;
};

}  // namespace ZOR
