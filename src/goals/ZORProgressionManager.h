#pragma once

#include <memory>

#include "engine/core/Ref.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

class ZORPlayerProfile;
class ZORProgressionEvent;

// The player's level, and the experience that leads to the next one.
class ZORProgressionManager : public ZORSingletonManagerBehaviour<ZORProgressionManager>,
                              public virtual ZAVICloudSaveableAccountResettable {
 public:
  virtual void progressionProfile(std::shared_ptr<ZORPlayerProfile> profile) = 0;
  virtual engine::Ref<ZORProgressionEvent> progressionEvent() const = 0;
};

}  // namespace ZOR
