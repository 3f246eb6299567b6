#pragma once

#include "cards/ZORDealBaseType.h"
#include "daily/ZORDailyChallengeTrophyType.h"
#include "goals/statistics/ZORGoalStatInt.h"

namespace ZOR {

class ZORDealBase;

// What the player has won.

// Won deals: all, or each only once. They count on from deal to deal when the statistic is progressive.
class ZORGoalStatWinsBase : public ZORGoalStatInt {
 public:
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  // False for one that was won before, if that matters.
  bool IsNewDeal(const ZORDealBase& deal) const;
  void CountWin(const ZORDealBase& deal);

  bool requireUniqueDeals = false;
  std::string completedDealsString;  // their cards, with commas between them
};

class ZORGoalStatWinCount final : public ZORGoalStatWinsBase {
 public:
  bool EvaluateGameWin(const ZORGameLogic& argLogic) override;
  void ResetGoalStatProgress() override;
  bool RequirementsForAllowingGoalMet() override;
  bool GetRequiredDealDescription(ZORDealDescription& argDescription) const override;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  bool IsDealTypeRequirementSatisfied(ZORDealBaseType argType) const;

  bool requireSpecificDealType = false;
  ZORDealBaseType requiredDealType = ZORDealBaseType::Invalid;
};

class ZORGoalStatWinStreak final : public ZORGoalStatWinsBase {
 public:
  bool EvaluateGameWin(const ZORGameLogic& argLogic) override;
  // Another try at the same deal goes on with the streak.
  bool EvaluateGameLoss(const ZORGameLogic& argLogic, bool argIsReplayingSameDeal) override;
};

// A deal that the player had dealt again.
class ZORGoalStatWinReplay final : public ZORGoalStatBase {
 public:
  bool EvaluateGameWin(const ZORGameLogic& argLogic) override;
};

// The piece that a win brings completes the puzzle.
class ZORGoalStatCompletePuzzle final : public ZORGoalStatBase {
 public:
  bool EvaluateGameWin(const ZORGameLogic& argLogic) override;
  bool RequirementsForAllowingGoalMet() override;
};

// The crown of a daily challenge completes a month's trophy.
class ZORGoalStatEarnTrophy final : public ZORGoalStatBase {
 public:
  bool EvaluateGameWin(const ZORGameLogic& argLogic) override;
  // One more crown must be enough, and there must be a day left to earn it.
  bool RequirementsForAllowingGoalMet() override;
  bool GetRequiredDealDescription(ZORDealDescription& argDescription) const override;
  void GetDescriptionFormatParams(std::vector<std::string>& argParams) const override;
  void GetDescriptionFormatParamsForAnalytics(std::vector<std::string>& argParams) const override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  ZORDailyChallengeTrophyType trophyToEarn{};
};

// So many levels above the one at which the goal was given.
class ZORGoalStatLevel final : public ZORGoalStatBase {
 public:
  bool IsAchieved() const override;
  void DetermineDynamicGoalInfo() override;
  bool RequirementsForAllowingGoalMet() override;
  int32_t GetGoalStatCurrentProgress() const override { return IsAchieved() ? 1 : 0; }
  int32_t GetGoalStatMaxProgress() const override { return 1; }
  void GetDescriptionFormatParams(std::vector<std::string>& argParams) const override;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  int32_t numberOfLevelsToEarn = 0;
  int32_t levelGoal = 1;
};

}  // namespace ZOR
