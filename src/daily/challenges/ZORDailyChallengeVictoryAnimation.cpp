#include "daily/challenges/ZORDailyChallengeVictoryAnimation.h"

#include "daily/challenges/ZORDailyChallengesEndGameCalendarController.h"
#include "daily/challenges/ZORTrophyMonthView.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "ui/framework/views/ZORBackgroundDimmer.h"
#include "ui/framework/widgets/ZORHotSwapImage.h"

namespace ZOR {
ENGINE_COMPONENT(ZORDailyChallengeVictoryAnimation)

void ZORDailyChallengeVictoryAnimation::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  calendarController->Init(currentLayout, supportedLayouts);
  calendarController->object()->SetActive(false);
}

void ZORDailyChallengeVictoryAnimation::HandleScreenSizeChanged(const ZORLayout& currentLayout) {
  calendarController->HandleScreenSizeChanged(currentLayout);
}

void ZORDailyChallengeVictoryAnimation::SetCrownView(CrownImages crown) {
  ResetScaler();
  trophyView->object()->SetActive(false);
  iconView->object()->SetActive(true);
  iconView->SwapTo(static_cast<int32_t>(crown));
}

void ZORDailyChallengeVictoryAnimation::SetTrophyView(int32_t month, ZORDailyChallengeTrophyType trophy) {
  ResetScaler();
  iconView->object()->SetActive(false);
  trophyView->object()->SetActive(true);
  trophyView->LoadTrophy(month, trophy, true, false);
  if (confetti) confetti->SetActive(trophy == ZORDailyChallengeTrophyType::Gold);
}

void ZORDailyChallengeVictoryAnimation::ResetScaler() {
  if (confetti) confetti->SetActive(false);
  iconRoot->object()->SetActive(true);
  iconRoot->localScale({0.0f, 0.0f, 1.0f});
  iconRoot->anchoredPosition({0.0f, 0.0f});
  iconGroup->alpha(1.0f);
}

void ZORDailyChallengeVictoryAnimation::Fields(engine::FieldVisitor& fields) {
  ZORVictoryAnimation::Fields(fields);
  fields.Needs("iconRoot", iconRoot);
  fields.Needs("iconView", iconView);
  fields.Needs("iconGroup", iconGroup);
  fields.Needs("iconAnimation", iconAnimation);
  fields.Needs("iconParticles", iconParticles);
  fields.Needs("trophyView", trophyView);
  fields("confetti", confetti);
  fields.Needs("calendarController", calendarController);
  fields("dimmer", dimmer);
}

}  // namespace ZOR
