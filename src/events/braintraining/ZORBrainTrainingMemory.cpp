#include "events/braintraining/ZORBrainTrainingMemory.h"

#include "events/braintraining/ZORBrainTrainingEventRewardsStatus.h"
#include "events/braintraining/ZORBrainTrainingEventsManager.h"
#include "foundation/ZORAvailable.h"

namespace ZOR {
namespace {

using Side = ZORBrainTrainingEventInstance::Side;

engine::Ref<ZORBrainTrainingEventInstance> Event() {
  const auto manager = Available<ZORBrainTrainingEventsManager>();
  return manager ? manager->activeEvent() : nullptr;
}

}  // namespace

bool ZORBrainTrainingMemory::HasCollectedAllMiniGamePoints() const {
  const auto event = Event();
  return event && event->HasCollectedAllPoints(Side::MiniGame);
}

void ZORBrainTrainingMemory::HandleMiniGameWon(ZOREventParameters argParameters) {
  ZORMiniGameMemory::HandleMiniGameWon(std::move(argParameters));
  const auto event = Event();
  if (!event) return;
  ZORBrainTrainingEventRewardsStatus& status = event->brainTrainingRewards();
  status.miniGamesCompleted(status.miniGamesCompleted() + 1);
}

ZOREventParameters ZORBrainTrainingMemory::GetMiniGameBaseRelatedAnalytics(ZOREventParameters argParameters) const {
  if (!Event()) return argParameters;
  argParameters["deal_entry_point"] = ZORBrainTrainingEventsManager::instance()->lastKnownEntryPoint();
  argParameters["parameter_brain_training_event_is_maxed_out_point"] =
      HasCollectedAllMiniGamePoints() ? "True" : "False";
  return argParameters;
}

std::shared_ptr<engine::Sprite> ZORBrainTrainingMemory::GetMemoryPointBrainImageSprite() const {
  const auto event = Event();
  return event ? event->brainTrainingDefinition().theme().eventIcon : nullptr;
}

}  // namespace ZOR
