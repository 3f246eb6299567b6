#include "engine/render/Screen.h"

#include "engine/core/PerGame.h"
#include "engine/device/Window.h"

namespace engine {

namespace {

struct State {
  std::optional<Screen::Device> device;
  ScreenOrientation shown = ScreenOrientation::Portrait;  // orientation of the picture, not of the device
  ScreenOrientation held = ScreenOrientation::Portrait;
  bool follows = true;
  bool allowed[5] = {true, true, true, true, true};  // which orientations the game allows
  bool fullScreen = false;
  int targetFrameRate = 0;
};
PerGame<State> Now;

bool IsLying(ScreenOrientation orientation) {
  return orientation == ScreenOrientation::LandscapeLeft || orientation == ScreenOrientation::LandscapeRight;
}

glm::ivec2 Size() {
  if (!Now->device) return Window::size();
  const Screen::Device& device = *Now->device;
  const int shorter = std::min(device.width, device.height), longer = std::max(device.width, device.height);
  return IsLying(Now->shown) ? glm::ivec2(longer, shorter) : glm::ivec2(shorter, longer);
}

bool& Allowed(ScreenOrientation orientation) {
  return Now->allowed[static_cast<int>(orientation)];
}

void Follow() {
  if (Now->device && Now->follows && Allowed(Now->held)) Now->shown = Now->held;
}

void Allow(ScreenOrientation orientation, bool allowed) {
  Allowed(orientation) = allowed;
  Follow();
}

}  // namespace

int Screen::width() {
  return Size().x;
}

int Screen::height() {
  return Size().y;
}

float Screen::dpi() {
  return Now->device ? Now->device->dpi : Window::dpi();
}

Rect Screen::safeArea() {
  const glm::vec2 whole = size();
  if (!Now->device) return {0.0f, 0.0f, whole.x, whole.y};
  // Notches turn with the device. `turns` is the number of quarter turns.
  const int turns = Now->shown == ScreenOrientation::LandscapeLeft        ? 3
                    : Now->shown == ScreenOrientation::PortraitUpsideDown ? 2
                    : Now->shown == ScreenOrientation::LandscapeRight     ? 1
                                                                          : 0;
  const std::array<float, 4>& insets = Now->device->insets;
  const auto inset = [&](int side) { return insets[(side + turns) % 4]; };
  return Rect::FromCorners({inset(0), inset(1)}, {whole.x - inset(2), whole.y - inset(3)});
}

ScreenOrientation Screen::orientation() {
  if (Now->device) return Now->shown;
  const glm::ivec2 size = Window::size();
  if (IsLying(Now->shown) == (size.x > size.y)) return Now->shown;
  return size.x > size.y ? ScreenOrientation::LandscapeLeft : ScreenOrientation::Portrait;
}

void Screen::orientation(ScreenOrientation orientation) {
  Now->follows = orientation == ScreenOrientation::AutoRotation;
  if (Now->follows) {
    Follow();
  } else if (orientation != ScreenOrientation::Unknown) {
    Now->shown = orientation;
  }
}

bool Screen::autorotateToPortrait() {
  return Allowed(ScreenOrientation::Portrait);
}
void Screen::autorotateToPortrait(bool allowed) {
  Allow(ScreenOrientation::Portrait, allowed);
}
bool Screen::autorotateToPortraitUpsideDown() {
  return Allowed(ScreenOrientation::PortraitUpsideDown);
}
void Screen::autorotateToPortraitUpsideDown(bool allowed) {
  Allow(ScreenOrientation::PortraitUpsideDown, allowed);
}
bool Screen::autorotateToLandscapeLeft() {
  return Allowed(ScreenOrientation::LandscapeLeft);
}
void Screen::autorotateToLandscapeLeft(bool allowed) {
  Allow(ScreenOrientation::LandscapeLeft, allowed);
}
bool Screen::autorotateToLandscapeRight() {
  return Allowed(ScreenOrientation::LandscapeRight);
}
void Screen::autorotateToLandscapeRight(bool allowed) {
  Allow(ScreenOrientation::LandscapeRight, allowed);
}

bool Screen::fullScreen() {
  return Now->fullScreen;
}

void Screen::fullScreen(bool fullScreen) {
  Now->fullScreen = fullScreen;
  if (!Now->device) Window::FullScreen(fullScreen);
}

double Screen::refreshRate() {
  return Now->device ? Now->device->refreshRate : Window::refreshRate();
}

int Screen::targetFrameRate() {
  return Now->targetFrameRate;
}

void Screen::targetFrameRate(int rate) {
  Now->targetFrameRate = rate;
}

void Screen::Simulate(const std::optional<Device>& device) {
  Now->device = device;
  if (!device) return;
  Now->held = device->width > device->height ? ScreenOrientation::LandscapeLeft : ScreenOrientation::Portrait;
  Now->shown = Now->held;
}

bool Screen::isSimulated() {
  return Now->device.has_value();
}

void Screen::Turn(ScreenOrientation heldAs) {
  Now->held = heldAs;
  Follow();
}

}  // namespace engine
