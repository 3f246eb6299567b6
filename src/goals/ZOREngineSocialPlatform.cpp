#include "goals/ZOREngineSocialPlatform.h"

#include <utility>

#include "engine/core/Log.h"

namespace ZOR {
namespace {

using Platform = ZOREngineSocialPlatform;
using Service = engine::GamesService;

}  // namespace

const ZORSocialUser* Platform::localUser() const {
  return Service::active().localUser();
}

// The service decides what it shows.
void Platform::Authenticate(engine::Callback<bool, std::string> argOnAnswered, bool) {
  engine::LogInfo("Authenticating the user! Or at least attempting to.");
  Service::active().Authenticate(std::move(argOnAnswered));
}

Platform::Achievement Platform::CreateAchievement() {
  return Service::active().CreateAchievement();
}

void Platform::LoadAchievements(engine::Callback<std::vector<Achievement>> argOnLoaded) {
  Service::active().LoadAchievements(std::move(argOnLoaded));
}

void Platform::ReportProgress(const Achievement& argAchievement) {
  Service::active().ReportProgress(argAchievement);
}

void Platform::ReportScore(int64_t argScore, const std::string& argLeaderboardID) {
  Service::active().ReportScore(argScore, argLeaderboardID);
}

void Platform::LoadPlayersScore(const std::string& argLeaderboardID, engine::Callback<bool, int64_t> argOnAnswered) {
  Service::active().LoadPlayersScore(argLeaderboardID, std::move(argOnAnswered));
}

void Platform::ShowAchievementsUI() {
  Service::active().ShowAchievementsUI();
}

void Platform::ShowLeaderboardUI() {
  Service::active().ShowLeaderboardUI();
}

}  // namespace ZOR
