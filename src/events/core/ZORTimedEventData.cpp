#include "events/core/ZORTimedEventData.h"

#include <algorithm>

#include "engine/scene/Fields.h"
#include "foundation/ZORDateTime.h"

namespace ZOR {
namespace {

using Status = ZORTimedEventStatus;

constexpr std::string_view EVENT_HAS_PLAYER_PARTICIPATED = "HasPlayerParticipated";
constexpr std::string_view EVENT_IS_ACTIVE = "IsActive";

}  // namespace

void ZORTimedEventDefinition::Fields(engine::FieldVisitor& fields) {
  fields("eventId", eventId);
  fields("eventBeforePlayableDayCount", eventBeforePlayableDayCount);
  fields("eventAfterPlayableDayCount", eventAfterPlayableDayCount);
}

Status ZORTimedEventData::ComputeStatus() const {
  const ZORTimedEventDefinition& event = eventDefinition();
  const engine::DateTime today = ZORDateTime::Now().date();
  if (event.startDate == engine::DateTime() || event.endDate == engine::DateTime()) return Status::NotStarted;
  if (today < event.startDate) {
    const bool isClose = today >= event.startDate.AddDays(-event.eventBeforePlayableDayCount);
    return isClose ? Status::BeforePlayable : Status::NotStarted;
  }
  if (today < event.endDate) return Status::Playable;
  const bool isFresh = today <= event.endDate.AddDays(event.eventAfterPlayableDayCount);
  return isFresh ? Status::AfterPlayable : Status::Elapsed;
}

void ZORTimedEventData::UpdateTimedEventStatus() {
  _currentEventStatus = std::max(_currentEventStatus, ComputeStatus());
}

engine::TimeSpan ZORTimedEventData::GetCountdownTimeSpan(engine::DateTime now) const {
  if (_currentEventStatus == Status::BeforePlayable) return eventDefinition().startDate - now;
  if (_currentEventStatus == Status::Playable) return eventDefinition().endDate - now;
  return {};
}

void ZORTimedEventData::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetBool(EVENT_HAS_PLAYER_PARTICIPATED, hasParticipatedInEvent);
  writer.SetBool(EVENT_IS_ACTIVE, isActiveEvent);
}

void ZORTimedEventData::LoadMyData(ZAVIStorageReader& reader) {
  hasParticipatedInEvent = reader.GetBool(EVENT_HAS_PLAYER_PARTICIPATED, false);
  isActiveEvent = reader.GetBool(EVENT_IS_ACTIVE, false);
}

}  // namespace ZOR
