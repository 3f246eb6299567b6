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

// The menus behind the settings on the maker's terms and on what players may demand about their data. A tablet shows
// one menu at a time, so that each leads back to the one before it.
class ZORLegalMenus {
 public:
  using ListEntries = std::vector<std::shared_ptr<ZORListViewEntryModelBase>>;
  using Menu = engine::Ref<ZORListViewController>;

  // The maker's terms and privacy policy.
  static void ShowLegalSettings();
  static void DismissLegalSettings();

  // What players may demand where they are: at the end of the settings, or as a menu of its own.
  static void AddDataPrivacySettingsMenuEntries(ListEntries& entries);
  static void ShowUserDataRightsSettings();
  static void DismissUserDataRightsSettings();

  // For the platform's game services. The caller shows it; without a text its button says that the player is done.
  static Menu CreateGooglePlayGameMenu(const std::string& titleString, const ListEntries& entries,
                                       engine::Callback<> argOnClose, const std::string& buttonText = {});

 private:
  static inline engine::PerGame<Menu> _legalSettings;
  static inline engine::PerGame<Menu> _userDataRightsSettings;
};

}  // namespace ZOR
