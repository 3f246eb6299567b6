#pragma once

#include "goals/statistics/ZORGoalStatInt.h"

namespace ZOR {

class ZORGameWonResult;

// Goals that ask for a certain kind of win.

// Asks for a win that is better than the player's average at the time when the goal was given.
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
  int32_t requiredAverageRecordNumber = 5;  // the player needs this many wins before an average counts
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

// Asks for a win of one numbered deal. Each goal chooses a random deal with a win rate in the given range.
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
  int32_t minWinRate = 0;  // in percent
  int32_t maxWinRate = 100;
  int32_t gameID = 0;
};

class QuarrowGoalStatWinHardMode final : public ZORGoalStatBase {
 public:
  bool EvaluateGameWin(const ZORGameLogic& argLogic) override;
  bool GetRequiredDealDescription(ZORDealDescription& argDescription) const override;
};

// Asks for several wins without a loss. Winning the same cards again starts a new streak.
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
