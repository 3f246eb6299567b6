#pragma once

#include "foundation/ZORLogicOperator.h"
#include "goals/statistics/ZORGoalStatBase.h"

namespace ZOR {

// Compares a number with a target. During a deal, a derived class reports the number again and again, and the largest
// one counts. A progressive statistic adds up the numbers of all deals. Any other begins each deal at 0.
class ZORGoalStatInt : public ZORGoalStatBase {
 public:
  int32_t target() const { return backingLogicalOp.storedRhs; }
  // Whether the target is a limit that mustn't be passed.
  bool IsLimit() const;
  // Whether the goal's progress reads "5" instead of "5/10".
  bool onlyShowProgressionText() const { return _onlyShowProgressionText; }

  void EvaluateGameDealt() override { ResetPendingProgress(); }
  bool IsAchieved() const override { return backingLogicalOp.Evaluate(GetTotalTrackedValues()); }
  bool CanBeAchievedThisDeal(const ZORGameLogic&) const override { return !IsLimit() || IsAchieved(); }
  bool CanBeMendedByUndo() const override { return _ignoreMaxValue; }
  void GameOver() override;
  void SuspendGoalProgressIfNeeded() override { GameOver(); }
  void ResumeSuspendedGoalProgressIfNeeded() override;

  void ResetGoalStatProgress() override;
  int32_t GetGoalStatCurrentProgress() const override { return GetTotalTrackedValues(); }
  int32_t GetGoalStatMaxProgress() const override { return target(); }
  void SetProgressCurrentValue(int32_t argValue) override { storedValue = argValue; }
  void IncrementGoalProgressByValue(int32_t argValue) override;
  void UpdateGoalMaxProgress(int32_t argValue) override { backingLogicalOp.storedRhs = argValue; }
  void ImportStatValueFromDealObjective(int32_t argValue, int32_t, const std::string&, int32_t) override {
    if (argValue >= 0) UpdateGoalMaxProgress(argValue);  // a negative value leaves the target as it is
  }
  void GetDescriptionFormatParams(std::vector<std::string>& argParams) const override;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void SetPendingValue(int32_t argValue);
  // The player's count over all deals, including the deal in play.
  int32_t GetTotalTrackedValues() const;
  // Whether one more would pass the limit.
  bool IsAtLimit() const { return IsAchieved() && !backingLogicalOp.Evaluate(GetTotalTrackedValues() + 1); }
  bool useWrittenOutNumber() const { return _useWrittenOutNumber; }

 private:
  void ResetPendingProgress() { pendingMaxValue = 0; }

  ZORLogicOperatorInt backingLogicalOp;
  bool _useWrittenOutNumber = false;
  bool _onlyShowProgressionText = false;
  bool _ignoreMaxValue = false;  // the latest value counts, not the largest
  int32_t storedValue = 0;
  int32_t pendingMaxValue = 0;
};

}  // namespace ZOR
