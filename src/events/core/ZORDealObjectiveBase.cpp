#include "events/core/ZORDealObjectiveBase.h"

#include "engine/assets/DefinitionType.h"
#include "engine/core/Format.h"
#include "engine/core/Json.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RecordJson.h"
#include "foundation/ZORLogger.h"
#include "goals/ZORGoalLibrary.h"
#include "goals/ZORObjectiveGoal.h"

namespace ZOR {
namespace {

constexpr std::string_view DEAL_NUMBER = "DealNumber";
constexpr std::string_view GOAL_ID = "GoalId";

}  // namespace

ENGINE_DEFINITION(ZORDealObjectiveBase)

void ZORDealObjectiveBase::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("dealNumber", _dealNumber);
  fields("goalId", _goalId);
}

std::shared_ptr<ZORDealObjectiveBase> ZORDealObjectiveBase::Clone(FindGoal argFindGoal) const {
  const auto copy = engine::DefinitionType::Copy(*this);
  copy->findGoal = std::move(argFindGoal);
  copy->RetrieveBackingGoal();
  return copy;
}

std::shared_ptr<ZORDealObjectiveBase> ZORDealObjectiveBase::Parse(const std::string& argJson,
                                                                  FindGoal argFindGoal) const {
  const auto parsed = engine::DefinitionType::Copy(*this);
  engine::Json json;
  std::string reason = "a value has the wrong type";
  if (!engine::Json::Parse(argJson, json, &reason) || !engine::RecordFromJson(json, *parsed)) {
    ZORLogger::LogErrorFormat("Attempted to parse invalid deal objective from adparams: {0}", reason);
    return nullptr;
  }
  parsed->findGoal = std::move(argFindGoal);
  parsed->RetrieveBackingGoal();
  return parsed;
}

bool ZORDealObjectiveBase::Equals(const ZORDealObjectiveBase& other) const {
  return typeid(*this) == typeid(other) && _dealNumber == other._dealNumber && _goalId == other._goalId;
}

std::string ZORDealObjectiveBase::ToString() const {
  return engine::Format("Goal ID: {0}, Deal #{1}", _goalId, _dealNumber);
}

void ZORDealObjectiveBase::RetrieveBackingGoal() {
  const engine::Ref<ZORObjectiveGoal> original = findGoal(_goalId);
  _backingGoal = original ? ZORGoalLibrary::CreateRuntimeGoalFromTemplate(*original) : nullptr;
  if (_backingGoal) ConfigureGoal(*_backingGoal);
}

void ZORDealObjectiveBase::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetInt(DEAL_NUMBER, _dealNumber);
  writer.SetInt(GOAL_ID, _goalId);
  SaveOwnValues(writer);
  if (_backingGoal) _backingGoal->SaveMyData(writer);
}

void ZORDealObjectiveBase::LoadMyData(ZAVIStorageReader& reader) {
  _dealNumber = reader.GetInt(DEAL_NUMBER, 0);
  _goalId = reader.GetInt(GOAL_ID, 0);
  LoadOwnValues(reader);
  RetrieveBackingGoal();
  if (_backingGoal) _backingGoal->LoadMyData(reader);
}

}  // namespace ZOR
