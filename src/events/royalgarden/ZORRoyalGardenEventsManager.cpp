#include "events/royalgarden/ZORRoyalGardenEventsManager.h"

#include "app/ZORGameManagerBase.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/royalgarden/ZORRoyalGardenDefinition.h"
#include "events/royalgarden/ZORRoyalGardenEventDefinition.h"
#include "events/royalgarden/ZORRoyalGardenMiniGame.h"
#include "events/royalgarden/ZORRoyalGardenScreenAnimationParameters.h"
#include "foundation/ZORAvailable.h"
#include "gamelogic/ZORGameLogic.h"
#include "ui/manager/ZAVUIManager.h"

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

engine::Ref<Instance> Manager::activeEvent() const {
  return static_cast<Instance*>(ZOREventManagerBase::activeEvent().get());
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

ZOREventManagerBase::Event Manager::CreateEventInstance(engine::Ref<ZOREventDefinitionSO> definition) const {
  return engine::Make<Instance>(definition);
}
ZOREventManagerBase::Event Manager::CreateEventInstance(ZOREventInstance::FindDefinition findDefinition) const {
  return engine::Make<Instance>(std::move(findDefinition));
}
std::shared_ptr<ZOREventRewardsStatus> Manager::CreateRewardsStatus() const {
  return engine::Make<ZOREventRewardsStatus>("GardenStatus");
}

void Manager::HandleEventStarted(const Event& event) {
  ClearWateringCansPendingNotification();
  static_cast<Instance&>(*event).HandleEventStarted(_startingWateringCans);
  ZOREventManagerBase::HandleEventStarted(event);
}

// During the steps that follow a win the player stays with them: they lead on by themselves.
void Manager::HandleEventExpired(const Event& event) {
  ClearWateringCansPendingNotification();
  const auto logic = ZORGameManagerBase::instance()->gameLogicBase();
  if (logic && !logic->IsDoingWinningSequence() && IsEventViewDisplayed()) {
    DismissRoyalGardenScreen(WayOut::EventsHub);
    if (!logic->IsGameInProgress()) ZAVUIManager::instance()->SetUIForAfterGame();
  }
  ZOREventManagerBase::HandleEventExpired(event);
}

// --- The manager's life ---

void Manager::DoFirstUpdate() {
  ClearWateringCansPendingNotification();
  ZOREventManagerBase::DoFirstUpdate();
}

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
  ClearWateringCansPendingNotification();
  ZOREventManagerBase::ResetPlayerAccountData();
  if (const auto hub = Available<ZOREventsHubManager>()) hub->RefreshPlayfieldButtonBadge();
}

}  // namespace ZOR
