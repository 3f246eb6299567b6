#include "appearance/ZORDeckThemesAnalytics.h"

#include "appearance/ZORDeckThemesManager.h"
#include "cards/atlas/ZORCardDefinition.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"

namespace ZOR {
namespace {

using Keys = ZORAnalyticsKeys;

enum class Progress : uint8_t { Without, With };

// Nothing is sent of a theme that lacks one of its looks.
void Send(const char* event, int32_t themeID, const char* slotType, Progress progress) {
  const auto manager = ZORDeckThemesManager::instance();
  const auto face = manager->GetCardFrontForThemeMatchingID(themeID);
  const auto back = manager->GetCardBackForThemeMatchingID(themeID);
  if (!face || !back) return;
  ZOREventParameters parameters{{Keys::PARAMETER_CARD_FRONT_NAME, face->name},
                                {Keys::PARAMETER_CARD_BACK_NAME, back->name},
                                {Keys::PARAMETER_DECK_THEME_SLOT_TYPE, slotType}};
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

}  // namespace ZOR
