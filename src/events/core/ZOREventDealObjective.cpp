#include "events/core/ZOREventDealObjective.h"

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"
#include "goals/ZORObjectiveGoal.h"

namespace ZOR {
namespace {

constexpr std::string_view STAT_VALUE = "StatValue";
constexpr std::string_view STAT_SECONDARY_VALUE = "StatSecondaryValue";
constexpr std::string_view STAT_SOLUTION = "StatSolution";
constexpr std::string_view TOKEN_CARDS = "TokenCards";

}  // namespace

ENGINE_DEFINITION(ZOREventDealObjective)

void ZOREventDealObjective::Fields(engine::FieldVisitor& fields) {
  ZORDealObjectiveBase::Fields(fields);
  fields("statValue", _statValue);
  fields("statSecondaryValue", _statSecondaryValue);
  fields("statStringValue", _statStringValue);
  fields("tokenCardsValue", _tokenCardsValue);
}

bool ZOREventDealObjective::Equals(const ZORDealObjectiveBase& other) const {
  if (!ZORDealObjectiveBase::Equals(other)) return false;
  const auto& same = static_cast<const ZOREventDealObjective&>(other);
  return _statValue == same._statValue && _statSecondaryValue == same._statSecondaryValue &&
         _statStringValue == same._statStringValue;
}

void ZOREventDealObjective::ConfigureGoal(ZORObjectiveGoal& goal) const {
  using enum ZORGoalStatBaseStatValueSelection;
  for (const auto& stat : goal.stats) {
    if (!stat->ShouldUseForGoalProgress()) continue;
    const auto selection = stat->GetStatValueSelection();
    stat->ImportStatValueFromDealObjective(selection == Secondary ? _statSecondaryValue : _statValue,
                                           selection == Both ? _statSecondaryValue : NONE,
                                           _tokenCardsValue.empty() ? _statStringValue : _tokenCardsValue);
  }
}

void ZOREventDealObjective::SaveOwnValues(ZAVIStorageWriter& writer) const {
  writer.SetInt(STAT_VALUE, _statValue);
  writer.SetInt(STAT_SECONDARY_VALUE, _statSecondaryValue);
  if (!_statStringValue.empty()) writer.SetString(STAT_SOLUTION, _statStringValue);
  if (!_tokenCardsValue.empty()) writer.SetString(TOKEN_CARDS, _tokenCardsValue);
}

void ZOREventDealObjective::LoadOwnValues(ZAVIStorageReader& reader) {
  _statValue = reader.GetInt(STAT_VALUE, NONE);
  _statSecondaryValue = reader.GetInt(STAT_SECONDARY_VALUE, NONE);
  _statStringValue = reader.GetString(STAT_SOLUTION, {});
  _tokenCardsValue = reader.GetString(TOKEN_CARDS, {});
}

}  // namespace ZOR
