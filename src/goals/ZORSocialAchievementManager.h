#pragma once

#include <memory>
#include <string>
#include <vector>

#include "foundation/ZAVICloudSaveable.h"
#include "goals/ZORSocialManager.h"

namespace ZOR {

class ZORSocialAchievement;

// A social manager whose achievements are goals. The manager informs these goals about moves and deals, and reports the
// player's progress to the phone's games service. Each game derives its own class, which knows the service's ids.
// This game doesn't use the class.
class ZORSocialAchievementManager : public ZORSocialManager, public virtual ZAVICloudSaveable {
 public:
  // Null when the game's social manager is of another class.
  static engine::Ref<ZORSocialAchievementManager> achievementInstance() {
    const auto social = ZORSocialManager::instance();
    return social ? social.As<ZORSocialAchievementManager>() : nullptr;
  }

  const std::vector<std::shared_ptr<ZORSocialAchievement>>& runtimeAchievements() const { return _runtimeAchievements; }

  // --- What happens in the game, after the goals of the day have heard of it ---

  void EvaluateAchievements();
  void MoveRecorded() { ProcessMove(false); }
  void MovePerformed() { ProcessMove(true); }
  void GameDealt();
  virtual void GameWon();
  void GameLost(bool argIsReplayingSameDeal);

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader* prevDataFromCloud) override;
  void SaveFreeToOrvaneCloudData(ZAVIStorageWriter& writer) override { SaveMyData(writer); }
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  // Returns the id by which the games service knows this goal.
  virtual std::string GetFormattediOSID(const std::string& argGoalID) const = 0;

  std::vector<engine::Ref<ZORSocialAchievement>> socialAchievements;  // templates, set in the scene

 private:
  using Achievement = std::shared_ptr<ZORSocialAchievement>;

  // Copies the achievement and loads its saved progress. Returns null when the achievement has no progress to report.
  Achievement Load(const ZORSocialAchievement& definition, ZAVIStorageReader& reader) const;
  void ProcessMove(bool hasBeenPerformed);
  void UpdateProgressForAllSocialAchievements();

  std::vector<Achievement> _runtimeAchievements;
};

}  // namespace ZOR
