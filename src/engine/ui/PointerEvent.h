#pragma once

#include <cstdint>
#include <glm/vec2.hpp>

#include "engine/core/Ref.h"

namespace engine {

class Camera;
class SceneObject;

// What a finger does from its press to its release. All handlers get the same PointerEvent. Positions are in pixels of
// the screen, from the bottom left.
struct PointerEvent {
  int fingerId = 0;
  glm::vec2 position{0.0f};
  glm::vec2 delta{0.0f};  // movement since the last frame
  glm::vec2 pressPosition{0.0f};

  Ref<SceneObject> hit;      // the topmost object under the finger, even if the object handles no events
  Ref<Camera> camera;        // camera that shows `hit`
  Ref<SceneObject> pressed;  // the object that got the press
  Ref<SceneObject> dragged;  // the object that gets the drag
  bool isDragging = false;   // true once the finger has moved further than the drag threshold
  bool canClick = false;     // whether a release on the pressed object clicks it; handlers may set this to false
};

// A component gets pointer events by implementing these interfaces. An event goes to the topmost object under the
// finger. If that object has no handler for the event, the nearest parent with a handler gets the event. All enabled
// components of one object are called.
class PointerDownHandler {
 public:
  virtual ~PointerDownHandler() = default;
  virtual void OnPointerDown(PointerEvent& event) = 0;
};
// Called on the object that got the press, wherever the finger is lifted. Also called when another object takes over
// the finger to be dragged.
class PointerUpHandler {
 public:
  virtual ~PointerUpHandler() = default;
  virtual void OnPointerUp(PointerEvent& event) = 0;
};
// Called after a release on the object that was pressed, unless another object was dragged.
class PointerClickHandler {
 public:
  virtual ~PointerClickHandler() = default;
  virtual void OnPointerClick(PointerEvent& event) = 0;
};
// Called on the object under the finger and on all of its parents.
class PointerEnterHandler {
 public:
  virtual ~PointerEnterHandler() = default;
  virtual void OnPointerEnter(PointerEvent& event) = 0;
};
// Also called when the finger is lifted, after the release and the click.
class PointerExitHandler {
 public:
  virtual ~PointerExitHandler() = default;
  virtual void OnPointerExit(PointerEvent& event) = 0;
};
class DragHandler {
 public:
  virtual ~DragHandler() = default;
  virtual void OnDrag(PointerEvent& event) = 0;  // called in each frame in which the finger moves
  // Called when a finger is put down. If the finger then moves, this object is dragged.
  virtual void OnPossibleDrag(PointerEvent& event) {}
  virtual void OnBeginDrag(PointerEvent& event) {}
  virtual void OnEndDrag(PointerEvent& event) {}
};

}  // namespace engine
