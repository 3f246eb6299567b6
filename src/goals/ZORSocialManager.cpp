#include "goals/ZORSocialManager.h"

#include <utility>

#include "account/ZORNickname.h"
#include "app/ZORGameManagerBase.h"
#include "engine/core/Format.h"
#include "engine/core/Text.h"
#include "engine/device/Device.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"

namespace ZOR {
namespace {

constexpr const char* SOCIAL_ENABLED_KEY = "SOCIAL_MANAGER_ENABLED";
constexpr const char* ACTIVE_ACHIEVEMENTS_KEY = "SOCIAL_MANAGER_ACTIVE_ACHIEVEMENTS";
constexpr const char* GOOGLE_PLAY_ENABLED_ADPARAM_KEY = "GPGLoginEnabled";
constexpr const char* END_OF_ENTRY = "\x1e";
constexpr const char* END_OF_ID = "\x1f";
constexpr double ALL = 100.0;

}  // namespace

ENGINE_COMPONENT(ZORSocialManager)

void ZORSocialManager::DoFirstUpdate() {
  if (!_currentPlatform) _currentPlatform = engine::Make<ZORDummySocialPlatform>();
  ProcessSavedAchievements();
  ReadParameter();
}

void ZORSocialManager::ReadParameter() {
  _socialEnabled = ZORAdManager::GetAdParamBool(GOOGLE_PLAY_ENABLED_ADPARAM_KEY, false);
}

// --- The player ---

bool ZORSocialManager::isAuthenticated() const {
  const ZORSocialUser* user = _socialEnabled && _currentPlatform ? _currentPlatform->localUser() : nullptr;
  return user && user->authenticated;
}

bool ZORSocialManager::isMultiplayerRestricted() const {
  return _socialEnabled && _currentPlatform && _currentPlatform->IsCurrentUserRestrictedForMultiplayer();
}

std::string ZORSocialManager::GetUserSocialAlias() const {
  return AreSocialFeaturesAvailable() ? _currentPlatform->localUser()->userName : "";
}

void ZORSocialManager::UpdateNicknameWithSocialAlias(bool argSuccess, const std::string&) {
  const auto nickname = ZORGameManagerBase::instance()->nicknameManager;
  const std::string alias = argSuccess && nickname ? GetUserSocialAlias() : "";
  if (!alias.empty() && alias != nickname->nickname()) nickname->SetUpdatedNickname(alias);
}

void ZORSocialManager::SetSocialEnabled(bool argEnabled, engine::Callback<bool> argOnCompleted) {
  _socialEnabled = argEnabled;
  if (argEnabled) AuthenticateUser(std::move(argOnCompleted), false);
}

// The first successful call with a callback also loads the player's achievements.
void ZORSocialManager::AuthenticateUser(engine::Callback<bool> argOnCompleted, bool argIsSilent) {
  ReadParameter();
  if (!_socialEnabled || !_currentPlatform) return argOnCompleted(false);
  const engine::Callback<bool, std::string> onAnswered(
      this, [this, argOnCompleted, isFirst = argOnCompleted && !wasInitialized](bool success, std::string error) {
        argOnCompleted(success);
        if (isFirst && success) OnInitialAuthentication();
        onAuthenticationPerformed(success, error);
      });
  if (isAuthenticated()) return onAnswered(true, "");
  _currentPlatform->Authenticate(onAnswered, argIsSilent);
}

void ZORSocialManager::OnInitialAuthentication() {
  wasInitialized = true;
  if (std::exchange(achievementsRequested, true)) return;
  _currentPlatform->LoadAchievements({this, &ZORSocialManager::OnInProgressAchievementsLoaded});
}

// --- Achievements ---

// Reports the progress that the player made before signing in.
void ZORSocialManager::OnInProgressAchievementsLoaded(const std::vector<Achievement>& loaded) {
  for (const Achievement& achievement : loaded) {
    const Achievement* known = achievements.Find(achievement->id);
    const double percent = known && *known ? (*known)->percentCompleted : 0.0;
    if (percent > achievement->percentCompleted) Report(achievement, percent);
    achievements[achievement->id] = achievement;
  }
  for (const auto& [id, achievement] : achievements) {
    const bool isNew = achievement && achievement->lastReportedDate == engine::DateTime();
    if (isNew && achievement->percentCompleted > 0.0) Report(achievement, achievement->percentCompleted);
  }
}

ZORSocialManager::Achievement ZORSocialManager::GetAchievement(const std::string& id) {
  if (!AreSocialFeaturesAvailable()) return nullptr;
  if (const Achievement* known = achievements.Find(id)) return *known;
  const Achievement achievement = _currentPlatform->CreateAchievement();
  if (achievement) achievement->id = id;
  return achievements[id] = achievement;
}

void ZORSocialManager::Report(const Achievement& achievement, double percent) {
  if (!achievement) return;
  const bool isFirst = achievement->lastReportedDate == engine::DateTime();
  const bool isFurther = percent > achievement->percentCompleted && !achievement->completed();
  if (!(isFirst || isFurther) || !AreSocialFeaturesAvailable()) return;
  if (engine::Device::reachability() == engine::Reachability::None) return;
  achievement->percentCompleted = percent;
  _currentPlatform->ReportProgress(achievement);
  if (percent < ALL) return;
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::ACHIEVEMENT_EARNED,
                                {{"achievement_ID", achievement->id}});
}

