#pragma once

#include "cards/ZORCardValues.h"
#include "goals/statistics/ZORGoalStatInt.h"

namespace ZOR {

// Goals that count complete rows or locked cards of one suit. The suit is chosen at random for each goal.

class QuarrowGoalStatOfSuit : public ZORGoalStatInt {
 public:
  bool requiresPostMoveEvaluation() const override { return true; }
  bool canEvaluateAtAnyPoint() const override { return true; }
  bool Evaluate(const ZORGameLogic& argLogic) override;
  void DetermineDynamicGoalInfo() override;
  void GetDescriptionFormatParams(std::vector<std::string>& argParams) const override;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 protected:
  explicit QuarrowGoalStatOfSuit(const char* argSuitKey) : suitKey(argSuitKey) {}

  virtual int32_t Count(const ZORGameLogic& logic) const = 0;

  ZORCardSuit suit = ZORCardSuit::None;

 private:
  const char* const suitKey;
};

// Asks the player to complete the row of one suit, and then the row of the next suit.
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

// Asks for a deal in which the row of this suit is completed first. The deal need not be won.
class QuarrowGoalStatWinDealAfterXRowFirst final : public QuarrowGoalStatOfSuit {
 public:
  QuarrowGoalStatWinDealAfterXRowFirst() : QuarrowGoalStatOfSuit("SUIT") {}
  void GetDescriptionFormatParams(std::vector<std::string>& argParams) const override;

 protected:
  int32_t Count(const ZORGameLogic& logic) const override;
};

// Counts locked cards of one suit or of all suits. Aces only count in hard mode, in which the player places them.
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
