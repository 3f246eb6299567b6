#pragma once

#include "cards/ZORCardValues.h"
#include "goals/statistics/ZORGoalStatInt.h"

namespace ZOR {

// What is counted for one suit, which each goal draws anew: complete rows and locked cards.

class QuarrowGoalStatOfSuit : public ZORGoalStatInt {
 public:
  // Counts when the move has changed the table.
  bool requiresPostMoveEvaluation() const override { return true; }
  bool canEvaluateAtAnyPoint() const override { return true; }
  bool Evaluate(const ZORGameLogic& argLogic) override;
  void DetermineDynamicGoalInfo() override;
  void GetDescriptionFormatParams(std::vector<std::string>& argParams) const override;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 protected:
  explicit QuarrowGoalStatOfSuit(const char* argSuitKey) : suitKey(argSuitKey) {}

  // In the deal in play.
  virtual int32_t Count(const ZORGameLogic& logic) const = 0;

  ZORCardSuit suit = ZORCardSuit::None;

 private:
  const char* const suitKey;
};

// The row of the next suit was completed right after the row of this one.
class QuarrowGoalStatClearRowsInOrder final : public QuarrowGoalStatOfSuit {
 public:
  QuarrowGoalStatClearRowsInOrder() : QuarrowGoalStatOfSuit("SUIT1") {}
  void DetermineDynamicGoalInfo() override;
  void GetDescriptionFormatParams(std::vector<std::string>& argParams) const override;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 protected:
  int32_t Count(const ZORGameLogic& logic) const override;

 private:
  ZORCardSuit secondSuitToMatch = ZORCardSuit::None;
};

class QuarrowGoalStatCompleteNumRows final : public QuarrowGoalStatOfSuit {
 public:
  QuarrowGoalStatCompleteNumRows() : QuarrowGoalStatOfSuit("SUIT") {}

 protected:
  int32_t Count(const ZORGameLogic& logic) const override;
};

// Win a deal in which the row of this suit was completed first.
class QuarrowGoalStatWinDealAfterXRowFirst final : public QuarrowGoalStatOfSuit {
 public:
  QuarrowGoalStatWinDealAfterXRowFirst() : QuarrowGoalStatOfSuit("SUIT") {}
  void GetDescriptionFormatParams(std::vector<std::string>& argParams) const override;

 protected:
  int32_t Count(const ZORGameLogic& logic) const override;
};

// Cards in their place, of one suit or of all. The Aces are only counted where the player has to place them.
class QuarrowGoalStatLockedCards final : public QuarrowGoalStatOfSuit {
 public:
  QuarrowGoalStatLockedCards() : QuarrowGoalStatOfSuit("SUIT_TO_LOCK") {}
  void DetermineDynamicGoalInfo() override;
  void GetDescriptionFormatParams(std::vector<std::string>& argParams) const override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  int32_t Count(const ZORGameLogic& logic) const override;

 private:
  bool requireSpecificSuit = false;
};

}  // namespace ZOR
