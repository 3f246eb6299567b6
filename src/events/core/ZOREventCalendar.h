#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "events/core/ZOREventSchedule.h"

namespace ZOR {

// When each kind of event takes place, all in one file.
class ZOREventCalendar final : public engine::Definition {
 public:
  struct Kind {
    std::string name;  // under which it is saved
    ZOREventSchedule schedule;
    // Every ordinary win counts for this kind. Two such kinds mustn't be on at once, or both would claim the win.
    bool isFedByOrdinaryDeals = false;

    void Fields(engine::FieldVisitor& fields);
  };

  ZOREventCalendar() = default;
  explicit ZOREventCalendar(std::vector<Kind> kinds) : _kinds(std::move(kinds)) {}

  const std::vector<Kind>& kinds() const { return _kinds; }
  // Null, and an error, for a kind that it doesn't know.
  const ZOREventSchedule* GetSchedule(const std::string& kind) const;

  void Fields(engine::FieldVisitor& fields) override;

 private:
  std::vector<Kind> _kinds;
};

}  // namespace ZOR
