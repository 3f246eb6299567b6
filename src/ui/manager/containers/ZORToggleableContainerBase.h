#pragma once

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"

namespace ZOR {

// A part of the UI that can be shown and hidden with an animation.
class ZORToggleableContainerBase : public engine::Component {
 public:
  bool isShowing() const { return _isShowing; }
  // The callback runs at the end of the animation, or at once without one.
  virtual void SetVisibility(bool shouldShow, bool animate, engine::Callback<> callback = nullptr) = 0;

 protected:
  static constexpr float ROUNDING_ERROR = 0.001f;  // in seconds; shorter animations are skipped

  bool _isShowing = false;
};

}  // namespace ZOR
