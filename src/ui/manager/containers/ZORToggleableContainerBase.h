#pragma once

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"

namespace ZOR {

// A block of the interface that can be shown and hidden.
class ZORToggleableContainerBase : public engine::Component {
 public:
  virtual bool isShowing() const = 0;
  // The callback runs when it has arrived.
  virtual void SetVisibility(bool shouldShow, bool animate, engine::Callback<> callback = nullptr) = 0;
};

}  // namespace ZOR
