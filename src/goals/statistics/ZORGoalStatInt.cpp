#include "goals/statistics/ZORGoalStatInt.h"

#include <algorithm>

#include "engine/core/Numbers.h"
#include "engine/scene/Fields.h"
#include "gamelogic/ZORGameLogic.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {

namespace {

constexpr const char* STORED_VALUE_KEY = "StoredValue";
constexpr const char* PENDING_MAX_KEY = "PendingMax";

}  // namespace

void ZORGoalStatInt::Fields(engine::FieldVisitor& fields) {
  ZORGoalStatBase::Fields(fields);
  fields("logicOp", backingLogicalOp.logicOp);
  fields("storedRhs", backingLogicalOp.storedRhs);
  fields("useWrittenOutNumber", _useWrittenOutNumber);
  fields("onlyShowProgressionText", _onlyShowProgressionText);
  fields("ignoreMaxValue", _ignoreMaxValue);
}

void ZORGoalStatInt::SetPendingValue(int32_t argValue) {
  pendingMaxValue = _ignoreMaxValue ? argValue : std::max(pendingMaxValue, argValue);
}

int32_t ZORGoalStatInt::GetTotalTrackedValues() const {
  return engine::WrapAdd(storedValue, pendingMaxValue);
}

bool ZORGoalStatInt::IsLimit() const {
  return backingLogicalOp.logicOp == LogicalOperators::LessThan ||
         backingLogicalOp.logicOp == LogicalOperators::LessThanOrEqual;
}

void ZORGoalStatInt::GameOver() {
  if (!isProgressive()) return ResetGoalStatProgress();
  storedValue = GetTotalTrackedValues();
  ResetPendingProgress();
}

// When a deal that was put aside goes on, its progress is counted again. So this progress is subtracted from the stored
// sum.
void ZORGoalStatInt::ResumeSuspendedGoalProgressIfNeeded() {
  if (!isProgressive()) return ResetGoalStatProgress();
  const int32_t stored = storedValue;
  ResetPendingProgress();
  Evaluate(*ZORGameLogic::instance());
  storedValue = std::max(0, engine::WrapAdd(stored, -pendingMaxValue));
}

void ZORGoalStatInt::ResetGoalStatProgress() {
  storedValue = 0;
  ResetPendingProgress();
}

void ZORGoalStatInt::IncrementGoalProgressByValue(int32_t argValue) {
  storedValue = engine::WrapAdd(storedValue, argValue);
}

void ZORGoalStatInt::GetDescriptionFormatParams(std::vector<std::string>& argParams) const {
  argParams.push_back(_useWrittenOutNumber ? ZORLocalization::GetWrittenOutFormForInt(target(), true)
                                           : LocalizationExtensions::ToDelimitedString(target()));
}

void ZORGoalStatInt::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetInt(STORED_VALUE_KEY, storedValue);
  writer.SetInt(PENDING_MAX_KEY, pendingMaxValue);
}

void ZORGoalStatInt::LoadMyData(ZAVIStorageReader& reader) {
  storedValue = reader.GetInt(STORED_VALUE_KEY, 0);
  pendingMaxValue = reader.GetInt(PENDING_MAX_KEY, 0);
}

}  // namespace ZOR
