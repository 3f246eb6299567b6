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

// An avatar picture in the carousel.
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

// An endless row of avatar pictures. The one in the middle is chosen. The player drags the row, or taps at its sides.
class ZORAvatarCarousel final : public engine::Component, public virtual ZAVICarouselScrollerDelegate {
 public:
  using Avatars = std::vector<engine::Ref<ZORAvatarDefinition>>;
  enum class MoveDirection : int32_t { Left = -1, Right = 1 };

  // Called when another picture has come to the middle.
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

  // Set in the template. The two curves give the size and alpha of a picture by its place: 0 is the middle of the row,
  // 1 an end.
  engine::Ref<ZORCarouselScroller> carousel;
  engine::Ref<engine::CanvasGroup> carouselCanvasGroup;
  engine::Ref<ZORAvatarSelectorCell> cellTemplate;
  engine::Curve cellScaleCurve = engine::Curve::Line(0.0f, 1.0f, 1.0f, 0.0f);
  engine::Curve cellAlphaCurve = engine::Curve::Line(0.0f, 1.0f, 1.0f, 0.0f);
  float sideTouchAreaSizeRatio = 0.3f;  // width of the touch area at each side; 0 for none
  float carouselSlideTweenTime = 0.25f;
  bool hasTicks = true;  // whether each picture that comes to the middle makes a sound

  Avatars _avatars;
  int32_t lastKnownDataIndex = 0;
  bool needsCentering = false;
};

}  // namespace ZOR
