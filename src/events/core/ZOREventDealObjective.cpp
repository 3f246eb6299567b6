#include "events/core/ZOREventDealObjective.h"

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"
#include "goals/ZORObjectiveGoal.h"

namespace ZOR {
namespace {

constexpr std::string_view STAT_VALUE = "StatValue";
constexpr std::string_view TOKEN_CARDS = "TokenCards";

}  // namespace

ENGINE_DEFINITION(ZOREventDealObjective)

void ZOREventDealObjective::Fields(engine::FieldVisitor& fields) {
  ZORDealObjectiveBase::Fields(fields);
  fields("statValue", _statValue);
  fields("tokenCardsValue", _tokenCardsValue);
}

bool ZOREventDealObjective::Equals(const ZORDealObjectiveBase& other) const {
  return ZORDealObjectiveBase::Equals(other) &&
         _statValue == static_cast<const ZOREventDealObjective&>(other)._statValue;
}

void ZOREventDealObjective::ConfigureGoal(ZORObjectiveGoal& goal) const {
  if (_statValue == NONE && _tokenCardsValue.empty()) return;
  for (const auto& stat : goal.stats) {
    if (stat->ShouldUseForGoalProgress()) stat->ImportStatValueFromDealObjective(_statValue, NONE, _tokenCardsValue);
  }
}

void ZOREventDealObjective::SaveOwnValues(ZAVIStorageWriter& writer) const {
  writer.SetInt(STAT_VALUE, _statValue);
  if (!_tokenCardsValue.empty()) writer.SetString(TOKEN_CARDS, _tokenCardsValue);
}

void ZOREventDealObjective::LoadOwnValues(ZAVIStorageReader& reader) {
  _statValue = reader.GetInt(STAT_VALUE, NONE);
  _tokenCardsValue = reader.GetString(TOKEN_CARDS, {});
}

}  // namespace ZOR
