#pragma once

#include <memory>
#include <string>
#include <vector>

#include "foundation/ZAVICloudSaveable.h"
#include "goals/ZORSocialManager.h"

namespace ZOR {

class ZORSocialAchievement;

// A social manager whose achievements are goals: it has copies of them to play with, tells them of the game, and
// reports how far they are. A game derives its own, which knows what the games service calls them.
class ZORSocialAchievementManager : public ZORSocialManager, public virtual ZAVICloudSaveable {
 public:
  // Missing when the social manager is none of these.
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
  // What the games service calls the goal of this number.
  virtual std::string GetFormattediOSID(const std::string& argGoalID) const = 0;

  std::vector<engine::Ref<ZORSocialAchievement>> socialAchievements;  // their definitions, set in the scene

 private:
  using Achievement = std::shared_ptr<ZORSocialAchievement>;

  // A copy of the achievement with its saved progress. Null when it has no statistic that counts.
  Achievement Load(const ZORSocialAchievement& definition, ZAVIStorageReader& reader) const;
  void ProcessMove(bool hasBeenPerformed);
  void UpdateProgressForAllSocialAchievements();

  std::vector<Achievement> _runtimeAchievements;
};

}  // namespace ZOR
