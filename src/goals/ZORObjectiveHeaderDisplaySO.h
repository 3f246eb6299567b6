#pragma once

#include <string>

#include "engine/assets/Asset.h"

namespace ZOR {

class ZORObjectiveGoal;

// A file that says how the header shows an objective. Each goal names such a file, and the header has a
// ZORObjectiveHeaderDisplay for each file.
class ZORObjectiveHeaderDisplayBaseSO : public engine::Definition {
 public:
  virtual std::string GetGoalDisplayDescription(const ZORObjectiveGoal& goal) const;
};

// Shows the objective with a count such as "2/5", or only "2" when there is no target.
class ZORObjectiveHeaderDisplayStatSO : public ZORObjectiveHeaderDisplayBaseSO {
 public:
  virtual std::string GetProgressText(const ZORObjectiveGoal& goal) const;
  // Whether there is any progress to show.
  virtual bool HasProgress(const ZORObjectiveGoal& goal) const { return true; }
};

// Shows the objective and, once the clock runs, the time that is left.
class ZORObjectiveHeaderDisplayTimeSO final : public ZORObjectiveHeaderDisplayStatSO {
 public:
  std::string GetProgressText(const ZORObjectiveGoal& goal) const override;
  bool HasProgress(const ZORObjectiveGoal& goal) const override;
};

}  // namespace ZOR
