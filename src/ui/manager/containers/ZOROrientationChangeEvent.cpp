#include "ui/manager/containers/ZOROrientationChangeEvent.h"

#include "engine/render/Camera.h"

namespace ZOR {

ENGINE_COMPONENT(ZOROrientationChangeEvent)

int ZOROrientationChangeEvent::viewWidth() const {
  const auto camera = engine::Camera::main();
  return camera ? camera->pixelWidth() : 0;
}

int ZOROrientationChangeEvent::viewHeight() const {
  const auto camera = engine::Camera::main();
  return camera ? camera->pixelHeight() : 0;
}

void ZOROrientationChangeEvent::OnRectChanged() {
  using engine::ScreenOrientation;
  if (!isActiveAndEnabled()) return;
  const int width = viewWidth(), height = viewHeight();
  if (width > height && _currentScreenOrientation == ScreenOrientation::LandscapeLeft) return;
  if (width < height && _currentScreenOrientation == ScreenOrientation::Portrait) return;
  const bool isPortrait = width < height;
  _currentScreenOrientation = isPortrait ? ScreenOrientation::Portrait : ScreenOrientation::LandscapeLeft;
  (isPortrait ? changedToPortrait : changedToLandscape).Trigger();
}

}  // namespace ZOR
