#pragma once

#include <cstdint>

#include "engine/animation/Curve.h"
#include "engine/assets/Asset.h"

namespace ZOR {

// Says how fast moves are undone while the undo button is held, and when a tip tells players about holding the button.
class ZORHoldUndoBehavior : public engine::Definition {
 public:
  engine::Curve delayUntilNextTrigger;  // seconds until the next undo, by the seconds that the button has been held
  int32_t individualUndoThreshold = 0;  // number of single undos in a row before the tip appears
  int32_t numPromptsToUser = 0;         // how often a player gets the tip at most
  float timeInSecUntilNextUndoClick = 0.2f;  // after its release, the button still counts as held for this time

  float GetTimeUntilNextTrigger(float currentHoldTime) const { return delayUntilNextTrigger.Evaluate(currentHoldTime); }

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
