#pragma once

#include <memory>
#include <vector>

#include "engine/core/Callback.h"

namespace ZOR {

class ZORTweenerBase;

// All that moves on a screen at the moment, for screens that must be able to end it at once and then stand as if it had
// played out: the device is turned, or the player leaves.
class ZORRunningTweens {
 public:
  using Tween = std::shared_ptr<ZORTweenerBase>;

  void Play(Tween tween);
  // In seconds of game time.
  void After(float seconds, const engine::Callback<>& work);
  bool isRunning() const;
  // Ends all at their end values, in the order in which they came. The end of one may start another, which ends, too.
  void Finish();
  // Stops all where they are, without their completions.
  void Stop();

 private:
  std::vector<Tween> running;
};

}  // namespace ZOR
