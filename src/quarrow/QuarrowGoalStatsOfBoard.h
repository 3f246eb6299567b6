#pragma once

#include "cards/ZORCardValues.h"
#include "goals/statistics/ZORGoalStatInt.h"

namespace ZOR {

// Goals for what the player does on the table during a deal.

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

// Asks the player to put cards of one suit in order, beginning with a certain rank. A row doesn't count if its first
// card already lies in its final place.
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

// Asks the player to bring a certain card to its final place. The card is chosen at random for each goal.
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

// Asks the player to put the Aces in a certain order from top to bottom. Only for hard mode, in which the player places
// the Aces.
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

// Counts the mini-shuffles that the player uses in a deal.
class QuarrowGoalStatShuffle final : public ZORGoalStatInt {
 public:
  bool requiresPostMoveEvaluation() const override { return true; }
  bool canEvaluateAtAnyPoint() const override { return true; }
  bool Evaluate(const ZORGameLogic& argLogic) override;
};

}  // namespace ZOR
