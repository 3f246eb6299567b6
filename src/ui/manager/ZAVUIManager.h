#pragma once

#include "foundation/ZORSingletonBehaviour.h"

namespace ZOR {

// Opens the game's screens, popups and toasts.
class ZAVUIManager : public ZORSingletonBehaviour<ZAVUIManager> {
 public:
  // Below it stands all of the interface.
  virtual engine::Ref<engine::Transform> uiRoot() const = 0;
};

}  // namespace ZOR
