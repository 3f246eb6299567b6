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

// Keys that the system knows. Escape is the phone's back key. Letters are keys while nobody writes a text.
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

// Fingers and keys as they are in this frame. The mouse is the first finger. A touch is listed from the frame in which
// it begins to the one in which it ends.
class Input {
 public:
  static const std::vector<Touch>& touches();
  static int touchCount() { return static_cast<int>(touches().size()); }
  // Off: only the first finger counts.
  static bool multiTouchEnabled();
  static void multiTouchEnabled(bool enabled);
  // Where the mouse or the last finger is. True while its button is held.
  static glm::vec2 mousePosition();
  static bool mouseButton();
  static glm::vec2 scrollDelta();  // of the wheel, in lines

  static bool GetKey(Key key);      // is held
  static bool GetKeyDown(Key key);  // went down in this frame
  static bool GetKeyUp(Key key);
  // Keys that went down in this frame, repeats included, and text that was typed: for input fields.
  static const std::vector<Key>& keysTyped();
  static const std::string& textTyped();
  // What was copied last, here or in another program.
  static std::string clipboard();
  static void clipboard(const std::string& text);
  // While this callback can run, it gets the back key (Escape) and nobody else hears of the key: for windows of the
  // phone itself.
  static void backKeyTaker(Callback<> taker);
  // The keyboard of a phone is shown while somebody wants text.
  static void WantText(bool want);

  // The frame's step: takes over what came since the last one.
  static void Step();
  // Nobody hears any more of this touch.
  static void Ignore(int fingerId);

  // Reports of the window, or of a test. They count from the next frame on. A touch that begins and ends between two
  // frames is spread over the next two.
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
