#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <limits>
#include <memory>
#include <optional>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

struct Touch;
enum class Key : int32_t;

// Turns touches into pointer events for canvas controls and for objects with colliders in the world: canvas first, then
// what is nearest. A component of the scene, whose object's active flag switches all touching of controls on and off.
// The first active one works; the next takes over when it goes.
class PointerSystem : public Component {
 public:
  PointerSystem();
  ~PointerSystem() override;

  // Seconds to see what has come up or changed, and to hold back a finger on its way.
  static constexpr float kFirstMoment = 0.45f;

  static Ref<PointerSystem> current();

  // Whether a finger that comes down now can't have seen yet what changed then, by the clock's unscaled time.
  static bool IsFirstMomentOf(double time) { return IsWithin(time, kFirstMoment); }

  // Pixels that a finger moves before it drags.
  int dragThreshold() const { return _dragThreshold; }
  void dragThreshold(int pixels) { _dragThreshold = pixels; }

  // Whether a finger in the middle of a control would click it: it is on the screen, with nothing over it.
  bool CanClick(const SceneObject& control);
  // All that such a finger does, in place of a key.
  void Click(const SceneObject& control, Key key);
  // A key comes down. Where it is too early, its second half is, too.
  void NoteKey(Key key);
  // In the next frames, for whoever watches the touches themselves.
  static void Tap(const SceneObject& object);

  // A view comes up under the fingers. Unless a click or a press that was taken has asked for it in this very moment,
  // presses of its first one are meant for what was there before, and do nothing.
  void ComeUp();
  // The same for what comes by itself, whatever was clicked just before. Nor does a finger click that was put down
  // before.
  static void ComeUpUnasked();
  bool IsFirstMoment() const;
  // That view asks something, which takes a moment to read, whoever asked for it. What the click would do there may not
  // be undone, so its place waits longer.
  void Ask();
  // A view leaves, and lays bare what was below it.
  void GoAway();
  // A key has changed something without a click. That is no answer to another press of it.
  void ChangeByKey();
  // What a click asked for has come long after it. A finger that still taps there doesn't mean what has come.
  static void ComeUnderLastPress();
  // Whether a press there can't be meant for what lies there now. All else is heard at once, however fast it comes.
  bool IsTooEarly(glm::vec2 position);
  bool IsTooEarly(Key key) const;
  // For what hears touches itself: this press does something now, or is held back with its second half.
  static void TakePress();
  // The same, unless it is a second half, which is to do nothing.
  static bool TakeFirstHalf();
  // Whether the last press came right after one that did so at the same spot: it can't mean what lies there now, or
  // beside it.
  static bool IsSecondHalf() { return current() && current()->_isSecondHalf; }

  // The frame's step, after the input's own.
  static void Step();

  void Fields(FieldVisitor& fields) override;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  struct Pointer;
  static constexpr glm::vec2 kNowhere{std::numeric_limits<float>::infinity()};

  void Handle(const Touch& touch);
  void NoteTouch(const PointerEvent& event);
  void Scroll(glm::vec2 lines);
  void FindHit(PointerEvent& event);
  // The player can't have seen yet what the last click has changed there, nor does a click beside it, which changes
  // nothing, show that he has.
  bool IsMeantForLastClick(glm::vec2 position);
  bool IsMeantForLastClick(Key key) const;
  // Something has just come, or asks what the player can't have read.
  bool IsUnread() const { return IsFirstMoment() || IsQuestionUnread(); }
  bool IsQuestionUnread() const;
  // Of a double click whose first one came before anybody could see what lies there.
  bool IsOtherHalf(glm::vec2 position);
  bool IsOtherHalf(Key key) const;
  void NotePress(const Pointer& pointer);
  void Press(Pointer& pointer);
  void Move(Pointer& pointer);
  void Release(Pointer& pointer, bool isCanceled);
  void UpdateHover(Pointer& pointer, const Ref<SceneObject>& over);
  Ref<SceneObject> ClickableAt(glm::vec2 position);

  static bool IsWithin(double time, double seconds);
  static double TimeOfPress();

  // Something changes on the screen. That may take a long frame, and the next one is the first to show it. Nor does
  // anybody see more of it while the screen stands still.
  struct Change {
    std::optional<double> time;
    int64_t frame = 0;

    static Change Now();
    void Show(double secondsStill);
    bool IsWithin(double seconds) const;
    bool IsFresh() const;  // of this frame, or the last one
  };
  struct PastClick {
    Ref<SceneObject> target;
    std::optional<Key> key;  // that stood for the finger
    glm::vec2 position = kNowhere;
    Rect area;  // of the target
    Change change;
    Change moved;  // the last view that came or went, which may still be on its way and mustn't be opened once more
    bool hasAsked = false;
    bool isOfBackKey = false;  // no click at all

    bool IsOfKey() const { return key || isOfBackKey; }
  };
  const PastClick& LastMovingClick() const { return _lastClick.moved.time ? _lastClick : _movingClick; }
  bool IsAt(const PastClick& click, glm::vec2 position) const;
  bool IsSameSpot(const PastClick& press, glm::vec2 position) const;

  int _dragThreshold = 10;
  std::optional<double> _timeOfPress;  // while it is told
  double _secondsStill = 0.0;          // by which the last frame was too long
  PastClick _lastClick;
  PastClick _movingClick;  // the last one before it that moved a view
  PastClick _lastTouch;    // where a finger came down or left, whatever was there
  Change _lastArrival;     // that no click asked for
  PastClick _lastPress;    // of a double tap the first half
  bool _isPressTaken = false;
  bool _isSecondHalf = false;  // of a press that was taken
  bool _isForAnother = false;  // like the button beside, or a view that was leaving already and took no click
  PastClick _earlyPress;       // before anybody could see what has come, which did nothing
  std::vector<std::shared_ptr<Pointer>> _pointers;  // held on to while it is told of: a hearer may disable the system
};

}  // namespace engine
