#include "engine/ui/ScrollView.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <optional>

#include "engine/core/Clock.h"
#include "engine/core/Numbers.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScreenSpace.h"
#include "engine/ui/Scrollbar.h"

namespace engine {

ENGINE_COMPONENT(ScrollView)

namespace {

constexpr float kWheelLine = 150.0f;  // units that one line of a mouse wheel moves
constexpr float kStandstill = 1.0f;   // units a second
constexpr float kAimable = 100.0f;    // units a second; nobody can aim at a row that moves faster

// How far the content moves when it is pulled beyond its end. It moves less the further it is pulled, and never leaves
// the view.
float RubberBand(float overshoot, float viewSize) {
  if (viewSize <= 0.0f) return 0.0f;
  const float pull = 1.0f - 1.0f / (std::abs(overshoot) * 0.55f / viewSize + 1.0f);
  return std::copysign(pull * viewSize, overshoot);
}

}  // namespace

struct ScrollView::Reach {
  float viewMin, viewMax;
  float contentMin, contentMax;  // enlarged to the length of the view if the content is shorter
  float hidden() const { return (contentMax - contentMin) - (viewMax - viewMin); }
};

void ScrollView::content(Ref<RectTransform> content) {
  _content = content;
  _lastPosition = content ? content->anchoredPosition() : glm::vec2(0.0f);
}

Ref<RectTransform> ScrollView::viewport() const {
  return _viewport ? _viewport : rectTransform();
}

ScrollView::Reach ScrollView::FindReach(int axis) const {
  const RectTransform& view = *viewport();
  const Rect inner = view.rect();
  const Rect content = _content->rect();
  const glm::mat4 toView = view.worldToLocal() * _content->localToWorld();
  const float a = (toView * glm::vec4(content.min(), 0.0f, 1.0f))[axis];
  const float b = (toView * glm::vec4(content.max(), 0.0f, 1.0f))[axis];
  Reach reach{inner.min()[axis], inner.max()[axis], std::min(a, b), std::max(a, b)};
  const float missing = -reach.hidden();
  if (missing > 0.0f) {
    const float pivot = _content->pivot()[axis];
    reach.contentMin -= missing * pivot;
    reach.contentMax += missing * (1.0f - pivot);
  }
  return reach;
}

// Returns how far the content must go back after a move, so that no gap appears beside the content.
glm::vec2 ScrollView::Overshoot(glm::vec2 move) const {
  glm::vec2 back(0.0f);
  if (_movementType == MovementType::Unrestricted) return back;
  for (int axis = 0; axis < 2; ++axis) {
    if (!(axis == 0 ? _horizontal : _vertical)) continue;
    const Reach reach = FindReach(axis);
    const float before = reach.viewMin - (reach.contentMin + move[axis]);
    const float after = reach.viewMax - (reach.contentMax + move[axis]);
    if (before < -0.001f) {
      back[axis] = before;
    } else if (after > 0.001f) {
      back[axis] = after;
    }
  }
  return back;
}

glm::vec2 ScrollView::normalizedPosition() const {
  if (!_content) return {0.0f, 1.0f};
  Layout::RebuildMarked();
  glm::vec2 position(0.0f, 1.0f);
  for (int axis = 0; axis < 2; ++axis) {
    const Reach reach = FindReach(axis);
    if (reach.hidden() > 0.001f) position[axis] = (reach.viewMin - reach.contentMin) / reach.hidden();
  }
  return position;
}

void ScrollView::normalizedPosition(glm::vec2 position) {
  SetNormalizedPosition(0, position.x);
  SetNormalizedPosition(1, position.y);
}

void ScrollView::horizontalNormalizedPosition(float position) {
  SetNormalizedPosition(0, position);
}

void ScrollView::verticalNormalizedPosition(float position) {
  SetNormalizedPosition(1, position);
}

void ScrollView::SetNormalizedPosition(int axis, float position) {
  if (!_content) return;
  Layout::RebuildMarked();
  const Reach reach = FindReach(axis);
  const float move = reach.viewMin - position * reach.hidden() - reach.contentMin;
  if (std::abs(move) < 0.01f) return;
  glm::vec2 place = _content->anchoredPosition();
  place[axis] += move;
  _content->anchoredPosition(place);
  _velocity[axis] = 0.0f;
}

void ScrollView::SetContentPosition(glm::vec2 position) {
  const glm::vec2 before = _content->anchoredPosition();
  if (!_horizontal) position.x = before.x;
  if (!_vertical) position.y = before.y;
  if (position != before) _content->anchoredPosition(position);
}

void ScrollView::ShiftContent(glm::vec2 by) {
  if (!_content) return;
  _content->anchoredPosition(_content->anchoredPosition() + by);
  _contentStart += by;
  _lastPosition += by;
}

void ScrollView::OnWheel(glm::vec2 lines) {
  if (!_content || _isDragging) return;
  if (!_vertical && lines.x == 0.0f) lines.x = -lines.y;  // uses the vertical wheel, since most mice have no other
  StopMovement();
  const glm::vec2 move = -lines * kWheelLine;
  SetContentPosition(_content->anchoredPosition() + move + Overshoot(move));
}

// A finger that stops a fast list doesn't click the row that is passing.
void ScrollView::OnPossibleDrag(PointerEvent& event) {
  if (glm::length(_velocity) > kAimable) event.canClick = false;
  StopMovement();
}

void ScrollView::OnBeginDrag(PointerEvent& event) {
  if (!_content) return;
  const std::optional<glm::vec2> local = ScreenPointToLocal(*viewport(), event.position, event.camera);
  if (!local) return;
  _dragStart = *local;
  _contentStart = _content->anchoredPosition();
  _isDragging = true;
}

void ScrollView::OnDrag(PointerEvent& event) {
  if (!_isDragging || !_content) return;
  const std::optional<glm::vec2> local = ScreenPointToLocal(*viewport(), event.position, event.camera);
  if (!local) return;
  glm::vec2 position = _contentStart + *local - _dragStart;
  const glm::vec2 back = Overshoot(position - _content->anchoredPosition());
  position += back;
  if (_movementType == MovementType::Elastic) {
    for (int axis = 0; axis < 2; ++axis) {
      if (back[axis] != 0.0f) position[axis] -= RubberBand(back[axis], viewport()->size()[axis]);
    }
  }
  SetContentPosition(position);
}

void ScrollView::OnEndDrag(PointerEvent&) {
  _isDragging = false;
}

void ScrollView::MoveOn(float seconds) {
  glm::vec2 position = _content->anchoredPosition();
  const glm::vec2 back = Overshoot(glm::vec2(0.0f));
  if (back == glm::vec2(0.0f) && _velocity == glm::vec2(0.0f)) return;
  for (int axis = 0; axis < 2; ++axis) {
    if (_movementType == MovementType::Elastic && back[axis] != 0.0f) {
      position[axis] = SmoothDamp(position[axis], position[axis] + back[axis], _velocity[axis], _elasticity,
                                  std::numeric_limits<float>::max(), seconds);
    } else if (_inertia) {
      _velocity[axis] *= std::pow(_decelerationRate, seconds);
      position[axis] += _velocity[axis] * seconds;
    } else {
      _velocity[axis] = 0.0f;
    }
    if (std::abs(_velocity[axis]) < kStandstill) _velocity[axis] = 0.0f;
  }
  if (_movementType == MovementType::Clamped) position += Overshoot(position - _content->anchoredPosition());
  SetContentPosition(position);
}

void ScrollView::OnLateFrame() {
  if (!_content) return;
  const float seconds = Clock::unscaledDeltaTime();
  if (!_isDragging && seconds > 0.0f) MoveOn(seconds);
  const glm::vec2 position = _content->anchoredPosition();
  if (_isDragging && _inertia && seconds > 0.0f) {
    _velocity = glm::mix(_velocity, (position - _lastPosition) / seconds, std::min(1.0f, seconds * 10.0f));
  }
  ShowScrollbars();
  if (position == _lastPosition) return;
  _lastPosition = position;
  onValueChanged.Trigger(normalizedPosition());
}

void ScrollView::ShowScrollbars() {
  const Ref<Scrollbar> bars[] = {_horizontalScrollbar, _verticalScrollbar};
  for (int axis = 0; axis < 2; ++axis) {
    if (!bars[axis]) continue;
    const Reach reach = FindReach(axis);
    const float length = reach.contentMax - reach.contentMin;
    const float place = reach.hidden() > 0.001f ? (reach.viewMin - reach.contentMin) / reach.hidden() : 0.0f;
    bars[axis]->size(length > 0.0f ? (reach.viewMax - reach.viewMin) / length : 1.0f);
    bars[axis]->SetValueWithoutNotify(IsReversed(bars[axis]->direction()) ? 1.0f - place : place);
  }
}

void ScrollView::OnScrollbarMoved() {
  const Ref<Scrollbar> bars[] = {_horizontalScrollbar, _verticalScrollbar};
  for (int axis = 0; axis < 2; ++axis) {
    if (!bars[axis]) continue;
    const float value = bars[axis]->value();
    SetNormalizedPosition(axis, IsReversed(bars[axis]->direction()) ? 1.0f - value : value);
  }
}

void ScrollView::OnEnable() {
  for (const Ref<Scrollbar>& bar : {_horizontalScrollbar, _verticalScrollbar}) {
    if (bar) bar->onValueChanged += {this, &ScrollView::OnScrollbarMoved};
  }
  if (_content) _lastPosition = _content->anchoredPosition();
}

void ScrollView::OnDisable() {
  for (const Ref<Scrollbar>& bar : {_horizontalScrollbar, _verticalScrollbar}) {
    if (bar) bar->onValueChanged -= {this, &ScrollView::OnScrollbarMoved};
  }
  _isDragging = false;
  StopMovement();
}

void ScrollView::Fields(FieldVisitor& fields) {
  Component::Fields(fields);
  fields("content", _content);
  fields("viewport", _viewport);
  fields("horizontalScrollbar", _horizontalScrollbar);
  fields("verticalScrollbar", _verticalScrollbar);
  fields("movementType", _movementType);
  fields("elasticity", _elasticity);
  fields("decelerationRate", _decelerationRate);
  fields("horizontal", _horizontal);
  fields("vertical", _vertical);
  fields("inertia", _inertia);
}

}  // namespace engine
