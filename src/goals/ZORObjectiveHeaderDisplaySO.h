#pragma once

#include <string>

#include "engine/assets/Asset.h"

namespace ZOR {

class ZORObjectiveGoal;

// How the header shows what a deal asks for. A goal names one of these files, and the header has a display for each.
class ZORObjectiveHeaderDisplayBaseSO : public engine::Definition {
 public:
  virtual std::string GetGoalDisplayDescription(const ZORObjectiveGoal& goal) const;
};

// Adds a count such as 2/5, or only 2 when there is no target.
class ZORObjectiveHeaderDisplayStatSO : public ZORObjectiveHeaderDisplayBaseSO {
 public:
  virtual std::string GetProgressText(const ZORObjectiveGoal& goal) const;
  // Whether this text says more than the description.
  virtual bool HasProgress(const ZORObjectiveGoal& goal) const { return true; }
};

// Adds the time that is left, once the time runs.
class ZORObjectiveHeaderDisplayTimeSO final : public ZORObjectiveHeaderDisplayStatSO {
 public:
  std::string GetProgressText(const ZORObjectiveGoal& goal) const override;
  bool HasProgress(const ZORObjectiveGoal& goal) const override;
};

}  // namespace ZOR
