#include "engine/device/Input.h"

#include <SDL.h>

#include <array>
#include <memory>

#include "engine/core/PerGame.h"

namespace engine {

namespace {

constexpr size_t kKeys = static_cast<size_t>(Key::Count);

struct State {
  std::vector<Touch> touches;  // touches of this frame
  std::vector<Touch> coming;   // changes that wait for the next frame
  glm::vec2 mouse{0.0f};
  glm::vec2 scroll{0.0f}, comingScroll{0.0f};
  std::array<bool, kKeys> held{}, down{}, up{}, pressedAgain{};
  std::vector<Key> typed, comingKeys, released;
  std::string text, comingText;
  bool multiTouch = true;
  Callback<> backKeyTaker;
};
PerGame<State> Now;

Touch* Find(std::vector<Touch>& touches, int fingerId) {
  for (Touch& touch : touches) {
    if (touch.fingerId == fingerId) return &touch;
  }
  return nullptr;
}

bool HasEnded(const Touch& touch) {
  return touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled;
}

// Adds a change of a touch to this frame. False when the change must wait, since a touch has only one phase in each
// frame.
bool Take(const Touch& step) {
  Touch* touch = Find(Now->touches, step.fingerId);
  if (step.phase == TouchPhase::Began) {
    if (touch) return false;
    // If only one finger counts, others are ignored while it is down. A finger that comes in the frame in which the
    // first one was lifted waits for the next frame.
    if (!Now->multiTouch && !Now->touches.empty()) return !HasEnded(Now->touches.front());
    Now->touches.push_back(step);
    return true;
  }
  if (!touch) return true;  // a finger that is ignored, or a mouse without a pressed button
  if (HasEnded(*touch)) return false;
  if (touch->phase == TouchPhase::Began) return false;
  touch->deltaPosition += step.position - touch->position;
  touch->position = step.position;
  touch->phase = step.phase;
  return true;
}

}  // namespace

const std::vector<Touch>& Input::touches() {
  return Now->touches;
}

bool Input::multiTouchEnabled() {
  return Now->multiTouch;
}

void Input::multiTouchEnabled(bool enabled) {
  Now->multiTouch = enabled;
}

glm::vec2 Input::mousePosition() {
  return Now->mouse;
}

bool Input::mouseButton() {
  return !Now->touches.empty() && !HasEnded(Now->touches.front());
}

glm::vec2 Input::scrollDelta() {
  return Now->scroll;
}

bool Input::GetKey(Key key) {
  return Now->held[static_cast<size_t>(key)];
}

bool Input::GetKeyDown(Key key) {
  return Now->down[static_cast<size_t>(key)];
}

bool Input::GetKeyUp(Key key) {
  return Now->up[static_cast<size_t>(key)];
}

const std::vector<Key>& Input::keysTyped() {
  return Now->typed;
}

const std::string& Input::textTyped() {
  return Now->text;
}

void Input::backKeyTaker(Callback<> taker) {
  Now->backKeyTaker = std::move(taker);
}

std::string Input::clipboard() {
  const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
  return text ? text.get() : "";
}

void Input::clipboard(const std::string& text) {
  SDL_SetClipboardText(text.c_str());
}

void Input::WantText(bool want) {
  (want ? SDL_StartTextInput : SDL_StopTextInput)();
}

void Input::Step() {
  State& now = *Now;
  std::erase_if(now.touches, HasEnded);
  for (Touch& touch : now.touches) {
    touch.phase = TouchPhase::Stationary;
    touch.deltaPosition = glm::vec2(0.0f);
  }
  size_t waiting = 0;
  for (size_t i = 0; i < now.coming.size(); ++i) {
    const Touch step = now.coming[i];
    // The changes of a finger stay in order. If only one finger counts, the changes of all fingers stay in order.
    const bool isBehind =
        std::any_of(now.coming.begin(), now.coming.begin() + static_cast<std::ptrdiff_t>(waiting),
                    [&](const Touch& earlier) { return !now.multiTouch || earlier.fingerId == step.fingerId; });
    if (isBehind || !Take(step)) now.coming[waiting++] = step;
  }
  now.coming.resize(waiting);
  if (!now.touches.empty()) now.mouse = now.touches.front().position;

  now.scroll = std::exchange(now.comingScroll, glm::vec2(0.0f));
  now.text.swap(now.comingText);
  now.comingText.clear();
  now.typed.swap(now.comingKeys);
  now.comingKeys.clear();
  if (now.backKeyTaker.CanRun() && std::erase(now.typed, Key::Escape) > 0) Callback<>(now.backKeyTaker)();
  now.down.fill(false);
  now.up.fill(false);
  for (const Key key : now.typed) {
    const auto place = static_cast<size_t>(key);
    // `typed` lists a key twice if it was pressed twice in a slow frame. The second entry must not clear `down` again.
    now.down[place] |= !now.held[place] || now.pressedAgain[place];
    now.held[place] = true;
  }
  now.pressedAgain.fill(false);
  // A key that was pressed and released between two frames counts as held for one frame.
  std::vector<Key>& released = now.released;
  std::erase_if(released, [&now](Key key) {
    const auto place = static_cast<size_t>(key);
    if (now.down[place]) return false;
    now.up[place] = now.held[place];
    now.held[place] = false;
    return true;
  });
}

void Input::Ignore(int fingerId) {
  std::erase_if(Now->touches, [fingerId](const Touch& touch) { return touch.fingerId == fingerId; });
}

void Input::TouchBegan(int fingerId, glm::vec2 position) {
  Now->mouse = position;
  Now->coming.push_back({fingerId, TouchPhase::Began, position});
}

void Input::TouchMoved(int fingerId, glm::vec2 position) {
  if (fingerId == 0) Now->mouse = position;
  // Joins movements that follow each other, since a fast mouse reports many in each frame.
  if (Touch* last = Now->coming.empty() ? nullptr : &Now->coming.back();
      last && last->fingerId == fingerId && last->phase == TouchPhase::Moved) {
    last->position = position;
    return;
  }
  Now->coming.push_back({fingerId, TouchPhase::Moved, position});
}

void Input::TouchEnded(int fingerId, glm::vec2 position) {
  Now->coming.push_back({fingerId, TouchPhase::Ended, position});
}

void Input::TouchCanceled(int fingerId) {
  const Touch* touch = Find(Now->touches, fingerId);
  Now->coming.push_back({fingerId, TouchPhase::Canceled, touch ? touch->position : Now->mouse});
}

void Input::Scrolled(glm::vec2 lines) {
  Now->comingScroll += lines;
}

void Input::KeyPressed(Key key) {
  if (std::erase(Now->released, key) > 0) Now->pressedAgain[static_cast<size_t>(key)] = true;
  Now->comingKeys.push_back(key);
}

void Input::KeyReleased(Key key) {
  Now->released.push_back(key);
}

void Input::TextTyped(const std::string& text) {
  Now->comingText += text;
}

}  // namespace engine
