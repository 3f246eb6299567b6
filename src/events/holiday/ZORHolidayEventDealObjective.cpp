#include "events/holiday/ZORHolidayEventDealObjective.h"

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"

namespace ZOR {
namespace {

constexpr std::string_view OBJECTIVE_TYPE_KEY = "ObjectiveInfo";

}  // namespace

ENGINE_DEFINITION(ZORHolidayEventDealObjective)

void ZORHolidayEventDealObjective::Fields(engine::FieldVisitor& fields) {
  ZOREventDealObjective::Fields(fields);
  fields("objectiveInfo", _objectiveInfo);
}

void ZORHolidayEventDealObjective::SaveOwnValues(ZAVIStorageWriter& writer) const {
  ZOREventDealObjective::SaveOwnValues(writer);
  writer.SetInt(OBJECTIVE_TYPE_KEY, _objectiveInfo);
}

void ZORHolidayEventDealObjective::LoadOwnValues(ZAVIStorageReader& reader) {
  ZOREventDealObjective::LoadOwnValues(reader);
  _objectiveInfo = reader.GetInt(OBJECTIVE_TYPE_KEY, Unknown);
}

}  // namespace ZOR
