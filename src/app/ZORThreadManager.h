#pragma once

#include "engine/core/Callback.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// Brings work from other threads to the main thread, where all logic runs. Everybody may hand some over at any time,
// even before the game has woken.
class ZORThreadManager final : public ZORSingletonManagerBehaviour<ZORThreadManager> {
 public:
  // At once on the main thread; else in the frame update, which begins when the game has started.
  static void ExecuteOnMainThread(engine::Callback<> action);
  // Waits for the next frame update in any case.
  static void ExecuteOnNextDoUpdateRegardlessOfCurrentThread(engine::Callback<> action);
  // At once on the main thread; else in the next frame, also while the game still starts.
  static void ExecuteOnMainThreadThroughEngineUpdateLoop(engine::Callback<> action);

  void DoUpdate(ZORTimeVals) override;

 protected:
  void OnWake() override;
  void OnFrame() override;
};

}  // namespace ZOR
