#pragma once

#include <memory>
#include <vector>

#include "engine/core/Callback.h"

namespace ZOR {

class ZORTweenerBase;

// Keeps the running tweens of a screen, so that the screen can end all of them at once, for example when the device is
// turned or the player leaves.
class ZORRunningTweens {
 public:
  using Tween = std::shared_ptr<ZORTweenerBase>;

  void Play(Tween tween);
  // Calls `work` after some seconds of game time.
  void After(float seconds, const engine::Callback<>& work);
  bool isRunning() const;
  // Ends all tweens at their end values, in the order in which they were started. Tweens that are started meanwhile
  // end, too.
  void Finish();
  // Stops all tweens where they are, without running their onComplete callbacks.
  void Stop();

 private:
  std::vector<Tween> running;
};

}  // namespace ZOR
