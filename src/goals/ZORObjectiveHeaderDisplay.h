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

// One way to show an objective in the header: what it asks for and, with a second label, how far the player is. The
// header picks the display whose definition is the goal's. Events may have displays of their own.
class ZORObjectiveHeaderDisplay : public engine::Component {
 public:
  engine::Ref<ZORObjectiveHeaderDisplayBaseSO> objectiveHeaderDisplaySO;

  virtual void ConfigureObjectiveDisplay(const ZORObjectiveGoal& goal);
  virtual void UpdateObjectiveProgressDisplay(const ZORObjectiveGoal& goal);
  virtual void SetObjectiveDisplayAchievedState(bool achieved) {}
  // Where experience and the like flies to.
  virtual engine::Ref<engine::RectTransform> GetProgressDisplayTransform() const;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Label> objectiveDescription;
  engine::Ref<engine::Label> objectiveProgressLabel;
  engine::Ref<engine::SceneObject> objectiveProgressContainer;  // comes with the first progress
};

}  // namespace ZOR
