#include "appearance/profile/ZORAvatarCarousel.h"

#include "app/ZORGameManagerBase.h"
#include "cards/ZORAvatarDefinition.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/ScreenSpace.h"
#include "engine/ui/ScrollView.h"
#include "tween/ZORTweenerBase.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"

namespace ZOR {

ENGINE_COMPONENT(ZORAvatarCarousel)
ENGINE_COMPONENT(ZORAvatarSelectorCell)

// --- One avatar ---

void ZORAvatarSelectorCell::SetImage(ZORAvatarDefinition& avatar) {
  ZORAsset<engine::Texture> picture = avatar.GetAvatarAsset();
  if (!picture) {
    engine::LogError("Error loading asset! " + avatar.name + " from bundle: " + avatar.assetBundleName);
    return;
  }
  picture.asset()->mipMapBias(-1.0f);  // keeps the small picture sharp
  avatarImage->texture(picture.asset());
  avatarImage->uvRect(avatar.uvRect);
  loadedAsset = std::move(picture);
}

void ZORAvatarSelectorCell::SetAlphaAndScale(float alpha, float scale) {
  canvasGroup->alpha(alpha);
  scaledPart->localScale({scale, scale, 1.0f});
}

void ZORAvatarSelectorCell::Fields(engine::FieldVisitor& fields) {
  ZORCarouselScrollerCellView::Fields(fields);
  fields.Needs("avatarImage", avatarImage);
  fields.Needs("scaledPart", scaledPart);
  fields.Needs("canvasGroup", canvasGroup);
}

// --- The row of avatars ---

void ZORAvatarCarousel::OnWake() {
  carousel->carouselDelegate(this);
  carousel->onDragEndedAction = {carousel, &ZORCarouselScroller::Snap};
  carousel->onPointerClickAction = {this, &ZORAvatarCarousel::OnCarouselClicked};
  ZORGameManagerBase::instance()->FrameRateLimiterObserveScrollRect(carousel->scrollView());
}

void ZORAvatarCarousel::Load(const Avatars& avatars, int32_t index) {
  _avatars = avatars;
  lastKnownDataIndex = avatars.empty() ? 0 : index % static_cast<int32_t>(avatars.size());
  // A new screen's carousel has no size yet. It stays invisible until it can be centred.
  carouselCanvasGroup->alpha(0.0f);
  needsCentering = true;
  carousel->ReloadData();
}

void ZORAvatarCarousel::OnFrame() {
  if (_avatars.empty() || !carousel->hasValidLayout() || carousel->IsTweening()) return;
  if (needsCentering) {
    needsCentering = false;
    JumpToDataIndex(0.0f);
    carousel->DecorateActiveCells();
    carouselCanvasGroup->alpha(1.0f);
    return;
  }
  const int32_t index = GetCurrDataIndexFromCarousel();
  if (index == lastKnownDataIndex) return;
  lastKnownDataIndex = index;
  if (hasTicks) ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::carouselScrollTick);
  onLastKnownIndexChanged(index);
}

int32_t ZORAvatarCarousel::GetCurrDataIndexFromCarousel() const {
  const float middle = carousel->scrollPosition() + carousel->ScrollRectSize() / 2.0f;
  return carousel->GetCellViewIndexAtPosition(middle) % static_cast<int32_t>(_avatars.size());
}

void ZORAvatarCarousel::JumpToDataIndex(float seconds) {
  carousel->JumpToDataIndex(lastKnownDataIndex, {.viewOffset = carousel->snap.jumpToOffset,
                                                 .cellOffset = carousel->snap.jumpToOffset,
                                                 .useSpacing = carousel->snap.useCellSpacing,
                                                 .tween = {seconds, &ZORTweenerBase::QuadOut}});
}

void ZORAvatarCarousel::SlideCarouselToNextIndex(MoveDirection direction) {
  const auto count = static_cast<int32_t>(_avatars.size());
  if (count == 0) return;
  lastKnownDataIndex = (lastKnownDataIndex + static_cast<int32_t>(direction) + count) % count;
  JumpToDataIndex(carouselSlideTweenTime);
  onLastKnownIndexChanged(lastKnownDataIndex);
}

void ZORAvatarCarousel::OnCarouselClicked(const engine::PointerEvent& event) {
  const auto share = engine::ShareAt(*carousel->rectTransform(), engine::Axis::Horizontal, event);
  if (event.isDragging || !share) return;
  const bool isLeft = *share<sideTouchAreaSizeRatio, isRight = *share> 1.0f - sideTouchAreaSizeRatio;
  if (!isLeft && !isRight) return;
  SlideCarouselToNextIndex(isLeft ? MoveDirection::Left : MoveDirection::Right);
  ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::carouselArrowTap);
}

float ZORAvatarCarousel::GetCellViewSize(engine::RecyclingList&, int) {
  return cellTemplate->rectTransform()->rect().width;
}

engine::Ref<engine::RecyclingListCell> ZORAvatarCarousel::GetCellView(engine::RecyclingList& list, int dataIndex, int) {
  const auto cell = list.GetCellView(cellTemplate).As<ZORAvatarSelectorCell>();
  cell->SetImage(*_avatars[static_cast<size_t>(dataIndex)]);
  return cell;
}

void ZORAvatarCarousel::DecorateCellView(ZORCarouselScroller&, engine::Ref<ZORCarouselScrollerCellView> argCellView,
                                         float argDistance, int, int) {
  argCellView.As<ZORAvatarSelectorCell>()->SetAlphaAndScale(cellAlphaCurve.Evaluate(argDistance),
                                                            cellScaleCurve.Evaluate(argDistance));
}

void ZORAvatarCarousel::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("carousel", carousel);
  fields.Needs("carouselCanvasGroup", carouselCanvasGroup);
  fields.Needs("cellTemplate", cellTemplate);
  fields("cellScaleCurve", cellScaleCurve);
  fields("cellAlphaCurve", cellAlphaCurve);
  fields("sideTouchAreaSizeRatio", sideTouchAreaSizeRatio);
  fields("carouselSlideTweenTime", carouselSlideTweenTime);
  fields("hasTicks", hasTicks);
}

}  // namespace ZOR
