#pragma once

#include <memory>

#include "ui/manager/toasts/ZORToastConfig.h"

namespace ZOR {

class ZORGoal;

// A goal of the day was reached. It is told only as long as the goal waits for its award.
class ZORGoalProgressToastConfig final : public ZORToastConfig {
 public:
  const int32_t goalNumber;  // its slot, from 1
  const std::shared_ptr<ZORGoal> goal;

  ZORGoalProgressToastConfig(std::string text, int32_t goalNumber, std::shared_ptr<ZORGoal> goal, float showDuration,
                             engine::Callback<> showingCB)
      : ZORToastConfig(std::move(text), ToastImages::None, showDuration, nullptr, nullptr, false, std::move(showingCB)),
        goalNumber(goalNumber),
        goal(std::move(goal)) {}

  bool Equals(const ZORToastConfig& other) const override;
  bool IsStillValid() const override;
};

}  // namespace ZOR
