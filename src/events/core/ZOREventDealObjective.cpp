#include "events/core/ZOREventDealObjective.h"

#include "engine/assets/DefinitionType.h"
#include "engine/core/Encoding.h"
#include "engine/core/Format.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORLogger.h"
#include "goals/ZORObjectiveGoal.h"

namespace ZOR {
namespace {

constexpr std::string_view STAT_VALUE = "StatValue";
constexpr std::string_view STAT_SECONDARY_VALUE = "StatSecondaryValue";
constexpr std::string_view STAT_SOLUTION = "StatSolution";
constexpr std::string_view TOKEN_CARDS = "TokenCards";
constexpr std::string_view SOLUTION_STRING = "Solution";

constexpr size_t LONGEST_SOLUTION = 1 << 20;

}  // namespace

ENGINE_DEFINITION(ZOREventDealObjective)

void ZOREventDealObjective::Fields(engine::FieldVisitor& fields) {
  ZORDealObjectiveBase::Fields(fields);
  fields("statValue", _statValue);
  fields("statSecondaryValue", _statSecondaryValue);
  fields("statStringValue", _statStringValue);
  fields("tokenCardsValue", _tokenCardsValue);
  fields("solutionStringValue", _solutionStringValue);
  fields("isSolutionStringCompressed", _isSolutionStringCompressed);
}

bool ZOREventDealObjective::CompressSolutionString() {
  if (_isSolutionStringCompressed) return false;
  _solutionStringValue = engine::ToBase64(engine::Gzip(_solutionStringValue));
  return _isSolutionStringCompressed = true;
}

bool ZOREventDealObjective::DecompressSolutionString() {
  if (!_isSolutionStringCompressed) return false;
  std::string gzip, solution;
  if (!engine::FromBase64(_solutionStringValue, gzip) || !engine::Gunzip(gzip, LONGEST_SOLUTION, solution)) {
    ZORLogger::LogErrorFormat("The solution of {0} can't be unpacked.", ToString());
    return false;
  }
  _solutionStringValue = std::move(solution);
  _isSolutionStringCompressed = false;
  return true;
}

std::string ZOREventDealObjective::ToString() const {
  std::string text = ZORDealObjectiveBase::ToString();
  if (_statValue != NONE) text += engine::Format(", X: {0}", _statValue);
  if (_statSecondaryValue != NONE) text += engine::Format(", Y: {0}", _statSecondaryValue);
  return text;
}

bool ZOREventDealObjective::Equals(const ZORDealObjectiveBase& other) const {
  if (!ZORDealObjectiveBase::Equals(other)) return false;
  const auto& same = static_cast<const ZOREventDealObjective&>(other);
  return _statValue == same._statValue && _statSecondaryValue == same._statSecondaryValue &&
         _statStringValue == same._statStringValue && _solutionStringValue == same._solutionStringValue;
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
  if (!_solutionStringValue.empty()) writer.SetString(SOLUTION_STRING, _solutionStringValue);
}

void ZOREventDealObjective::LoadOwnValues(ZAVIStorageReader& reader) {
  _statValue = reader.GetInt(STAT_VALUE, NONE);
  _statSecondaryValue = reader.GetInt(STAT_SECONDARY_VALUE, NONE);
  _statStringValue = reader.GetString(STAT_SOLUTION, {});
  _tokenCardsValue = reader.GetString(TOKEN_CARDS, {});
  _solutionStringValue = reader.GetString(SOLUTION_STRING, {});
}

}  // namespace ZOR
