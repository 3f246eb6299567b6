#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace engine {
class Label;
class RectTransform;
class SceneObject;
}  // namespace engine

namespace ZOR {

class ZORObjectiveGoal;
class ZORObjectiveHeaderDisplayBaseSO;

// Shows an objective in the header: its text and, with a second label, the player's progress. The header has several
// displays and uses the one whose definition the goal names.
class ZORObjectiveHeaderDisplay : public engine::Component {
 public:
  engine::Ref<ZORObjectiveHeaderDisplayBaseSO> objectiveHeaderDisplaySO;

  virtual void ConfigureObjectiveDisplay(const ZORObjectiveGoal& goal);
  virtual void UpdateObjectiveProgressDisplay(const ZORObjectiveGoal& goal);
  virtual void SetObjectiveDisplayAchievedState(bool achieved) {}
  // The target for experience and other rewards that fly to the objective.
  virtual engine::Ref<engine::RectTransform> GetProgressDisplayTransform() const;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Label> objectiveDescription;
  engine::Ref<engine::Label> objectiveProgressLabel;
  engine::Ref<engine::SceneObject> objectiveProgressContainer;  // hidden until there is progress
};

}  // namespace ZOR
