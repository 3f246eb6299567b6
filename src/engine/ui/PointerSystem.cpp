#include "engine/ui/PointerSystem.h"

#include <algorithm>
#include <utility>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/PerGame.h"
#include "engine/device/Input.h"
#include "engine/render/Camera.h"
#include "engine/render/Collider.h"
#include "engine/render/Screen.h"
#include "engine/render/Stage.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/Rest.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/PointerTrigger.h"
#include "engine/ui/WheelHandler.h"

namespace engine {

ENGINE_COMPONENT(PointerSystem)

namespace {

struct Systems {
  std::vector<PointerSystem*> enabled;
};
PerGame<Systems> TheSystems;

constexpr double kButtonSeconds = 0.3;  // the same for a button that stands in place of the one that was clicked
constexpr double kReadSeconds = 0.95;   // to read a question, and for a key, which needs no aim, to be let alone
constexpr double kAnswerSeconds = 0.5;  // what goes so soon after a click was sent away by it
constexpr float kSamePlace = 6.0f;      // in drag thresholds: fingers don't hit one point twice
constexpr float kSameSpot = 2.0f;       // for a double click, which is no tap on the next card

template <class Handler>
Handler* AsHandler(Component* component, PointerKind kind) {
  if (!component->isActiveAndEnabled()) return nullptr;
  auto* handler = dynamic_cast<Handler*>(component);
  if (!handler) return nullptr;
  const auto* trigger = dynamic_cast<const PointerTrigger*>(component);
  return trigger && !trigger->Handles(kind) ? nullptr : handler;
}

// The object itself or the nearest one above that handles a kind of event.
template <class Handler>
Ref<SceneObject> FindHandler(const Ref<SceneObject>& from, PointerKind kind) {
  if (!from) return nullptr;
  for (Ref<Transform> at = from->transform(); at; at = at->parent()) {
    for (Component* component : at->object()->components()) {
      if (AsHandler<Handler>(component, kind)) return at->object();
    }
  }
  return nullptr;
}

template <class Handler>
void Send(const Ref<SceneObject>& object, PointerKind kind, void (Handler::*call)(PointerEvent&), PointerEvent& event) {
  if (!object) return;
  std::vector<Ref<Component>> hearers;  // they may add, take away and destroy
  for (Component* component : object->components()) {
    if (AsHandler<Handler>(component, kind)) hearers.push_back(component);
  }
  for (const Ref<Component>& hearer : hearers) {
    if (!hearer) continue;
    if (Handler* handler = AsHandler<Handler>(hearer.get(), kind)) {
      Guard("a pointer event of '" + hearer->name() + "'", [&] { (handler->*call)(event); });
    }
  }
}

// Overlays over what cameras draw, later cameras over earlier ones, then by sorting order, the nearer over the farther.
bool IsOver(const Canvas* a, const Canvas* b) {
  if (a->isOverlay() != b->isOverlay()) return a->isOverlay();
  const Ref<Camera> cameraA = a->touchCamera(), cameraB = b->touchCamera();
  const float depthA = cameraA ? cameraA->depth() : 0.0f, depthB = cameraB ? cameraB->depth() : 0.0f;
  if (depthA != depthB) return depthA > depthB;
  if (a->sortingOrder() != b->sortingOrder()) return a->sortingOrder() > b->sortingOrder();
  return a->rootCanvas()->planeDistance() < b->rootCanvas()->planeDistance();
}

// Where a point of a control shows on the screen.
glm::vec2 PlaceOf(const SceneObject& control, glm::vec2 point) {
  const glm::vec3 place = control.rectTransform()->TransformPoint({point, 0.0f});
  const Ref<Canvas> canvas = control.GetComponentInParent<Canvas>();
  const Ref<Camera> camera = canvas ? canvas->touchCamera() : nullptr;
  return camera ? camera->WorldToScreenPoint(place) : place;
}

glm::vec2 MiddleOf(const SceneObject& control) {
  return PlaceOf(control, control.rectTransform()->rect().center());
}

// An object of the world shows through the camera that was clicked.
Rect AreaOf(const SceneObject& control, const Camera* camera) {
  if (!control.rectTransform()) {
    const Ref<Collider> shape = control.GetComponentInChildren<Collider>();
    if (!shape || !camera) return {};
    const Bounds box = shape->bounds();
    return Rect::FromCorners(camera->WorldToScreenPoint(box.min()), camera->WorldToScreenPoint(box.max()));
  }
  const Rect area = control.rectTransform()->rect();
  return Rect::FromCorners(PlaceOf(control, area.min()), PlaceOf(control, area.max()));
}

}  // namespace

struct PointerSystem::Pointer {
  PointerEvent event;
  std::optional<Key> key;                 // that stands for the finger
  Ref<SceneObject> clickable;             // what a release would click
  std::vector<Ref<SceneObject>> entered;  // the innermost first
};

PointerSystem::PointerSystem() = default;

PointerSystem::~PointerSystem() = default;

Ref<PointerSystem> PointerSystem::current() {
  return TheSystems->enabled.empty() ? nullptr : TheSystems->enabled.front();
}

void PointerSystem::Step() {
  if (const Ref<PointerSystem> system = current()) {
    // What is pressed now came down before this frame, so its own length counts from the next one on.
    const double still =
        std::exchange(system->_secondsStill, std::max(0.0, Clock::unscaledDeltaTime() - Rest::kLongestStep));
    for (Change* change :
         {&system->_lastClick.change, &system->_lastClick.moved, &system->_movingClick.moved, &system->_lastArrival}) {
      change->Show(still);
    }
  }
  // A copy: what is touched may close the scene.
  static std::vector<Touch> touches;
  touches = Input::touches();
  if (!touches.empty()) Rest::EndsIn(0.0);
  for (const Touch& touch : touches) {
    if (const Ref<PointerSystem> system = current()) system->Handle(touch);
  }
  if (Input::scrollDelta() != glm::vec2(0.0f)) {
    if (const Ref<PointerSystem> system = current()) system->Scroll(Input::scrollDelta());
  }
}

// What lies under the mouse takes the wheel, unless something else is over it. Keys scroll, too, wherever the mouse is:
// then it is what lies in the middle.
void PointerSystem::Scroll(glm::vec2 lines) {
  for (const glm::vec2 position : {Input::mousePosition(), Screen::size() * 0.5f}) {
    PointerEvent mouse;
    mouse.position = position;
    FindHit(mouse);
    const Ref<WheelHandler> turned = mouse.hit ? mouse.hit->GetComponentInParent<WheelHandler>() : nullptr;
    if (turned) return turned->OnWheel(lines);
  }
}

void PointerSystem::Handle(const Touch& touch) {
  auto known = std::find_if(_pointers.begin(), _pointers.end(),
                            [&](const auto& pointer) { return pointer->event.fingerId == touch.fingerId; });
  if (touch.phase == TouchPhase::Began) {
    if (known != _pointers.end()) return;
    const auto pointer = std::make_shared<Pointer>();
    pointer->event.fingerId = touch.fingerId;
    pointer->event.position = pointer->event.pressPosition = touch.position;
    _pointers.push_back(pointer);
    _timeOfPress = touch.timeOfPress;
    Press(*pointer);
    _timeOfPress.reset();
    return;
  }
  if (known == _pointers.end()) return;  // it was put down while nobody listened
  const std::shared_ptr<Pointer> pointer = *known;
  pointer->event.delta = touch.position - pointer->event.position;
  pointer->event.position = touch.position;
  Move(*pointer);
  if (touch.phase != TouchPhase::Ended && touch.phase != TouchPhase::Canceled) return;
  NoteTouch(pointer->event);
  if (std::erase(_pointers, pointer) > 0) Release(*pointer, touch.phase == TouchPhase::Canceled);
}

void PointerSystem::NoteTouch(const PointerEvent& event) {
  _lastTouch = {.position = event.position, .change = Change::Now()};
  // What is dragged as a whole, like a map, is no card.
  const bool isOnCard = event.hit && !event.hit->rectTransform() && !event.dragged;
  if (isOnCard) _lastTouch.area = AreaOf(*event.hit, event.camera.get());
}

bool PointerSystem::CanClick(const SceneObject& control) {
  if (!_pointers.empty() || IsFirstMoment()) return false;
  const glm::vec2 middle = MiddleOf(control);
  return Rect(0.0f, 0.0f, Screen::width(), Screen::height()).Contains(middle) && ClickableAt(middle) == &control;
}

void PointerSystem::Click(const SceneObject& control, Key key) {
  const auto pointer = std::make_shared<Pointer>();
  pointer->key = key;
  pointer->event.position = pointer->event.pressPosition = MiddleOf(control);
  Press(*pointer);
  Release(*pointer, false);
}

void PointerSystem::NoteKey(Key key) {
  if (IsUnread() && IsTooEarly(key) && !IsOtherHalf(key)) _earlyPress = {.key = key, .change = Change::Now()};
}

void PointerSystem::ComeUp() {
  const bool isAsked = _lastClick.change.IsFresh();
  if (isAsked) _lastClick.moved = Change::Now();
  if (_isPressTaken && _lastPress.change.frame == Clock::frameCount()) return;  // it has asked for this view
  // Whoever has asked by a key may be about to tap something else.
  if (!isAsked || _lastClick.IsOfKey()) ComeUpUnasked();
}

void PointerSystem::ComeUpUnasked() {
  const Ref<PointerSystem> system = current();
  if (!system) return;
  system->_lastArrival = Change::Now();
  for (const auto& pointer : system->_pointers) pointer->event.canClick = false;
}

void PointerSystem::Ask() {
  // A tap on a card is no click.
  if (_lastTouch.change.IsWithin(kAnswerSeconds) && _lastTouch.change.frame > _lastClick.change.frame) {
    _lastClick = _lastTouch;
    _lastClick.moved = Change::Now();
  }
  _lastClick.hasAsked = true;
  ComeUpUnasked();
}

void PointerSystem::ComeUnderLastPress() {
  const Ref<PointerSystem> system = current();
  if (!system || system->IsQuestionUnread()) return;  // it lies over what has come
  system->_lastClick = {.position = system->_lastTouch.position, .change = Change::Now(), .moved = Change::Now()};
}

void PointerSystem::GoAway() {
  if (_lastClick.change.IsWithin(kAnswerSeconds)) {
    _lastClick.moved = Change::Now();
    if (_lastClick.IsOfKey()) ComeUpUnasked();  // a finger may be on its way to another button of it
  } else if (_pointers.empty()) {               // else the finger has just sent it away, and sees what is there
    _lastClick = {.position = _lastTouch.position, .moved = Change::Now()};  // no click that asks for what comes next
  }
}

void PointerSystem::ChangeByKey() {
  const PastClick before = std::exchange(
      _lastClick, {.position = kNowhere, .change = Change::Now(), .moved = Change::Now(), .isOfBackKey = true});
  // It had buttons of its own, and a finger may be on its way to one of them.
  if (before.moved.IsFresh()) ComeUpUnasked();
}

void PointerSystem::TakePress() {
  const Ref<PointerSystem> system = current();
  if (!system) return;
  system->_isPressTaken = true;
  system->_lastPress.change = Change::Now();
}

bool PointerSystem::TakeFirstHalf() {
  if (IsSecondHalf()) return false;
  TakePress();
  return true;
}

bool PointerSystem::IsFirstMoment() const {
  return _lastArrival.IsWithin(kFirstMoment);
}

void PointerSystem::Tap(const SceneObject& object) {
  if (!Input::touches().empty()) return;
  Input::TouchBegan(0, MiddleOf(object));
  Input::TouchEnded(0, MiddleOf(object));
}

void PointerSystem::FindHit(PointerEvent& event) {
  event.hit = nullptr;
  std::vector<Canvas*> canvases = Canvas::all();
  std::stable_sort(canvases.begin(), canvases.end(), IsOver);
  std::vector<Graphic*> graphics;
  for (const Canvas* canvas : canvases) {
    canvas->FindGraphicsAt(event.position, graphics);
    if (graphics.empty()) continue;
    event.hit = graphics.front()->object();
    event.camera = canvas->touchCamera();
    return;
  }
  std::vector<Camera*> cameras = Stage::Get().cameras;
  std::erase_if(cameras, [](const Camera* camera) { return camera->targetTexture() != nullptr; });
  std::sort(cameras.begin(), cameras.end(), [](const Camera* a, const Camera* b) { return a->depth() > b->depth(); });
  std::vector<RaycastHit> hits;
  for (Camera* camera : cameras) {
    if (!camera->pixelRect().Contains(event.position)) continue;
    Collider::RaycastAll(camera->ScreenPointToRay(event.position), hits, camera->cullingMask());
    if (hits.empty()) continue;
    event.hit = hits.front().collider->object();
    event.camera = camera;
    return;
  }
}

Ref<SceneObject> PointerSystem::ClickableAt(glm::vec2 position) {
  PointerEvent event;
  event.position = position;
  FindHit(event);
  return FindHandler<PointerClickHandler>(event.hit, PointerKind::Click);
}

PointerSystem::Change PointerSystem::Change::Now() {
  return {Clock::unscaledTime(), Clock::frameCount()};
}

bool PointerSystem::Change::IsFresh() const {
  return time && Clock::frameCount() <= frame + 1;
}

void PointerSystem::Change::Show(double secondsStill) {
  if (!time) return;
  const int64_t frames = Clock::frameCount() - frame;
  if (frames == 1) time = Clock::unscaledTime();
  if (frames > 2) *time += secondsStill;
}

bool PointerSystem::Change::IsWithin(double seconds) const {
  return time && PointerSystem::IsWithin(*time, seconds);
}

bool PointerSystem::IsWithin(double time, double seconds) {
  return TimeOfPress() - time < seconds;
}

// A key that is heard of now may have come down right after the last frame, which took long on a busy phone. A finger
// may have waited for longer.
double PointerSystem::TimeOfPress() {
  const Ref<PointerSystem> system = current();
  return system && system->_timeOfPress ? *system->_timeOfPress : Clock::unscaledTime() - Clock::unscaledDeltaTime();
}

bool PointerSystem::IsTooEarly(glm::vec2 position) {
  return _isForAnother || IsFirstMoment() || IsMeantForLastClick(position) || IsOtherHalf(position);
}

bool PointerSystem::IsTooEarly(Key key) const {
  return IsFirstMoment() || IsMeantForLastClick(key) || IsOtherHalf(key);
}

bool PointerSystem::IsQuestionUnread() const {
  const PastClick& moving = LastMovingClick();
  return moving.hasAsked && moving.moved.IsWithin(kReadSeconds);
}

bool PointerSystem::IsOtherHalf(glm::vec2 position) {
  if (!_earlyPress.change.IsWithin(kButtonSeconds)) return false;
  return IsSameSpot(_earlyPress, position) || (_earlyPress.target && ClickableAt(position) == _earlyPress.target);
}

bool PointerSystem::IsOtherHalf(Key key) const {
  return _earlyPress.change.IsWithin(kButtonSeconds) && _earlyPress.key == key;
}

bool PointerSystem::IsMeantForLastClick(glm::vec2 position) {
  const PastClick& moving = LastMovingClick();
  if (moving.moved.IsWithin(moving.hasAsked ? kReadSeconds : kFirstMoment) && IsAt(moving, position)) return true;
  return _lastClick.change.IsWithin(kButtonSeconds) && IsAt(_lastClick, position) &&
         ClickableAt(_lastClick.position) != _lastClick.target;
}

bool PointerSystem::IsMeantForLastClick(Key key) const {
  const PastClick& moving = LastMovingClick();
  const bool isArrow = key == Key::Left || key == Key::Right;  // which only turns pages
  return moving.moved.IsWithin(moving.key == key && !isArrow ? kReadSeconds : kFirstMoment);
}

// Of two fingers on a wide button, the second one answers no question either.
bool PointerSystem::IsAt(const PastClick& click, glm::vec2 position) const {
  return glm::distance(position, click.position) < kSamePlace * static_cast<float>(_dragThreshold) ||
         (click.hasAsked && click.area.Contains(position));
}

// In a small window all of it lies closer together.
bool PointerSystem::IsSameSpot(const PastClick& press, glm::vec2 position) const {
  const float size = 0.05f * std::min(Screen::size().x, Screen::size().y);
  return glm::distance(position, press.position) < std::min(kSameSpot * static_cast<float>(_dragThreshold), size);
}

void PointerSystem::NotePress(const Pointer& pointer) {
  const glm::vec2 position = pointer.event.position;
  const bool isSameSpot = IsSameSpot(_lastPress, position);
  _isSecondHalf = isSameSpot && _isPressTaken && _lastPress.change.IsWithin(kFirstMoment);
  const bool isSameTarget =
      pointer.clickable == _lastPress.target && ClickableAt(_lastPress.position) == _lastPress.target;
  _isForAnother = isSameSpot && !isSameTarget && _lastPress.change.IsWithin(kButtonSeconds);
  if (_isSecondHalf) return;
  _lastPress = {.target = pointer.clickable, .position = position, .change = Change::Now()};
  _isPressTaken = false;
}

void PointerSystem::Press(Pointer& pointer) {
  PointerEvent& event = pointer.event;
  FindHit(event);
  event.dragged = FindHandler<DragHandler>(event.hit, PointerKind::Drag);
  pointer.clickable = FindHandler<PointerClickHandler>(event.hit, PointerKind::Click);
  NotePress(pointer);
  // Who taps twice looks up only now.
  if (IsFirstMoment() && IsMeantForLastClick(event.position)) _lastArrival = Change::Now();
  if (IsTooEarly(event.position)) {
    if (IsUnread() && !IsOtherHalf(event.position)) {
      _earlyPress = {.target = pointer.clickable, .position = event.position, .change = Change::Now()};
    }
    pointer.clickable = nullptr;
  } else {
    event.pressed = FindHandler<PointerDownHandler>(event.hit, PointerKind::Down);
  }
  event.canClick = static_cast<bool>(pointer.clickable);
  NoteTouch(event);
  UpdateHover(pointer, event.hit);
  Send(event.pressed, PointerKind::Down, &PointerDownHandler::OnPointerDown, event);
  Send(event.dragged, PointerKind::PossibleDrag, &DragHandler::OnPossibleDrag, event);
}

void PointerSystem::Move(Pointer& pointer) {
  PointerEvent& event = pointer.event;
  FindHit(event);
  UpdateHover(pointer, event.hit);
  if (!event.dragged || event.delta == glm::vec2(0.0f)) return;
  if (!event.isDragging) {
    if (glm::distance(event.position, event.pressPosition) < static_cast<float>(_dragThreshold)) return;
    event.isDragging = true;
    // A list that starts to move takes the finger away from the button on which it began.
    if (event.dragged != pointer.clickable) event.canClick = false;
    if (event.dragged != event.pressed) {
      Send(std::exchange(event.pressed, nullptr), PointerKind::Up, &PointerUpHandler::OnPointerUp, event);
    }
    Send(event.dragged, PointerKind::BeginDrag, &DragHandler::OnBeginDrag, event);
  }
  Send(event.dragged, PointerKind::Drag, &DragHandler::OnDrag, event);
}

void PointerSystem::Release(Pointer& pointer, bool isCanceled) {
  PointerEvent& event = pointer.event;
  Send(event.pressed, PointerKind::Up, &PointerUpHandler::OnPointerUp, event);
  if (event.canClick && !isCanceled && pointer.clickable &&
      FindHandler<PointerClickHandler>(event.hit, PointerKind::Click) == pointer.clickable) {
    _movingClick = LastMovingClick();
    _lastClick = {pointer.clickable, pointer.key, event.position, AreaOf(*pointer.clickable, event.camera.get()),
                  Change::Now()};
    Send(pointer.clickable, PointerKind::Click, &PointerClickHandler::OnPointerClick, event);
  }
  if (event.isDragging) Send(event.dragged, PointerKind::EndDrag, &DragHandler::OnEndDrag, event);
  UpdateHover(pointer, nullptr);
  event.pressed = event.dragged = nullptr;  // a press or move that is still being told of ends here
}

void PointerSystem::UpdateHover(Pointer& pointer, const Ref<SceneObject>& over) {
  std::vector<Ref<SceneObject>>& entered = pointer.entered;
  const Ref<Transform> at = over ? over->transform() : nullptr;
  while (!entered.empty() && !(entered.front() && at && at->IsChildOf(entered.front()->transform()))) {
    const Ref<SceneObject> left = entered.front();
    entered.erase(entered.begin());
    Send(left, PointerKind::Exit, &PointerExitHandler::OnPointerExit, pointer.event);
  }
  std::vector<Ref<SceneObject>> fresh;
  const Ref<SceneObject> innermost = entered.empty() ? nullptr : entered.front();
  for (Ref<Transform> above = at; above && above->object() != innermost; above = above->parent()) {
    fresh.push_back(above->object());
  }
  entered.insert(entered.begin(), fresh.begin(), fresh.end());
  for (const Ref<SceneObject>& object : fresh) {
    Send(object, PointerKind::Enter, &PointerEnterHandler::OnPointerEnter, pointer.event);
  }
}

void PointerSystem::OnEnable() {
  TheSystems->enabled.push_back(this);
}

void PointerSystem::OnDisable() {
  std::erase(TheSystems->enabled, this);
  const std::vector<std::shared_ptr<Pointer>> last = std::exchange(_pointers, {});
  for (const std::shared_ptr<Pointer>& pointer : last) Release(*pointer, true);
}

void PointerSystem::Fields(FieldVisitor& fields) {
  Component::Fields(fields);
  fields("dragThreshold", _dragThreshold);
}

}  // namespace engine
