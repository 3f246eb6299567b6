#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/DateTime.h"
#include "engine/scene/Fields.h"
#include "events/core/ZOREventDealObjective.h"

namespace ZOR {

// The objective of one level as files write it. "412 102 33" means deal 412, goal 102 and the value 33. The value may
// be missing; a second value and a text may follow.
//
// There are thousands of these entries, so ZOREventDealObjective objects are only made when a level needs one.
struct ZORScheduledObjective {
  int32_t dealNumber = 0;
  int32_t goalId = 0;
  int32_t statValue = ZOREventDealObjective::NONE;
  int32_t statSecondaryValue = ZOREventDealObjective::NONE;
  std::string statStringValue;
};

// The objectives of one week's event, one for each level.
struct ZORWeeksEventObjectives {
  std::vector<ZORScheduledObjective> weekObjectives;

  void Fields(engine::FieldVisitor& fields) { fields("weekObjectives", weekObjectives); }
};

struct ZORYearsEventObjectives {
  std::vector<ZORWeeksEventObjectives> yearObjectives;

  void Fields(engine::FieldVisitor& fields) { fields("yearObjectives", yearObjectives); }
};

// The objectives of events by year, week and level, all counted from 0. After the last year the first year comes again.
class ZOREventObjectiveScheduledCollection final : public engine::Definition {
 public:
  using Objective = std::shared_ptr<ZORDealObjectiveBase>;

  ZOREventObjectiveScheduledCollection() = default;
  explicit ZOREventObjectiveScheduledCollection(std::vector<ZORYearsEventObjectives> years)
      : scheduledObjectives(std::move(years)) {}

  // Null when no objective is planned for that year and week.
  Objective GetObjectiveAtScheduledIndex(int32_t year, int32_t week, int32_t objective) const;
  // The objective for the event whose week begins on this Sunday. firstYear is the year of the first entry.
  Objective GetObjectiveOfWeek(engine::DateTime sunday, int32_t firstYear, int32_t objective) const;
  // The objective with this index in a random week.
  Objective GetObjectiveAtRandomIndex(int32_t objective) const;
  Objective DrawObjective() const;  // chosen at random from all objectives
  std::vector<Objective> GetObjectives() const;
  // Whether there is an objective with the same deal and the same goal.
  bool Contains(const ZORDealObjectiveBase& objective) const;
  int32_t GetYearsScheduledCount() const { return static_cast<int32_t>(scheduledObjectives.size()); }

  void Fields(engine::FieldVisitor& fields) override;

 private:
  std::vector<ZORScheduledObjective> GetAll() const;

  std::vector<ZORYearsEventObjectives> scheduledObjectives;
};

}  // namespace ZOR

template <>
struct engine::FieldText<ZOR::ZORScheduledObjective> {
  static bool Parse(std::string_view text, ZOR::ZORScheduledObjective& objective);
  static std::string Print(const ZOR::ZORScheduledObjective& objective);
};
