#pragma once

#include "cards/ZORCardStack.h"
#include "cards/ZORCardValues.h"
#include "goals/statistics/ZORGoalStatInt.h"

namespace ZOR {

// Counts moves of one kind that directly follow one another. Any other move of the player, and any undo, breaks the
// streak.
class ZORGoalStatUnbrokenStreak : public ZORGoalStatInt {
 public:
  // The streak is checked before each move, while the card is still in its old place.
  bool requiresPostMoveEvaluation() const override { return false; }
  bool canEvaluateAtAnyPoint() const override { return false; }
  bool Evaluate(const ZORGameLogic& argLogic) override;
  bool EvaluateGameWin(const ZORGameLogic&) override { return IsAchieved(); }
  bool EvaluateGameLoss(const ZORGameLogic&, bool) override { return IsAchieved(); }
  void EvaluateGameDealt() override;
  void DetermineDynamicGoalInfo() override;
  void ResetGoalStatProgress() override;
  void GetDescriptionFormatParams(std::vector<std::string>& argParams) const override;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  virtual bool isSuitMatched() const = 0;
  // Returns the index of the stack that must have the type cardStackType: the stack that the card leaves, or the one
  // that it goes to.
  virtual int32_t StackOf(const ZORMoveData& move) const = 0;

 private:
  bool GoesOn(const ZORGameLogic& logic, const ZORMoveData& move) const;

  ZORCardStackType cardStackType = ZORCardStackType::DEFAULT;
  ZORCardSuit suitToMatch = ZORCardSuit::None;
  int32_t currentStreak = 0;
};

class ZORGoalStatUnbrokenStreakFromStackType final : public ZORGoalStatUnbrokenStreak {
 public:
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  bool isSuitMatched() const override { return matchSpecificSuit; }
  int32_t StackOf(const ZORMoveData& move) const override { return move.fromStackIdx; }

 private:
  bool matchSpecificSuit = false;
};

// This game doesn't use the class.
class ZORGoalStatUnbrokenStreakToStackType final : public ZORGoalStatUnbrokenStreak {
 protected:
  bool isSuitMatched() const override { return true; }
  int32_t StackOf(const ZORMoveData& move) const override { return move.toStackIdx; }
};

}  // namespace ZOR
