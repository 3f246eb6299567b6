#pragma once

#include "engine/ui/RecyclingList.h"

namespace engine {
class Transform;
}

namespace ZOR {

class ZORCarouselScroller;

using ZORCarouselScrollerCellView = engine::RecyclingListCell;

// Fills the cells of a carousel and changes their look by their distance from the middle.
class ZAVICarouselScrollerDelegate : public virtual engine::RecyclingListDelegate {
 public:
  // Called for each visible cell in every frame in which the carousel moves. The distance is 0 in the middle and 1 at
  // the edges. The cell index counts the visible cells.
  virtual void DecorateCellView(ZORCarouselScroller& scroller, engine::Ref<ZORCarouselScrollerCellView> argCellView,
                                float argDistance, int dataIndex, int cellIndex) = 0;
};

// A list that stops exactly at one of its cells after each drag.
class ZORCarouselScroller : public engine::RecyclingList {
 public:
  engine::Callback<> onDragEndedAction;
  engine::Callback<engine::PointerEvent&> onPointerClickAction;

  engine::Ref<ZAVICarouselScrollerDelegate> carouselDelegate() const { return _carouselDelegate; }
  void carouselDelegate(engine::Ref<ZAVICarouselScrollerDelegate> delegate);

  void DecorateActiveCells();
  // The element's distance from the middle of the view: 0 in the middle, 1 at an edge and beyond.
  float CalculateElementDistance(const engine::Transform& element) const;

  void OnBeginDrag(engine::PointerEvent& event) override;
  void OnEndDrag(engine::PointerEvent& event) override;
  void OnPointerClick(engine::PointerEvent& event) override { onPointerClickAction(event); }

 protected:
  void OnWake() override;
  void OnFrame() override;
  void OnSnapTweenEnded() override;

 private:
  engine::Ref<ZAVICarouselScrollerDelegate> _carouselDelegate;
};

}  // namespace ZOR
