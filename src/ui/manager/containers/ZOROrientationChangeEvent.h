#pragma once

#include "engine/core/Callback.h"
#include "engine/render/Screen.h"
#include "engine/scene/Component.h"

namespace ZOR {

// Tells when the view turns from upright to lying or back. It stands on a rectangle that changes with the screen.
class ZOROrientationChangeEvent : public engine::Component {
 public:
  engine::CallbackList<> changedToLandscape;
  engine::CallbackList<> changedToPortrait;

  // Portrait or LandscapeLeft once it is known; a square lies.
  engine::ScreenOrientation currentScreenOrientation() const { return _currentScreenOrientation; }
  int viewWidth() const;  // pixels; 0 without a main camera
  int viewHeight() const;

 protected:
  void OnRectChanged() override;

 private:
  engine::ScreenOrientation _currentScreenOrientation = engine::ScreenOrientation::AutoRotation;
};

}  // namespace ZOR
