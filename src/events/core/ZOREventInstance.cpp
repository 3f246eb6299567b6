#include "events/core/ZOREventInstance.h"

#include <algorithm>

#include "events/core/ZOREventsHubManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "ui/framework/localisation/ZORLocKeys.h"

namespace ZOR {
namespace {

constexpr std::string_view EVENT_DEFINITION_KEY = "EventDefinition";
constexpr std::string_view START_TIME_KEY = "StartTime";
constexpr std::string_view END_TIME_KEY = "EndTime";
constexpr std::string_view EVENT_PROGRESS_KEY = "EventProgress";
constexpr std::string_view HAS_EVENT_BEEN_ATTEMPTED_KEY = "HasEventBeenAttempted";
constexpr std::string_view REWARD_STATUS_PREFIX = "Reward_";
constexpr std::string_view ENDING_SOON_POPUP_KEY = "HasShownEventEndingSoonPopup";
constexpr std::string_view ENDED_POPUP_KEY = "HasShownEventEndedPopup";
constexpr std::string_view DISENGAGEMENT_KEY = "hasUserShownSignOfDisengagement";

}  // namespace

ZOREventInstance::ZOREventInstance(Definition definition)
    : _eventDefinition(definition), _eventDefinitionId(definition->definitionId()) {}

ZOREventInstance::ZOREventInstance(FindDefinition findDefinition) : GetEventDefinitionByID(std::move(findDefinition)) {}

bool ZOREventInstance::IsValid() const {
  return _eventDefinition && startTime != engine::DateTime() && endTime != engine::DateTime();
}

// --- Time ---

engine::TimeSpan ZOREventInstance::GetTimeUntilEventStarts() const {
  return startTime - ZORDateTime::Now();
}
engine::TimeSpan ZOREventInstance::GetTimeRemainingInEvent() const {
  return endTime - ZORDateTime::Now();
}
bool ZOREventInstance::IsEventUpcoming() const {
  return ZORDateTime::Now() < startTime;
}
bool ZOREventInstance::IsEventInProgress() const {
  const engine::DateTime now = ZORDateTime::Now();
  return startTime < now && now < endTime;
}
bool ZOREventInstance::IsEventExpired() const {
  return endTime < ZORDateTime::Now();
}

// --- Progress ---

void ZOREventInstance::SetEventProgress(int32_t progress) {
  eventProgress = std::clamp(progress, 0, GetNumberOfLevelsInEvent());
}

bool ZOREventInstance::IncrementEventProgress() {
  if (IsEventCompleted()) return false;
  SetEventProgress(eventProgress + 1);
  return true;
}

float ZOREventInstance::GetEventProgressPercentage() const {
  const float share = static_cast<float>(GetEventProgress()) / static_cast<float>(GetNumberOfLevelsInEvent());
  return std::clamp(share, 0.0f, 1.0f);
}

void ZOREventInstance::MarkEventAttempted() {
  hasEventBeenAttempted = true;
  const auto hub = Available<ZOREventsHubManager>();
  if (hub && !hub->hasEventEverBeenAttempted()) hub->MarkFirstEventEverHasBeenAttempted();
}

void ZOREventInstance::MergeFlagsFrom(const ZOREventInstance& cloud) {
  if (cloud.hasEventBeenAttempted) MarkEventAttempted();
  hasSeenEventStartedPopup |= cloud.hasSeenEventStartedPopup;
  hasSeenEventEndingSoonPopup |= cloud.hasSeenEventEndingSoonPopup;
  hasSeenEventEndedPopup |= cloud.hasSeenEventEndedPopup;
}

void ZOREventInstance::MergeFrom(const ZOREventInstance& cloud) {
  SetEventProgress(std::max(GetEventProgress(), cloud.GetEventProgress()));
  _rewardsStatus->MergeFrom(*cloud._rewardsStatus);
  MergeFlagsFrom(cloud);
}

void ZOREventInstance::ResetEventProgress() {
  SetEventProgress(0);
  _rewardsStatus->Reset();
  hasEventBeenAttempted = false;
  hasSeenEventStartedPopup = hasSeenEventEndingSoonPopup = hasSeenEventEndedPopup = false;
  hasUserShownSignOfDisengagement = false;
}

LocString ZOREventInstance::GetEventCardButtonText() const {
  const auto hub = Available<ZOREventsHubManager>();
  return hub && hub->IsPlayingEvent(*this) && hasEventBeenAttempted ? LocKey::ZOR::CONTINUE : LocKey::ZOR::PLAY_NOW;
}

// --- Saving ---

void ZOREventInstance::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetWallTime(START_TIME_KEY, startTime);
  writer.SetWallTime(END_TIME_KEY, endTime);
  writer.SetInt(EVENT_PROGRESS_KEY, eventProgress);
  writer.SetInt(EVENT_DEFINITION_KEY, _eventDefinitionId);
  writer.SetBool(HAS_EVENT_BEEN_ATTEMPTED_KEY, hasEventBeenAttempted);
  writer.SaveMyDataWithPrefix(*_rewardsStatus, REWARD_STATUS_PREFIX);
  writer.SetBool(startedPopupKey(), hasSeenEventStartedPopup);
  writer.SetBool(ENDING_SOON_POPUP_KEY, hasSeenEventEndingSoonPopup);
  writer.SetBool(ENDED_POPUP_KEY, hasSeenEventEndedPopup);
  writer.SetBool(DISENGAGEMENT_KEY, hasUserShownSignOfDisengagement);
}

void ZOREventInstance::LoadMyData(ZAVIStorageReader& reader) {
  SetEventTimes(reader.GetDateTime(START_TIME_KEY, {}), reader.GetDateTime(END_TIME_KEY, {}));
  eventProgress = reader.GetInt(EVENT_PROGRESS_KEY, 0);
  _eventDefinitionId = reader.GetInt(EVENT_DEFINITION_KEY, 0);
  if (GetEventDefinitionByID) _eventDefinition = GetEventDefinitionByID(_eventDefinitionId);
  hasEventBeenAttempted = reader.GetBool(HAS_EVENT_BEEN_ATTEMPTED_KEY, false);
  reader.LoadMyDataWithPrefix(*_rewardsStatus, REWARD_STATUS_PREFIX);
  hasSeenEventStartedPopup = reader.GetBool(startedPopupKey(), reader.GetBool(STARTED_POPUP_KEY, false));
  hasSeenEventEndingSoonPopup = reader.GetBool(ENDING_SOON_POPUP_KEY, false);
  hasSeenEventEndedPopup = reader.GetBool(ENDED_POPUP_KEY, false);
  hasUserShownSignOfDisengagement = reader.GetBool(DISENGAGEMENT_KEY, false);
}

}  // namespace ZOR
