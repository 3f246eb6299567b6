#include "events/royalgarden/ZORRoyalGardenEventsManager.h"

#include "events/royalgarden/ZORRoyalGardenDefinition.h"
#include "events/royalgarden/ZORRoyalGardenEventDefinition.h"
#include "events/royalgarden/ZORRoyalGardenMiniGame.h"
#include "events/royalgarden/ZORRoyalGardenScreenAnimationParameters.h"

namespace ZOR {
namespace {

using Manager = ZORRoyalGardenEventsManager;
using Instance = ZORRoyalGardenEventInstance;

struct Flag {
  const char* key;
  bool Manager::*field;
  bool isSetAtFirst = false;
};
constexpr Flag FLAGS[] = {{"SeenRoyalGardenNewFeaturePopup", &Manager::shouldShowRoyalGardenNewFeaturePopup, true},
                          {"ShouldShowRoyalGardenEventFTUE", &Manager::hasViewedRoyalGardenScreen},
                          {"hasRoyalGardenPointerDismissed", &Manager::hasRoyalGardenPointerDismissed},
                          {"RoyalGardenHasSeenFTUE", &Manager::hasSeenRoyalGardenFTUE},
                          // The jigsaw has one of that name, too.
                          {"RoyalGardensEventshasSeenEarnedPieceAnimation", &Manager::hasSeenEarnedCansAnimation}};

}  // namespace

ENGINE_COMPONENT(ZORRoyalGardenEventsManager)

void Manager::Fields(engine::FieldVisitor& fields) {
  ZOREventManagerBase::Fields(fields);
  fields.Needs("royalGardenDefinition", _royalGardenDefinition);
  fields.Needs("screenAnimationParams", _screenAnimationParams);
  fields("startingWateringCans", _startingWateringCans);
  fields("defaultWateringCansAwardedPerDeal", defaultWateringCansAwardedPerDeal);
}

const ZORRoyalGardenDefinition& Manager::royalGardenDefinition() const {
  return *_royalGardenDefinition;
}
const ZORRoyalGardenScreenAnimationParameters& Manager::screenAnimationParams() const {
  return *_screenAnimationParams;
}

void Manager::OnWake() {
  ZORSingletonManagerBehaviour::OnWake();
  royalGardenGame = engine::Make<ZORRoyalGardenMiniGame>();
}

// --- From one event to the next ---

std::shared_ptr<ZOREventRewardsStatus> Manager::CreateRewardsStatus() const {
  return engine::Make<ZOREventRewardsStatus>("GardenStatus");
}

void Manager::HandleEventStarted(const Event& event) {
  static_cast<Instance&>(*event).HandleEventStarted(_startingWateringCans);
  ZORSupplyEventManagerBase::HandleEventStarted(event);
}

// --- The manager's life ---

void Manager::SaveMyData(ZAVIStorageWriter& writer) {
  ZOREventManagerBase::SaveMyData(writer);
  for (const Flag& flag : FLAGS) writer.SetBool(flag.key, this->*flag.field);
}

void Manager::LoadMyData(ZAVIStorageReader& reader) {
  ZOREventManagerBase::LoadMyData(reader);
  for (const Flag& flag : FLAGS) this->*flag.field = reader.GetBool(flag.key, flag.isSetAtFirst);
}

void Manager::MergeFlags(ZAVIStorageReader& newData) {
  for (const Flag& flag : FLAGS) {
    if (newData.GetBool(flag.key, flag.isSetAtFirst) != flag.isSetAtFirst) this->*flag.field = !flag.isSetAtFirst;
  }
}

void Manager::ResetPlayerAccountData() {
  for (const Flag& flag : FLAGS) this->*flag.field = flag.isSetAtFirst;
  ZORSupplyEventManagerBase::ResetPlayerAccountData();
}

}  // namespace ZOR
