#pragma once

#include "goals/ZORSocialPlatform.h"

namespace ZOR {

// The phone's own games service.
// This game doesn't use the class.
class ZOREngineSocialPlatform final : public ZORSocialPlatform {
 public:
  const ZORSocialUser* localUser() const override;
  void Authenticate(engine::Callback<bool, std::string> argOnAnswered, bool argIsSilent) override;
  Achievement CreateAchievement() override;
  void LoadAchievements(engine::Callback<std::vector<Achievement>> argOnLoaded) override;
  void ReportProgress(const Achievement& argAchievement) override;
  void ReportScore(int64_t argScore, const std::string& argLeaderboardID) override;
  void LoadPlayersScore(const std::string& argLeaderboardID, engine::Callback<bool, int64_t> argOnAnswered) override;
  void ShowAchievementsUI() override;
  void ShowLeaderboardUI() override;
  void ShowDefaultSocialUI() override {}
};

}  // namespace ZOR
