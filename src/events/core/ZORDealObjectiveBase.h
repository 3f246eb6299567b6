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

// What an event asks of the player on one level: one of the game's numbered deals, and a goal to reach in it. Those in
// files are content; what is played is always a copy, which has a goal of its own.
class ZORDealObjectiveBase : public engine::Definition, public virtual ZAVISaveable {
 public:
  // The goal of that id as its file has it; missing when the event has none.
  using FindGoal = engine::Function<engine::Ref<ZORObjectiveGoal>(int32_t)>;

  ZORDealObjectiveBase() = default;
  ZORDealObjectiveBase(int32_t dealNumber, int32_t goalId) : _dealNumber(dealNumber), _goalId(goalId) {}

  int32_t dealNumber() const { return _dealNumber; }
  int32_t goalId() const { return _goalId; }
  // Only copies have one. Missing when the event doesn't know the goal.
  const std::shared_ptr<ZORObjectiveGoal>& backingGoal() const { return _backingGoal; }

  std::shared_ptr<ZORDealObjectiveBase> Clone(FindGoal argFindGoal) const;
  // A remote parameter may replace an objective. Null when it can't be read.
  std::shared_ptr<ZORDealObjectiveBase> Parse(const std::string& argJson, FindGoal argFindGoal) const;
  virtual bool Equals(const ZORDealObjectiveBase& other) const;
  virtual std::string ToString() const;

  // To be called before LoadMyData, which looks up the goal.
  void SetFindGoal(FindGoal argFindGoal) { findGoal = std::move(argFindGoal); }
  void SaveMyData(ZAVIStorageWriter& writer) final;
  void LoadMyData(ZAVIStorageReader& reader) final;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void RetrieveBackingGoal();
  // Gives the goal what differs from deal to deal.
  virtual void ConfigureGoal(ZORObjectiveGoal& goal) const {}
  // Further values of a kind of objective. They are loaded before the goal is configured, and the goal's progress after
  // that.
  virtual void SaveOwnValues(ZAVIStorageWriter& writer) const {}
  virtual void LoadOwnValues(ZAVIStorageReader& reader) {}

 private:
  int32_t _dealNumber = 0;
  int32_t _goalId = 0;
  FindGoal findGoal;
  std::shared_ptr<ZORObjectiveGoal> _backingGoal;
};

}  // namespace ZOR
