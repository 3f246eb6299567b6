#pragma once

#include <cstdint>
#include <glm/vec2.hpp>

#include "engine/core/Ref.h"

namespace engine {

class Camera;
class SceneObject;

// One finger on the screen, from its press to its release. The same object is handed to every handler meanwhile.
// Positions are screen pixels from the bottom left.
struct PointerEvent {
  int fingerId = 0;
  glm::vec2 position{0.0f};
  glm::vec2 delta{0.0f};  // since the last frame
  glm::vec2 pressPosition{0.0f};

  Ref<SceneObject> hit;      // the topmost object under it now, whether it handles anything or not
  Ref<Camera> camera;        // that shows what it hit
  Ref<SceneObject> pressed;  // what got the press
  Ref<SceneObject> dragged;  // what gets its drag
  bool isDragging = false;   // moved further than the drag threshold
  bool canClick = false;     // a release on the pressed object will click it; handlers may clear it
};

// What a component implements to hear of pointers. An event goes to the topmost object that was hit or, when that
// doesn't handle the kind, to its nearest ancestor that does; all enabled components there hear it.
class PointerDownHandler {
 public:
  virtual ~PointerDownHandler() = default;
  virtual void OnPointerDown(PointerEvent& event) = 0;
};
// Heard by what got the press, wherever the finger is. Also when a drag takes the finger over.
class PointerUpHandler {
 public:
  virtual ~PointerUpHandler() = default;
  virtual void OnPointerUp(PointerEvent& event) = 0;
};
// Press and release met the same object and no other object took the finger over for a drag. Follows the release.
class PointerClickHandler {
 public:
  virtual ~PointerClickHandler() = default;
  virtual void OnPointerClick(PointerEvent& event) = 0;
};
// Heard by everything from the hit object up to its root.
class PointerEnterHandler {
 public:
  virtual ~PointerEnterHandler() = default;
  virtual void OnPointerEnter(PointerEvent& event) = 0;
};
// A finger that is lifted leaves, too, after the release and the click.
class PointerExitHandler {
 public:
  virtual ~PointerExitHandler() = default;
  virtual void OnPointerExit(PointerEvent& event) = 0;
};
class DragHandler {
 public:
  virtual ~DragHandler() = default;
  virtual void OnDrag(PointerEvent& event) = 0;  // in each frame in which the finger moved
  // A finger was put down. If it moves, this object gets the drag.
  virtual void OnPossibleDrag(PointerEvent& event) {}
  virtual void OnBeginDrag(PointerEvent& event) {}
  virtual void OnEndDrag(PointerEvent& event) {}
};

}  // namespace engine
