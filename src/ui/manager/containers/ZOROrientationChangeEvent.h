#pragma once

#include "engine/core/Callback.h"
#include "engine/render/Screen.h"
#include "engine/scene/Component.h"

namespace ZOR {

// Reports when the screen changes between portrait and landscape. The component's rectangle must change its size with
// the screen.
// This game doesn't use the class.
class ZOROrientationChangeEvent : public engine::Component {
 public:
  engine::CallbackList<> changedToLandscape;
  engine::CallbackList<> changedToPortrait;

  // AutoRotation before the first change, then Portrait or LandscapeLeft. A square counts as landscape.
  engine::ScreenOrientation currentScreenOrientation() const { return _currentScreenOrientation; }
  int viewWidth() const;  // in pixels, or 0 without a main camera
  int viewHeight() const;

 protected:
  void OnRectChanged() override;

 private:
  engine::ScreenOrientation _currentScreenOrientation = engine::ScreenOrientation::AutoRotation;
};

}  // namespace ZOR
