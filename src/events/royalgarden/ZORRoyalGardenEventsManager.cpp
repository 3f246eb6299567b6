#include "events/royalgarden/ZORRoyalGardenEventsManager.h"

#include "events/royalgarden/ZORRoyalGardenDefinition.h"
#include "events/royalgarden/ZORRoyalGardenEventDefinition.h"
#include "events/royalgarden/ZORRoyalGardenMiniGame.h"
#include "events/royalgarden/ZORRoyalGardenScreenAnimationParameters.h"

namespace ZOR {
namespace {

using Instance = ZORRoyalGardenEventInstance;

struct Flag {
  const char* key;
  bool ZORRoyalGardenEventsManager::*field;
  bool isSetAtFirst = false;
};
constexpr Flag FLAGS[] = {
    {"SeenRoyalGardenNewFeaturePopup", &ZORRoyalGardenEventsManager::shouldShowRoyalGardenNewFeaturePopup, true},
    {"ShouldShowRoyalGardenEventFTUE", &ZORRoyalGardenEventsManager::hasViewedRoyalGardenScreen},
    {"hasRoyalGardenPointerDismissed", &ZORRoyalGardenEventsManager::hasRoyalGardenPointerDismissed},
    {"RoyalGardenHasSeenFTUE", &ZORRoyalGardenEventsManager::hasSeenRoyalGardenFTUE},
    // The jigsaw has a key of that name without the prefix.
    {"RoyalGardensEventshasSeenEarnedPieceAnimation", &ZORRoyalGardenEventsManager::hasSeenEarnedCansAnimation}};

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
  for (const Flag& flag : FLAGS) writer.SetBool(flag.key, this->*flag.field);
  royalGardenGame->SaveMyData(writer);
}

void ZORRoyalGardenEventsManager::LoadMyData(ZAVIStorageReader& reader) {
  ZORSupplyEventManagerBase::LoadMyData(reader);
  for (const Flag& flag : FLAGS) this->*flag.field = reader.GetBool(flag.key, flag.isSetAtFirst);
  if (!royalGardenGame->IsActive()) royalGardenGame->LoadMyData(reader);
}

void ZORRoyalGardenEventsManager::MergeFlags(ZAVIStorageReader& newData) {
  for (const Flag& flag : FLAGS) {
    if (newData.GetBool(flag.key, flag.isSetAtFirst) != flag.isSetAtFirst) this->*flag.field = !flag.isSetAtFirst;
  }
}

void ZORRoyalGardenEventsManager::ResetPlayerAccountData() {
  for (const Flag& flag : FLAGS) this->*flag.field = flag.isSetAtFirst;
  ZORSupplyEventManagerBase::ResetPlayerAccountData();
}

}  // namespace ZOR
