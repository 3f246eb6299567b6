#pragma once

#include <memory>

#include "engine/core/Callback.h"
#include "engine/core/Object.h"
#include "foundation/ZORTimeVals.h"

namespace ZOR {

class ZORWinningAnimationBase;
class ZORWinningAnimationObject;
class ZORWinningSequenceQueue;

// Plays winning animations on the table apart from any win, also in the middle of a deal.
class ZORWinningAnimationPreview final : public engine::Object {
 public:
  ZORWinningAnimationPreview();

  // All cards wait below the screen, and what lies round the table makes way. Afterwards all is as it was.
  static void PrepareTable();
  static bool IsTablePrepared();
  static void RestoreTable();

  // In place of one that plays. Without a limit it has its full length. The callback runs when it has ended by itself.
  void Start(const ZORWinningAnimationObject& definition, float timeLimit, engine::Callback<> onEnd);
  void Stop();
  void DoUpdate(ZORTimeVals timeVals);

  bool isRunning() const;
  float elapsedTime() const { return _elapsedTime; }
  // What plays; missing when nothing does.
  const std::shared_ptr<ZORWinningAnimationBase>& animation() const { return _animation; }

 private:
  const std::shared_ptr<ZORWinningSequenceQueue> _queue;
  std::shared_ptr<ZORWinningAnimationBase> _animation;
  float _elapsedTime = 0.0f;
};

}  // namespace ZOR
