#pragma once

#include <memory>

namespace ZOR {

class ZORGoal;

// Three goals that belong together.
// This game doesn't use the class.
struct ZORGoalSet {
  std::shared_ptr<ZORGoal> slot1;
  std::shared_ptr<ZORGoal> slot2;
  std::shared_ptr<ZORGoal> slot3;

  void TransitionToNewSet(const ZORGoalSet& argNewSet) { *this = argNewSet; }
  void ResetToEmpty() { *this = {}; }
  bool HasValues() const { return slot1 && slot2 && slot3; }
};

}  // namespace ZOR
