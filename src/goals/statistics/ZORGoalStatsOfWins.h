#pragma once

#include "cards/ZORDealBaseType.h"
#include "daily/ZORDailyChallengeTrophyType.h"
#include "goals/statistics/ZORGoalStatInt.h"

namespace ZOR {

class ZORDealBase;

// Statistics of what the player has won.

// Counts won deals. With requireUniqueDeals, each deal counts only once.
class ZORGoalStatWinsBase : public ZORGoalStatInt {
 public:
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  // Returns false when only new deals count and the player has won this one before.
  bool IsNewDeal(const ZORDealBase& deal) const;
  void CountWin(const ZORDealBase& deal);

  bool requireUniqueDeals = false;
  std::string completedDealsString;  // the cards of each won deal, with commas between the deals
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

// This game doesn't use the class.
class ZORGoalStatWinStreak final : public ZORGoalStatWinsBase {
 public:
  bool EvaluateGameWin(const ZORGameLogic& argLogic) override;
  // The streak goes on when the player tries the same deal again.
  bool EvaluateGameLoss(const ZORGameLogic& argLogic, bool argIsReplayingSameDeal) override;
};

// The goal is met when the player wins a deal that was dealt again.
// This game doesn't use the class.
class ZORGoalStatWinReplay final : public ZORGoalStatBase {
 public:
  bool EvaluateGameWin(const ZORGameLogic& argLogic) override;
};

// The goal is met by a win whose puzzle piece completes the puzzle.
// This game doesn't use the class.
class ZORGoalStatCompletePuzzle final : public ZORGoalStatBase {
 public:
  bool EvaluateGameWin(const ZORGameLogic& argLogic) override;
  bool RequirementsForAllowingGoalMet() override;
};

// The goal is met by a daily challenge whose crown completes a month's trophy.
class ZORGoalStatEarnTrophy final : public ZORGoalStatBase {
 public:
  bool EvaluateGameWin(const ZORGameLogic& argLogic) override;
  // Players get this goal only when one more crown completes the trophy, and a challenge is left to earn this crown.
  bool RequirementsForAllowingGoalMet() override;
  bool GetRequiredDealDescription(ZORDealDescription& argDescription) const override;
  void GetDescriptionFormatParams(std::vector<std::string>& argParams) const override;
  void GetDescriptionFormatParamsForAnalytics(std::vector<std::string>& argParams) const override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  ZORDailyChallengeTrophyType trophyToEarn{};
};

// The goal is met when the player's level has risen by numberOfLevelsToEarn since the goal was given.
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
