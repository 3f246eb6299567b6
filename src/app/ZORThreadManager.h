#pragma once

#include "engine/core/Callback.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// Brings work from other threads to the main thread, where all game logic runs. Work can be added at any time, even
// before the game has started.
class ZORThreadManager final : public ZORSingletonManagerBehaviour<ZORThreadManager> {
 public:
  // Runs the action at once when called on the main thread, otherwise in the game's next update. Updates begin when the
  // game has started.
  static void ExecuteOnMainThread(engine::Callback<> action);
  // Always waits for the game's next update.
  static void ExecuteOnNextDoUpdateRegardlessOfCurrentThread(engine::Callback<> action);
  // Runs the action at once when called on the main thread, otherwise in the next frame, even if the game is still
  // starting.
  static void ExecuteOnMainThreadThroughEngineUpdateLoop(engine::Callback<> action);

  void DoUpdate(ZORTimeVals) override;

 protected:
  void OnWake() override;
  void OnFrame() override;
};

}  // namespace ZOR
