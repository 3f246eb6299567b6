#include "events/braintraining/ZORBrainTrainingEventsManager.h"

#include "care/ZORNotificationManager.h"
#include "events/braintraining/ZORBrainTrainingAnimationConfig.h"
#include "events/braintraining/ZORBrainTrainingEventPageController.h"
#include "events/braintraining/ZORBrainTrainingEventRewardsStatus.h"
#include "events/braintraining/ZORBrainTrainingEventsMusicProviderSO.h"
#include "events/braintraining/ZORBrainTrainingMemory.h"
#include "events/braintraining/ZORBrainTrainingPointsController.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/minigames/ZORMiniGameMemoryData.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

using Instance = ZORBrainTrainingEventInstance;

constexpr const char* NUM_DEALS_UNTIL_NEXT_TOAST = "BrainTrainingNumDealsUntilNextToast";
constexpr const char* HAS_VIEWED_FTUE_OVERLAY_KEY = "BrainTrainingHasViewedFTUEOverlay";
// The prefix keeps the saved values of the memory game apart from those of other small games.
constexpr const char* MEMORY_PREFIX = "BrainTrainingMemory_";

}  // namespace

ENGINE_COMPONENT(ZORBrainTrainingEventsManager)

void ZORBrainTrainingEventsManager::Fields(engine::FieldVisitor& fields) {
  ZOREventManagerBase::Fields(fields);
  fields.Needs("animationConfig", _animationConfig);
  fields.Needs("pointsController", _pointsController);
  fields.Needs("memoryData", memoryData);
  fields("musicProvider", musicProvider);
  fields("cardPointEarnedPerAward", cardPointEarnedPerAward);
  fields("numDealsBetweenPlayMiniGameToast", numDealsBetweenPlayMiniGameToast);
}

const ZORBrainTrainingAnimationConfig& ZORBrainTrainingEventsManager::animationConfig() const {
  return *_animationConfig;
}

void ZORBrainTrainingEventsManager::OnWake() {
  ZORSingletonManagerBehaviour::OnWake();
  memory = engine::Make<ZORBrainTrainingMemory>(memoryData);
  memory->onMatchMadeCallback = {this, &ZORBrainTrainingEventsManager::OnCardsMatched};
  memory->closeButtonCallback = {this, &ZORBrainTrainingEventsManager::LeaveMiniGame};
  memory->onDismissedCallback = {this, &ZORBrainTrainingEventsManager::OnMiniGameDismissed};
  RegisterForReminderLinks();
}

// --- From one event to the next ---

std::shared_ptr<ZOREventRewardsStatus> ZORBrainTrainingEventsManager::CreateRewardsStatus() const {
  return engine::Make<ZORBrainTrainingEventRewardsStatus>();
}

void ZORBrainTrainingEventsManager::HandleEventStarted(const Event& event) {
  ResetPlayfieldButtonToastTimer();
  if (!memory->IsActive()) memory->ClearGameInProgress();  // players can't go on with a memory game of the last event
  auto& started = static_cast<Instance&>(*event);
  started.SetBrainTrainingTiers(started.brainTrainingDefinition().theme().brainTrainingTiers);
  ZOREventManagerBase::HandleEventStarted(event);
}

bool ZORBrainTrainingEventsManager::CloseExpiredEvent(const Event& event) {
  // Closes the results, since they have a button that leads to the page of the expired event.
  const bool hadResults = DoesDealBringPoints() && HandleExpiredEventResultScreen();
  if (!hadResults && !IsEventViewDisplayed()) return false;
  ZAVUIManager::instance()->DismissAllViewsImmediately();
  return true;
}

// --- The manager's life ---

void ZORBrainTrainingEventsManager::DoFirstUpdate() {
  ZOREventManagerBase::DoFirstUpdate();
  if (const auto notifications = ZORNotificationManager::instance()) notifications->RegisterNotificationProvider(this);
  ZAVUIManager::instance()->onScreenSizeChanged += {this, [this](const ZORLayout&) { HandleScreenSizeChanged(); }};
}

void ZORBrainTrainingEventsManager::DoUpdate(ZORTimeVals argTimeVals) {
  ZOREventManagerBase::DoUpdate(argTimeVals);
  const auto event = activeEvent();
  if (eventPageController && event) eventPageController->UpdateTimeLeftLabel(*event);
  UpdateMusic();
}

void ZORBrainTrainingEventsManager::HandleScreenSizeChanged() {
  _pointsController->CancelAllAnimations();
}

void ZORBrainTrainingEventsManager::SaveMyData(ZAVIStorageWriter& writer) {
  ZOREventManagerBase::SaveMyData(writer);
  writer.SetInt(NUM_DEALS_UNTIL_NEXT_TOAST, numDealsUntilNextToastShown);
  writer.SetBool(HAS_VIEWED_FTUE_OVERLAY_KEY, hasViewedFTUEOverlay);
  writer.SaveMyDataWithPrefix(*memory, MEMORY_PREFIX);
}

void ZORBrainTrainingEventsManager::LoadMyData(ZAVIStorageReader& reader) {
  ZOREventManagerBase::LoadMyData(reader);
  numDealsUntilNextToastShown = std::max(reader.GetInt(NUM_DEALS_UNTIL_NEXT_TOAST, 0), 0);
  hasViewedFTUEOverlay = reader.GetBool(HAS_VIEWED_FTUE_OVERLAY_KEY, false);
  if (!memory->IsActive()) reader.LoadMyDataWithPrefix(*memory, MEMORY_PREFIX);
}

void ZORBrainTrainingEventsManager::ResetPlayerAccountData() {
  ZOREventManagerBase::ResetPlayerAccountData();
  hasViewedFTUEOverlay = false;
  if (!memory->IsActive()) memory->ClearGameInProgress();
}

}  // namespace ZOR
