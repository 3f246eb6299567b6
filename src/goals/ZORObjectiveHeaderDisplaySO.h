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

// With a count, such as 2/5; alone when it has no end.
class ZORObjectiveHeaderDisplayStatSO : public ZORObjectiveHeaderDisplayBaseSO {
 public:
  virtual std::string GetProgressText(const ZORObjectiveGoal& goal) const;
  // Whether this text says more than the description.
  virtual bool HasProgress(const ZORObjectiveGoal& goal) const { return true; }
};

// With the time that is left, once it runs.
class ZORObjectiveHeaderDisplayTimeSO final : public ZORObjectiveHeaderDisplayStatSO {
 public:
  std::string GetProgressText(const ZORObjectiveGoal& goal) const override;
  bool HasProgress(const ZORObjectiveGoal& goal) const override;
};

}  // namespace ZOR
