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

// Where an event stands by the date. The status never goes back.
enum class ZORTimedEventStatus : int32_t {
  NotStarted = 0,
  BeforePlayable = 1,  // players hear of it
  Playable = 2,
  AfterPlayable = 3,  // and of its end
  Elapsed = 4,
};

// What is known of an event that lasts for some days. Its end is the first day after it.
struct ZORTimedEventDefinition {
  std::string eventId;
  int32_t eventBeforePlayableDayCount = 1;
  int32_t eventAfterPlayableDayCount = 1;
  engine::DateTime startDate;  // the zero date while it isn't known
  engine::DateTime endDate;

  void Fields(engine::FieldVisitor& fields);  // all but startDate and endDate
};

// One such event as the player has lived it. Each kind adds what it keeps.
class ZORTimedEventData : public engine::Object, public virtual ZAVISaveable {
 public:
  using Status = ZORTimedEventStatus;

  bool hasParticipatedInEvent = false;
  bool isActiveEvent = false;  // its manager has chosen this event

  virtual const ZORTimedEventDefinition& eventDefinition() const = 0;
  Status currentEventStatus() const { return _currentEventStatus; }
  // By today's date.
  void UpdateTimedEventStatus();
  void SetTimedEventStatus(Status status) { _currentEventStatus = status; }
  // The time until the event starts, then until it ends. Zero before players hear of it, and after its end.
  engine::TimeSpan GetCountdownTimeSpan(engine::DateTime now) const;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  Status ComputeStatus() const;

  Status _currentEventStatus = Status::NotStarted;
};

}  // namespace ZOR
