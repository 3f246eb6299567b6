#pragma once

#include <memory>

#include "ui/manager/toasts/ZORToastConfig.h"

namespace ZOR {

class ZORGoal;

// A toast for a goal that was reached. The toast is dropped if the goal's reward was given before the toast could show.
class ZORGoalProgressToastConfig final : public ZORToastConfig {
 public:
  const int32_t goalNumber;  // counts from 1
  const std::shared_ptr<ZORGoal> goal;

  ZORGoalProgressToastConfig(std::string text, int32_t goalNumber, std::shared_ptr<ZORGoal> goal, float showDuration,
                             engine::Callback<> tappedCB = nullptr, engine::Callback<> dismissedCB = nullptr,
                             engine::Callback<> showingCB = nullptr)
      : ZORToastConfig(std::move(text), ToastImages::None, showDuration, std::move(tappedCB), std::move(dismissedCB),
                       false, std::move(showingCB)),
        goalNumber(goalNumber),
        goal(std::move(goal)) {}

  bool Equals(const ZORToastConfig& other) const override;
  bool IsStillValid() const override;
};

}  // namespace ZOR
