#pragma once

#include <string>

#include "services/network/AnalyticsServices.h"

namespace ZOR {

// What events tell of the deck themes that the player earns. The slot type is the theme's place among the choices.
class ZORDeckThemesAnalytics {
 public:
  // Nothing while the feature is off.
  static void AddDeckProgressParameters(ZOREventParameters& argParameters);

  // Call this before the theme becomes the one to work for.
  static void SendSelectedDeckThemeOnSelectionPopupEvent(int32_t themeID, const char* slotType);
  // Call this before the theme becomes the player's.
  static void SendEarnedDeckThemeEvent(int32_t themeID, const char* slotType);
  static void SendAppliedDeckThemeFromEarnedPopupEvent(int32_t themeID, const char* slotType);

  // For games whose players choose face and back as a theme, by the names of both.
  static void SendViewedCustomizationScreenEvent(const std::string& face, const std::string& back);
  static void SendSelectedDeckThemeOnSettingsEvent(const std::string& face, const std::string& back);
  static void SendAppliedDeckThemeFromSettingsEvent(const std::string& face, const std::string& back);
};

}  // namespace ZOR
