#include "care/ZORServiceDataCenter.h"

#include <algorithm>
#include <optional>
#include <set>
#include <string_view>
#include <utility>

#include "app/DealInPlay.h"
#include "app/ZAVABTestManager.h"
#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "cards/ZORCardStackBackground.h"
#include "cards/ZORCustomBackgroundDefinition.h"
#include "cards/ZORCustomCardBackDefinition.h"
#include "cards/ZORDealBase.h"
#include "care/ZORUserDataRightsFlags.h"
#include "daily/streak/ZORDailyStreakManager.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/device/Device.h"
#include "engine/device/Java.h"
#include "engine/render/Screen.h"
#include "events/braintraining/ZORBrainTrainingEventsManager.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/holiday/ZORHolidayEventsManager.h"
#include "events/jigsaw/ZORJigsawEventInstance.h"
#include "events/jigsaw/ZORJigsawEventsManager.h"
#include "events/royalgarden/ZORRoyalGardenEventsManager.h"
#include "events/travel/ZORTravelEventsManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORStatistics.h"
#include "goals/ZORGoalsManager.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/KSESManager.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "winning/ZORWinningAnimations.h"

namespace ZOR {
namespace {

using engine::FormatArg;

constexpr const char* kSupportAddress = "https://support.kestrine.example/";
constexpr const char* kUnknown = "N/A";
constexpr double kNewUserDays = 7.0;
constexpr int32_t kHighFrequencyGames = 500;

ZORGameManagerBase& App() {
  return *ZORGameManagerBase::instance();
}
const ZORUserSettings& Settings() {
  return App().baseSettings();
}
const engine::DeviceFacts& Facts() {
  return engine::Device::facts();
}

int32_t GamesPlayed() {
  const auto statistics = ZORGameLogic::instance()->statisticsBase();
  return statistics ? statistics->GetNumGamesEverStarted() : 0;
}

// Reads a value from a manager that may be missing in this game.
template <class Manager, class Member>
ZORServiceData::DataCollection Of(Member Manager::*read) {
  return [read] {
    const auto manager = Manager::instance();
    return manager ? FormatArg(((*manager).*read)()) : FormatArg(kUnknown);
  };
}

const char* OnOff(bool isOn) {
  return isOn ? "On" : "Off";
}

std::string TwoDecimals(float number) {
  return engine::Format(ZORLocalization::currentCulture(), "{0:N2}", number);
}

std::string WithTime(engine::DateTime date) {
  return date.ToText("G", ZORLocalization::currentCulture());
}

// "Custom" for a look that the player has made from a photo. All such looks have the same id (idOfPhotos).
template <class Look>
FormatArg IdOf(const engine::Ref<Look>& look, std::optional<int32_t> idOfPhotos = {}) {
  if (!look) return kUnknown;
  return look->UniqueId() == idOfPhotos ? FormatArg("Custom") : FormatArg(look->UniqueId());
}

template <class Type>
Type OfBuild(const char* field) {
  return engine::JavaClass("android.os.Build").Get<Type>(field);
}

// When the player doesn't allow tracking, the id consists of zeros.
std::string AdvertisingId() {
  const std::string id = ZORAnalyticsManager::instance()->advertisingID();
  return id.find_first_not_of("0-") == std::string::npos ? "No IDFA" : id;
}

const char* SoundOption() {
  if (!Settings().isAudioEnabled) return "Off";
  return Settings().isReducedAudioEnabled ? "Reduced" : "On";
}

std::string DescribeTest(size_t index) {
  return ZAVABTestManager::instance()->GetDescriptionOfABTest(index);
}

// --- Events ---

using Holidays = ZORHolidayEventsManager;
using Travel = ZORTravelEventsManager;
using BrainTraining = ZORBrainTrainingEventsManager;
using Jigsaw = ZORJigsawEventsManager;
using Garden = ZORRoyalGardenEventsManager;

bool HasEvents() {
  return ZOREventsHubManager::IsFeatureAvailable();
}
template <class Manager>
const char* OnOffOfEvents() {
  return OnOff(Manager::IsFeatureAvailable());
}

template <class Manager>
bool HasEventsOf() {
  return HasEvents() && Manager::IsFeatureAvailable();
}

template <class Manager>
std::string CurrentEvent() {
  const auto event = Manager::instance()->activeEvent();
  if (!event || !event->eventDefinition()) return kUnknown;
  return engine::Format("{0}, ID:{1}", event->eventDefinition()->GetEventName().GetEnglish(),
                        event->eventDefinitionId());
}

template <class Manager>
std::string EventProgress() {
  const auto event = Manager::instance()->activeEvent();
  if (!event) return kUnknown;
  return engine::Format("{0}/{1}", event->GetEventProgress(), event->GetNumberOfLevelsInEvent());
}

template <class Manager>
std::string EventBadges() {
  return std::to_string(Manager::instance()->GetNumRewardsEarned());
}

std::string TravelDeal() {
  const auto manager = Travel::instance();
  const bool isPlaying = manager->activeEvent() && manager->IsPlayingEventDeal() && manager->currentDealObjective();
  return isPlaying ? std::to_string(manager->currentDealObjective()->dealNumber()) : kUnknown;
}

std::string GardenProgress() {
  const auto event = Garden::instance()->activeEvent();
  if (!event) return kUnknown;
  return engine::Format("{0}/{1}, Cans: {2}/{3}", event->GetEventProgress(), event->GetNumberOfLevelsInEvent(),
                        event->unusedWateringCans(), event->GetTotalNumWateringCansAwarded());
}

std::string BrainTrainingProgress() {
  using Side = ZORBrainTrainingEventInstance::Side;
  const auto event = BrainTraining::instance()->activeEvent();
  if (!event) return kUnknown;
  return engine::Format("Tier: {0}, Card: {1}/{2}, MiniGame: {3}/{4}", engine::NameOf(event->currentTier()),
                        event->points(Side::CardGame).earned, event->GetPointsRequired(Side::CardGame),
                        event->points(Side::MiniGame).earned, event->GetPointsRequired(Side::MiniGame));
}

std::string BrainTrainingDeal() {
  const auto manager = BrainTraining::instance();
  return manager->IsPlayingEventDeal() ? std::to_string(DealInPlay()->gameId()) : kUnknown;
}

struct Entry {
  const char* title;
  DeliveryLocation to;
  ZORServiceData::DataCollection value;
  bool (*isPresent)() = nullptr;  // null when the entry is always present
};

constexpr auto kBoth = DeliveryLocation::HelpshiftAndEmail;
constexpr auto kMail = DeliveryLocation::Email;

bool HasDarkMode() {
  return ZORGameLogic::instance()->darkModeAvailable();
}
bool HasGoals() {
  return static_cast<bool>(Available<ZORGoalsManager>());
}
bool HasStreak() {
  return static_cast<bool>(ZORDailyStreakManager::instance());
}

using Entries = std::vector<Entry>;

const Entries& GeneralEntries() {
  static const Entries entries = {
      // The device
      {"Device Orientation", kBoth, [] { return engine::Screen::orientation(); }},
      {"Screen Resolution", kBoth,
       [] { return engine::Format("{0} x {1}", engine::Screen::width(), engine::Screen::height()); }},
      {"Screen DPI", kBoth, [] { return TwoDecimals(ZORUtil::GetScreenDPI()); }},
      {"Density", kBoth, [] { return TwoDecimals(ZORUtil::GetScreenDPI() / 160.0f); }},
      {"Screen Size (inches)", kBoth, [] { return TwoDecimals(ZORUtil::GetScreenDiagonal()); }},

      // The game. Its version is also that of the engine.
      {"Engine Version", kBoth, [] { return Facts().appVersion; }},
      {"Install Date", kBoth, [] { return App().freshInstallDateTime().ToText("MM/dd/yyyy"); }},
      {"Games Played", kBoth, [] { return GamesPlayed(); }},
      {"Sounds", kBoth, [] { return SoundOption(); }},
      {"Reduced Animations", kBoth, [] { return OnOff(Settings().isReducedAnimationsEnabled); }},
      {"Dark Mode", kBoth, [] { return OnOff(Settings().isDarkModeEnabled); }, HasDarkMode},
      {"Goal Animations", kBoth, [] { return OnOff(ZORGoalsManager::instance()->goalAnimationsEnabled()); }, HasGoals},
      {"Goal Notifications", kBoth, [] { return OnOff(ZORGoalsManager::instance()->goalNotificationsEnabled()); },
       HasGoals},
      {"Last Winning Animation", kBoth, [] { return ZORWinningAnimations::lastAnimationPlayedDescription(); }},
      {"Current Game", kBoth, [] { return ZORGameLogic::instance()->currDealDescription(); }},
      {"Last Game Played", kBoth, [] { return ZORGameLogic::instance()->previousDealDescription(); }},
      {"Last Game Score", kBoth, [] { return ZORGameLogic::instance()->lastGameScoreInfo(); }},
      {"Treasure Data UUID", kBoth, Of(&ZORAnalyticsManager::GetTreasureDataUUID)},
      {"Treasure Data Session", kBoth, Of(&ZORAnalyticsManager::GetTreasureDataSessionID)},
      {"Ad Control Version", kBoth, Of(&ZORAdManager::GetAdControlVersion)},
      {"Last Ad Networks", kBoth, Of(&ZORAdManager::GetLastAdNets)},
      {"Ad Control Mediation Type", kBoth, Of(&ZORAdManager::GetMediationType)},
      {"KSID", kBoth, Of(&ZORAdManager::GetKSXID)},
      {"KSES Session ID", kBoth, Of(&KSESManager::GetKSESSessionID)},
      {"Language", kMail, [] { return Facts().language; }},
      {"Card Face", kBoth, [] { return IdOf(ZORGameLogic::instance()->currentCardFace()); }},
      {"Card Back", kBoth,
       [] {
         return IdOf(ZORGameLogic::instance()->currentCardBack(), ZORCustomCardBackDefinition::CUSTOM_CARD_BACK_ID);
       }},
      {"Background", kBoth,
       [] {
         return IdOf(ZORGameLogic::instance()->currentBackground(),
                     ZORCustomBackgroundDefinition::CUSTOM_BACKGROUND_ID);
       }},
      {"Card Spot", kBoth, [] { return IdOf(ZORGameLogic::instance()->currentCardSpot()); }},
      {"Store", kBoth, [] { return "Google"; }},
      {"App Version Full", kBoth, [] { return ZORUtil::versionFull(); }},
      {"App Identifier", kMail, [] { return Facts().packageName; }},
      {"Environment", kBoth, [] { return ZORGameManagerBase::ENV; }},

      // The game's events. Details are only reported for the kinds of events that the game has.
      {"Holiday Events Enabled", kBoth, OnOffOfEvents<Holidays>, HasEvents},
      {"Holiday Event", kBoth, CurrentEvent<Holidays>, HasEventsOf<Holidays>},
      {"Holiday Event Progress", kBoth, EventProgress<Holidays>, HasEventsOf<Holidays>},
      {"Holiday Events Num Badges", kBoth, EventBadges<Holidays>, HasEventsOf<Holidays>},
      {"Travel Events Enabled", kBoth, OnOffOfEvents<Travel>, HasEvents},
      {"Travel Event", kBoth, CurrentEvent<Travel>, HasEventsOf<Travel>},
      {"Travel Event Progress", kBoth, EventProgress<Travel>, HasEventsOf<Travel>},
      {"Current Travel Event Deal Seed", kBoth, TravelDeal, HasEventsOf<Travel>},
      {"Travel Events Num Badges", kBoth, EventBadges<Travel>, HasEventsOf<Travel>},
      {"Brain Training Events Enabled", kBoth, OnOffOfEvents<BrainTraining>, HasEvents},
      {"Brain Training Event", kBoth, CurrentEvent<BrainTraining>, HasEventsOf<BrainTraining>},
      {"Brain Training Event Progress", kBoth, BrainTrainingProgress, HasEventsOf<BrainTraining>},
      {"Current Brain Training Event Deal Seed", kBoth, BrainTrainingDeal, HasEventsOf<BrainTraining>},
      {"Brain Training Events Num Badges", kBoth, EventBadges<BrainTraining>, HasEventsOf<BrainTraining>},
      {"Jigsaw Events Enabled", kBoth, OnOffOfEvents<Jigsaw>, HasEvents},
      {"Jigsaw Event", kBoth, CurrentEvent<Jigsaw>, HasEventsOf<Jigsaw>},
      {"Jigsaw Event Progress", kBoth, EventProgress<Jigsaw>, HasEventsOf<Jigsaw>},
      {"Jigsaw Events Num Badges", kBoth, EventBadges<Jigsaw>, HasEventsOf<Jigsaw>},
      {"Jigsaw Events Num Puzzles Completed", kBoth, [] { return Jigsaw::instance()->GetNumPuzzlesCompleted(); },
       HasEventsOf<Jigsaw>},
      {"Royal Garden Event", kBoth, CurrentEvent<Garden>, HasEventsOf<Garden>},
      {"Royal Garden Event Progress", kBoth, GardenProgress, HasEventsOf<Garden>},
      {"Royal Gardens Completed", kBoth, [] { return Garden::instance()->GetNumGardensCompleted(); },
       HasEventsOf<Garden>},

      {"Current Daily Streak", kBoth, [] { return ZORDailyStreakManager::instance()->GetCurrentStreak(); }, HasStreak},
      {"ABTests", kBoth, Of(&ZAVABTestManager::GetActiveABTestServiceData)},

      // The phone's system
      {"Country Code", kBoth, [] { return ZORUtil::GetCountryCode(); }},
      {"Region Designation", kBoth, [] { return ZORUserDataRightsFlags::currentUserDataRightsDesignation(); }},
      {"Brand", kBoth, [] { return OfBuild<std::string>("BRAND"); }},
      {"System Time", kBoth, [] { return WithTime(ZORDateTime::Now()); }},
      {"Manufacturer", kBoth, [] { return OfBuild<std::string>("MANUFACTURER"); }},
      {"CPU Architecture", kBoth, [] { return ZORUtil::GetCPUArchitecture(); }},
      {"IDFA", kBoth, [] { return AdvertisingId(); }},
      {"Android Version", kMail, [] { return Facts().systemDescription(); }},
      {"Android SDK", kBoth, [] { return ZORUtil::GetAndroidSDKVersionInt(); }},
      {"Device Model", kMail, [] { return Facts().model; }},
      {"Device", kBoth, [] { return OfBuild<std::string>("DEVICE"); }},

  };
  return entries;
}

// Entries that tell support whether the player's data was taken over from an earlier app.
const Entries& MigrationEntries() {
  static const Entries entries = {
      {"Is Migrated Native User", kBoth, [] { return App().isMigratedNativeUser(); }},
      {"Migration Version", kBoth, [] { return App().isMigratedNativeUser() ? App().migratedVersion() : kUnknown; }},
      {"Migration Date", kBoth,
       [] { return App().isMigratedNativeUser() ? WithTime(App().migratedDate()) : kUnknown; }},
  };
  return entries;
}

const Entries& AndroidEntries() {
  static const Entries entries = {
      {"Don't Keep Activities", kBoth, [] { return OnOff(ZORUtil::IsDontKeepActivitiesEnabled()); }},
      {"Fullscreen", kBoth, [] { return App().GetAndroidFullscreenSettingAnalyticDescription(); }},
  };
  return entries;
}

const Entries& ABTestEntries() {
  static const Entries entries = {
      {"AB TEST 1", kBoth, [] { return DescribeTest(0); }},
      {"AB TEST 2", kBoth, [] { return DescribeTest(1); }},
      {"AB TEST 3", kBoth, [] { return DescribeTest(2); }},
      {"AB Test User Segment", kBoth, Of(&ZAVABTestManager::userSegmentValue)},
  };
  return entries;
}

std::vector<ZORServiceData> Present(const Entries& entries) {
  std::vector<ZORServiceData> present;
  for (const Entry& entry : entries) {
    if (!entry.isPresent || entry.isPresent()) present.push_back({entry.title, entry.to, entry.value});
  }
  return present;
}

}  // namespace

std::string ZORServiceData::entryData() const {
  std::string text;
  if (dataCollection) engine::Guard(title, [&] { text = dataCollection().ToText(); });
  return text;
}

void ZORServiceDataCenter::PopulateServiceData() {
  AddEntries(Present(GeneralEntries()));
  PopulateMigrationInformation();
  AddEntries(Present(AndroidEntries()));
  PopulateABTestInformation();
  AddServiceDataEntry(
      "tags", [this] { return engine::Join(TagInformation(), ","); }, DeliveryLocation::Helpshift);
}

void ZORServiceDataCenter::PopulateMigrationInformation() {
  AddEntries(Present(MigrationEntries()));
}

void ZORServiceDataCenter::PopulateABTestInformation() {
  AddEntries(Present(ABTestEntries()));
}

void ZORServiceDataCenter::AddEntries(const std::vector<ZORServiceData>& entries) {
  serviceData.insert(serviceData.end(), entries.begin(), entries.end());
}

void ZORServiceDataCenter::AddServiceDataEntry(std::string title, ZORServiceData::DataCollection value,
                                               DeliveryLocation deliveryLocation) {
  serviceData.push_back({std::move(title), deliveryLocation, std::move(value)});
}

std::vector<std::string> ZORServiceDataCenter::TagInformation() const {
  std::vector<std::string> tags{"android"};
  if ((ZORDateTime::Now() - App().freshInstallDateTime()).totalDays() <= kNewUserDays) tags.push_back("new user");
  if (GamesPlayed() >= kHighFrequencyGames) tags.push_back("high frequency user");
  return tags;
}

std::string ZORServiceDataCenter::RetrieveEmailData() const {
  std::vector<const ZORServiceData*> entries;
  for (const ZORServiceData& entry : serviceData) {
    if (entry.IsFor(DeliveryLocation::Email)) entries.push_back(&entry);
  }
  const engine::Culture& culture = ZORLocalization::currentCulture();
  std::sort(entries.begin(), entries.end(),
            [&culture](const auto* a, const auto* b) { return culture.Compare(a->title, b->title) < 0; });
  std::string text;
  for (const ZORServiceData* entry : entries) text += entry->title + " : " + entry->entryData() + "\n";
  return text;
}

engine::Dictionary<std::string, std::string> ZORServiceDataCenter::RetrieveHelpshiftData() const {
  engine::Dictionary<std::string, std::string> data;
  for (const ZORServiceData& entry : serviceData) {
    if (entry.IsFor(DeliveryLocation::Helpshift)) data[entry.title] = entry.entryData();
  }
  return data;
}

std::string ZORServiceDataCenter::GetProductName() const {
  return engine::Format("{0} Free Version {1}", Facts().appName, ZORUtil::versionFull());
}

std::string ZORServiceDataCenter::GetSupportURL() const {
  return kSupportAddress;
}

void ZORServiceDataCenter::ValidateUniqueKeys() const {
  engine::LogInfo("Validating Service Keys - Start");
  std::set<std::string_view> titles;
  for (const ZORServiceData& entry : serviceData) {
    if (titles.insert(entry.title).second) continue;
    engine::LogWarning("ZORServiceDataCenter - Duplicate key detected: " + entry.title);
  }
  engine::LogInfo("Validating Service Keys - Done");
}

}  // namespace ZOR
