#include "engine/device/Window.h"

#include <SDL.h>
#include <SDL_image.h>
#include <epoxy/egl.h>

#include <algorithm>
#include <chrono>
#include <condition_variable>
#include <mutex>
#include <optional>
#include <stdexcept>
#include <string>
#include <thread>

#include "engine/assets/Assets.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/device/OnlyCopy.h"
#include "engine/render/Screen.h"
#include "engine/render/Stage.h"
#include "engine/scene/Frame.h"
#include "engine/scene/FrameWait.h"
#include "engine/storage/Preferences.h"

namespace engine {

namespace {

SDL_Window* window = nullptr;
SDL_GLContext context = nullptr;
bool isEnding = false;
bool hasShown = false;    // true when this frame has shown a new picture
bool hasDisplay = false;  // false: SDL's offscreen driver, which nobody sees

constexpr int kSmallestSide = 400;  // buttons can't be read in smaller windows

[[noreturn]] void Fail(const char* what) {
  throw std::runtime_error(std::string(what) + ": " + SDL_GetError());
}

// Returns the size of the first window, which has the proportions of a phone and fills most of the display. On a wide
// display, the phone lies on its side.
glm::ivec2 FirstSize() {
  if (!hasDisplay) return {1080, 1920};
  SDL_Rect free{0, 0, 1080, 1920};
  SDL_GetDisplayUsableBounds(0, &free);
  const int shorter = std::min({free.w * 4 / 5, free.h * 4 / 5, std::max(free.w, free.h) * 9 / 20});
  const int longer = shorter * 16 / 9;
  return free.w > free.h ? glm::ivec2(longer, shorter) : glm::ivec2(shorter, longer);
}

Window::Place FreePart(int display) {
  SDL_Rect free{0, 0, 1080, 1920};
  if (!hasDisplay) return {free.x, free.y, free.w, free.h};
  SDL_GetDisplayUsableBounds(std::max(0, display), &free);
  return {free.x, free.y, free.w, free.h};
}

// The window's place at the end of the last game, moved into a display that is still there.
Window::Place FirstPlace() {
  const Window::Place last{Preferences::GetInt("Window.X"), Preferences::GetInt("Window.Y"),
                           Preferences::GetInt("Window.Width"), Preferences::GetInt("Window.Height")};
  if (last.width < kSmallestSide || last.height < kSmallestSide) {
    const glm::ivec2 size = FirstSize();
    return {static_cast<int>(SDL_WINDOWPOS_CENTERED), static_cast<int>(SDL_WINDOWPOS_CENTERED), size.x, size.y};
  }
  const SDL_Rect place{last.x, last.y, last.width, last.height};
  return Window::Fit(last, FreePart(SDL_GetRectDisplayIndex(&place)));
}

void RememberPlace() {
  const uint32_t flags = SDL_GetWindowFlags(window);
  Preferences::SetInt("Window.IsMaximized", (flags & SDL_WINDOW_MAXIMIZED) != 0);
  Preferences::SetInt("Window.IsFullScreen", (flags & SDL_WINDOW_FULLSCREEN) != 0);
  if (flags & (SDL_WINDOW_MAXIMIZED | SDL_WINDOW_FULLSCREEN)) return;
  Window::Place place;
  SDL_GetWindowPosition(window, &place.x, &place.y);
  SDL_GetWindowSize(window, &place.width, &place.height);
  if (std::string_view(SDL_GetCurrentVideoDriver()) == "x11") {
    // X11 puts the frame of a new window at the given place, but reports the place of what is inside the frame.
    int top = 0, left = 0;
    SDL_GetWindowBordersSize(window, &top, &left, nullptr, nullptr);
    place.x -= left;
    place.y -= top;
  }
  Preferences::SetInt("Window.X", place.x);
  Preferences::SetInt("Window.Y", place.y);
  Preferences::SetInt("Window.Width", place.width);
  Preferences::SetInt("Window.Height", place.height);
}

void ShowIcon() {
  const std::string path = Assets::FullPath("ui/launch/icon.png");
  SDL_Surface* const icon = path.empty() ? nullptr : IMG_Load(path.c_str());
  if (!icon) return;
  SDL_SetWindowIcon(window, icon);
  SDL_FreeSurface(icon);
}

// The Latin letter on a key. Keyboards of other scripts report their own letter, but shortcuts need the Latin one.
SDL_Keycode LatinKey(const SDL_Keysym& pressed) {
  const bool isOtherLetter = pressed.sym > 0x7F && (pressed.sym & SDLK_SCANCODE_MASK) == 0;
  const bool hasLatin = pressed.scancode >= SDL_SCANCODE_A && pressed.scancode <= SDL_SCANCODE_Z;
  return isOtherLetter && hasLatin ? 'a' + (pressed.scancode - SDL_SCANCODE_A) : pressed.sym;
}

std::optional<Key> KeyOf(SDL_Keycode key, bool isCommand) {
  if (isCommand) {
    switch (key) {
      case SDLK_a:
        return Key::SelectAll;
      case SDLK_c:
        return Key::Copy;
      case SDLK_n:
        return Key::N;
      case SDLK_v:
        return Key::Paste;
      case SDLK_x:
        return Key::Cut;
      case SDLK_z:
        return Key::Undo;
    }
    return std::nullopt;
  }
  switch (key) {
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
    case SDLK_LSHIFT:
    case SDLK_RSHIFT:
      return Key::Shift;
    case SDLK_h:
      return Key::H;
    case SDLK_n:
      return Key::N;
    case SDLK_u:
      return Key::U;
  }
  return std::nullopt;
}

// How many lines a key scrolls.
float LinesOf(SDL_Keycode key) {
  constexpr float kPage = 8.0f;
  switch (key) {
    case SDLK_PAGEUP:
      return kPage;
    case SDLK_PAGEDOWN:
      return -kPage;
    case SDLK_UP:
      return 1.0f;
    case SDLK_DOWN:
      return -1.0f;
  }
  return 0.0f;
}

bool IsFullScreen() {
  return (SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN) != 0;
}

void Press(const SDL_KeyboardEvent& event) {
  const SDL_Keycode key = LatinKey(event.keysym);
  const bool isAlt = (event.keysym.mod & KMOD_ALT) != 0;
  if (key == SDLK_F11 || (isAlt && key == SDLK_RETURN)) {
    if (event.repeat) return;
    RememberPlace();  // remembers the place before the change, since a full screen has no place of its own
    Window::FullScreen(!IsFullScreen());
    return;
  }
  if (isAlt) return;
  if (const float lines = LinesOf(key); lines != 0.0f) Input::Scrolled({0.0f, lines});
  const bool isLetter = key >= SDLK_a && key <= SDLK_z;
  const bool isCommand = (event.keysym.mod & (KMOD_CTRL | KMOD_GUI)) != 0;
  if (isCommand && key == SDLK_q) isEnding = true;
  // Ctrl+Shift+Z would be "redo", which the game doesn't have.
  if (isCommand && key == SDLK_z && (event.keysym.mod & KMOD_SHIFT)) return;
  if (isLetter && !isCommand && SDL_IsTextInputActive()) return;  // the letter arrives as written text
  const auto pressed = KeyOf(key, isCommand);
  // The system repeats the press of a held key. If the player holds Ctrl+Z and releases Ctrl first, the repeated Z is
  // ignored. Backspace always repeats while text is being written.
  const bool isNew = !event.repeat || (key == SDLK_BACKSPACE && SDL_IsTextInputActive());
  if (pressed && (isNew || Input::GetKey(*pressed))) Input::KeyPressed(*pressed);
}

// Releases the key both with and without Ctrl, since Ctrl may have been released first.
void Release(SDL_Keycode key) {
  for (const bool isCommand : {false, true}) {
    if (const auto released = KeyOf(key, isCommand)) Input::KeyReleased(*released);
  }
}

// Turns SDL's window coordinates into pixels. SDL counts from the top, and its units may be larger than pixels.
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

// Fingers count from 1, since the mouse is 0.
int IdOf(const SDL_TouchFingerEvent& finger) {
  return static_cast<int>(finger.fingerId) + 1;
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
      // Without the focus nobody reports that a button or finger was lifted, so all touches end here.
      Input::TouchCanceled(0);
      for (const Touch& touch : Input::touches()) {
        if (touch.fingerId != 0) Input::TouchCanceled(touch.fingerId);
      }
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
      Input::TouchBegan(IdOf(event.tfinger), PixelsOf(event.tfinger));
      break;
    case SDL_FINGERMOTION:
      Input::TouchMoved(IdOf(event.tfinger), PixelsOf(event.tfinger));
      break;
    case SDL_FINGERUP:
      Input::TouchEnded(IdOf(event.tfinger), PixelsOf(event.tfinger));
      break;
    case SDL_KEYDOWN:
      Press(event.key);
      break;
    case SDL_KEYUP:
      Release(LatinKey(event.key.keysym));
      break;
    case SDL_TEXTINPUT:
      Input::TextTyped(event.text.text);
      break;
  }
}

// Where the main thread waits until the player, the system or another thread wants something.
class MainThreadWait {
 public:
  static MainThreadWait& Get() {
    static MainThreadWait wait;
    return wait;
  }

