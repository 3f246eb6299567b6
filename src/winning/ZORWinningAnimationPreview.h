#pragma once

#include <memory>

#include "engine/core/Callback.h"
#include "engine/core/Object.h"
#include "foundation/ZORTimeVals.h"

namespace ZOR {

class ZORWinningAnimationBase;
class ZORWinningAnimationObject;
class ZORWinningSequenceQueue;

// Plays winning animations on the table without a win, even in the middle of a deal.
class ZORWinningAnimationPreview final : public engine::Object {
 public:
  ZORWinningAnimationPreview();

  // PrepareTable moves all cards below the screen and hides header and toolbar. RestoreTable brings back the old state.
  static void PrepareTable();
  static bool IsTablePrepared();
  static void RestoreTable();

  // Ends the running animation and starts this one. A time limit of 0 means the full length. The callback runs only
  // when the animation has ended by itself.
  void Start(const ZORWinningAnimationObject& definition, float timeLimit, engine::Callback<> onEnd);
  void Stop();
  void DoUpdate(ZORTimeVals timeVals);

  bool isRunning() const;
  float elapsedTime() const { return _elapsedTime; }
  // The running animation, or null.
  const std::shared_ptr<ZORWinningAnimationBase>& animation() const { return _animation; }

 private:
  const std::shared_ptr<ZORWinningSequenceQueue> _queue;
  std::shared_ptr<ZORWinningAnimationBase> _animation;
  float _elapsedTime = 0.0f;
};

}  // namespace ZOR
