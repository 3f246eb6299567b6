#include "events/weekly/ZORCommunityEventManager.h"

#include "app/ZORGameManagerBase.h"
#include "engine/scene/Fields.h"
#include "events/core/ZORTimedEventLibraryManager.h"
#include "events/weekly/ZORCommunityEventData.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {
namespace {

using PopupType = ZORCommunityEventPopupType;
using Status = ZORTimedEventStatus;

constexpr double HOURS_OF_LAST_CALL = 24.0;

}  // namespace

ENGINE_COMPONENT(ZORCommunityEventManager)

void ZORCommunityEventManager::Fields(engine::FieldVisitor& fields) {
  ZORTimedEventManagerBase::Fields(fields);
  fields("communityEventServerConfig", communityEventServerConfig);
  fields("communityEventLibrary", communityEventLibrary);
  fields("prefabDefs", prefabDefs);
  fields("audioHooks", audioHooks);
}

// --- The active event ---

std::shared_ptr<ZORTimedEventData> ZORCommunityEventManager::GetActiveEvent() const {
  return _activeEvent;
}

void ZORCommunityEventManager::ActivateEvent(const Data& event) {
  _activeEvent = event;
  _activeEvent->isActiveEvent = true;
  serverManager->SetActiveEvent(event.get());
}

bool ZORCommunityEventManager::AttemptToActivateEvent() {
  for (const Data& event : _eventList) {
    if (_activeEvent) break;
    if (event->ShouldIgnoreEvent() || !event->IsEligible()) continue;
    event->UpdateTimedEventStatus();
    const Status status = event->currentEventStatus();
    if (status == Status::BeforePlayable || status == Status::Playable) ActivateEvent(event);
  }
  return _activeEvent != nullptr;
}

// An event that the server has postponed is deactivated, but keeps what the player has won in it.
bool ZORCommunityEventManager::AttemptToDeactivateEvent() {
  if (!_activeEvent) return false;
  _activeEvent->UpdateTimedEventStatus();
  const Status status = _activeEvent->currentEventStatus();
  const bool isOver = (status == Status::Elapsed && _activeEvent->hasShownEventEndPopup) ||
                      (status >= Status::AfterPlayable && !_activeEvent->hasParticipatedInEvent);
  if (!isOver && status != Status::NotStarted) return false;
  if (isOver) {
    _activeEvent->hasCompletedEvent = true;
    ForgetAnnouncement(*_activeEvent);
  }
  _activeEvent->isActiveEvent = false;
  _activeEvent = nullptr;
  serverManager->SetActiveEvent(nullptr);
  return true;
}

void ZORCommunityEventManager::ForgetAnnouncement(ZORCommunityEventData& event) {
  event.eventDefinition().ClearAdParamsCache();
  communityEventLibrary.SetEventDefinition(event.eventDefinition());
}

bool ZORCommunityEventManager::IsCurrentlyParticipatingInPlayableEvent() const {
  return _activeEvent && _activeEvent->hasParticipatedInEvent && _activeEvent->currentEventStatus() == Status::Playable;
}

// Wins count even before the player has chosen a theme. The status is updated first, since midnight may have passed
// during the deal.
void ZORCommunityEventManager::WinXGames(int32_t wins) {
  if (!_activeEvent) return;
  _activeEvent->UpdateTimedEventStatus();
  if (_activeEvent->currentEventStatus() != Status::Playable) return;
  _activeEvent->playerWins += wins;
  serverManager->PostStatsToCommunity(wins);
}

void ZORCommunityEventManager::PopulatePlayerData(ZORTypedEventParameters& argParameters) const {
  if (_activeEvent && _activeEvent->hasParticipatedInEvent) {
    argParameters["CommunityEventChoice"] = _activeEvent->variantSelected;
  }
}

// --- Popups and messages ---

PopupType ZORCommunityEventManager::GetNextPopupInQueue() const {
  if (!_activeEvent) return PopupType::None;
  const ZORCommunityEventData& event = *_activeEvent;
  const Status status = event.currentEventStatus();
  const bool isToCome = status == Status::BeforePlayable, isPlayable = status == Status::Playable;
  if (event.variantSelected.empty() && (isToCome || isPlayable)) return PopupType::Choice;
  if (isToCome && !event.hasShownEventStartingSoonPopup) return PopupType::StartingSoon;
  if (isPlayable && !event.hasShownEventStartPopup) return PopupType::TimeToPlay;
  if (event.ShouldShowEndPopup()) return PopupType::End;
  return event.GetTierForNextUnlockPopup() >= 0 ? PopupType::RewardUnlocked : PopupType::None;
}

bool ZORCommunityEventManager::AttemptToShowNextPopupInQueue() {
  const PopupType type = GetNextPopupInQueue();
  if (type == PopupType::None || !ShowPopup(type)) return false;
  if (type == PopupType::StartingSoon) _activeEvent->hasShownEventStartingSoonPopup = true;
  if (type == PopupType::TimeToPlay) _activeEvent->hasShownEventStartPopup = true;
  return true;
}

void ZORCommunityEventManager::OnVariantChosen(const std::string& variantId) {
  if (!_activeEvent) return;
  _activeEvent->hasParticipatedInEvent = true;
  _activeEvent->variantSelected = variantId;
  for (int32_t tier = 0; tier < _activeEvent->GetNumberOfTiersCompleted(); tier++) {
    _activeEvent->hasShownUnlockedPopupForTier[static_cast<size_t>(tier)] = true;
    _activeEvent->hasShownPlayfieldMessage_TierUnlocked[static_cast<size_t>(tier)] = true;
  }
  ZORGameManagerBase::instance()->SavePreferences({.force = true});
}

