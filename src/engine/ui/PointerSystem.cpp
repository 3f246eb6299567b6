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
#include "engine/scene/FrameWait.h"
#include "engine/scene/RectTransform.h"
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

constexpr double kDoubleTap = 0.3;     // longest time in seconds from the first release to the second press
constexpr float kSameSpot = 3.0f;      // how far apart the two taps may be, in drag thresholds
constexpr double kFirstMoment = 0.45;  // seconds in which a view that has opened by itself ignores presses

template <class Handler>
Handler* AsHandler(Component* component, PointerKind kind) {
  if (!component->isActiveAndEnabled()) return nullptr;
  auto* handler = dynamic_cast<Handler*>(component);
  if (!handler) return nullptr;
  const auto* trigger = dynamic_cast<const PointerTrigger*>(component);
  return trigger && !trigger->Handles(kind) ? nullptr : handler;
}

// Finds the object that handles a kind of event: `from` itself, or else the nearest parent that does.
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
  std::vector<Ref<Component>> hearers;  // a copy, since handlers may add or destroy components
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

// Whether one canvas lies over another. Overlays come before canvases of cameras, and later cameras before earlier
// ones. After that sorting order and distance decide.
bool IsOver(const Canvas* a, const Canvas* b) {
  if (a->isOverlay() != b->isOverlay()) return a->isOverlay();
  const Ref<Camera> cameraA = a->touchCamera(), cameraB = b->touchCamera();
  const float depthA = cameraA ? cameraA->depth() : 0.0f, depthB = cameraB ? cameraB->depth() : 0.0f;
  if (depthA != depthB) return depthA > depthB;
  if (a->sortingOrder() != b->sortingOrder()) return a->sortingOrder() > b->sortingOrder();
  return a->rootCanvas()->planeDistance() < b->rootCanvas()->planeDistance();
}

glm::vec2 MiddleOf(const SceneObject& control) {
  const Ref<RectTransform> rectangle = control.rectTransform();
  const glm::vec3 middle = rectangle->TransformPoint({rectangle->rect().center(), 0.0f});
  const Ref<Canvas> canvas = control.GetComponentInParent<Canvas>();
  const Ref<Camera> camera = canvas ? canvas->touchCamera() : nullptr;
  return camera ? camera->WorldToScreenPoint(middle) : middle;
}

}  // namespace

struct PointerSystem::Pointer {
  PointerEvent event;
  Ref<SceneObject> clickable;             // object that a release would click
  std::vector<Ref<SceneObject>> entered;  // objects under the finger, the innermost first
};

PointerSystem::PointerSystem() = default;

PointerSystem::~PointerSystem() = default;

Ref<PointerSystem> PointerSystem::current() {
  return TheSystems->enabled.empty() ? nullptr : TheSystems->enabled.front();
}

void PointerSystem::Step() {
  // Copied first, since a touch may close the scene.
  static std::vector<Touch> touches;
  touches = Input::touches();
  if (!touches.empty()) FrameWait::AtMost(0.0);
  for (const Touch& touch : touches) {
    if (const Ref<PointerSystem> system = current()) system->Handle(touch);
  }
  if (Input::scrollDelta() != glm::vec2(0.0f)) {
    if (const Ref<PointerSystem> system = current()) system->Scroll(Input::scrollDelta());
  }
}

// Scrolls the list under the mouse, or else the list in the middle of the screen, so that keys can scroll wherever the
// mouse is.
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
    if (IsFirstMoment() || IsSecondHalf(touch.position)) return Input::Ignore(touch.fingerId);
    const auto pointer = std::make_shared<Pointer>();
    pointer->event.fingerId = touch.fingerId;
    pointer->event.position = pointer->event.pressPosition = touch.position;
    _pointers.push_back(pointer);
    Press(*pointer);
    return;
  }
  if (known == _pointers.end()) return;  // the finger was put down while touching was off
  const std::shared_ptr<Pointer> pointer = *known;
  pointer->event.delta = touch.position - pointer->event.position;
  pointer->event.position = touch.position;
  Move(*pointer);
  if (touch.phase != TouchPhase::Ended && touch.phase != TouchPhase::Canceled) return;
  if (std::erase(_pointers, pointer) > 0) Release(*pointer, touch.phase == TouchPhase::Canceled);
}

