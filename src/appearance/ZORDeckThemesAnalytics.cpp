#include "appearance/ZORDeckThemesAnalytics.h"

#include "appearance/ZORDeckThemesManager.h"
#include "cards/atlas/ZORCardDefinition.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"

namespace ZOR {
namespace {

using Keys = ZORAnalyticsKeys;

enum class Progress : uint8_t { Without, With };

ZOREventParameters CreateCardParameters(const std::string& face, const std::string& back) {
  return {{Keys::PARAMETER_CARD_FRONT_NAME, face}, {Keys::PARAMETER_CARD_BACK_NAME, back}};
}

// Nothing is reported when the theme's card face or card back is missing.
void Send(const char* event, int32_t themeID, const char* slotType, Progress progress) {
  const auto manager = ZORDeckThemesManager::instance();
  const auto face = manager->GetCardFrontForThemeMatchingID(themeID);
  const auto back = manager->GetCardBackForThemeMatchingID(themeID);
  if (!face || !back) return;
  ZOREventParameters parameters = CreateCardParameters(face->name, back->name);
  parameters[Keys::PARAMETER_DECK_THEME_SLOT_TYPE] = slotType;
  if (progress == Progress::With) ZORDeckThemesAnalytics::AddDeckProgressParameters(parameters);
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, event, parameters);
}

}  // namespace

void ZORDeckThemesAnalytics::AddDeckProgressParameters(ZOREventParameters& argParameters) {
  if (!ZORDeckThemesManager::IsFeatureEnabled()) return;
  const ZORDeckThemeProgress& progress = ZORDeckThemesManager::instance()->progress();
  argParameters[Keys::PARAMETER_DECK_PROGRESS_REQUIRED_WINS] = std::to_string(progress.requiredProgress());
  argParameters[Keys::PARAMETER_DECK_PROGRESS_CURRENT_WINS] = std::to_string(progress.currentProgress());
  argParameters[Keys::PARAMETER_DECK_PROGRESS_REMAINING_WINS] = std::to_string(progress.GetCurrentRemainingProgress());
}

void ZORDeckThemesAnalytics::SendSelectedDeckThemeOnSelectionPopupEvent(int32_t themeID, const char* slotType) {
  Send(Keys::SELECTED_DECK_THEME_ON_SELECTION_POPUP, themeID, slotType, Progress::With);
}

void ZORDeckThemesAnalytics::SendEarnedDeckThemeEvent(int32_t themeID, const char* slotType) {
  Send(Keys::EARNED_DECK_THEME, themeID, slotType, Progress::With);
}

void ZORDeckThemesAnalytics::SendAppliedDeckThemeFromEarnedPopupEvent(int32_t themeID, const char* slotType) {
  Send(Keys::APPLIED_DECK_THEME_FROM_EARNED_POPUP, themeID, slotType, Progress::Without);
}

void ZORDeckThemesAnalytics::SendViewedCustomizationScreenEvent(const std::string& face, const std::string& back) {
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, Keys::VIEWED_CUSTOMIZATION_SCREEN,
                                CreateCardParameters(face, back));
}

void ZORDeckThemesAnalytics::SendSelectedDeckThemeOnSettingsEvent(const std::string& face, const std::string& back) {
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, Keys::SELECTED_DECK_THEME_ON_SETTINGS,
                                CreateCardParameters(face, back));
}

void ZORDeckThemesAnalytics::SendAppliedDeckThemeFromSettingsEvent(const std::string& face, const std::string& back) {
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, Keys::APPLIED_DECK_THEME_FROM_SETTINGS,
                                CreateCardParameters(face, back));
}

}  // namespace ZOR
