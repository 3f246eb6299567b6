#pragma once

#include <string>

#include "services/network/AnalyticsServices.h"

namespace ZOR {

// Reports to analytics how players earn and use deck themes. The slot type says where a theme stood among the choices.
class ZORDeckThemesAnalytics {
 public:
  // Adds nothing while deck themes are switched off.
  static void AddDeckProgressParameters(ZOREventParameters& argParameters);

  // Also reports the progress towards the next theme. So call this before the player's choice changes that theme.
  static void SendSelectedDeckThemeOnSelectionPopupEvent(int32_t themeID, const char* slotType);
  // Also reports the progress towards the theme. So call this before the theme is unlocked.
  static void SendEarnedDeckThemeEvent(int32_t themeID, const char* slotType);
  static void SendAppliedDeckThemeFromEarnedPopupEvent(int32_t themeID, const char* slotType);

  // For games in which players choose a card face and a card back together. The arguments are their names.
  static void SendViewedCustomizationScreenEvent(const std::string& face, const std::string& back);
  static void SendSelectedDeckThemeOnSettingsEvent(const std::string& face, const std::string& back);
  static void SendAppliedDeckThemeFromSettingsEvent(const std::string& face, const std::string& back);
};

}  // namespace ZOR
