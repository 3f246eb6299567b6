#pragma once

#include <cstdint>
#include <string>

#include "engine/core/DateTime.h"
#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace engine {
class FieldVisitor;
}

namespace ZOR {

// How far an event is by today's date. The status never goes back.
enum class ZORTimedEventStatus : int32_t {
  NotStarted = 0,
  BeforePlayable = 1,  // players are told that the event will come
  Playable = 2,
  AfterPlayable = 3,  // players are told that the event is over
  Elapsed = 4,
};

// The dates of an event that lasts for some days. endDate is the first day after the event.
struct ZORTimedEventDefinition {
  std::string eventId;
  int32_t eventBeforePlayableDayCount = 1;
  int32_t eventAfterPlayableDayCount = 1;
  engine::DateTime startDate;  // the zero date while the start isn't known
  engine::DateTime endDate;

  void Fields(engine::FieldVisitor& fields);  // startDate and endDate aren't read from files
};

// What the player has done in an event that lasts for some days. Derived classes add values of their own.
class ZORTimedEventData : public engine::Object, public virtual ZAVISaveable {
 public:
  using Status = ZORTimedEventStatus;

  bool hasParticipatedInEvent = false;
  bool isActiveEvent = false;  // the event's manager has chosen this event

  virtual const ZORTimedEventDefinition& eventDefinition() const = 0;
  Status currentEventStatus() const { return _currentEventStatus; }
  void UpdateTimedEventStatus();
  void SetTimedEventStatus(Status status) { _currentEventStatus = status; }
  // The time until the event starts, or until it ends. Zero before players are told of the event, and after its end.
  engine::TimeSpan GetCountdownTimeSpan(engine::DateTime now) const;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  Status ComputeStatus() const;

  Status _currentEventStatus = Status::NotStarted;
};

}  // namespace ZOR
