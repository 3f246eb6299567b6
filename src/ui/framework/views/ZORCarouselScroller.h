#pragma once

#include "engine/ui/RecyclingList.h"

namespace engine {
class Transform;
}

namespace ZOR {

class ZORCarouselScroller;

using ZORCarouselScrollerCellView = engine::RecyclingListCell;

// Fills the cells of a carousel, and makes them larger or fainter by how far they are from its middle.
class ZAVICarouselScrollerDelegate : public virtual engine::RecyclingListDelegate {
 public:
  // In every frame in which it moves. The distance is 0 in the middle and 1 at the edges; the cell index counts the
  // cells in view.
  virtual void DecorateCellView(ZORCarouselScroller& scroller, engine::Ref<ZORCarouselScrollerCellView> argCellView,
                                float argDistance, int dataIndex, int cellIndex) = 0;
};

// A recycling list that comes to rest on one of its cells after each drag.
class ZORCarouselScroller : public engine::RecyclingList {
 public:
  engine::Callback<> onDragEndedAction;
  engine::Callback<engine::PointerEvent&> onPointerClickAction;

  engine::Ref<ZAVICarouselScrollerDelegate> carouselDelegate() const { return _carouselDelegate; }
  void carouselDelegate(engine::Ref<ZAVICarouselScrollerDelegate> delegate);

  void DecorateActiveCells();
  // 0 in the middle, 1 at an edge and beyond.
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
