#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Callback.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

class ZORObjectiveGoal;

// What an event asks of the player on one level: to reach a goal in one of the game's numbered deals. The player works
// on a copy of the objective, which has its own goal and progress.
class ZORDealObjectiveBase : public engine::Definition, public virtual ZAVISaveable {
 public:
  // Finds one of the event's goals by its id. Missing when the event has no such goal.
  using FindGoal = engine::Function<engine::Ref<ZORObjectiveGoal>(int32_t)>;

  ZORDealObjectiveBase() = default;
  ZORDealObjectiveBase(int32_t dealNumber, int32_t goalId) : _dealNumber(dealNumber), _goalId(goalId) {}

  int32_t dealNumber() const { return _dealNumber; }
  int32_t goalId() const { return _goalId; }
  // The goal with the player's progress. Missing in objectives from files, and when the event doesn't know the goal's
  // id.
  const std::shared_ptr<ZORObjectiveGoal>& backingGoal() const { return _backingGoal; }

  std::shared_ptr<ZORDealObjectiveBase> Clone(FindGoal argFindGoal) const;
  // Reads the objective that a remote parameter sets in place of this one. Null when the text can't be read.
  std::shared_ptr<ZORDealObjectiveBase> Parse(const std::string& argJson, FindGoal argFindGoal) const;
  virtual bool Equals(const ZORDealObjectiveBase& other) const;
  virtual std::string ToString() const;

  // Must be called before LoadMyData, which looks up the goal.
  void SetFindGoal(FindGoal argFindGoal) { findGoal = std::move(argFindGoal); }
  void SaveMyData(ZAVIStorageWriter& writer) final;
  void LoadMyData(ZAVIStorageReader& reader) final;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void RetrieveBackingGoal();
  // Sets the values of the goal that differ from deal to deal, such as the number of moves.
  virtual void ConfigureGoal(ZORObjectiveGoal& goal) const {}
  // Save and load the values that a derived class adds. ConfigureGoal is called when they are loaded.
  virtual void SaveOwnValues(ZAVIStorageWriter& writer) const {}
  virtual void LoadOwnValues(ZAVIStorageReader& reader) {}

 private:
  int32_t _dealNumber = 0;
  int32_t _goalId = 0;
  FindGoal findGoal;
  std::shared_ptr<ZORObjectiveGoal> _backingGoal;
};

}  // namespace ZOR