  // Returns the event that ended the wait, or none when the time is over.
  std::optional<SDL_Event> Wait(std::optional<double> seconds) {
    if (!hasDisplay) {
      std::unique_lock guard(_lock);
      const std::chrono::duration<double> longest(seconds.value_or(1.0));
      const bool isCalled = _called.wait_for(guard, longest, [this] { return _isCalled; });
      return isCalled ? std::optional(SDL_Event{.type = SDL_USEREVENT}) : std::nullopt;
    }
    SDL_Event event;
    const int milliseconds = seconds ? static_cast<int>(*seconds * 1000.0) : -1;
    return SDL_WaitEventTimeout(&event, milliseconds) ? std::optional(event) : std::nullopt;
  }
  void Call() {
    {
      const std::lock_guard guard(_lock);
      if (std::exchange(_isCalled, true)) return;
    }
    _called.notify_one();
    SDL_Event event{.type = SDL_USEREVENT};
    if (hasDisplay) SDL_PushEvent(&event);
  }
  // Earlier calls no longer end a wait. Only a new Call() does.
  void ForgetCalls() {
    const std::lock_guard guard(_lock);
    _isCalled = false;
  }

 private:
  std::mutex _lock;
  std::condition_variable _called;
  bool _isCalled = false;
};

void ComeToFront() {
  if (SDL_GetWindowFlags(window) & SDL_WINDOW_MINIMIZED) SDL_RestoreWindow(window);
  SDL_RaiseWindow(window);
}

// All values are zero when the mode isn't known.
SDL_DisplayMode DisplayMode() {
  Window::Open();
  SDL_DisplayMode mode{};
  SDL_GetCurrentDisplayMode(std::max(0, SDL_GetWindowDisplayIndex(window)), &mode);
  return mode;
}

}  // namespace

