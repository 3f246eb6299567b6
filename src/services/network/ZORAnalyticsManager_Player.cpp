#include "account/ZORAuthenticationManager.h"
#include "app/ZAVABTestManager.h"
#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "appearance/ZORDeckThemesManager.h"
#include "care/ZORNotificationManager.h"
#include "care/ZORUserDataRightsFlags.h"
#include "daily/ZORDailyChallengesManager.h"
#include "engine/core/Clock.h"
#include "engine/render/Screen.h"
#include "events/braintraining/ZORBrainTrainingEventsManager.h"
#include "events/core/ZORTimedEventLibraryManager.h"
#include "events/holiday/ZORHolidayEventsManager.h"
#include "events/jigsaw/ZORJigsawEventsManager.h"
#include "events/jigsaw/ZORPuzzleManager.h"
#include "events/royalgarden/ZORRoyalGardenEventsManager.h"
#include "events/travel/ZORTravelEventsManager.h"
#include "events/travel/ZORTravelSouvenirEventsManager.h"
#include "events/weekly/ZORWeeklyEventsManager.h"
#include "foundation/AndroidAppSetIdProvider.h"
#include "foundation/DateTimeExtensions.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORUtil.h"
#include "goals/ZORGoalsManager.h"
#include "goals/progression/ZORProgressionManager.h"
#include "services/ads/AdControl.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/TreasureDataManager.h"
#include "services/network/ZORAnalyticsManager.h"
#include "services/network/ZORAppsFlyerManager.h"

namespace ZOR {

namespace {

using engine::Json;
using Params = ZORTypedEventParameters;
using App = ZORGameManagerBase;

const char* OnOrOff(bool isOn) {
  return isOn ? "On" : "Off";
}

// Whole seconds since 1970, or null for an empty date.
Json TimeOf(engine::DateTime time) {
  return time == engine::DateTime() ? Json() : Json(DateTimeExtensions::SecondsSinceEpoch(time));
}

Json UnlessEmpty(const std::string& text) {
  return text.empty() ? Json() : Json(text);
}

std::string DataRights() {
  switch (ZORUserDataRightsFlags::currentUserDataRightsDesignation()) {
    case UserDataRightsDesignation::GDPR:
      return "GDPRConsent";
    case UserDataRightsDesignation::CCPA:
      return ZORUserDataRightsFlags::CCPA_HasUserOptedOut() ? "CCPAOptOut" : "CCPAOptIn";
    default:
      return "ROWConsent";
  }
}

template <class Manager>
void Ask(Params& data) {
  if (const auto manager = Available<Manager>()) manager->PopulatePlayerData(data);
}

}  // namespace

// A fact about the player: a name and its value, which is left out when it is null. The second constructor takes a
// function that adds several facts.
struct ZORAnalyticsManager::PlayerField {
  using Self = ZORAnalyticsManager;

  constexpr PlayerField(const char* n, Json (*v)(Self&)) : name(n), value(v) {}
  constexpr PlayerField(const char* n, void (*a)(Params&)) : name(n), addAll(a) {}

