#include "engine/ui/RecyclingList.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/core/Clock.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/ScrollView.h"

namespace engine {

ENGINE_COMPONENT(RecyclingListCell)
ENGINE_COMPONENT(RecyclingList)

void RecyclingListCell::Fields(FieldVisitor& fields) {
  Component::Fields(fields);
  fields("cellIdentifier", _cellIdentifier);
}

Ref<ScrollView> RecyclingList::scrollView() const {
  return _scrollView ? _scrollView : GetComponent<ScrollView>();
}

bool RecyclingList::isHorizontal() const {
  return scrollView()->horizontal();
}

float RecyclingList::ScrollRectSize() const {
  return scrollView()->viewport()->size()[isHorizontal() ? 0 : 1];
}

void RecyclingList::spacing(float spacing) {
  if (_spacing == spacing) return;
  _spacing = spacing;
  if (_hasValidLayout) ReloadData(ScrollSize() > 0.0f ? scrollPosition() / ScrollSize() : 0.0f);
}

void RecyclingList::loop(bool loops) {
  if (_loop == loops) return;
  _loop = loops;
  if (_hasValidLayout) ReloadData();
}

float RecyclingList::CellSize(int dataIndex) const {
  const auto i = static_cast<size_t>(dataIndex);
  return _starts[i + 1] - _starts[i] - _spacing;
}

float RecyclingList::RoundLength() const {
  return _starts.empty() ? 0.0f : _starts.back();
}

float RecyclingList::CellStart(int cellIndex) const {
  if (_dataCount == 0) return 0.0f;
  return RoundLength() * static_cast<float>(cellIndex / _dataCount) +
         _starts[static_cast<size_t>(cellIndex % _dataCount)];
}

float RecyclingList::ScrollSize() const {
  const float all = _loop ? RoundLength() * 3.0f : RoundLength() - _spacing;
  return std::max(0.0f, all - ScrollRectSize());
}

// The content is anchored at the start of the view, so that its position is the scroll position.
float RecyclingList::scrollPosition() const {
  const Ref<RectTransform> content = scrollView()->content();
  if (!content) return 0.0f;
  return isHorizontal() ? -content->anchoredPosition().x : content->anchoredPosition().y;
}

void RecyclingList::Place(float position) {
  const Ref<RectTransform> content = scrollView()->content();
  glm::vec2 place = content->anchoredPosition();
  (isHorizontal() ? place.x : place.y) = isHorizontal() ? -position : position;
  content->anchoredPosition(place);
}

void RecyclingList::scrollPosition(float position) {
  if (!_hasValidLayout) return;
  Place(_loop ? position : std::clamp(position, 0.0f, ScrollSize()));
  scrollView()->StopMovement();
  KeepInMiddleRound();
  ShowCells();
}

float RecyclingList::LinearVelocity() const {
  const glm::vec2 velocity = scrollView()->velocity();
  return isHorizontal() ? velocity.x : velocity.y;
}

void RecyclingList::LinearVelocity(float unitsPerSecond) {
  scrollView()->velocity(isHorizontal() ? glm::vec2(unitsPerSecond, 0.0f) : glm::vec2(0.0f, unitsPerSecond));
}

void RecyclingList::ReloadData(float share) {
  const Ref<ScrollView> view = scrollView();
  if (!_delegate || !view || !view->content()) return;
  EndTween();
  ClearAll();
  if (!isActiveAndEnabled() || ScrollRectSize() <= 0.0f) {
    _reloadAt = share;
    return;
  }
  _reloadAt = -1.0f;
  _dataCount = std::max(0, _delegate->GetNumberOfCells(*this));
  _starts.assign(1, 0.0f);
  for (int i = 0; i < _dataCount; ++i) {
    _starts.push_back(_starts.back() + _delegate->GetCellViewSize(*this, i) + _spacing);
  }

  const bool across = isHorizontal();
  RectTransform& content = *view->content();
  content.anchorMin(across ? glm::vec2(0.0f) : glm::vec2(0.0f, 1.0f));
  content.anchorMax(across ? glm::vec2(0.0f, 1.0f) : glm::vec2(1.0f));
  content.pivot(across ? glm::vec2(0.0f, 0.5f) : glm::vec2(0.5f, 1.0f));
  const float length = _loop ? RoundLength() * 3.0f : std::max(0.0f, RoundLength() - _spacing);
  content.sizeDelta(across ? glm::vec2(length, 0.0f) : glm::vec2(0.0f, length));
  content.anchoredPosition(glm::vec2(0.0f));
  _hasValidLayout = true;
  scrollPosition(share * ScrollSize());
}

void RecyclingList::RefreshActiveCells() {
  for (const Ref<RecyclingListCell>& cell : std::vector(_active)) {
    if (cell) cell->RefreshCellView();
  }
}

void RecyclingList::ClearAll() {
  for (const Ref<RecyclingListCell>& cell : _active) {
    if (!cell) continue;
    cell->object()->SetActive(false);
    _spare.push_back(cell);
  }
  _active.clear();
  _dataCount = 0;
  _starts.clear();
  _hasValidLayout = false;
}

Ref<RecyclingListCell> RecyclingList::GetCellView(const Ref<RecyclingListCell>& cellTemplate) {
  const std::string& identifier =
      cellTemplate->_cellIdentifier.empty() ? cellTemplate->name() : cellTemplate->_cellIdentifier;
  const auto fitting = std::find_if(_spare.begin(), _spare.end(), [&identifier](const Ref<RecyclingListCell>& cell) {
    return cell && cell->_cellIdentifier == identifier;
  });
  if (fitting != _spare.end()) {
    const Ref<RecyclingListCell> cell = *fitting;
    _spare.erase(fitting);
    return cell;
  }
  const Ref<RecyclingListCell> cell = Instantiate(cellTemplate, scrollView()->content());
  cell->_cellIdentifier = identifier;
  return cell;
}

Ref<RecyclingListCell> RecyclingList::GetCellViewAtDataIndex(int dataIndex) const {
  const auto cell = std::find_if(_active.begin(), _active.end(), [dataIndex](const Ref<RecyclingListCell>& one) {
    return one && one->_dataIndex == dataIndex;
  });
  return cell == _active.end() ? nullptr : *cell;
}

int RecyclingList::GetCellViewIndexAtPosition(float position) const {
  if (_dataCount == 0) return 0;
  const int round = _loop ? std::clamp(static_cast<int>(position / RoundLength()), 0, 2) : 0;
  const float rest = position - RoundLength() * static_cast<float>(round);
  const auto after = std::upper_bound(_starts.begin(), _starts.end(), rest);
  const auto row = static_cast<int>(after - _starts.begin()) - 1;
  return round * _dataCount + std::clamp(row, 0, _dataCount - 1);
}

float RecyclingList::GetScrollPositionForDataIndex(int dataIndex) const {
  if (_dataCount == 0) return 0.0f;
  return CellStart(std::clamp(dataIndex, 0, _dataCount - 1) + (_loop ? _dataCount : 0));
}

void RecyclingList::ShowCells() {
  if (!_hasValidLayout || _dataCount == 0) return;
  const float start = scrollPosition();
  const int first = GetCellViewIndexAtPosition(start);
  const int last = GetCellViewIndexAtPosition(start + ScrollRectSize());
  const auto isOut = [&](const Ref<RecyclingListCell>& cell) {
    if (!cell) return true;
    if (cell->_cellIndex >= first && cell->_cellIndex <= last) return false;
    _spare.push_back(cell);
    return true;
  };
  std::erase_if(_active, isOut);

  const bool across = isHorizontal();
  size_t next = 0;
  for (int index = first; index <= last; ++index) {
    if (next < _active.size() && _active[next]->_cellIndex == index) {
      ++next;
      continue;
    }
    const int dataIndex = index % _dataCount;
    const Ref<RecyclingListCell> cell = _delegate->GetCellView(*this, dataIndex, index);
    if (!cell) continue;
    cell->_dataIndex = dataIndex;
    cell->_cellIndex = index;
    if (!cell->object()->isActive()) cell->object()->SetActive(true);
    RectTransform& place = *cell->rectTransform();
    place.SetInsetFromEdge(across ? Edge::Left : Edge::Top, CellStart(index), CellSize(dataIndex));
    _active.insert(_active.begin() + static_cast<std::ptrdiff_t>(next++), cell);
  }
  // Hides the cells that no row has taken.
  for (const Ref<RecyclingListCell>& cell : _spare) {
    if (cell && cell->object()->isActive()) cell->object()->SetActive(false);
  }
}

// A looping list repeats its rows three times. When the first or last round is in view, the list jumps to the same
// place in the middle round.
void RecyclingList::KeepInMiddleRound() {
  const float length = RoundLength();
  if (!_loop || length <= 0.0f) return;
  const float position = scrollPosition();
  const float inMiddle = position - length * std::floor(position / length) + length;
  const float shift = inMiddle - position;
  if (std::abs(shift) < length * 0.5f) return;
  scrollView()->ShiftContent(isHorizontal() ? glm::vec2(-shift, 0.0f) : glm::vec2(0.0f, shift));
  _tween.from += shift;
  _tween.to += shift;
  const int rounds = static_cast<int>(std::lround(shift / length)) * _dataCount;
  for (const Ref<RecyclingListCell>& cell : _active) {
    if (!cell) continue;
    cell->_cellIndex += rounds;
    cell->rectTransform()->SetInsetFromEdge(isHorizontal() ? Edge::Left : Edge::Top, CellStart(cell->_cellIndex),
                                            CellSize(cell->_dataIndex));
  }
}

void RecyclingList::OnScrolled() {
  if (!_hasValidLayout) return;
  KeepInMiddleRound();
  ShowCells();
  scrollerScrolled(*this, scrollPosition());
}

void RecyclingList::JumpToDataIndex(int dataIndex, const ListJump& jump) {
  if (!_hasValidLayout || _dataCount == 0) return;
  EndTween();
  dataIndex = std::clamp(dataIndex, 0, _dataCount - 1);
  const float cell = CellSize(dataIndex) + (jump.useSpacing ? _spacing : 0.0f);
  float to = GetScrollPositionForDataIndex(dataIndex) - (jump.useSpacing ? _spacing * 0.5f : 0.0f) +
             cell * jump.cellOffset - ScrollRectSize() * jump.viewOffset;
  const float from = scrollPosition();
  if (_loop) {
    // An endless list shows each item many times. Goes to the nearest of these places.
    to += RoundLength() * std::round((from - to) / RoundLength());
  } else {
    to = std::clamp(to, 0.0f, ScrollSize());
  }
  if (jump.tween.seconds <= 0.0f) {
    scrollPosition(to);
    jump.onComplete();
    return;
  }
  scrollView()->StopMovement();
  _tween = {.isRunning = true, .from = from, .to = to, .jump = jump};
  scrollerTweeningChanged(*this, true);
}

void RecyclingList::StepTween(float seconds) {
  _tween.elapsed += seconds;
  const float time = std::min(1.0f, _tween.elapsed / _tween.jump.tween.seconds);
  const float share = _tween.jump.tween.easing ? _tween.jump.tween.easing(time) : time;
  Place(_tween.from + (_tween.to - _tween.from) * share);
  scrollView()->StopMovement();
  OnScrolled();
  _tween.jump.onTweenUpdate();
  if (time < 1.0f || !_tween.isRunning) return;
  const bool wasSnap = _tween.isSnap;
  const Callback<> onComplete = _tween.jump.onComplete;
  EndTween();
  if (wasSnap) OnSnapTweenEnded();
  onComplete();
}

void RecyclingList::EndTween() {
  if (!std::exchange(_tween.isRunning, false)) return;
  scrollerTweeningChanged(*this, false);
}

void RecyclingList::Snap() {
  if (!_hasValidLayout || _dataCount == 0) return;
  const int cellIndex = GetCellViewIndexAtPosition(scrollPosition() + ScrollRectSize() * snap.watchOffset);
  const int dataIndex = cellIndex % _dataCount;
  scrollView()->StopMovement();
  JumpToDataIndex(dataIndex, {.viewOffset = snap.jumpToOffset,
                              .cellOffset = snap.cellCenterOffset,
                              .useSpacing = snap.useCellSpacing,
                              .tween = snap.tween});
  if (_tween.isRunning) {
    _tween.isSnap = true;
  } else {
    OnSnapTweenEnded();
  }
}

void RecyclingList::StopSnapTween() {
  if (_tween.isSnap) EndTween();
}

void RecyclingList::OnSnapTweenEnded() {
  const int cellIndex = GetCellViewIndexAtPosition(scrollPosition() + ScrollRectSize() * snap.watchOffset);
  scrollerSnapped(*this, cellIndex, cellIndex % std::max(1, _dataCount));
}

void RecyclingList::SetScrolling(bool scrolling) {
  if (_isScrolling == scrolling) return;
  _isScrolling = scrolling;
  _hasToSnap |= scrolling;
  scrollerScrollingChanged(*this, scrolling);
}

void RecyclingList::OnBeginDrag(PointerEvent&) {
  EndTween();
}

void RecyclingList::OnWake() {
  _scrollView = GetComponent<ScrollView>();
}

void RecyclingList::OnEnable() {
  if (const Ref<ScrollView> view = scrollView()) view->onValueChanged += {this, &RecyclingList::OnScrolled};
}

void RecyclingList::OnDisable() {
  if (const Ref<ScrollView> view = scrollView()) view->onValueChanged -= {this, &RecyclingList::OnScrolled};
  EndTween();
  SetScrolling(false);
}

void RecyclingList::OnFrame() {
  if (_reloadAt >= 0.0f) ReloadData(_reloadAt);
  if (!_hasValidLayout) return;
  if (_tween.isRunning) StepTween(Clock::unscaledDeltaTime());
  const Ref<ScrollView> view = scrollView();
  const float speed = std::abs(LinearVelocity());
  SetScrolling(view->isDragging() || speed > 0.0f);
  if (!_snapping || !_hasToSnap || view->isDragging() || _tween.isRunning || speed >= snap.velocityThreshold) return;
  _hasToSnap = false;
  Snap();
}

void RecyclingList::OnRectChanged() {
  if (_hasValidLayout) ReloadData(ScrollSize() > 0.0f ? std::clamp(scrollPosition() / ScrollSize(), 0.0f, 1.0f) : 0.0f);
}

void RecyclingList::Fields(FieldVisitor& fields) {
  Component::Fields(fields);
  fields("spacing", _spacing);
  fields("loop", _loop);
  fields("snapping", _snapping);
}

}  // namespace engine