void ZORCommunityEventManager::MarkDidSeeEventEndPopup() {
  if (!_activeEvent) return;
  _activeEvent->hasShownEventEndPopup = true;
  _activeEvent->ForceAllRewardsUnlocked();
  auto& told = _activeEvent->hasShownUnlockedPopupForTier;
  told.assign(told.size(), true);  // no more popups for single tiers, since the popup at the end names all rewards
  if (_activeEvent->currentEventStatus() <= Status::Playable) {
    _activeEvent->SetTimedEventStatus(Status::AfterPlayable);
  }
  if (const auto library = Available<ZORTimedEventLibraryManager>()) library->UpdateActiveEventStatusIfNeeded();
}

void ZORCommunityEventManager::ShowHub() {
  if (_activeEvent) ShowPopup(_activeEvent->hasShownEventEndPopup ? PopupType::End : PopupType::Hub);
}

bool ZORCommunityEventManager::ShowNextUnlockedPopupIfNeeded() {
  return _activeEvent && _activeEvent->GetTierForNextUnlockPopup() >= 0 && ShowPopup(PopupType::RewardUnlocked);
}

bool ZORCommunityEventManager::ShouldShowToolbar() const {
  if (!_activeEvent) return false;
  _activeEvent->UpdateTimedEventStatus();
  return _activeEvent->currentEventStatus() > Status::NotStarted;
}

bool ZORCommunityEventManager::HandleToolbarButtonClicked() {
  Log("CommunityEventButtonPress");
  if (!_activeEvent) return false;
  if (AttemptToShowNextPopupInQueue()) return true;
  if (_activeEvent->currentEventStatus() == Status::BeforePlayable) {
    ShowPopup(PopupType::StartingSoon);
  } else {
    ShowHub();
  }
  return true;
}

std::string ZORCommunityEventManager::GetToolbarMessageText() {
  using enum LocKey::ZOR;
  if (!_activeEvent) return {};
  ZORCommunityEventData& event = *_activeEvent;
  if (!std::exchange(event.hasShownPlayfieldMessage_Intro, true)) {
    return ZORLocalization::Get(COMMUNITY_EVENTS_BUTTON_MESSAGE_FIRST);
  }
  const int32_t reached = event.GetNumberOfTiersCompleted(), tiers = event.GetMaximumNumberOfTiers();
  bool isLastNew = false;
  for (int32_t tier = 0; tier < reached; tier++) {
    auto shown = event.hasShownPlayfieldMessage_TierUnlocked[static_cast<size_t>(tier)];
    isLastNew = !shown;
    shown = true;
  }
  if (isLastNew && reached < tiers) {
    return ZORLocalization::Get(reached == tiers - 1 ? COMMUNITY_EVENTS_BUTTON_MESSAGE_UNLOCK_SINGULAR
                                                     : COMMUNITY_EVENTS_BUTTON_MESSAGE_UNLOCK_PLURAL,
                                event.GetSelectedVariantName());
  }
  const double hours = (event.eventDefinition().endDate - ZORDateTime::Now()).totalHours();
  const bool isEnding = hours > 0.0 && hours < HOURS_OF_LAST_CALL;
  if (event.hasShownPlayfieldMessage_Expiring || (reached < tiers && !isEnding)) return {};
  event.hasShownPlayfieldMessage_Expiring = true;
  return reached < tiers ? ZORLocalization::Get(COMMUNITY_EVENTS_BUTTON_MESSAGE_EXPIRES_SOON) : "";
}

// --- Starting, updating and saving ---

void ZORCommunityEventManager::HandleAdParamsReady() {
  if (!serverManager) return;
  for (const Data& event : _eventList) {
    event->HandleAdParamsReady();
    communityEventLibrary.SetEventDefinition(event->eventDefinition());
  }
  for (const auto& definition : communityEventLibrary.HandleAdParamsAndReturnNewEvents()) {
    _eventList.push_back(engine::Make<ZORCommunityEventData>(definition));
    _eventList.back()->UpdateTimedEventStatus();
  }
}

void ZORCommunityEventManager::DoUpdate(ZORTimeVals) {
  if (serverManager) serverManager->DoUpdateCycleServerRequest();
}

void ZORCommunityEventManager::SaveMyData(ZAVIStorageWriter& writer) {
  const bool hasJoined = _activeEvent && _activeEvent->hasParticipatedInEvent;
  communityEventLibrary.SaveMyData(writer, hasJoined ? _activeEvent->eventDefinition().eventId : "");
  for (const Data& event : _eventList) {
    writer.SaveMyDataWithPrefix(*event, event->eventDefinition().GetSaveLoadPrefix());
  }
}

void ZORCommunityEventManager::LoadMyData(ZAVIStorageReader& reader) {
  _eventList.clear();
  _activeEvent = nullptr;
  serverManager = nullptr;
  if (!communityEventServerConfig.HasServer()) return;
  serverManager = engine::Make<ZORCommunityEventServerManager>(communityEventServerConfig);
  communityEventLibrary.LoadMyData(reader);
  for (const auto& [id, definition] : communityEventLibrary.eventDefinitions()) {
    const Data event = engine::Make<ZORCommunityEventData>(definition);
    reader.LoadMyDataWithPrefix(*event, definition.GetSaveLoadPrefix());
    _eventList.push_back(event);
    if (event->isActiveEvent && !_activeEvent) ActivateEvent(event);
  }
  for (const Data& event : _eventList) {
    if (event->ShouldIgnoreEvent()) ForgetAnnouncement(*event);
  }
}

}  // namespace ZOR
