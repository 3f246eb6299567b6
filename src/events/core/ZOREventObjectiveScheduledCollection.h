#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/assets/Asset.h"
#include "events/core/ZORDealObjectiveBase.h"

namespace ZOR {

// What the deals of one week's event ask for, level by level.
struct ZORWeeksEventObjectives {
  std::vector<std::shared_ptr<ZORDealObjectiveBase>> weekObjectives;

  void Fields(engine::FieldVisitor& fields) { fields("weekObjectives", weekObjectives); }
};

struct ZORYearsEventObjectives {
  std::vector<ZORWeeksEventObjectives> yearObjectives;

  void Fields(engine::FieldVisitor& fields) { fields("yearObjectives", yearObjectives); }
};

// A calendar of what events ask for: years, weeks and levels, all counted from 0. Behind its end it begins anew. Who
// plays an objective takes a copy.
class ZOREventObjectiveScheduledCollection final : public engine::Definition {
 public:
  using Objective = std::shared_ptr<ZORDealObjectiveBase>;

  ZOREventObjectiveScheduledCollection() = default;
  explicit ZOREventObjectiveScheduledCollection(std::vector<ZORYearsEventObjectives> years)
      : scheduledObjectives(std::move(years)) {}

  // These are null where nothing is planned.
  Objective GetObjectiveAtScheduledIndex(int32_t year, int32_t week, int32_t objective) const;
  // Of any week.
  Objective GetObjectiveAtRandomIndex(int32_t objective) const;
  std::vector<Objective> GetObjectives() const;
  bool Contains(const ZORDealObjectiveBase& objective) const;
  int32_t GetYearsScheduledCount() const { return static_cast<int32_t>(scheduledObjectives.size()); }

  void Fields(engine::FieldVisitor& fields) override;

 private:
  std::vector<ZORYearsEventObjectives> scheduledObjectives;
};

}  // namespace ZOR
