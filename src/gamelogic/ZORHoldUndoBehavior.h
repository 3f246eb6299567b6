#pragma once

#include <cstdint>

#include "engine/animation/Curve.h"
#include "engine/assets/Asset.h"

namespace ZOR {

// How undoing goes on while the button is held, and how often players are told that it does.
class ZORHoldUndoBehavior : public engine::Definition {
 public:
  engine::Curve delayUntilNextTrigger;       // seconds, by the seconds that it has been held
  int32_t individualUndoThreshold = 0;       // single undos in a row before the tip comes
  int32_t numPromptsToUser = 0;              // tips in a player's life
  float timeInSecUntilNextUndoClick = 0.2f;  // how long the hold still counts after it ended

  float GetTimeUntilNextTrigger(float currentHoldTime) const { return delayUntilNextTrigger.Evaluate(currentHoldTime); }

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
