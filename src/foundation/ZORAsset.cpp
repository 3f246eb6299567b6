#include "foundation/ZORAsset.h"

#include "engine/assets/Assets.h"
#include "foundation/ZORTimerManager.h"

namespace ZOR {

ZORAssetHold::~ZORAssetHold() {
  const auto timers = ZORTimerManager::instance();
  if (!timers) return;
  timers->StartCountdownTimer(SECONDS_BEFORE_DESTRUCTION,
                              OnTimerCompleteCallback([asset = std::move(_asset)]() mutable {
                                engine::Assets::Unload(std::exchange(asset, nullptr));
                              }));
}

}  // namespace ZOR
