#include "goals/ZOREngineSocialPlatform.h"

#include <utility>

#include "engine/core/Log.h"

namespace ZOR {
namespace {

using Service = engine::GamesService;

}  // namespace

const ZORSocialUser* ZOREngineSocialPlatform::localUser() const {
  return Service::active().localUser();
}

// Ignores the wish for a silent attempt, since the service itself decides which dialogs it shows.
void ZOREngineSocialPlatform::Authenticate(engine::Callback<bool, std::string> argOnAnswered, bool) {
  engine::LogInfo("Authenticating the user! Or at least attempting to.");
  Service::active().Authenticate(std::move(argOnAnswered));
}

ZOREngineSocialPlatform::Achievement ZOREngineSocialPlatform::CreateAchievement() {
  return Service::active().CreateAchievement();
}

void ZOREngineSocialPlatform::LoadAchievements(engine::Callback<std::vector<Achievement>> argOnLoaded) {
  Service::active().LoadAchievements(std::move(argOnLoaded));
}

void ZOREngineSocialPlatform::ReportProgress(const Achievement& argAchievement) {
  Service::active().ReportProgress(argAchievement);
}

void ZOREngineSocialPlatform::ReportScore(int64_t argScore, const std::string& argLeaderboardID) {
  Service::active().ReportScore(argScore, argLeaderboardID);
}

void ZOREngineSocialPlatform::LoadPlayersScore(const std::string& argLeaderboardID,
                                               engine::Callback<bool, int64_t> argOnAnswered) {
  Service::active().LoadPlayersScore(argLeaderboardID, std::move(argOnAnswered));
}

void ZOREngineSocialPlatform::ShowAchievementsUI() {
  Service::active().ShowAchievementsUI();
}

void ZOREngineSocialPlatform::ShowLeaderboardUI() {
  Service::active().ShowLeaderboardUI();
}

}  // namespace ZOR
