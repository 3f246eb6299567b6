#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

struct Touch;

// Turns touches into pointer events for canvas controls and for objects with colliders in the world: canvas first, then
// what is nearest. A component of the scene, whose object's active flag switches all touching of controls on and off.
// The first active one works; the next takes over when it goes.
//
// Two kinds of presses are ignored, since the player can't mean them: the second half of a double tap whose first half
// has changed what lies there, and a press in the first moment of a view that came up by itself.
class PointerSystem : public Component {
 public:
  PointerSystem();
  ~PointerSystem() override;

  static Ref<PointerSystem> current();

  // Pixels that a finger moves before it drags.
  int dragThreshold() const { return _dragThreshold; }
  void dragThreshold(int pixels) { _dragThreshold = pixels; }

  // Whether a finger in the middle of a control would click it: it is on the screen, with nothing over it.
  bool CanClick(const SceneObject& control);
  // Does all that such a finger would do.
  void Click(const SceneObject& control);
  // Touches the screen at an object in the next frames, for code that watches the touches themselves.
  static void Tap(const SceneObject& object);

  // To be called when a view comes up under the player's fingers, because of the last click or by itself.
  void ComeUp();
  bool IsFirstMoment() const;

  // The frame's step, after the input's own.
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
    Ref<SceneObject> target;  // what lay there
    glm::vec3 place{0.0f};    // of the target
    double time = -1.0;
    bool isClick = false;    // of a control, which may open something
    bool hasOpened = false;  // a view, which may still be on its way
  };

  int _dragThreshold = 10;
  PastTap _lastTap;
  double _firstMomentEnds = 0.0;
  std::vector<std::shared_ptr<Pointer>> _pointers;  // shared: a handler may disable the system meanwhile
};

}  // namespace engine
