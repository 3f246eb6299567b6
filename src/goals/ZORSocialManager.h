#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Dictionary.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "goals/ZORSocialAchievementDefinition.h"
#include "goals/ZORSocialPlatform.h"

namespace ZOR {

// Signs the player in to the phone's games service and reports the progress of achievements. Progress made before the
// sign-in is reported afterwards. A remote parameter switches the whole feature on.
// This game doesn't use the class.
class ZORSocialManager : public ZORSingletonManagerBehaviour<ZORSocialManager> {
 public:
  using Definitions = std::vector<ZORSocialAchievementDefinition>;

  // Called after each attempt to sign in, with true or with false and the error.
  engine::Callback<bool, std::string> onAuthenticationPerformed;

  bool socialEnabled() const { return _socialEnabled; }
  const std::shared_ptr<ZORSocialPlatform>& currentPlatform() const { return _currentPlatform; }
  void currentPlatform(std::shared_ptr<ZORSocialPlatform> platform) { _currentPlatform = std::move(platform); }

  // --- The player ---

  bool isAuthenticated() const;
  bool isMultiplayerRestricted() const;
  // True when the player is signed in and the game has begun to use the service in this session.
  bool AreSocialFeaturesAvailable() const { return wasInitialized && isAuthenticated(); }
  std::string GetUserSocialAlias() const;
  // Takes over the player's name from the games service as the nickname. The arguments are the result of a sign-in.
  void UpdateNicknameWithSocialAlias(bool argSuccess, const std::string& argError);
  // The callback receives true if the player is signed in. A silent attempt shows no dialogs.
  virtual void AuthenticateUser(engine::Callback<bool> argOnCompleted, bool argIsSilent);
  virtual void SetSocialEnabled(bool argEnabled, engine::Callback<bool> argOnCompleted = nullptr);

  // --- Achievements ---

  bool IsAchievementCompleted(const std::string& argID) const;
  void SetAchievementsCompleted(int32_t argValue, const Definitions& argDefinitions);
  void SetAchievementsProgress(int32_t argValue, const Definitions& argDefinitions);
  void SetAchievementProgress(const std::string& argID, int32_t argValue, int32_t argLimit);
  void SetAchievementProgress(const std::string& argID, double argPercent);
  void IncrementAchievementProgress(const std::string& argID, double argPercent);
  void ResetAllAchievements();

  // --- Scores, and the service's own screens ---

  void ReportLeaderboardScore(const std::string& argLeaderboardID, int64_t argScore);
  void LoadPlayersLeaderboardScore(const std::string& argLeaderboardID, engine::Callback<bool, int64_t> argOnLoaded);
  void ShowDefaultUI() { Show(&ZORSocialPlatform::ShowDefaultUI); }
  void ShowAchievementsUI() { Show(&ZORSocialPlatform::ShowAchievementsUI); }
  void ShowLeaderboardsUI() { Show(&ZORSocialPlatform::ShowLeaderboardUI); }
  void ShowDefaultSocialUI() { Show(&ZORSocialPlatform::ShowDefaultSocialUI); }

  void DoFirstUpdate() override;
  void DoUpdate(ZORTimeVals) override {}
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  using Achievement = ZORSocialPlatform::Achievement;

  void ReadParameter();
  void Show(void (ZORSocialPlatform::*screen)());
  void ProcessSavedAchievements();
  void OnInitialAuthentication();
  void OnInProgressAchievementsLoaded(const std::vector<Achievement>& loaded);
  Achievement GetAchievement(const std::string& id);
  void Report(const Achievement& achievement, double percent);

  bool _socialEnabled = false;
  engine::Dictionary<std::string, Achievement> achievements;
  std::string pendingActiveAchievementsString;  // the saved achievements, until ProcessSavedAchievements reads them
  std::shared_ptr<ZORSocialPlatform> _currentPlatform;
  bool wasInitialized = false;
  bool achievementsRequested = false;
};

}  // namespace ZOR
