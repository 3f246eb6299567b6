#include "engine/device/Window.h"

#include <SDL.h>

#include <chrono>
#include <optional>
#include <stdexcept>
#include <string>
#include <thread>

#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/device/OnlyCopy.h"
#include "engine/render/Screen.h"
#include "engine/render/Stage.h"
#include "engine/scene/Frame.h"

namespace engine {

namespace {

SDL_Window* window = nullptr;
SDL_GLContext context = nullptr;
bool isEnding = false;
bool hasShown = false;  // in this frame

[[noreturn]] void Fail(const char* what) {
  throw std::runtime_error(std::string(what) + ": " + SDL_GetError());
}

// A phone held upright that fits the display.
glm::ivec2 FirstSize() {
  SDL_Rect free{0, 0, 1080, 1920};
  if (std::string(SDL_GetCurrentVideoDriver()) != "offscreen") SDL_GetDisplayUsableBounds(0, &free);
  const int height = std::min(free.h * 9 / 10, free.w * 16 / 9);
  return free.h >= 1920 ? glm::ivec2(1080, 1920) : glm::ivec2(height * 9 / 16, height);
}

std::optional<Key> KeyOf(const SDL_Keysym& key) {
  if (key.mod & (KMOD_CTRL | KMOD_GUI)) {
    switch (key.sym) {
      case SDLK_a:
        return Key::SelectAll;
      case SDLK_c:
        return Key::Copy;
      case SDLK_v:
        return Key::Paste;
      case SDLK_x:
        return Key::Cut;
    }
    return std::nullopt;
  }
  switch (key.sym) {
    case SDLK_ESCAPE:
    case SDLK_AC_BACK:
      return Key::Escape;
    case SDLK_RETURN:
    case SDLK_KP_ENTER:
      return Key::Return;
    case SDLK_BACKSPACE:
      return Key::Backspace;
    case SDLK_DELETE:
      return Key::Delete;
    case SDLK_TAB:
      return Key::Tab;
    case SDLK_LEFT:
      return Key::Left;
    case SDLK_RIGHT:
      return Key::Right;
    case SDLK_UP:
      return Key::Up;
    case SDLK_DOWN:
      return Key::Down;
    case SDLK_HOME:
      return Key::Home;
    case SDLK_END:
      return Key::End;
  }
  return std::nullopt;
}

// Window coordinates run downwards, and may be coarser than pixels.
glm::vec2 PixelsOf(float x, float y) {
  int width = 1, height = 1;
  SDL_GetWindowSize(window, &width, &height);
  const glm::vec2 pixels = Window::size();
  return {x * pixels.x / static_cast<float>(width), pixels.y - y * pixels.y / static_cast<float>(height)};
}

glm::vec2 PixelsOf(const SDL_TouchFingerEvent& finger) {
  const glm::vec2 pixels = Window::size();
  return {finger.x * pixels.x, (1.0f - finger.y) * pixels.y};
}

void HandleWindow(const SDL_WindowEvent& event) {
  switch (event.event) {
    case SDL_WINDOWEVENT_MINIMIZED:
    case SDL_WINDOWEVENT_HIDDEN:
      Frame::Pause(true);
      break;
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_SHOWN:
      Frame::Pause(false);
      Stage::Get().Invalidate();
      break;
    case SDL_WINDOWEVENT_FOCUS_LOST:
      Frame::Focus(false);
      break;
    case SDL_WINDOWEVENT_FOCUS_GAINED:
      Frame::Focus(true);
      break;
    case SDL_WINDOWEVENT_EXPOSED:
    case SDL_WINDOWEVENT_SIZE_CHANGED:
      Stage::Get().Invalidate();
      break;
  }
}

void Handle(const SDL_Event& event) {
  switch (event.type) {
    case SDL_QUIT:  // also SIGTERM and SIGINT
      isEnding = true;
      break;
    case SDL_APP_LOWMEMORY:
      Frame::LowMemory();
      break;
    case SDL_WINDOWEVENT:
      HandleWindow(event.window);
      break;
    case SDL_MOUSEBUTTONDOWN:
      if (event.button.button != SDL_BUTTON_LEFT || event.button.which == SDL_TOUCH_MOUSEID) break;
      Input::TouchBegan(0, PixelsOf(static_cast<float>(event.button.x), static_cast<float>(event.button.y)));
      break;
    case SDL_MOUSEMOTION:
      if (event.motion.which == SDL_TOUCH_MOUSEID) break;
      Input::TouchMoved(0, PixelsOf(static_cast<float>(event.motion.x), static_cast<float>(event.motion.y)));
      break;
    case SDL_MOUSEBUTTONUP:
      if (event.button.button != SDL_BUTTON_LEFT || event.button.which == SDL_TOUCH_MOUSEID) break;
      Input::TouchEnded(0, PixelsOf(static_cast<float>(event.button.x), static_cast<float>(event.button.y)));
      break;
    case SDL_MOUSEWHEEL:
      Input::Scrolled({event.wheel.preciseX, event.wheel.preciseY});
      break;
    case SDL_FINGERDOWN:
      Input::TouchBegan(static_cast<int>(event.tfinger.fingerId), PixelsOf(event.tfinger));
      break;
    case SDL_FINGERMOTION:
      Input::TouchMoved(static_cast<int>(event.tfinger.fingerId), PixelsOf(event.tfinger));
      break;
    case SDL_FINGERUP:
      Input::TouchEnded(static_cast<int>(event.tfinger.fingerId), PixelsOf(event.tfinger));
      break;
    case SDL_KEYDOWN:
      if (const auto key = KeyOf(event.key.keysym)) Input::KeyPressed(*key);
      break;
    case SDL_KEYUP:
      if (const auto key = KeyOf(event.key.keysym)) Input::KeyReleased(*key);
      break;
    case SDL_TEXTINPUT:
      Input::TextTyped(event.text.text);
      break;
  }
}

void ComeToFront() {
  if (SDL_GetWindowFlags(window) & SDL_WINDOW_MINIMIZED) SDL_RestoreWindow(window);
  SDL_RaiseWindow(window);
}

}  // namespace

void Window::Open() {
  if (window) return;
  SDL_SetHint(SDL_HINT_VIDEO_HIGHDPI_DISABLED, "0");
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Fail("There is no display");
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
  SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
  const glm::ivec2 size = FirstSize();
  window = SDL_CreateWindow("Quarrow Solitaire", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y,
                            SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  if (!window) Fail("The window could not be opened");
  context = SDL_GL_CreateContext(window);
  if (!context) Fail("There is no OpenGL ES 3.0");
  // The loader of the drawing functions looks into this library at the first call of each. Held open, it is found at
  // once, which saves a tenth of the start.
  SDL_LoadObject("libGL.so.1");
  SDL_GL_SetSwapInterval(1);
  SDL_StopTextInput();
}

void Window::Show() {
  SDL_GL_SwapWindow(window);
  hasShown = true;
}

glm::ivec2 Window::size() {
  Open();
  glm::ivec2 size;
  SDL_GL_GetDrawableSize(window, &size.x, &size.y);
  return size;
}

void Window::Resize(glm::ivec2 size) {
  Open();
  SDL_SetWindowSize(window, size.x, size.y);
}

void Window::FullScreen(bool fullScreen) {
  Open();
  SDL_SetWindowFullscreen(window, fullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
}

float Window::dpi() {
  Open();
  // A screen on a desk is seen from twice as far as a phone, so its inches count half.
  constexpr float kDistance = 2.0f;
  float dpi = 0.0f;
  if (SDL_GetDisplayDPI(std::max(0, SDL_GetWindowDisplayIndex(window)), &dpi, nullptr, nullptr) != 0) dpi = 96.0f;
  return dpi * kDistance;
}

double Window::refreshRate() {
  Open();
  SDL_DisplayMode mode;
  if (SDL_GetCurrentDisplayMode(std::max(0, SDL_GetWindowDisplayIndex(window)), &mode) != 0) return 60.0;
  return mode.refresh_rate > 0 ? mode.refresh_rate : 60.0;
}

void Window::Minimize() {
  if (window) SDL_MinimizeWindow(window);
}

void Window::Run() {
  using Clock = std::chrono::steady_clock;
  Open();
  isEnding = false;
  Clock::time_point last = Clock::now();
  while (true) {
    SDL_Event event;
    // In the background nothing runs until something happens.
    if (Frame::isPaused()) {
      constexpr int kLookRound = 250;  // milliseconds
      if (SDL_WaitEventTimeout(&event, kLookRound)) Handle(event);
      last = Clock::now();
    }
    while (SDL_PollEvent(&event)) Handle(event);
    if (const auto addresses = OnlyCopy::TakeCall()) {
      ComeToFront();
      for (const std::string& address : *addresses) Device::ReceiveAddress(address);
    }
    if (isEnding) return;
    if (Frame::isPaused()) continue;

    const Clock::time_point start = Clock::now();
    hasShown = false;
    Frame::Run(std::chrono::duration<double>(start - last).count());
    last = start;
    // A new picture waits for the display itself, so the next frame comes a little early. A still one must wait here.
    const double rate = Screen::targetFrameRate() > 0 ? Screen::targetFrameRate() : Screen::refreshRate();
    const std::chrono::duration<double> length((hasShown ? 0.9 : 1.0) / rate);
    std::this_thread::sleep_until(start + std::chrono::duration_cast<Clock::duration>(length));
  }
}

}  // namespace engine
