#include "daily/challenges/ZORTrophyIcon.h"

#include <string>

#include "daily/challenges/ZORTrophyMonthView.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"

namespace ZOR {

ENGINE_COMPONENT(ZORTrophyIcon)

void ZORTrophyIcon::SetState(int32_t month, bool isDecorated, bool isDisabled) {
  trophyView->LoadTrophy(month, _trophyType, isDecorated, isDisabled);
  if (decorativeEffects) decorativeEffects->SetActive(isDecorated);
}

void ZORTrophyIcon::SetCrownRequirement(int32_t numCrowns) {
  if (crownRequirementLabel) crownRequirementLabel->text(std::to_string(numCrowns));
}

void ZORTrophyIcon::PlayEarnedAnimation() {
  stateTransitionAnimation->Play();
}

void ZORTrophyIcon::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields("trophyType", _trophyType);
  fields.Needs("trophyView", trophyView);
  fields("decorativeEffects", decorativeEffects);
  fields("crownRequirementLabel", crownRequirementLabel);
  fields.Needs("stateTransitionAnimation", stateTransitionAnimation);
}

}  // namespace ZOR
