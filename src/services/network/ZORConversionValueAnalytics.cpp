#include "services/network/ZORConversionValueAnalytics.h"

#include "services/network/ZORAnalyticsManager.h"

namespace ZOR {

namespace {

using Type = ZORConversionEventType;

struct ConversionEvent {
  Type type;
  const char* storagePrefix;
  const char* eventNameFormat;
  bool isForPipeline = false;
};
constexpr ConversionEvent EVENTS[] = {
    {Type::InterstitialImpression, "InterstitialImpression", "imp_{0}"},
    {Type::PaidInterstitialAndRVImpression, "PaidInterstitialAndRVImpression", "paid_imp_{0}", true},
    {Type::BonusCompleted, "BonusCompleted", "bonus_completed_{0}"},
    {Type::GoalCompleted, "GoalCompleted", "goal_completed_{0}"},
    {Type::DailyChallengeCompleted, "DailyChallengeCompleted", "dailychallenge_completed_{0}"},
    {Type::GamesDealt, "gamesDealt", "games_dealt_{0}"},
    {Type::LevelUp, "LevelUp", "Level_{0}", true},
    {Type::LeaguesTierReached, "LeaguesTierReached", "LeaguesTier_{0}"},
    {Type::GamesWon, "GamesWon", "games_won_{0}", true},
    {Type::Sessions, "Sessions", "sessions_{0}"},
    {Type::EventsBadgeEarned, "EventsBadgeEarned", "badge_collected_{0}", true},
};

std::string KeyOf(const ConversionEvent& event) {
  return engine::Format("CVA_{0}_LoggedValues", event.storagePrefix);
}

std::set<int32_t> UpTo(int32_t last) {
  std::set<int32_t> values;
  for (int32_t value = 1; value <= last; ++value) values.insert(value);
  return values;
}

}  // namespace

ZORConversionValueAnalytics::ZORConversionValueAnalytics()
    : milestones{{Type::InterstitialImpression, UpTo(20)},
                 {Type::BonusCompleted, UpTo(5)},
                 {Type::GoalCompleted, UpTo(10)},
                 {Type::DailyChallengeCompleted, UpTo(8)},
                 {Type::GamesDealt, UpTo(10)},
                 {Type::EventsBadgeEarned, UpTo(30)}} {
  AddValuesToEvent(Type::GamesDealt, {12, 14, 16, 18, 20, 25, 30, 35, 40, 45, 50, 75, 100});
}

// Paid impressions and interstitial impressions have the same milestones.
std::set<int32_t>& ZORConversionValueAnalytics::MilestonesOf(Type event) {
  return milestones[event == Type::PaidInterstitialAndRVImpression ? Type::InterstitialImpression : event];
}

void ZORConversionValueAnalytics::AddValuesToEvent(Type argEvent, std::initializer_list<int32_t> argValues) {
  MilestonesOf(argEvent).insert(argValues.begin(), argValues.end());
}

void ZORConversionValueAnalytics::LogEvent(Type argEvent, int32_t argValue) {
  LogEventWithNameOverride(argEvent, argValue,
                           engine::Format(EVENTS[static_cast<size_t>(argEvent)].eventNameFormat, argValue));
}

void ZORConversionValueAnalytics::LogEventWithNameOverride(Type argEvent, int32_t argValue,
                                                           const std::string& argName) {
  const auto analytics = ZORAnalyticsManager::instance();
  if (!analytics) return;
  ZORConversionValueAnalytics& conversions = *analytics->conversionAnalytics();
  if (!conversions.MilestonesOf(argEvent).contains(argValue)) return;
  if (!conversions.loggedValues[argEvent].insert(argValue).second) return;
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FirebaseAndAppsFlyer, argName);
  const bool isForPipeline = EVENTS[static_cast<size_t>(argEvent)].isForPipeline;
  if (isForPipeline) ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, argName);
}

void ZORConversionValueAnalytics::SaveMyData(ZAVIStorageWriter& argWriter) {
  for (const ConversionEvent& event : EVENTS) {
    std::string values;
    for (const int32_t value : loggedValues[event.type]) values += std::to_string(value) + " ";
    argWriter.SetString(KeyOf(event), values);
  }
}

void ZORConversionValueAnalytics::LoadMyData(ZAVIStorageReader& argReader) {
  for (const ConversionEvent& event : EVENTS) {
    std::set<int32_t>& logged = loggedValues[event.type];
    logged.clear();
    for (const std::string& text :
         engine::Split(argReader.GetString(KeyOf(event), ""), " ", engine::EmptyParts::Drop)) {
      int32_t value = 0;
      if (engine::ParseWhole(text, value)) logged.insert(value);
    }
  }
}

}  // namespace ZOR
