#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/EnumNames.h"

namespace engine {

enum class TouchPhase : int32_t { Began, Moved, Stationary, Ended, Canceled };

struct Touch {
  int fingerId = 0;
  TouchPhase phase = TouchPhase::Began;
  glm::vec2 position{0.0f};  // pixels from the lower left
  glm::vec2 deltaPosition{0.0f};
};

// The keys that the game uses. Escape is also the phone's back key. Letters count as keys only while no text is being
// written.
enum class Key : int32_t {
  Escape,
  Return,
  Backspace,
  Delete,
  Tab,
  Left,
  Right,
  Up,
  Down,
  Home,
  End,
  Shift,
  Copy,
  Cut,
  Paste,
  SelectAll,
  Undo,
  H,
  N,
  U,
  Count
};
constexpr auto NamesOf(Key) {
  return Names<Key>({{"Escape", Key::Escape},
                     {"Return", Key::Return},
                     {"Backspace", Key::Backspace},
                     {"Delete", Key::Delete},
                     {"Tab", Key::Tab},
                     {"Left", Key::Left},
                     {"Right", Key::Right},
                     {"Up", Key::Up},
                     {"Down", Key::Down},
                     {"Home", Key::Home},
                     {"End", Key::End},
                     {"Shift", Key::Shift},
                     {"Copy", Key::Copy},
                     {"Cut", Key::Cut},
                     {"Paste", Key::Paste},
                     {"SelectAll", Key::SelectAll},
                     {"Undo", Key::Undo},
                     {"H", Key::H},
                     {"N", Key::N},
                     {"U", Key::U}});
}

// The fingers and keys of this frame. The mouse is the first finger. A touch is listed from the frame in which it
// begins to the frame in which it ends.
class Input {
 public:
  static const std::vector<Touch>& touches();
  static int touchCount() { return static_cast<int>(touches().size()); }
  // While this is false, only the first finger counts.
  static bool multiTouchEnabled();
  static void multiTouchEnabled(bool enabled);
  // The place of the mouse or the last finger, and whether the button or the finger is down.
  static glm::vec2 mousePosition();
  static bool mouseButton();
  static glm::vec2 scrollDelta();  // movement of the wheel, in lines

  static bool GetKey(Key key);      // true while the key is held
  static bool GetKeyDown(Key key);  // true in the frame in which the key went down
  static bool GetKeyUp(Key key);
  // Keys that went down in this frame, repeats included, and text that was typed: for input fields.
  static const std::vector<Key>& keysTyped();
  static const std::string& textTyped();
  // The text that was copied last, here or in another program.
  static std::string clipboard();
  static void clipboard(const std::string& text);
  // While this callback can run, the back key (Escape) calls it and does nothing else. The phone's own dialogs use
  // this.
  static void backKeyTaker(Callback<> taker);
  // Begins or ends the writing of text, during which a phone shows its keyboard.
  static void WantText(bool want);

  // Called once at the start of each frame. Until the next call, touches() and all other functions show what was
  // reported since the last frame.
  static void Step();
  // Hides a touch from all code until the finger is lifted.
  static void Ignore(int fingerId);

  // The window or a test reports here what the player does, for the next frame. A touch that begins and ends between
  // two frames is spread over the next two.
  static void TouchBegan(int fingerId, glm::vec2 position);
  static void TouchMoved(int fingerId, glm::vec2 position);
  static void TouchEnded(int fingerId, glm::vec2 position);
  static void TouchCanceled(int fingerId);
  static void Scrolled(glm::vec2 lines);
  static void KeyPressed(Key key);
  static void KeyReleased(Key key);
  static void TextTyped(const std::string& text);
};

}  // namespace engine
