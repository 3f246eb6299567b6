#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "events/core/ZOREventSchedule.h"

namespace ZOR {

// The schedules of all kinds of events.
class ZOREventCalendar final : public engine::Definition {
 public:
  struct Kind {
    std::string name;  // the EVENTS_TYPE_PREFIX of the kind's manager
    ZOREventSchedule schedule;
    // Wins in ordinary deals count for this kind of event. Two such kinds must not run at the same time, or both would
    // count the same win.
    bool isFedByOrdinaryDeals = false;

    void Fields(engine::FieldVisitor& fields);
  };

  ZOREventCalendar() = default;
  explicit ZOREventCalendar(std::vector<Kind> kinds) : _kinds(std::move(kinds)) {}

  const std::vector<Kind>& kinds() const { return _kinds; }
  // Logs an error and returns null when the calendar has no such kind.
  const ZOREventSchedule* GetSchedule(const std::string& kind) const;

  void Fields(engine::FieldVisitor& fields) override;

 private:
  std::vector<Kind> _kinds;
};

}  // namespace ZOR
