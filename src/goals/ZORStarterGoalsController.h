#pragma once

#include <array>
#include <cstdint>
#include <memory>

#include "engine/core/Ref.h"
#include "foundation/ZAVISaveable.h"
#include "goals/ZORGoalLibrary.h"

namespace ZOR {

// Hands out the goals of a new player's first days, one after another for each place of a day, and remembers how far it
// has got.
class ZORStarterGoalsController final : public virtual ZAVISaveable {
 public:
  static constexpr int32_t NUM_SLOTS = 4;  // easy, medium, hard, and the one with the star

  explicit ZORStarterGoalsController(engine::Ref<ZORStarterGoalLibrary> argData) : data(argData) {}

  bool HasMoreGoalsAvailableForSlot(int32_t argSlot) const;
  // A copy to play with; null when there are none left.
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
