#pragma once

#include "goals/statistics/ZORGoalStatInt.h"

namespace ZOR {

class ZORGameWonResult;

// What a won deal has to be like.

// Better than the player's average when the goal was given, in the mode of that time.
class QuarrowGoalStatAverage : public ZORGoalStatBase {
 public:
  bool EvaluateGameWin(const ZORGameLogic& argLogic) override;
  void DetermineDynamicGoalInfo() override;
  bool RequirementsForAllowingGoalMet() override;
  void GetDescriptionFormatParams(std::vector<std::string>& argParams) const override;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  virtual const char* recordKey() const = 0;
  virtual const char* saveKey() const = 0;
  virtual bool IsBetter(const ZORGameWonResult& result) const = 0;

  int32_t average = 0;

 private:
  int32_t requiredAverageRecordNumber = 5;  // wins that make an average
};

class QuarrowGoalStatAverageMoves final : public QuarrowGoalStatAverage {
 protected:
  const char* recordKey() const override;
  const char* saveKey() const override { return "GoalAverageMoves"; }
  bool IsBetter(const ZORGameWonResult& result) const override;
};

class QuarrowGoalStatAverageScore final : public QuarrowGoalStatAverage {
 public:
  void GetDescriptionFormatParams(std::vector<std::string>& argParams) const override;

 protected:
  const char* recordKey() const override;
  const char* saveKey() const override { return "GoalAverageScore"; }
  bool IsBetter(const ZORGameWonResult& result) const override;
};

class QuarrowGoalStatAverageTime final : public QuarrowGoalStatAverage {
 public:
  void GetDescriptionFormatParams(std::vector<std::string>& argParams) const override;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 protected:
  const char* recordKey() const override;
  const char* saveKey() const override { return "GoalAverageTime"; }
  bool IsBetter(const ZORGameWonResult& result) const override;
};

// One numbered deal, drawn for each goal among those that are won so often.
class QuarrowGoalStatWinDealNumber final : public ZORGoalStatBase {
 public:
  bool EvaluateGameWin(const ZORGameLogic& argLogic) override;
  void DetermineDynamicGoalInfo() override;
  bool GetRequiredDealDescription(ZORDealDescription& argDescription) const override;
  void GetDescriptionFormatParams(std::vector<std::string>& argParams) const override;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  int32_t minWinRate = 0;  // percent
  int32_t maxWinRate = 100;
  int32_t gameID = 0;
};

class QuarrowGoalStatWinHardMode final : public ZORGoalStatBase {
 public:
  bool EvaluateGameWin(const ZORGameLogic& argLogic) override;
  bool GetRequiredDealDescription(ZORDealDescription& argDescription) const override;
};

// Wins without a loss between them. The same cards once more can begin a streak, but neither lengthen nor end it.
class QuarrowGoalStatWinStreak final : public ZORGoalStatInt {
 public:
  bool EvaluateGameWin(const ZORGameLogic& argLogic) override;
  bool EvaluateGameLoss(const ZORGameLogic& argLogic, bool argIsReplayingSameDeal) override;
  void ResetGoalStatProgress() override;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  std::vector<int32_t> wonNumberedDeals;
};

}  // namespace ZOR
