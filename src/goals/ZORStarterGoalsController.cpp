#include "goals/ZORStarterGoalsController.h"

#include <algorithm>

#include "foundation/ZORLogger.h"

namespace ZOR {

namespace {

constexpr const char* NAMES[] = {"Easy", "Medium", "Hard", "Premium"};
constexpr const char* SAVE_KEYS[] = {"NextEasyGoalIndex", "NextMediumGoalIndex", "NextHardGoalIndex",
                                     "NextPremiumGoalIndex"};

}  // namespace

const ZORStarterGoalLibrary::Goals& ZORStarterGoalsController::GoalsOf(int32_t slot) const {
  const ZORStarterGoalLibrary& library = *data;
  const ZORStarterGoalLibrary::Goals* lists[] = {&library.easyGoals, &library.mediumGoals, &library.hardGoals,
                                                 &library.premiumGoals};
  return *lists[slot];
}

bool ZORStarterGoalsController::HasMoreGoalsAvailableForSlot(int32_t argSlot) const {
  return argSlot >= 0 && argSlot < NUM_SLOTS &&
         nextGoals[static_cast<size_t>(argSlot)] < static_cast<int32_t>(GoalsOf(argSlot).size());
}

std::shared_ptr<ZORGoal> ZORStarterGoalsController::GetNextGoal(int32_t argSlot) {
  if (!HasMoreGoalsAvailableForSlot(argSlot)) return nullptr;
  const int32_t index = nextGoals[static_cast<size_t>(argSlot)]++;
  const engine::Ref<ZORGoal> goal = GoalsOf(argSlot)[static_cast<size_t>(index)];
  if (goal) return ZORGoalLibrary::CreateRuntimeGoalFromTemplate(*goal);
  ZORLogger::LogErrorFormat(
      "Starter Goal is missing for {0} Goals at Element {1} - please make sure the starter goal list is configured "
      "correctly and is not missing any references.",
      NAMES[argSlot], index);
  return nullptr;
}

void ZORStarterGoalsController::SaveMyData(ZAVIStorageWriter& writer) {
  for (size_t slot = 0; slot < nextGoals.size(); ++slot) writer.SetInt(SAVE_KEYS[slot], nextGoals[slot]);
}

void ZORStarterGoalsController::LoadMyData(ZAVIStorageReader& reader) {
  for (size_t slot = 0; slot < nextGoals.size(); ++slot) {
    nextGoals[slot] = std::max(0, reader.GetInt(SAVE_KEYS[slot], 0));
  }
}

}  // namespace ZOR
