#include "quarrow/QuarrowAnalytics.h"

#include "cards/atlas/ZORCardDefinition.h"
#include "cards/playfield/ZORBackgroundDefinition.h"
#include "daily/ZORDailyChallengesManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowUserSettings.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORConversionValueAnalytics.h"

namespace ZOR {

namespace {

void AddSettings(const QuarrowUserSettings& settings, ZORTypedEventParameters& data) {
  const auto onOrOff = QuarrowGameManager::BoolToOnOff;
  const auto trueOrFalse = [](bool flag) { return flag ? "True" : "False"; };
  const auto nameOf = [](const auto& definition) { return definition ? definition->name : std::string(); };
  data["setting_animAndSounds"] = settings.isReducedAnimationsEnabled ? "Fewer" : "Many";
  const auto logic = ZORGameLogic::instance();
  data["setting_backgroundIndex"] = nameOf(logic->currentBackground());
  data["setting_cardBackIndex"] = nameOf(logic->currentCardBack());
  data["setting_cardFaceIndex"] = nameOf(logic->currentCardFace());
  data["setting_hardmode"] = onOrOff(settings.hardModeEnabled);
  data["setting_hints"] = onOrOff(settings.isAutoHintsEnabled);
  data["setting_orientation"] = engine::NameOf(settings.supportedOrientation);
  data["setting_sounds"] = onOrOff(settings.isAudioEnabled);
  if (const auto challenges = Available<ZORDailyChallengesManager>()) {
    data["setting_dailynotifications"] = trueOrFalse(challenges->notificationsEnabled());
  }
  data["setting_triangle"] = trueOrFalse(settings.showGapGuides);
  data["setting_winpercent"] = trueOrFalse(settings.showWinPercentages);
}

}  // namespace

ENGINE_COMPONENT(QuarrowAnalytics)

void QuarrowAnalytics::PopulatePlayerData(ZORTypedEventParameters& argParameters) {
  ZORAnalyticsManager::PopulatePlayerData(argParameters);
  const auto game = QuarrowGameManager::AsGM();
  AddSettings(game->gameSettings(), argParameters);
  argParameters["local_device_time"] = engine::Format("{0:MM/dd/yyyy HH:mm}", ZORDateTime::Now());
  if (const auto ads = ZORAdManager::instance()) {
    argParameters["setting_adversion"] = ads->GetAdControlVersion();
    if (const std::string networks = ads->GetLastAdNets(); !networks.empty()) {
      argParameters["setting_adnet"] = networks;
    }
  }
  ZORGameLogic::instance()->PopulatePlayerData(argParameters);
}

std::unique_ptr<ZORConversionValueAnalytics> QuarrowAnalytics::CreateConversionAnalytics() const {
  using Type = ZORConversionEventType;
  auto conversions = ZORAnalyticsManager::CreateConversionAnalytics();
  conversions->AddValuesToEvent(Type::InterstitialImpression, {30, 39, 45, 51, 56, 61, 65});
  conversions->AddValuesToEvent(Type::GamesWon, {9, 11, 14, 15, 19, 20, 27, 38});
  conversions->AddValuesToEvent(Type::Sessions, {9, 12, 17, 20, 23, 27, 39, 55});
  conversions->AddValuesToEvent(Type::LevelUp, {2, 3, 4, 5, 6, 7, 8, 9, 10, 15, 20, 25, 35, 50, 75, 100});
  return conversions;
}

}  // namespace ZOR
