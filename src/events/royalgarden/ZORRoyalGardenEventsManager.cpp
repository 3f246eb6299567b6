#include "events/royalgarden/ZORRoyalGardenEventsManager.h"

#include "events/royalgarden/ZORRoyalGardenDefinition.h"
#include "events/royalgarden/ZORRoyalGardenEventDefinition.h"
#include "events/royalgarden/ZORRoyalGardenMiniGame.h"
#include "events/royalgarden/ZORRoyalGardenScreenAnimationParameters.h"

namespace ZOR {
namespace {

using Instance = ZORRoyalGardenEventInstance;

}  // namespace

ENGINE_COMPONENT(ZORRoyalGardenEventsManager)

void ZORRoyalGardenEventsManager::Fields(engine::FieldVisitor& fields) {
  ZOREventManagerBase::Fields(fields);
  fields.Needs("royalGardenDefinition", _royalGardenDefinition);
  fields.Needs("screenAnimationParams", _screenAnimationParams);
  fields("startingWateringCans", _startingWateringCans);
  fields("defaultWateringCansAwardedPerDeal", defaultWateringCansAwardedPerDeal);
}

const ZORRoyalGardenDefinition& ZORRoyalGardenEventsManager::royalGardenDefinition() const {
  return *_royalGardenDefinition;
}
const ZORRoyalGardenScreenAnimationParameters& ZORRoyalGardenEventsManager::screenAnimationParams() const {
  return *_screenAnimationParams;
}

void ZORRoyalGardenEventsManager::OnWake() {
  ZORSingletonManagerBehaviour::OnWake();
  royalGardenGame = engine::Make<ZORRoyalGardenMiniGame>();
}

// --- From one event to the next ---

std::shared_ptr<ZOREventRewardsStatus> ZORRoyalGardenEventsManager::CreateRewardsStatus() const {
  return engine::Make<ZOREventRewardsStatus>("GardenStatus");
}

void ZORRoyalGardenEventsManager::HandleEventStarted(const Event& event) {
  static_cast<Instance&>(*event).HandleEventStarted(_startingWateringCans, defaultWateringCansAwardedPerDeal);
  ZORSupplyEventManagerBase::HandleEventStarted(event);
}

// --- The manager's life ---

void ZORRoyalGardenEventsManager::SaveMyData(ZAVIStorageWriter& writer) {
  ZORSupplyEventManagerBase::SaveMyData(writer);
  royalGardenGame->SaveMyData(writer);
}

void ZORRoyalGardenEventsManager::LoadMyData(ZAVIStorageReader& reader) {
  ZORSupplyEventManagerBase::LoadMyData(reader);
  if (!royalGardenGame->IsActive()) royalGardenGame->LoadMyData(reader);
}

std::vector<ZORRoyalGardenEventsManager::Switch> ZORRoyalGardenEventsManager::savedSwitches() {
  return {{.key = "ShouldShowRoyalGardenEventFTUE", .isOn = hasViewedRoyalGardenScreen},
          {.key = "hasRoyalGardenPointerDismissed", .isOn = hasRoyalGardenPointerDismissed},
          {.key = "RoyalGardenHasSeenFTUE", .isOn = hasSeenRoyalGardenFTUE},
          // Without the prefix, this key would be the same as a key of the jigsaw event.
          {.key = "RoyalGardensEventshasSeenEarnedPieceAnimation", .isOn = hasSeenEarnedCansAnimation},
          {.key = "SeenRoyalGardenNewFeaturePopup", .isOn = shouldShowRoyalGardenNewFeaturePopup, .isOnAtFirst = true}};
}

}  // namespace ZOR
