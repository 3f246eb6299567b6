#include "events/sagamap/ZORSagaMapEventManagerBase.h"

#include <algorithm>

#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "events/core/ZOREventDealObjective.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/sagamap/ZOREventsHubSagaMapScreenController.h"
#include "events/sagamap/ZOREventsHubSagaMapWorldSpaceController.h"
#include "events/sagamap/ZORSagaMapLook.h"
#include "events/sagamap/ZORSagaMapMusic.h"
#include "foundation/ZORDateTime.h"
#include "services/ads/ZORAdManager.h"

namespace ZOR {

using Instance = ZORSagaMapEventInstance;

ZORSagaMapEventManagerBase::ZORSagaMapEventManagerBase() : music(engine::Make<ZORSagaMapMusic>()) {}

void ZORSagaMapEventManagerBase::Fields(engine::FieldVisitor& fields) {
  ZORObjectiveEventManagerBase::Fields(fields);
  fields("defaultNumberOfNodes", defaultNumberOfNodes);
  fields("defaultBlockerDefinition", defaultBlockerDefinition);
  fields.Needs("sagaMapDefinitions", sagaMapDefinitions);
  fields("endingSoonPopupHoursLeft", endingSoonPopupHoursLeft);
}

// --- The event ---

engine::Ref<Instance> ZORSagaMapEventManagerBase::activeEvent() const {
  return static_cast<Instance*>(ZOREventManagerBase::activeEvent().get());
}

int32_t ZORSagaMapEventManagerBase::highestUnlockedLevel() const {
  const auto event = activeEvent();
  return event ? event->highestUnlockedLevel() : 0;
}

const std::vector<int32_t>& ZORSagaMapEventManagerBase::GetBadgeLevels() const {
  const auto event = activeEvent();
  return event ? event->badgeLevels() : ZORObjectiveEventManagerBase::GetBadgeLevels();
}

ZORSagaMapEventManagerBase::Objective ZORSagaMapEventManagerBase::CreateDealObjective() const {
  return engine::Make<ZOREventDealObjective>();
}

ZORSagaMapEventManagerBase::Objective ZORSagaMapEventManagerBase::WithGoal(const Objective& listed) const {
  if (!listed) return nullptr;
  const Objective replacement = GetReplacement(*listed);
  return replacement ? replacement : listed->Clone(GoalFinder());
}

ZORSagaMapEventManagerBase::Objective ZORSagaMapEventManagerBase::GetReplacementByDealNumber(
    const ZORDealObjectiveBase& objective) const {
  const std::string deal = GetActiveObjectiveTypeName() + "_" + std::to_string(objective.dealNumber());
  std::string replacement = ZORAdManager::GetAdParamString("replaceObjectiveDealJSON" + deal, "");
  if (replacement.empty()) {
    const int32_t number = ZORAdManager::GetAdParamInt("replaceObjectiveDealNumber" + deal, -1);
    if (number < 0) return nullptr;
    replacement = "{\"dealNumber\": " + std::to_string(number) + "}";
  }
  const Objective other = objective.Parse(replacement, GoalFinder());
  return other && other->backingGoal() && !other->Equals(objective) ? other : nullptr;
}

std::shared_ptr<Instance> ZORSagaMapEventManagerBase::WithLevels(std::shared_ptr<Instance> event) const {
  const auto blocker = engine::Make<ZORSagaMapBlockerDefinition>(defaultBlockerDefinition);
  blocker->standsWithoutOffers = OpensBarriersWithoutVideo();
  event->SetLevels(defaultNumberOfNodes, ZORObjectiveEventManagerBase::GetBadgeLevels(), blocker);
  return event;
}

ZORSagaMapEventManagerBase::Event ZORSagaMapEventManagerBase::CreateEventInstance(
    engine::Ref<ZOREventDefinitionSO> definition) const {
  return WithLevels(engine::Make<Instance>(definition));
}

ZORSagaMapEventManagerBase::Event ZORSagaMapEventManagerBase::CreateEventInstance(
    ZOREventInstance::FindDefinition findDefinition) const {
  return WithLevels(engine::Make<Instance>(std::move(findDefinition)));
}

void ZORSagaMapEventManagerBase::OnDealComplete() {
  const auto event = activeEvent();
  if (event) {
    // A barrier that opened while no map was open is still InProgress, though the player has passed it.
    ZORSagaMapBlockerDefinition& passed = event->blockerDefinition();
    if (passed.blockerTimerState() == ZORSagaMapBlockerState::InProgress)
      passed.SetBlockerState(ZORSagaMapBlockerState::NotStarted);
    event->UpdateBlockerLevel();
  }
  ZORObjectiveEventManagerBase::OnDealComplete();
  if (!event || HasMissedObjective()) return;
  ZORSagaMapBlockerDefinition& blocker = event->blockerDefinition();
  if (event->highestUnlockedLevel() != blocker.blockerLevel()) return;
  blocker.SetBlockerState(ZORSagaMapBlockerState::InProgress);
  blocker.SetBlockerUnblockTime(GetNextUnblockTime());
}

engine::DateTime ZORSagaMapEventManagerBase::GetNextUnblockTime() const {
  constexpr double DEFAULT_CONFIG_BLOCKER_DURATION = 12.0;  // in hours
  return GetLatestDateTimeEver().AddHours(DEFAULT_CONFIG_BLOCKER_DURATION);
}

void ZORSagaMapEventManagerBase::DoFirstUpdate() {
  ZORObjectiveEventManagerBase::DoFirstUpdate();
  // Some events have barriers only if videos can open them. When the event was loaded, the game didn't know yet
  // whether there are videos.
  if (const auto event = activeEvent()) event->UpdateBlockerLevel();
  ZORAdManager::RegisterOnAdParamsReadyCB({this, &ZORSagaMapEventManagerBase::HandleAdParamsReady});
}

// Loads a video in advance if the player stands before a barrier, or will after the next win. The video can open the
// barrier.
void ZORSagaMapEventManagerBase::HandleAdParamsReady() {
  const auto event = activeEvent();
  const auto ads = ZORAdManager::instance();
  if (!event || !ads->AreRewardedVideoAdsEnabled()) return;
  const ZORSagaMapBlockerDefinition& blocker = event->blockerDefinition();
  const int32_t level = event->highestUnlockedLevel();
  if (blocker.IsLevelBlocked(level) || blocker.IsLevelBlocked(level + 1)) ads->ActivateRewardedAds();
}

void ZORSagaMapEventManagerBase::DoUpdate(ZORTimeVals argTimeVals) {
  ZORObjectiveEventManagerBase::DoUpdate(argTimeVals);
  const auto event = activeEvent();
  if (!_map || !event) return;
  // The map stands still while another screen covers it. Otherwise a barrier could open before the player is back.
  const bool isCovered = _mapScreen && !_mapScreen->object()->isActiveInTree();
  if (!isCovered || _map->isUnlockNextLevelTransitionInProgress()) _map->DoUpdate(argTimeVals);
  UpdateMusic();
  const auto seconds = static_cast<int32_t>(event->GetTimeRemainingInEvent().totalSeconds());
  if (!_mapScreen || _mapScreen->timeLeftSeconds() == seconds) return;
  _mapScreen->UpdateTimeLeftLabel(seconds, GetTimeLeftText(*event));
  ShowPlayButton();  // a barrier may have opened while it was out of view
}

std::string ZORSagaMapEventManagerBase::GetTimeLeftText(const ZOREventInstance& event) const {
  return ZOREventsHubManager::GetTimeLeftString(event, ZOREventsHubManager::TimeLeft::WithLabel);
}

// If the player waits at the same barrier on both devices, the barrier opens at the earlier of the two times.
void ZORSagaMapEventManagerBase::MergeActiveEvent(const ZOREventInstance& cloud) {
  const auto event = activeEvent();
  const auto& other = static_cast<const Instance&>(cloud);
  const int32_t before = event->GetEventProgress();
  ZORObjectiveEventManagerBase::MergeActiveEvent(cloud);
  ZORSagaMapBlockerDefinition& blocker = event->blockerDefinition();
  const bool isAhead = event->GetEventProgress() > before;
  const bool isSame = other.GetEventProgress() == before;
  if (isAhead || (isSame && ZORSagaMapBlockerDefinition::ShouldUseCloudBlocker(blocker, other.blockerDefinition()))) {
    blocker.CopyFromCloudBlocker(other.blockerDefinition());
  }
  event->UpdateBlockerLevel();
  if (!_map) return;
  if (isAhead) {
    const int32_t level = event->highestUnlockedLevel();
    _mapConfig->totalNumLevels = std::max(_mapConfig->totalNumLevels, event->GetNumberOfLevelsInEvent());
    _mapConfig->badgeLevels = event->badgeLevels();
    _mapConfig->UpdateSpecialNodeLocations();
    _map->UpdateSagaMapCurrentLevel(level);
    _map->UpdateSagaMapWithCurrentConfig();
    OnMapOpened(level);
    _map->SetSagaMapToLevel(level);
    _map->SetSagaMapLevelMarkerToLevel(std::min(level, event->GetNumberOfLevelsInEvent()), false);
  }
  _map->RefreshLevelBlocker();
}

}  // namespace ZOR
