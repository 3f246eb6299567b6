#pragma once

#include "events/core/ZORDealObjectiveBase.h"

namespace ZOR {

// An objective that sets the values of its goal: in how many moves the deal is to be won, or in how many seconds. So
// one goal serves hundreds of deals. A goal with two limits says which of its statistics takes the second value.
class ZOREventDealObjective : public ZORDealObjectiveBase {
 public:
  static constexpr int32_t NONE = -1;

  ZOREventDealObjective() = default;
  ZOREventDealObjective(int32_t dealNumber, int32_t goalId, int32_t statValue, int32_t statSecondaryValue = NONE,
                        std::string statStringValue = {})
      : ZORDealObjectiveBase(dealNumber, goalId),
        _statValue(statValue),
        _statSecondaryValue(statSecondaryValue),
        _statStringValue(std::move(statStringValue)) {}

  int32_t statValue() const { return _statValue; }
  const std::string& statStringValue() const { return _statStringValue; }
  // A way to win the deal. Files may have it compressed; each copy decompresses its own. Both operations answer whether
  // they changed it.
  const std::string& solutionStringValue() const { return _solutionStringValue; }
  bool CompressSolutionString();
  bool DecompressSolutionString();

  bool Equals(const ZORDealObjectiveBase& other) const override;
  std::string ToString() const override;
  void Fields(engine::FieldVisitor& fields) override;
  void OnFieldsChanged() override { DecompressSolutionString(); }

 protected:
  void ConfigureGoal(ZORObjectiveGoal& goal) const override;
  void SaveOwnValues(ZAVIStorageWriter& writer) const override;
  void LoadOwnValues(ZAVIStorageReader& reader) override;

 private:
  int32_t _statValue = NONE;  // NONE: the goal keeps its own value
  int32_t _statSecondaryValue = NONE;
  std::string _statStringValue;  // for goals that ask for a text, and games with several layouts
  std::string _tokenCardsValue;  // the numbers of the cards that hold a token, for goals that ask to find these
  std::string _solutionStringValue;
  bool _isSolutionStringCompressed = false;
};

}  // namespace ZOR