bool ZORSocialManager::IsAchievementCompleted(const std::string& argID) const {
  const Achievement* achievement = AreSocialFeaturesAvailable() ? achievements.Find(argID) : nullptr;
  return achievement && *achievement && (*achievement)->completed();
}

void ZORSocialManager::SetAchievementsCompleted(int32_t argValue, const Definitions& argDefinitions) {
  for (const auto& [id, target, smallIsBetter] : argDefinitions) {
    const bool isReached = smallIsBetter ? argValue <= target : argValue >= target;
    if (!id.empty() && isReached) SetAchievementProgress(id, ALL);
  }
}

void ZORSocialManager::SetAchievementsProgress(int32_t argValue, const Definitions& argDefinitions) {
  for (const ZORSocialAchievementDefinition& definition : argDefinitions) {
    if (!definition.achievementID.empty()) {
      SetAchievementProgress(definition.achievementID, argValue, definition.achievementTarget);
    }
  }
}

void ZORSocialManager::SetAchievementProgress(const std::string& argID, int32_t argValue, int32_t argLimit) {
  // An achievement with a limit of 0 is complete at once.
  SetAchievementProgress(argID, argLimit == 0 ? ALL : static_cast<double>(argValue) / argLimit * ALL);
}

void ZORSocialManager::SetAchievementProgress(const std::string& argID, double argPercent) {
  Report(GetAchievement(argID), argPercent);
}

void ZORSocialManager::IncrementAchievementProgress(const std::string& argID, double argPercent) {
  if (const Achievement achievement = GetAchievement(argID)) {
    Report(achievement, achievement->percentCompleted + argPercent);
  }
}

void ZORSocialManager::ResetAllAchievements() {
  if (!_currentPlatform) return;
  _currentPlatform->ResetAllAchievements({this, [this](bool areGone) {
                                            if (!areGone) return;
                                            pendingActiveAchievementsString.clear();
                                            achievements.Clear();
                                          }});
}

// --- Scores and screens ---

void ZORSocialManager::ReportLeaderboardScore(const std::string& argLeaderboardID, int64_t argScore) {
  if (AreSocialFeaturesAvailable()) _currentPlatform->ReportScore(argScore, argLeaderboardID);
}

void ZORSocialManager::LoadPlayersLeaderboardScore(const std::string& argLeaderboardID,
                                                   engine::Callback<bool, int64_t> argOnLoaded) {
  if (!argOnLoaded || !AreSocialFeaturesAvailable()) return;
  _currentPlatform->LoadPlayersScore(argLeaderboardID, std::move(argOnLoaded));
}

void ZORSocialManager::Show(void (ZORSocialPlatform::*screen)()) {
  if (AreSocialFeaturesAvailable()) ((*_currentPlatform).*screen)();
}

// --- Saving ---

void ZORSocialManager::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetBool(SOCIAL_ENABLED_KEY, _socialEnabled);
  std::string active = pendingActiveAchievementsString;
  for (const auto& [id, achievement] : achievements) {
    if (!achievement || achievement->percentCompleted <= 0.0) continue;
    // The percentage must have a decimal point in every language. Otherwise 37,5 could be read as 375 after a change of
    // the language.
    active += engine::Format("{0}{1}{2}{3}", id, END_OF_ID, achievement->percentCompleted, END_OF_ENTRY);
  }
  writer.SetString(ACTIVE_ACHIEVEMENTS_KEY, active);
}

void ZORSocialManager::LoadMyData(ZAVIStorageReader& reader) {
  _socialEnabled = reader.GetBool(SOCIAL_ENABLED_KEY, _socialEnabled);
  pendingActiveAchievementsString = reader.GetString(ACTIVE_ACHIEVEMENTS_KEY, "");
}

void ZORSocialManager::ProcessSavedAchievements() {
  const std::string saved = std::exchange(pendingActiveAchievementsString, {});
  for (const std::string& entry : engine::Split(saved, END_OF_ENTRY, engine::EmptyParts::Drop)) {
    const std::vector<std::string> parts = engine::Split(entry, END_OF_ID);
    const Achievement achievement = _currentPlatform->CreateAchievement();
    if (!achievement || parts.size() < 2 || parts[0].empty() || parts[1].empty()) continue;
    achievement->id = parts[0];
    engine::ParseNumber(parts[1], achievement->percentCompleted);
    achievements[parts[0]] = achievement;
  }
}

}  // namespace ZOR
