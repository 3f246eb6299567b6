#pragma once

#include <cstdint>
#include <vector>

#include "engine/animation/Curve.h"
#include "engine/core/Callback.h"
#include "engine/render/Texture.h"
#include "foundation/ZORAsset.h"
#include "ui/framework/views/ZORCarouselScroller.h"

namespace engine {
class CanvasGroup;
class RawImage;
}  // namespace engine

namespace ZOR {

class ZORAvatarDefinition;

// One picture among those that the player can choose.
class ZORAvatarSelectorCell final : public ZORCarouselScrollerCellView {
 public:
  void SetImage(ZORAvatarDefinition& avatar);
  void SetAlphaAndScale(float alpha, float scale);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::RawImage> avatarImage;
  engine::Ref<engine::RectTransform> scaledPart;
  engine::Ref<engine::CanvasGroup> canvasGroup;
  ZORAsset<engine::Texture> loadedAsset;
};

// A row of pictures without an end, of which the one in the middle is chosen: by a drag, or by a tap beside it.
class ZORAvatarCarousel final : public engine::Component, public virtual ZAVICarouselScrollerDelegate {
 public:
  using Avatars = std::vector<engine::Ref<ZORAvatarDefinition>>;
  enum class MoveDirection : int32_t { Left = -1, Right = 1 };

  // Another one came to the middle.
  engine::Callback<int32_t> onLastKnownIndexChanged;

  void Load(const Avatars& avatars, int32_t index);
  void SlideCarouselToNextIndex(MoveDirection direction);

  int GetNumberOfCells(engine::RecyclingList&) override { return static_cast<int>(_avatars.size()); }
  float GetCellViewSize(engine::RecyclingList& list, int dataIndex) override;
  engine::Ref<engine::RecyclingListCell> GetCellView(engine::RecyclingList& list, int dataIndex,
                                                     int cellIndex) override;
  void DecorateCellView(ZORCarouselScroller& scroller, engine::Ref<ZORCarouselScrollerCellView> argCellView,
                        float argDistance, int dataIndex, int cellIndex) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;
  void OnFrame() override;

 private:
  void JumpToDataIndex(float seconds);
  int32_t GetCurrDataIndexFromCarousel() const;
  void OnCarouselClicked(const engine::PointerEvent& event);

  // Set in the template. The curves go from the middle, 0, to the edges, 1.
  engine::Ref<ZORCarouselScroller> carousel;
  engine::Ref<engine::CanvasGroup> carouselCanvasGroup;
  engine::Ref<ZORAvatarSelectorCell> cellTemplate;
  engine::Curve cellScaleCurve = engine::Curve::Line(0.0f, 1.0f, 1.0f, 0.0f);
  engine::Curve cellAlphaCurve = engine::Curve::Line(0.0f, 1.0f, 1.0f, 0.0f);
  float sideTouchAreaSizeRatio = 0.3f;  // on each side; there are none when it is 0
  float carouselSlideTweenTime = 0.25f;
  bool hasTicks = true;  // one for each picture that comes to the middle

  Avatars _avatars;
  int32_t lastKnownDataIndex = 0;
  bool needsCentering = false;
};

}  // namespace ZOR
