#include "events/core/ZOREventObjectiveScheduledCollection.h"

#include <algorithm>

#include "engine/assets/DefinitionType.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "events/core/ZOREventSchedule.h"
#include "foundation/ZORLogger.h"

namespace ZOR {
namespace {

ZOREventObjectiveScheduledCollection::Objective Create(const ZORScheduledObjective& objective) {
  return engine::Make<ZOREventDealObjective>(objective.dealNumber, objective.goalId, objective.statValue,
                                             objective.statSecondaryValue, objective.statStringValue);
}

}  // namespace

ENGINE_DEFINITION(ZOREventObjectiveScheduledCollection)

void ZOREventObjectiveScheduledCollection::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("scheduledObjectives", scheduledObjectives);
}

// An index that is too high starts again from the first entry. For weeks and objectives, but not for years, an error is
// logged.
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
  return Create(objectives[static_cast<size_t>(objective) % objectives.size()]);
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

ZOREventObjectiveScheduledCollection::Objective ZOREventObjectiveScheduledCollection::GetObjectiveOfWeek(
    engine::DateTime sunday, int32_t firstYear, int32_t objective) const {
  return GetObjectiveAtScheduledIndex(sunday.year() - firstYear, ZOREventSchedule::GetWeekIndexForDate(sunday) - 1,
                                      objective);
}

std::vector<ZORScheduledObjective> ZOREventObjectiveScheduledCollection::GetAll() const {
  std::vector<ZORScheduledObjective> all;
  for (const auto& year : scheduledObjectives) {
    for (const auto& week : year.yearObjectives) {
      all.insert(all.end(), week.weekObjectives.begin(), week.weekObjectives.end());
    }
  }
  return all;
}

ZOREventObjectiveScheduledCollection::Objective ZOREventObjectiveScheduledCollection::DrawObjective() const {
  const std::vector<ZORScheduledObjective> all = GetAll();
  return all.empty() ? nullptr : Create(all[engine::Random::General().Next(0, static_cast<int32_t>(all.size()))]);
}

std::vector<ZOREventObjectiveScheduledCollection::Objective> ZOREventObjectiveScheduledCollection::GetObjectives()
    const {
  std::vector<Objective> all;
  for (const ZORScheduledObjective& objective : GetAll()) all.push_back(Create(objective));
  return all;
}

bool ZOREventObjectiveScheduledCollection::Contains(const ZORDealObjectiveBase& objective) const {
  return std::ranges::any_of(GetAll(), [&](const ZORScheduledObjective& one) {
    return one.dealNumber == objective.dealNumber() && one.goalId == objective.goalId();
  });
}

}  // namespace ZOR

// The text may begin with blanks, since lists in files go over several lines.
bool engine::FieldText<ZOR::ZORScheduledObjective>::Parse(std::string_view text,
                                                          ZOR::ZORScheduledObjective& objective) {
  objective = {};
  int32_t* const numbers[] = {&objective.dealNumber, &objective.goalId, &objective.statValue,
                              &objective.statSecondaryValue};
  size_t count = 0;
  for (const std::string& word : engine::Split(text, " ")) {
    if (word.empty()) continue;
    if (count < std::size(numbers)) {
      if (!engine::ParseWhole(word, *numbers[count++])) return false;
    } else {
      if (!objective.statStringValue.empty()) return false;
      objective.statStringValue = word;
    }
  }
  return count >= 2;
}

std::string engine::FieldText<ZOR::ZORScheduledObjective>::Print(const ZOR::ZORScheduledObjective& objective) {
  return engine::Format("{0} {1} {2} {3} {4}", objective.dealNumber, objective.goalId, objective.statValue,
                        objective.statSecondaryValue, objective.statStringValue);
}