  const char* name;
  Json (*value)(Self&) = nullptr;
  void (*addAll)(Params&) = nullptr;
};

void ZORAnalyticsManager::PopulatePlayerData(ZORTypedEventParameters& argParameters) {
  using Self = ZORAnalyticsManager;
  static constexpr auto ADS = [] { return ZORAdManager::instance(); };
  static constexpr auto APP = [] { return ZORGameManagerBase::instance(); };
  static constexpr PlayerField FIELDS[] = {
      {"first_time_played", [](Self& self) { return TimeOf(self.treasureDataManager->firstSessionDate()); }},
      {"initial_install_version", [](Self&) { return UnlessEmpty(APP()->oldestAppVersionRan()); }},
      {"eventsequence", [](Self& self) { return Json(self.eventSequenceNumber++); }},
      {"parameter_time_since_startup",
       [](Self&) { return Json(engine::Format("{0:F2}", engine::Clock::realtimeSinceStartup())); }},
      {"device_orientation",
       [](Self&) { return Json(engine::Screen::width() > engine::Screen::height() ? "landscape" : "portrait"); }},
      {"device_width", [](Self&) { return Json(engine::Screen::width()); }},
      {"device_height", [](Self&) { return Json(engine::Screen::height()); }},
      {"device_ram", [](Self&) { return Json(ZORUtil::GetDeviceRAMSize()); }},
      {"device_is_tablet", [](Self&) { return Json(ZORUtil::IsDeviceTablet() ? "tablet" : "phone"); }},
      {"localtime", [](Self&) { return Json(engine::Format("{0:MM/dd/yyyy HH:mm:ss}", ZORDateTime::Now())); }},
      {"game_version", [](Self&) { return Json(ZORUtil::versionFull()); }},
      {"data_rights", [](Self&) { return Json(DataRights()); }},
      {"parameter_game_over_prompt_enabled",
       [](Self&) { return Json(APP()->baseSettings().outOfMovesDetectionEnabled); }},
      {"last_daily_challenge_date",
       [](Self&) {
         const auto challenges = Available<ZORDailyChallengesManager>();
         return challenges ? TimeOf(challenges->lastDailyChallengeDealtAtTime()) : Json();
       }},
      {"puzzle_backgroundsunlocked",
       [](Self&) {
         const auto puzzles = APP()->PuzzleFeaturesEnabled() ? Available<ZORPuzzleManager>() : nullptr;
         return puzzles ? Json(puzzles->GetNumPuzzlesCompleted()) : Json();
       }},
      {"puzzle_piecesearned",
       [](Self&) {
         const auto puzzles = APP()->PuzzleFeaturesEnabled() ? Available<ZORPuzzleManager>() : nullptr;
         return puzzles ? Json(puzzles->GetNumPiecesEarned()) : Json();
       }},
      {"setting_seasonalprompt", [](Self&) { return Json(OnOrOff(APP()->seasonalPromptNotificationsEnabled())); }},
      {"migrated_user", [](Self&) { return Json(APP()->isMigratedNativeUser()); }},
      {"migrated_version",
       [](Self&) { return APP()->isMigratedNativeUser() ? Json(APP()->migratedVersion()) : Json(); }},
      {"migrated_date", [](Self&) { return APP()->isMigratedNativeUser() ? TimeOf(APP()->migratedDate()) : Json(); }},

      {"ZORProgressionManager", Ask<ZORProgressionManager>},
      {"ZORTimedEventLibraryManager", Ask<ZORTimedEventLibraryManager>},
      {"ZORWeeklyEventsManager", Ask<ZORWeeklyEventsManager>},
      {"ZORHolidayEventsManager", Ask<ZORHolidayEventsManager>},
      {"ZORTravelEventsManager", Ask<ZORTravelEventsManager>},
      {"ZORTravelSouvenirEventsManager", Ask<ZORTravelSouvenirEventsManager>},
      {"ZORBrainTrainingEventsManager", Ask<ZORBrainTrainingEventsManager>},
      {"ZORRoyalGardenEventsManager", Ask<ZORRoyalGardenEventsManager>},
      {"ZORJigsawEventsManager", Ask<ZORJigsawEventsManager>},
      {"ZORDeckThemesManager", Ask<ZORDeckThemesManager>},
      {"ZAVABTestManager", Ask<ZAVABTestManager>},
      {"ZORGoalsManager", Ask<ZORGoalsManager>},

      {"AppsFlyerId",
       [](Self& self) { return self.appsFlyerManager ? Json(self.appsFlyerManager->GetAppsFlyerId()) : Json(); }},
      {"parameter_af_status", [](Self& self) { return UnlessEmpty(self.appsFlyerStatus); }},
      {"parameter_af_media_source", [](Self& self) { return UnlessEmpty(self.appsFlyerMediaSource); }},
      {"parameter_af_campaign", [](Self& self) { return UnlessEmpty(self.appsFlyerCampaign); }},
      {"idfa", [](Self& self) { return Json(self._advertisingID.empty() ? "n/a" : self._advertisingID); }},
      {"demo_gender_2", [](Self&) { return ADS() ? UnlessEmpty(ADS()->GetDemographicGender()) : Json(); }},
      {"demo_age_range_2", [](Self&) { return ADS() ? UnlessEmpty(ADS()->GetDemographicAgeRange()) : Json(); }},
      // The value means the opposite of its name, and the service expects that.
      {"limit_ad_tracking",
       [](Self& self) { return self._advertisingID.empty() ? Json() : Json(!self._advertisingTrackingLimited); }},
      {"ad_user_tracking_status",
       [](Self& self) {
         return self._advertisingID.empty() ? Json() : Json(AdControl::getTrackingAuthorizationStatus());
       }},
      {"device_isandroidgo", [](Self&) { return Json(ZORUtil::IsAndroidGoDevice()); }},
      {"app_set_id", [](Self&) { return UnlessEmpty(AndroidAppSetIdProvider::AppSetId()); }},
      {"app_set_id_scope",
       [](Self&) {
         const bool isKnown = !AndroidAppSetIdProvider::AppSetId().empty();
         return isKnown ? Json(AndroidAppSetIdProvider::Scope()) : Json();
       }},
      {"td_locale_country", [](Self&) { return Json(ZORUtil::GetCountryCode()); }},
      {"td_locale_lang", [](Self&) { return Json(ZORUtil::GetLocaleLanguageCode()); }},
      {"ks_global_id", [](Self&) { return ADS() ? Json(ADS()->GetKSXID()) : Json(); }},
      {"parameter_ad_mediation", [](Self&) { return ADS() ? Json(ADS()->GetMediationType()) : Json(); }},
      {"settings_notifications_enabled",
       [](Self&) { return Json(ZORNotificationManager::instance()->localNotificationsEnabled()); }},
      {"setting_event_popup", [](Self&) { return Json(OnOrOff(APP()->baseSettings().eventsEnabled)); }},
      {"ZORAuthenticationManager", Ask<ZORAuthenticationManager>},
  };
  for (const PlayerField& field : FIELDS) {
    if (field.addAll) {
      field.addAll(argParameters);
    } else if (Json value = field.value(*this); !value.isNull()) {
      argParameters[field.name] = std::move(value);
    }
  }
}

}  // namespace ZOR
