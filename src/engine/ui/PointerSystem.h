#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

struct Touch;

// Turns touches into pointer events, for controls on canvases and for objects with colliders in the world. Canvases
// come first, then the nearest collider. Only the first active PointerSystem works. While none is active, no control
// can be touched.
//
// Two kinds of presses are ignored, because players can't mean them: the second half of a double tap if the first half
// has changed what is there, and a press just after a view has opened by itself.
class PointerSystem : public Component {
 public:
  PointerSystem();
  ~PointerSystem() override;

  static Ref<PointerSystem> current();

  // How many pixels a finger must move to begin a drag.
  int dragThreshold() const { return _dragThreshold; }
  void dragThreshold(int pixels) { _dragThreshold = pixels; }

  // Whether a finger in the middle of a control would click it. The control must be on the screen, with nothing in
  // front of it.
  bool CanClick(const SceneObject& control);
  // Does everything that a finger does when it clicks a control.
  void Click(const SceneObject& control);
  // Simulates a touch at an object in the next frames, for code that reads touches from Input.
  static void Tap(const SceneObject& object);

  // Call this when a view opens. For a moment, presses are ignored that were meant for what was there before.
  void ComeUp();
  bool IsFirstMoment() const;

  // Called once in each frame, after Input::Step.
  static void Step();

  void Fields(FieldVisitor& fields) override;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  struct Pointer;

  void Handle(const Touch& touch);
  void Scroll(glm::vec2 lines);
  static void FindHit(PointerEvent& event);
  static Ref<SceneObject> TargetAt(glm::vec2 position);
  void Press(Pointer& pointer);
  void Move(Pointer& pointer);
  void Release(Pointer& pointer, bool isCanceled);
  void UpdateHover(Pointer& pointer, const Ref<SceneObject>& over);
  void NoteTap(const PointerEvent& event, bool isClick);
  bool IsSecondHalf(glm::vec2 position) const;

  struct PastTap {
    glm::vec2 position{0.0f};
    Ref<SceneObject> target;  // what was at this place
    glm::vec3 place{0.0f};    // position of the target
    double time = -1.0;
    bool isClick = false;    // the tap has clicked a control, which may open something
    bool hasOpened = false;  // the tap has opened a view, which may still be moving in
  };

  int _dragThreshold = 10;
  PastTap _lastTap;
  double _firstMomentEnds = 0.0;
  // Shared pointers, since a handler may disable this system and so clear the list.
  std::vector<std::shared_ptr<Pointer>> _pointers;
};

}  // namespace engine
