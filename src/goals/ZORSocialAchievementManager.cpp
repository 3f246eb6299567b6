#include "goals/ZORSocialAchievementManager.h"

#include <algorithm>

#include "engine/core/Format.h"
#include "engine/scene/Fields.h"
#include "gamelogic/ZORGameLogic.h"
#include "goals/ZORGoalLibrary.h"
#include "goals/ZORGoalsManager.h"
#include "goals/ZORSocialAchievement.h"

namespace ZOR {

namespace {

constexpr const char* CURRENT_ACHIEVEMENTS_ID_FORMAT = "ZORSocialAchievementManager.SocialAchievements.Id{0}.";

}  // namespace

void ZORSocialAchievementManager::Fields(engine::FieldVisitor& fields) {
  ZORSocialManager::Fields(fields);
  fields("socialAchievements", socialAchievements);
}

// --- What happens in the game ---

void ZORSocialAchievementManager::EvaluateAchievements() {
  if (ZORGoalsManager::ShouldGoalsProcessCurrentGameState()) {
    for (const Achievement& achievement : _runtimeAchievements)
      achievement->ProcessCurrentGameState(*ZORGameLogic::instance(), true);
  }
  UpdateProgressForAllSocialAchievements();
}

void ZORSocialAchievementManager::ProcessMove(bool hasBeenPerformed) {
  const bool mayLook = ZORGoalsManager::ShouldGoalsProcessCurrentGameState();
  for (const Achievement& achievement : _runtimeAchievements) {
    if (mayLook && achievement->onlyEvaluatePostMovePerformed() == hasBeenPerformed) {
      achievement->ProcessCurrentGameState(*ZORGameLogic::instance(), false);
    }
  }
  UpdateProgressForAllSocialAchievements();
}

void ZORSocialAchievementManager::GameDealt() {
  for (const Achievement& achievement : _runtimeAchievements) achievement->ProcessGameDealt();
  UpdateProgressForAllSocialAchievements();
}

void ZORSocialAchievementManager::GameWon() {
  for (const Achievement& achievement : _runtimeAchievements) achievement->ProcessGameWon(*ZORGameLogic::instance());
  UpdateProgressForAllSocialAchievements();
}

void ZORSocialAchievementManager::GameLost(bool argIsReplayingSameDeal) {
  for (const Achievement& achievement : _runtimeAchievements) {
    achievement->ProcessGameLost(*ZORGameLogic::instance(), argIsReplayingSameDeal);
  }
  UpdateProgressForAllSocialAchievements();
}

void ZORSocialAchievementManager::UpdateProgressForAllSocialAchievements() {
  for (const Achievement& achievement : _runtimeAchievements) {
    SetAchievementProgress(achievement->achievementDefinition().achievementID, achievement->GetProgressCurValue(false),
                           achievement->GetProgressMaxValue());
  }
}

// --- Saving ---

ZORSocialAchievementManager::Achievement ZORSocialAchievementManager::Load(const ZORSocialAchievement& definition,
                                                                           ZAVIStorageReader& reader) const {
  const Achievement achievement = ZORGoalLibrary::CreateRuntimeGoalFromTemplate(definition);
  const int32_t id = achievement->goalID();
  reader.LoadMyDataWithPrefix(*achievement, engine::Format(CURRENT_ACHIEVEMENTS_ID_FORMAT, id));
  return achievement->Initialize(GetFormattediOSID(std::to_string(id))) ? achievement : nullptr;
}

void ZORSocialAchievementManager::LoadMyData(ZAVIStorageReader& reader) {
  ZORSocialManager::LoadMyData(reader);
  _runtimeAchievements.clear();
  for (const auto& definition : socialAchievements) {
    if (!definition) continue;
    if (const Achievement achievement = Load(*definition, reader)) _runtimeAchievements.push_back(achievement);
  }
}

void ZORSocialAchievementManager::SaveMyData(ZAVIStorageWriter& writer) {
  ZORSocialManager::SaveMyData(writer);
  for (const Achievement& achievement : _runtimeAchievements) {
    writer.SaveMyDataWithPrefix(*achievement, engine::Format(CURRENT_ACHIEVEMENTS_ID_FORMAT, achievement->goalID()));
  }
}

// Compares each achievement on this device with the one in the cloud, and keeps the greater progress.
void ZORSocialAchievementManager::MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader*) {
  for (const auto& definition : socialAchievements) {
    if (!definition) continue;
    const Achievement inCloud = Load(*definition, newDataFromCloud);
    const auto here = std::ranges::find(_runtimeAchievements, definition->goalID(),
                                        [](const Achievement& achievement) { return achievement->goalID(); });
    if (!inCloud || here == _runtimeAchievements.end()) continue;
    const int32_t current = (*here)->GetProgressCurValue(false), maximum = (*here)->GetProgressMaxValue();
    const int32_t best = std::min(maximum, std::max(current, inCloud->GetProgressCurValue(false)));
    (*here)->CatchUpToExternalProgress(std::max(0, best - current));
  }
}

}  // namespace ZOR
