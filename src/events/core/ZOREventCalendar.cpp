#include "events/core/ZOREventCalendar.h"

#include <algorithm>

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORLogger.h"

namespace ZOR {

ENGINE_DEFINITION(ZOREventCalendar)

void ZOREventCalendar::Kind::Fields(engine::FieldVisitor& fields) {
  fields("name", name);
  schedule.Fields(fields);
  fields("isFedByOrdinaryDeals", isFedByOrdinaryDeals);
}

void ZOREventCalendar::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("kinds", _kinds);
}

const ZOREventSchedule* ZOREventCalendar::GetSchedule(const std::string& kind) const {
  const auto found = std::ranges::find(_kinds, kind, &Kind::name);
  if (found != _kinds.end()) return &found->schedule;
  ZORLogger::LogErrorFormat("The calendar of events doesn't know {0}", kind);
  return nullptr;
}

}  // namespace ZOR