bool PointerSystem::CanClick(const SceneObject& control) {
  if (!_pointers.empty() || IsFirstMoment()) return false;
  const glm::vec2 middle = MiddleOf(control);
  return Rect(0.0f, 0.0f, Screen::width(), Screen::height()).Contains(middle) && TargetAt(middle) == &control;
}

void PointerSystem::Click(const SceneObject& control) {
  const auto pointer = std::make_shared<Pointer>();
  pointer->event.position = pointer->event.pressPosition = MiddleOf(control);
  Press(*pointer);
  Release(*pointer, false);
}

void PointerSystem::ComeUp() {
  const double now = Clock::unscaledTime();
  const auto hasBegun = [](const Touch& touch) { return touch.phase == TouchPhase::Began; };
  if (_lastTap.isClick && now - _lastTap.time < kFirstMoment) {
    _lastTap.hasOpened = true;
  } else if (std::ranges::none_of(Input::touches(), hasBegun)) {  // the view has opened by itself, not by a press
    _firstMomentEnds = now + kFirstMoment;
  }
}

bool PointerSystem::IsFirstMoment() const {
  return Clock::unscaledTime() < _firstMomentEnds;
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

// Finds the control at a point of the screen, or else any object there.
Ref<SceneObject> PointerSystem::TargetAt(glm::vec2 position) {
  PointerEvent event;
  event.position = position;
  FindHit(event);
  const Ref<SceneObject> clickable = FindHandler<PointerClickHandler>(event.hit, PointerKind::Click);
  return clickable ? clickable : event.hit;
}

// Remembers a tap, since the next tap may make it a double tap. A drag isn't remembered, so players who drop something
// too early can pick it up again at once.
void PointerSystem::NoteTap(const PointerEvent& event, bool isClick) {
  _lastTap = {};
  if (glm::distance(event.position, event.pressPosition) >= static_cast<float>(_dragThreshold)) return;
  const Ref<SceneObject> target = TargetAt(event.position);
  const glm::vec3 place = target ? target->transform()->position() : glm::vec3(0.0f);
  _lastTap = {event.position, target, place, Clock::unscaledTime(), isClick};
}

bool PointerSystem::IsSecondHalf(glm::vec2 position) const {
  if (Clock::unscaledTime() - _lastTap.time > kDoubleTap ||
      glm::distance(position, _lastTap.position) > kSameSpot * static_cast<float>(_dragThreshold)) {
    return false;
  }
  const Ref<SceneObject> target = TargetAt(_lastTap.position);
  return _lastTap.hasOpened || target != _lastTap.target ||
         (target && target->transform()->position() != _lastTap.place);
}

void PointerSystem::Press(Pointer& pointer) {
  PointerEvent& event = pointer.event;
  FindHit(event);
  event.dragged = FindHandler<DragHandler>(event.hit, PointerKind::Drag);
  pointer.clickable = FindHandler<PointerClickHandler>(event.hit, PointerKind::Click);
  event.pressed = FindHandler<PointerDownHandler>(event.hit, PointerKind::Down);
  event.canClick = static_cast<bool>(pointer.clickable);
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
    // When a list begins to move, the button under the finger is no longer pressed.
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
  const bool isClick = event.canClick && !isCanceled && pointer.clickable &&
                       FindHandler<PointerClickHandler>(event.hit, PointerKind::Click) == pointer.clickable;
  if (!isCanceled) NoteTap(event, isClick);
  Send(event.pressed, PointerKind::Up, &PointerUpHandler::OnPointerUp, event);
  if (isClick) Send(pointer.clickable, PointerKind::Click, &PointerClickHandler::OnPointerClick, event);
  if (event.isDragging) Send(event.dragged, PointerKind::EndDrag, &DragHandler::OnEndDrag, event);
  UpdateHover(pointer, nullptr);
  // A handler may have ended its own touch, for example by closing the scene. Clearing the objects makes sure that this
  // touch causes no further events.
  event.pressed = event.dragged = nullptr;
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
