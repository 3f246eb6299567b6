#include "app/ZORGameManagerBase.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORTimeSpan.h"
#include "services/network/ZORAnalyticsManager.h"

namespace ZOR {

namespace {

struct RetentionDay {
  int32_t day;
  const char* eventName;
};
constexpr RetentionDay RETENTION_DAYS[] = {
    {1, "FirstDay"},  {3, "ThirdDay"},       {5, "FifthDay"},   {7, "SeventhDay"},
    {10, "TenthDay"}, {14, "FourteenthDay"}, {30, "ThirtyDay"},
};

std::string KeyOf(const RetentionDay& retention) {
  return engine::Format("KOCHAVA_RETENTION_{0}", retention.eventName);
}

// The remote parameter EHMIEventFlags switches each of these milestones on or off. The values are indices in its text.
enum EHMI : size_t { GAMES_DEALT_MED, GAMES_DEALT_HIGH, GAME_WON, DC_OPT_IN, DC_JEWELED_CROWN };
constexpr double EHMI_NUM_HOURS_TO_TRACK = 48.0;
constexpr int32_t EHMI_NUM_CROWNS_TRACKED = 2;
constexpr int32_t GAMES_DEALT_MED_BUCKET = 5;
constexpr int32_t GAMES_DEALT_HIGH_BUCKET = 11;

constexpr const char* GAMES_DEALT_MED_KEY = "KochavaEHMI_GamesDealtMed";
constexpr const char* GAMES_DEALT_HIGH_KEY = "KochavaEHMI_GamesDealtHigh";
constexpr const char* DC_OPT_IN_KEY = "KochavaEHMI_DC_OptIn";

std::vector<std::string> KeysOfMilestones() {
  std::vector<std::string> keys;
  for (const RetentionDay& retention : RETENTION_DAYS) keys.push_back(KeyOf(retention));
  keys.insert(keys.end(), {GAMES_DEALT_MED_KEY, GAMES_DEALT_HIGH_KEY, DC_OPT_IN_KEY});
  return keys;
}

void SendMilestone(const char* name, int32_t value = 1) {
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FirebaseAndAppsFlyer, name, {{name, std::to_string(value)}});
}

}  // namespace

void ZORAnalyticsManager::FireDailyAnalyticsEvents(const ZORTimeSpan& timeSinceInstall) {
  const int32_t days = timeSinceInstall.spanBetweenDates().days();
  for (const RetentionDay& retention : RETENTION_DAYS) {
    if (retention.day != days || !milestonesSent.insert(KeyOf(retention)).second) continue;
    LogFirebaseAnalyticsEvent(retention.eventName);
    LogAppsFlyerEvent(retention.eventName);
  }
}

bool ZORAnalyticsManager::ShouldSendEventsForEHMI(size_t eventIndex) const {
  const engine::TimeSpan age = ZORDateTime::Now() - ZORGameManagerBase::instance()->freshInstallDateTime();
  return age.totalHours() <= EHMI_NUM_HOURS_TO_TRACK && eventIndex < EHMIEventFlags.size() &&
         EHMIEventFlags[eventIndex] == '1';
}

void ZORAnalyticsManager::FireGamesPlayedEvent(int32_t gamesPlayed) {
  const bool isHigh = gamesPlayed >= GAMES_DEALT_HIGH_BUCKET;
  if (gamesPlayed < GAMES_DEALT_MED_BUCKET || !ShouldSendEventsForEHMI(isHigh ? GAMES_DEALT_HIGH : GAMES_DEALT_MED)) {
    return;
  }
  if (!milestonesSent.insert(isHigh ? GAMES_DEALT_HIGH_KEY : GAMES_DEALT_MED_KEY).second) return;
  SendMilestone(isHigh ? "games_dealt_high_bucket" : "games_dealt_med_bucket");
}

void ZORAnalyticsManager::FireGamesWonEvent() {
  if (ShouldSendEventsForEHMI(GAME_WON)) SendMilestone("games_won_bin");
}

void ZORAnalyticsManager::FireDailyChallengeOptInEvent() {
  if (ShouldSendEventsForEHMI(DC_OPT_IN) && milestonesSent.insert(DC_OPT_IN_KEY).second) {
    SendMilestone("daily_challenge_bin");
  }
}

void ZORAnalyticsManager::FireDailyChallengeCrownCompletedEvent(int32_t jeweledCrownsEarned) {
  const bool isTracked = jeweledCrownsEarned >= 1 && jeweledCrownsEarned <= EHMI_NUM_CROWNS_TRACKED;
  if (isTracked && ShouldSendEventsForEHMI(DC_JEWELED_CROWN)) SendMilestone("daily_challenge_num", jeweledCrownsEarned);
}

void ZORAnalyticsManager::SaveMilestones(ZAVIStorageWriter& argWriter) {
  for (const std::string& key : KeysOfMilestones()) argWriter.SetBool(key, milestonesSent.contains(key));
}

void ZORAnalyticsManager::LoadMilestones(ZAVIStorageReader& argReader) {
  milestonesSent.clear();
  for (const std::string& key : KeysOfMilestones()) {
    if (argReader.GetBool(key, false)) milestonesSent.insert(key);
  }
}

}  // namespace ZOR
