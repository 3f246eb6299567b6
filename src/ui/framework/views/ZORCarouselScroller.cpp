#include "ui/framework/views/ZORCarouselScroller.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/RectTransform.h"
#include "engine/ui/ScrollView.h"

namespace ZOR {

ENGINE_COMPONENT(ZORCarouselScroller)

void ZORCarouselScroller::carouselDelegate(engine::Ref<ZAVICarouselScrollerDelegate> delegate) {
  _carouselDelegate = delegate;
  dataDelegate(delegate);
}

void ZORCarouselScroller::OnWake() {
  snapping(false);
  RecyclingList::OnWake();
}

void ZORCarouselScroller::OnFrame() {
  RecyclingList::OnFrame();
  if (IsScrolling() || IsTweening()) DecorateActiveCells();
}

void ZORCarouselScroller::DecorateActiveCells() {
  if (!hasValidLayout() || !_carouselDelegate) return;
  int cellIndex = 0;
  for (const engine::Ref<ZORCarouselScrollerCellView>& cell : activeCells()) {
    _carouselDelegate->DecorateCellView(*this, cell, CalculateElementDistance(*cell->transform()), cell->dataIndex(),
                                        cellIndex++);
  }
}

float ZORCarouselScroller::CalculateElementDistance(const engine::Transform& element) const {
  const float half = ScrollRectSize() * 0.5f;
  const glm::vec3 place = scrollView()->transform()->InverseTransformPoint(element.position());
  return std::min(half, std::abs(isHorizontal() ? place.x : place.y)) / half;
}

void ZORCarouselScroller::OnBeginDrag(engine::PointerEvent& event) {
  RecyclingList::OnBeginDrag(event);
  StopSnapTween();
  snapping(false);
}

void ZORCarouselScroller::OnEndDrag(engine::PointerEvent& event) {
  RecyclingList::OnEndDrag(event);
  snapping(true);
  RefreshActiveCells();
  onDragEndedAction();
}

void ZORCarouselScroller::OnSnapTweenEnded() {
  snapping(false);
  RecyclingList::OnSnapTweenEnded();
}

}  // namespace ZOR
