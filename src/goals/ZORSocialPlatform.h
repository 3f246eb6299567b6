#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Object.h"
#include "engine/device/GamesService.h"

namespace ZOR {

using ZORSocialUser = engine::GamesServiceUser;
using ZORPlatformAchievement = engine::GamesServiceAchievement;

// A phone's games service, where players sign in, earn achievements and compare their scores. All callbacks run on the
// main thread. A game that has such a service sets a ZOREngineSocialPlatform. Others get a ZORDummySocialPlatform.
// This game doesn't use the class.
class ZORSocialPlatform : public engine::Object {
 public:
  using Achievement = std::shared_ptr<ZORPlatformAchievement>;

  // Null when the service knows no player.
  virtual const ZORSocialUser* localUser() const = 0;
  // The callback receives true, or false and the error. A silent attempt shows no dialogs.
  virtual void Authenticate(engine::Callback<bool, std::string> argOnAnswered, bool argIsSilent) = 0;
  virtual bool IsCurrentUserRestrictedForMultiplayer() const { return false; }

  virtual Achievement CreateAchievement() = 0;  // may be null
  virtual void LoadAchievements(engine::Callback<std::vector<Achievement>> argOnLoaded) = 0;
  // Tells the service how far the player is, and marks the achievement as reported.
  virtual void ReportProgress(const Achievement& argAchievement) = 0;
  // The callback receives true if the achievements were reset.
  virtual void ResetAllAchievements(engine::Callback<bool> argOnAnswered) {}

  virtual void ReportScore(int64_t argScore, const std::string& argLeaderboardID) = 0;
  // Loads the player's best score of all time.
  virtual void LoadPlayersScore(const std::string& argLeaderboardID, engine::Callback<bool, int64_t> argOnAnswered) = 0;

  virtual void ShowDefaultUI() { ShowAchievementsUI(); }
  virtual void ShowAchievementsUI() = 0;
  virtual void ShowLeaderboardUI() = 0;
  virtual void ShowDefaultSocialUI() = 0;
};

// Takes the place of a missing service: nobody is signed in, and nothing is shown.
class ZORDummySocialPlatform final : public ZORSocialPlatform {
 public:
  const ZORSocialUser* localUser() const override { return nullptr; }
  void Authenticate(engine::Callback<bool, std::string> argOnAnswered, bool) override { argOnAnswered(false, ""); }
  Achievement CreateAchievement() override { return nullptr; }
  void LoadAchievements(engine::Callback<std::vector<Achievement>> argOnLoaded) override { argOnLoaded({}); }
  void ReportProgress(const Achievement&) override {}
  void ReportScore(int64_t, const std::string&) override {}
  void LoadPlayersScore(const std::string&, engine::Callback<bool, int64_t> argOnAnswered) override {
    argOnAnswered(false, 0);
  }
  void ShowAchievementsUI() override {}
  void ShowLeaderboardUI() override {}
  void ShowDefaultSocialUI() override {}
};

}  // namespace ZOR
