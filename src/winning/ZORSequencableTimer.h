#pragma once

#include "winning/ZORWinningStep.h"

namespace ZOR {

// A step that only waits.
// This game doesn't use the class.
class ZORSequencableTimer final : public ZORWinningStep {
 public:
  ZORSequencableTimer(float argDuration, bool argCanBeSkipped, bool argCanBeAutoSkipped)
      : duration(argDuration), _canBeSkipped(argCanBeSkipped), _canBeAutoSkipped(argCanBeAutoSkipped) {}

  bool canBeSkipped() const override { return _canBeSkipped; }
  void canBeSkipped(bool can) { _canBeSkipped = can; }
  bool canBeAutoSkipped() const override { return _canBeAutoSkipped; }
  void canBeAutoSkipped(bool can) { _canBeAutoSkipped = can; }
  void StartSequence(engine::Callback<> argOnComplete) override {
    ZORWinningStep::StartSequence(std::move(argOnComplete));
    After(duration, [this] { Complete(); });
  }
  float GetDuration() const override { return duration; }

 private:
  float duration;
  bool _canBeSkipped;
  bool _canBeAutoSkipped;
};

}  // namespace ZOR
