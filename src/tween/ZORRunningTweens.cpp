#include "tween/ZORRunningTweens.h"

#include <algorithm>
#include <utility>

#include "tween/ZORGenericTweener.h"

namespace ZOR {

void ZORRunningTweens::Play(Tween tween) {
  std::erase_if(running, [](const Tween& one) { return one->tweenCompleted(); });
  running.push_back(tween);
  tween->Start();
}

void ZORRunningTweens::After(float seconds, const engine::Callback<>& work) {
  Play(engine::Make<ZORGenericTweener>(seconds, work));
}

bool ZORRunningTweens::isRunning() const {
  return std::any_of(running.begin(), running.end(), [](const Tween& one) { return !one->tweenCompleted(); });
}

void ZORRunningTweens::Finish() {
  while (!running.empty()) {
    const Tween tween = running.front();
    running.erase(running.begin());
    tween->Remove();
  }
}

void ZORRunningTweens::Stop() {
  for (const Tween& tween : std::exchange(running, {})) tween->Remove(false, false);
}

}  // namespace ZOR
