#include "goals/ZORObjectiveHeaderDisplay.h"

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "goals/ZORObjectiveGoal.h"
#include "goals/ZORObjectiveHeaderDisplaySO.h"

namespace ZOR {

ENGINE_COMPONENT(ZORObjectiveHeaderDisplay)

void ZORObjectiveHeaderDisplay::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields.Needs("objectiveHeaderDisplaySO", objectiveHeaderDisplaySO);
  fields.Needs("objectiveDescription", objectiveDescription);
  fields("objectiveProgressLabel", objectiveProgressLabel);
  fields("objectiveProgressContainer", objectiveProgressContainer);
}

void ZORObjectiveHeaderDisplay::ConfigureObjectiveDisplay(const ZORObjectiveGoal& goal) {
  objectiveDescription->text(objectiveHeaderDisplaySO->GetGoalDisplayDescription(goal));
  UpdateObjectiveProgressDisplay(goal);
}

void ZORObjectiveHeaderDisplay::UpdateObjectiveProgressDisplay(const ZORObjectiveGoal& goal) {
  const auto counted = objectiveHeaderDisplaySO.As<ZORObjectiveHeaderDisplayStatSO>();
  if (counted && objectiveProgressLabel) objectiveProgressLabel->text(counted->GetProgressText(goal));
  if (counted && objectiveProgressContainer) objectiveProgressContainer->SetActive(counted->HasProgress(goal));
}

engine::Ref<engine::RectTransform> ZORObjectiveHeaderDisplay::GetProgressDisplayTransform() const {
  return (objectiveProgressLabel ? objectiveProgressLabel : objectiveDescription)->rectTransform();
}

}  // namespace ZOR
