#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/DateTime.h"
#include "engine/scene/Fields.h"
#include "events/core/ZOREventDealObjective.h"

namespace ZOR {

// A level in a file: "412 102 33" asks in deal 412 for goal 102 with the value 33, "412 101" for a goal without one. A
// goal with two limits has a fourth number, and one that asks for a text has it as a fifth word.
// There are thousands of them, so only one that is asked for becomes an object.
struct ZORScheduledObjective {
  int32_t dealNumber = 0;
  int32_t goalId = 0;
  int32_t statValue = ZOREventDealObjective::NONE;
  int32_t statSecondaryValue = ZOREventDealObjective::NONE;
  std::string statStringValue;
};

// What the deals of one week's event ask for, level by level.
struct ZORWeeksEventObjectives {
  std::vector<ZORScheduledObjective> weekObjectives;

  void Fields(engine::FieldVisitor& fields) { fields("weekObjectives", weekObjectives); }
};

struct ZORYearsEventObjectives {
  std::vector<ZORWeeksEventObjectives> yearObjectives;

  void Fields(engine::FieldVisitor& fields) { fields("yearObjectives", yearObjectives); }
};

// A calendar of what events ask for: years, weeks and levels, all counted from 0. After the last year the first one
// comes again. Events play a copy of an objective.
class ZOREventObjectiveScheduledCollection final : public engine::Definition {
 public:
  using Objective = std::shared_ptr<ZORDealObjectiveBase>;

  ZOREventObjectiveScheduledCollection() = default;
  explicit ZOREventObjectiveScheduledCollection(std::vector<ZORYearsEventObjectives> years)
      : scheduledObjectives(std::move(years)) {}

  // These are null where nothing is planned.
  Objective GetObjectiveAtScheduledIndex(int32_t year, int32_t week, int32_t objective) const;
  // The objective for the event whose week begins on that Sunday. The calendar begins with firstYear.
  Objective GetObjectiveOfWeek(engine::DateTime sunday, int32_t firstYear, int32_t objective) const;
  // The same level of a random week.
  Objective GetObjectiveAtRandomIndex(int32_t objective) const;
  Objective DrawObjective() const;  // any of them
  std::vector<Objective> GetObjectives() const;
  // The same deal with the same goal.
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
