#pragma once

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"

namespace ZOR {

// A block of the interface that can be shown and hidden.
class ZORToggleableContainerBase : public engine::Component {
 public:
  bool isShowing() const { return _isShowing; }
  // The callback runs when it has arrived: at once when it isn't animated.
  virtual void SetVisibility(bool shouldShow, bool animate, engine::Callback<> callback = nullptr) = 0;

 protected:
  static constexpr float ROUNDING_ERROR = 0.001f;  // seconds: anything shorter is no animation

  bool _isShowing = false;
};

}  // namespace ZOR
