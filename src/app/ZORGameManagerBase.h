#pragma once

#include "engine/core/Callback.h"
#include "foundation/ZORSingletonBehaviour.h"
#include "foundation/ZORTimeVals.h"

namespace engine {
class Camera;
}

namespace ZOR {

class ZORUserSettings;

// The app root: starts, updates, saves and loads all managers in their fixed order.
class ZORGameManagerBase : public ZORSingletonBehaviour<ZORGameManagerBase> {
 public:
  // While one of these answers true, the app keeps its full frame rate.
  virtual void AddFrameRateLimiterBlocker(engine::Function<bool()> func) = 0;

  // A prompt or screen is up: the clock of the deal in play stands still.
  virtual void PauseGameplayTimer() = 0;
  // A view that held up the game is gone.
  virtual void OnBlockingViewDismissed() = 0;

  // Sees the table.
  virtual engine::Ref<engine::Camera> gameCamera() const = 0;

  // The deltas of the latest frame.
  virtual const ZORTimeVals& lastDoUpdateTimeVals() const = 0;

  virtual ZORUserSettings& baseSettings() const = 0;
  virtual bool isLoadingScreenVisible() const = 0;
};

}  // namespace ZOR
