#include "daily/streak/ZORDailyStreakUITracker.h"

#include <algorithm>

#include "daily/streak/ZORDailyStreakManager.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "gamelogic/ZORGameLogic.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

ENGINE_COMPONENT(ZORDailyStreakUITracker)

void ZORDailyStreakUITracker::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("dailyStreakNotEarned", dailyStreakNotEarned);
  fields("dailyStreakEarned", dailyStreakEarned);
  fields.Needs("dailyStreakNumNotEarned", dailyStreakNumNotEarned);
  fields.Needs("dailyStreakNumEarned", dailyStreakNumEarned);
  fields("dailyStreakBtn", dailyStreakBtn);
  fields("awardParticles", awardParticles);
  fields("badgeContainer", _badgeContainer);
}

void ZORDailyStreakUITracker::OnWake() {
  if (dailyStreakBtn) dailyStreakBtn->onClick += {this, &ZORDailyStreakUITracker::OnUITrackerButtonClicked};
}

void ZORDailyStreakUITracker::ConfigureUITracker(bool argShouldHandleEarnedStates) {
  const auto streak = ZORDailyStreakManager::instance();
  if (!streak || !dailyStreakNotEarned || !dailyStreakEarned) return;
  const auto logic = ZORGameLogic::instance();
  const bool isWonToday = streak->IsActivityLogged(ZORDateTime::Now());
  const bool isCelebrated = streak->HasSeenDailyStreakAnimationsToday();
  // Until a new win is celebrated, the streak's old number shows.
  const bool isAboutToRise = isWonToday && !isCelebrated && logic && logic->IsDoingWinningSequence();
  const int32_t count = streak->GetCurrentStreak();
  const std::string number = std::to_string(isAboutToRise ? std::max(count - 1, 0) : count);
  dailyStreakNumNotEarned->text(number);
  dailyStreakNumEarned->text(number);
  const bool isEarned = isCelebrated || (isWonToday && !isAboutToRise) || !argShouldHandleEarnedStates;
  dailyStreakEarned->SetActive(isEarned);
  dailyStreakNotEarned->SetActive(!isEarned);
}

void ZORDailyStreakUITracker::OnUITrackerButtonClicked() {
  const auto streak = ZORDailyStreakManager::instance();
  const auto ui = ZAVUIManager::instance();
  if (!streak) return;
  if (streak->ShouldOverrideOnUITrackerButton()) {
    streak->CallOverrideUITrackerButtonAction();
  } else if (ui->IsShowingUI<ZORPlayMenuController>()) {
    ui->ShowDailyStreakHub(DailyStreakHubEntryPoint::PlayMenu);
  }
}

void ZORDailyStreakUITracker::PlayAwardParticles() {
  if (awardParticles) awardParticles->Play();
}

void ZORDailyStreakUITracker::StopAwardParticles() {
  if (awardParticles && awardParticles->isPlaying()) awardParticles->Stop();
}

}  // namespace ZOR
