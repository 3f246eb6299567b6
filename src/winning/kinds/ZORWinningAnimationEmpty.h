#pragma once

#include "winning/ZORWinningAnimationBase.h"

namespace ZOR {

// Shows no cards for a while.
class ZORWinningAnimationEmpty final : public ZORWinningAnimationBase {
 public:
  ZORWinningAnimationEmpty(engine::Ref<ZORDeck> argDeck, float argTimeLimit);

  void Initialize(const Foundations&, engine::Ref<ZORDeck>, const Rects&) override {}
  void StartSequence(engine::Callback<> argOnComplete) override;
  void CancelSequence(bool argPerformCallback, bool) override { Cleanup(argPerformCallback); }
  float GetDuration() const override { return timeLimit(); }
};

}  // namespace ZOR
