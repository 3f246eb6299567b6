#pragma once

#include <limits>

#include "ui/manager/ZAVUIManager.h"
#include "winning/ZORWinningStep.h"

namespace ZOR {

// The step after a win that shows what the win has brought for an event. The step ends by itself and can't be skipped.
class ZORSupplyEarnedSequence : public ZORWinningStep {
 public:
  using ShowPopup = void (ZAVUIManager::*)(engine::Callback<> onCollected);
  using DismissPopup = void (ZAVUIManager::*)();

  ZORSupplyEarnedSequence(ShowPopup show, DismissPopup dismiss) : show(show), dismiss(dismiss) {}

  bool canBeSkipped() const override { return false; }
  bool canBeAutoSkipped() const override { return false; }
  void StartSequence(engine::Callback<> argOnComplete) override;
  void CancelSequence(bool argPerformCallback, bool argImmediate) override;
  bool HidesHUD() const override { return false; }
  float GetDuration() const override { return std::numeric_limits<float>::max(); }

 private:
  void Dismiss() { (*ZAVUIManager::instance().*dismiss)(); }

  const ShowPopup show;
  const DismissPopup dismiss;
};

}  // namespace ZOR