void Window::Open() {
  if (window) return;
  SDL_SetHint(SDL_HINT_VIDEO_HIGHDPI_DISABLED, "0");
  // The click that brings the window to the front also counts as a click in the game.
  SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
  // Without these hints SDL would keep the display from going to sleep, and switch off the effects of the desktop.
  SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
  SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
  // Uses EGL, since only EGL tells how old the picture in a buffer is, which bufferAge() needs.
  SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Fail("There is no display");
  hasDisplay = std::string_view(SDL_GetCurrentVideoDriver()) != "offscreen";
  // SDL also takes the offscreen driver when no other one works. Nobody would see such a game, nor could end it.
  if (!hasDisplay && !SDL_GetHint(SDL_HINT_VIDEODRIVER)) throw std::runtime_error("There is no display");
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
  SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
  const Place place = FirstPlace();
  window = SDL_CreateWindow("Quarrow Solitaire", place.x, place.y, place.width, place.height,
                            SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  if (!window) Fail("The window could not be opened");
  // The window is maximized only after it has opened. With some window managers, a window that opens maximized has no
  // smaller size to go back to.
  if (Preferences::GetInt("Window.IsMaximized")) SDL_MaximizeWindow(window);
  if (Preferences::GetInt("Window.IsFullScreen")) FullScreen(true);
  SDL_SetWindowMinimumSize(window, kSmallestSide, kSmallestSide);
  ShowIcon();
  context = SDL_GL_CreateContext(window);
  if (!context) Fail("There is no OpenGL ES 3.0");
  // Each drawing function is looked up in this library at its first call. Keeping the library open makes these look-ups
  // faster, so the game starts in a tenth less time.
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

Window::Place Window::Fit(const Place& window, const Place& free) {
  const float scale = std::min({1.0f, static_cast<float>(free.width) / static_cast<float>(window.width),
                                static_cast<float>(free.height) / static_cast<float>(window.height)});
  Place place = window;
  place.width = static_cast<int>(static_cast<float>(window.width) * scale);
  place.height = static_cast<int>(static_cast<float>(window.height) * scale);
  place.x = std::clamp(window.x, free.x, free.x + free.width - place.width);
  place.y = std::clamp(window.y, free.y, free.y + free.height - place.height);
  return place;
}

void Window::FullScreen(bool fullScreen) {
  Open();
  SDL_SetWindowFullscreen(window, fullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
}

float Window::dpi() {
  Open();
  // Players sit twice as far from a desktop's screen as from a phone. So the screen counts as half as large, with twice
  // the pixels per inch.
  constexpr float kDistance = 2.0f;
  float dpi = 0.0f;
  if (SDL_GetDisplayDPI(std::max(0, SDL_GetWindowDisplayIndex(window)), &dpi, nullptr, nullptr) != 0) dpi = 96.0f;
  return dpi * kDistance;
}

double Window::refreshRate() {
  const int rate = DisplayMode().refresh_rate;
  return rate > 0 ? rate : 60.0;
}

glm::ivec2 Window::displaySize() {
  const SDL_DisplayMode mode = DisplayMode();
  return glm::max(glm::ivec2(mode.w, mode.h), size());
}

int Window::bufferAge() {
  if (!hasDisplay) return 1;
  const EGLDisplay display = epoxy_has_egl() ? eglGetCurrentDisplay() : EGL_NO_DISPLAY;
  if (display == EGL_NO_DISPLAY) return 0;
  const EGLSurface surface = eglGetCurrentSurface(EGL_DRAW);
  static const bool knowsAge = epoxy_has_egl_extension(display, "EGL_EXT_buffer_age");
  EGLint age = 0;
  if (knowsAge) return eglQuerySurface(display, surface, EGL_BUFFER_AGE_EXT, &age) ? age : 0;
  // A device that draws in software has a single buffer, and may promise to keep the buffer's content.
  static const bool isKept = eglSurfaceAttrib(display, surface, EGL_SWAP_BEHAVIOR, EGL_BUFFER_PRESERVED);
  return isKept ? 1 : 0;
}

void Window::Wake() {
  MainThreadWait::Get().Call();
}

void Window::Run() {
  using Clock = std::chrono::steady_clock;
  using Seconds = std::chrono::duration<double>;
  // After this many frames without a new picture, the game stops running frames until something is due. A single such
  // frame isn't enough, because an animation may pause for a moment.
  constexpr int kStillFrames = 3;
  Open();
  isEnding = false;
  const OnlyCopy::Listener listener(Wake);
  Clock::time_point last = Clock::now();
  int stillFrames = 0;
  const auto runFrame = [&last](double seconds) {
    last += std::chrono::duration_cast<Clock::duration>(Seconds(seconds));
    Frame::Run(seconds);
  };
  // The time since the last frame. A gap of several seconds doesn't count, because such a gap means that the whole
  // program was stopped.
  const auto passed = [&last] {
    constexpr double kLongestFrame = 5.0;
    const Clock::time_point now = Clock::now();
    if (Seconds(now - last).count() > kLongestFrame) last = now;
    return Seconds(now - last).count();
  };
  const auto handle = [&stillFrames](const SDL_Event& event) {
    stillFrames = 0;
    Handle(event);
  };
  while (true) {
    MainThreadWait::Get().ForgetCalls();
    SDL_Event event;
    while (SDL_PollEvent(&event)) handle(event);
    if (const auto addresses = OnlyCopy::TakeCall()) {
      ComeToFront();
      for (const std::string& address : *addresses) Device::ReceiveAddress(address);
    }
    if (isEnding) {
      RememberPlace();
      return;
    }
    // While the game is in the background, no frames run until an event arrives.
    if (Frame::isPaused()) {
      if (const auto call = MainThreadWait::Get().Wait(std::nullopt)) handle(*call);
      last = Clock::now();
      continue;
    }

    const Clock::time_point start = Clock::now();
    hasShown = false;
    runFrame(passed());
    stillFrames = hasShown ? 0 : stillFrames + 1;
    // Showing a new picture already waits for the display, so the wait here is a little shorter than a frame. Without a
    // new picture, the whole wait is here.
    const double rate = Screen::targetFrameRate() > 0 ? Screen::targetFrameRate() : Screen::refreshRate();
    const double length = (hasShown ? 0.9 : 1.0) / rate;
    // Ends the wait one frame early, so that the next frame isn't late.
    const double wait = FrameWait::Take() - length;
    if (FrameWait::TakeSkip()) continue;
    if (stillFrames < kStillFrames || wait < length) {
      std::this_thread::sleep_until(start + std::chrono::duration_cast<Clock::duration>(Seconds(length)));
      continue;
    }
    const auto call = MainThreadWait::Get().Wait(wait);
    // First runs the frames that were left out during the wait, and then handles the player's input. `owed` doesn't
    // count the time that these frames take, or a slow device would never get to the input.
    for (double step, owed = passed(); owed > length; owed -= step) {
      step = std::min(owed, FrameWait::kLongestStep);
      runFrame(step);
    }
    if (call) handle(*call);
  }
}

}  // namespace engine
