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

  // Sees the table.
  virtual engine::Ref<engine::Camera> gameCamera() const = 0;

  // The deltas of the latest frame.
  virtual const ZORTimeVals& lastDoUpdateTimeVals() const = 0;

  virtual ZORUserSettings& baseSettings() const = 0;
  virtual bool isLoadingScreenVisible() const = 0;
};

}  // namespace ZOR
