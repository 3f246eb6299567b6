#pragma once

#include "events/core/ZORDealObjectiveBase.h"

namespace ZOR {

// An objective that sets the limits of its goal, such as the number of moves or seconds in which the deal must be won.
// So one goal serves hundreds of deals.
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
  // The moves that solve the deal. Files can hold them compressed.
  const std::string& solutionStringValue() const { return _solutionStringValue; }
  // Both return whether they have changed the text.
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
  int32_t _statValue = NONE;           // with NONE, the goal keeps its own value
  int32_t _statSecondaryValue = NONE;  // for goals with two limits
  std::string _statStringValue;        // for goals whose value is a text
  std::string _tokenCardsValue;        // the numbers of the cards that hide a token, for goals that ask for tokens
  std::string _solutionStringValue;
  bool _isSolutionStringCompressed = false;
};

}  // namespace ZOR
