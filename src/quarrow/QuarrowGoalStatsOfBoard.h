#pragma once

#include "cards/ZORCardValues.h"
#include "goals/statistics/ZORGoalStatInt.h"

namespace ZOR {

// What the player has to bring about on the table.

class QuarrowGoalStatOfBoard : public ZORGoalStatBase {
 public:
  bool requiresPostMoveEvaluation() const override { return true; }
  bool canEvaluateAtAnyPoint() const override { return true; }
  bool IsAchieved() const override { return isDone; }
  void GameOver() override { isDone = false; }
  void ResetGoalStatProgress() override { isDone = false; }
  int32_t GetGoalStatCurrentProgress() const override { return isDone ? 1 : 0; }
  int32_t GetGoalStatMaxProgress() const override { return 1; }

 protected:
  bool isDone = false;
};

// A run of one suit that isn't locked yet, from a rank on.
class QuarrowGoalStatCreateRowInOrder final : public QuarrowGoalStatOfBoard {
 public:
  bool Evaluate(const ZORGameLogic& argLogic) override;
  void GetDescriptionFormatParams(std::vector<std::string>& argParams) const override;
  void GetDescriptionFormatParamsForAnalytics(std::vector<std::string>& argParams) const override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  ZORCardRank LastRank() const;

  ZORCardRank cardRankStart = ZORCardRank::None;
  int32_t cardsInOrder = 0;
};

// One card, drawn anew for each goal, in its place.
class QuarrowGoalStatLockInCard final : public QuarrowGoalStatOfBoard {
 public:
  bool Evaluate(const ZORGameLogic& argLogic) override;
  void DetermineDynamicGoalInfo() override;
  void GetDescriptionFormatParams(std::vector<std::string>& argParams) const override;
  void GetDescriptionFormatParamsForAnalytics(std::vector<std::string>& argParams) const override;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  ZORCardRank cardToRankMin = ZORCardRank::Two;
  ZORCardRank cardToRankMax = ZORCardRank::Six;
  ZORCardRank cardRankToLock = ZORCardRank::None;
  ZORCardSuit cardSuitToLock = ZORCardSuit::None;
};

// The Aces from top to bottom, in hard mode, where the player places them.
class QuarrowGoalStatPlaceAcesInOrder final : public QuarrowGoalStatOfBoard {
 public:
  bool Evaluate(const ZORGameLogic& argLogic) override;
  void DetermineDynamicGoalInfo() override;
  bool RequirementsForAllowingGoalMet() override;
  bool GetRequiredDealDescription(ZORDealDescription& argDescription) const override;
  void GetDescriptionFormatParams(std::vector<std::string>& argParams) const override;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  std::vector<ZORCardSuit> acePlaceOrder;
};

// How often the player took the mini-shuffle in this deal.
class QuarrowGoalStatShuffle final : public ZORGoalStatInt {
 public:
  bool requiresPostMoveEvaluation() const override { return true; }
  bool canEvaluateAtAnyPoint() const override { return true; }
  bool Evaluate(const ZORGameLogic& argLogic) override;
};

}  // namespace ZOR
