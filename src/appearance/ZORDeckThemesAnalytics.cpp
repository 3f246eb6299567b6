#include "appearance/ZORDeckThemesAnalytics.h"

#include "appearance/ZORDeckThemesManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"

namespace ZOR {

using Keys = ZORAnalyticsKeys;

void ZORDeckThemesAnalytics::AddDeckProgressParameters(ZOREventParameters& argParameters) {
  if (!ZORDeckThemesManager::IsFeatureEnabled()) return;
  const ZORDeckThemeProgress& progress = ZORDeckThemesManager::instance()->progress();
  argParameters[Keys::PARAMETER_DECK_PROGRESS_REQUIRED_WINS] = std::to_string(progress.requiredProgress());
  argParameters[Keys::PARAMETER_DECK_PROGRESS_CURRENT_WINS] = std::to_string(progress.currentProgress());
  argParameters[Keys::PARAMETER_DECK_PROGRESS_REMAINING_WINS] = std::to_string(progress.GetCurrentRemainingProgress());
}

void ZORDeckThemesAnalytics::SendEarnedDeckThemeEvent(const std::string& cardFace, const std::string& cardBack) {
  ZOREventParameters parameters{{Keys::PARAMETER_CARD_FRONT_NAME, cardFace},
                                {Keys::PARAMETER_CARD_BACK_NAME, cardBack}};
  AddDeckProgressParameters(parameters);
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, Keys::EARNED_DECK_THEME, parameters);
}

}  // namespace ZOR
