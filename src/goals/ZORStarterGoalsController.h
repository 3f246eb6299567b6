#pragma once

#include <array>
#include <cstdint>
#include <memory>

#include "engine/core/Ref.h"
#include "foundation/ZAVISaveable.h"
#include "goals/ZORGoalLibrary.h"

namespace ZOR {

// Gives new players the goals of their first days. There is a list of goals for each slot, such as "easy", and the
// controller remembers how many of them the player has had.
class ZORStarterGoalsController final : public virtual ZAVISaveable {
 public:
  static constexpr int32_t NUM_SLOTS = 4;  // easy, medium, hard and premium

  explicit ZORStarterGoalsController(engine::Ref<ZORStarterGoalLibrary> argData) : data(argData) {}

  bool HasMoreGoalsAvailableForSlot(int32_t argSlot) const;
  // Returns a copy of the slot's next goal, or null when none is left.
  std::shared_ptr<ZORGoal> GetNextGoal(int32_t argSlot);
  void ResetNextGoalIndexes() { nextGoals = {}; }

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  const ZORStarterGoalLibrary::Goals& GoalsOf(int32_t slot) const;

  engine::Ref<ZORStarterGoalLibrary> data;
  std::array<int32_t, NUM_SLOTS> nextGoals{};
};

}  // namespace ZOR
