#include "events/core/ZOREventObjectiveScheduledCollection.h"

#include <algorithm>

#include "engine/assets/DefinitionType.h"
#include "engine/core/Random.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORLogger.h"

namespace ZOR {

ENGINE_DEFINITION(ZOREventObjectiveScheduledCollection)

void ZOREventObjectiveScheduledCollection::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("scheduledObjectives", scheduledObjectives);
}

// That the years begin anew is meant so; weeks and levels that aren't there are a gap in the calendar.
ZOREventObjectiveScheduledCollection::Objective ZOREventObjectiveScheduledCollection::GetObjectiveAtScheduledIndex(
    int32_t year, int32_t week, int32_t objective) const {
  if (year < 0 || week < 0 || objective < 0) return nullptr;
  if (scheduledObjectives.empty()) {
    ZORLogger::LogError("No years scheduled");
    return nullptr;
  }
  const size_t wrappedYear = static_cast<size_t>(year) % scheduledObjectives.size();
  const auto& weeks = scheduledObjectives[wrappedYear].yearObjectives;
  if (weeks.empty()) {
    ZORLogger::LogErrorFormat("No weeks scheduled in year: {0}", wrappedYear);
    return nullptr;
  }
  if (static_cast<size_t>(week) >= weeks.size())
    ZORLogger::LogError("Attempting to access week out of range. Wrapping around to start of the year");
  const size_t wrappedWeek = static_cast<size_t>(week) % weeks.size();
  const auto& objectives = weeks[wrappedWeek].weekObjectives;
  if (objectives.empty()) {
    ZORLogger::LogErrorFormat("No objectives scheduled in week: {0}", wrappedWeek);
    return nullptr;
  }
  if (static_cast<size_t>(objective) >= objectives.size())
    ZORLogger::LogError("Attempting to access objective out of range. Wrapping around to start of the week");
  return objectives[static_cast<size_t>(objective) % objectives.size()];
}

ZOREventObjectiveScheduledCollection::Objective ZOREventObjectiveScheduledCollection::GetObjectiveAtRandomIndex(
    int32_t objective) const {
  const auto draw = [](size_t count) {
    return count == 0 ? 0 : engine::Random::General().Next(0, static_cast<int32_t>(count));
  };
  const int32_t year = draw(scheduledObjectives.size());
  const int32_t week = scheduledObjectives.empty() ? 0 : draw(scheduledObjectives[year].yearObjectives.size());
  return GetObjectiveAtScheduledIndex(year, week, objective);
}

std::vector<ZOREventObjectiveScheduledCollection::Objective> ZOREventObjectiveScheduledCollection::GetObjectives()
    const {
  std::vector<Objective> all;
  for (const auto& year : scheduledObjectives) {
    for (const auto& week : year.yearObjectives)
      all.insert(all.end(), week.weekObjectives.begin(), week.weekObjectives.end());
  }
  return all;
}

bool ZOREventObjectiveScheduledCollection::Contains(const ZORDealObjectiveBase& objective) const {
  return std::ranges::any_of(GetObjectives(), [&](const Objective& one) { return one->Equals(objective); });
}

}  // namespace ZOR
