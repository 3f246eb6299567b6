#include "cards/playfield/ZORPlayfieldPositioner.h"

#include <algorithm>
#include <cmath>

#include "cards/ZORDeck.h"
#include "cards/playfield/ZORPlayfield.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "foundation/RectExtensions.h"
#include "foundation/RectTransformExtensions.h"
#include "ui/game/header/ZORHeaderController.h"
#include "ui/manager/ZAVUIManager.h"
#include "winning/ZORVictoryAnimation.h"

namespace ZOR {

namespace {

constexpr float kReferenceSide = 2048.0f;
constexpr int kSmallScreen = 650;  // in pixels
constexpr float TAP_TO_SKIP_HEIGHT = 230.0f;

// Returns one of the header's sizes, or 0 while there is no header.
float OfHeader(float (ZORHeaderController::*measure)() const) {
  const auto ui = ZAVUIManager::instance();
  return ui->inGameHeader ? ((*ui->inGameHeader).*measure)() : 0.0f;
}

}  // namespace

bool ZORPlayfieldPositioner::IsScreenMoreSquare() const {
  return RectExtensions::AspectRatio(_cameraRect) < MORE_SQUARE_CUTOFF;
}

float ZORPlayfieldPositioner::GetCameraScaleFactor(const engine::Rect& argCameraRect) {
  return RectExtensions::SmallerDimension(argCameraRect) / kReferenceSide;
}

// --- What is left for the cards ---

engine::Rect ZORPlayfieldPositioner::GetPlayfieldRect() const {
  const float left = GetPlayfieldLeftOffset(), bottom = GetPlayfieldBottomOffset();
  return {_cameraRect.x + left, _cameraRect.y + bottom, _cameraRect.width - left - GetPlayfieldRightOffset(),
          _cameraRect.height - bottom - GetPlayfieldTopOffset()};
}

float ZORPlayfieldPositioner::GetPlayfieldTopOffset() const {
  return ConvertCanvasSpaceScalarToPlayfieldSpace(OfHeader(&ZORHeaderController::GetTopPanelSize));
}

float ZORPlayfieldPositioner::GetPlayfieldLeftOffset() const {
  return ConvertCanvasSpaceScalarToPlayfieldSpace(OfHeader(&ZORHeaderController::GetLeftPanelSize));
}

float ZORPlayfieldPositioner::GetPlayfieldRightOffset() const {
  return ConvertCanvasSpaceScalarToPlayfieldSpace(OfHeader(&ZORHeaderController::GetRightPanelSize));
}

float ZORPlayfieldPositioner::GetPlayfieldBottomOffset() const {
  return ConvertCanvasSpaceScalarToPlayfieldSpace(ZAVUIManager::instance()->GetBottomBarHeight());
}

float ZORPlayfieldPositioner::GetHeaderButtonWidth() const {
  return ConvertCanvasSpaceScalarToPlayfieldSpace(OfHeader(&ZORHeaderController::GetHeaderButtonWidth));
}

engine::Rect ZORPlayfieldPositioner::ModifyPlayfieldRectForQuickWinningAnimation(
    const engine::Rect& playfieldRect) const {
  return GetRoomBesideWords(playfieldRect, QUICK_VICTORY_BAR_HEIGHT);
}

engine::Rect ZORPlayfieldPositioner::GetRoomBesideWords(const engine::Rect& playfieldRect, float heightAbove) const {
  if (ZORVictoryAnimation::StandsBesideCards()) {
    const float side = ZORVictoryAnimation::GetSideMargin();
    const float left = ConvertCanvasSpaceScalarToPlayfieldSpace(side + VICTORY_WORDS_WIDTH);
    const float right = ConvertCanvasSpaceScalarToPlayfieldSpace(side + VICTORY_MARGIN);
    const float top =
        ConvertCanvasSpaceScalarToPlayfieldSpace(heightAbove + VICTORY_MARGIN + ZAVUIManagerBase::safeAreaTopOffset());
    const float bottom =
        ConvertCanvasSpaceScalarToPlayfieldSpace(VICTORY_MARGIN + ZAVUIManagerBase::safeAreaBottomOffset());
    return engine::Rect::FromCorners(_cameraRect.min() + glm::vec2(left, bottom),
                                     _cameraRect.max() - glm::vec2(right, top));
  }
  // Moves the cards down to make room for the words above them. The text on how to skip the animation must stay visible
  // below the cards, so the cards shrink when there isn't enough room.
  const float wordsHeight = heightAbove + VICTORY_WORDS_HEIGHT + ZAVUIManagerBase::safeAreaTopOffset();
  const float skipHeight = TAP_TO_SKIP_HEIGHT + ZAVUIManagerBase::safeAreaBottomOffset();
  const float top = _cameraRect.yMax() - ConvertCanvasSpaceScalarToPlayfieldSpace(wordsHeight);
  const float bottom = _cameraRect.y + ConvertCanvasSpaceScalarToPlayfieldSpace(skipHeight);
  const float overlap = std::max(playfieldRect.yMax() - top, 0.0f);
  const float down = std::min(overlap, std::max(playfieldRect.y - bottom, 0.0f));
  return {playfieldRect.x, playfieldRect.y - down, playfieldRect.width, playfieldRect.height - (overlap - down)};
}

float ZORPlayfieldPositioner::GetToolbarToggleWorldYPosition() const {
  return GetPlayfieldRect().center().y;
}

PivotPreset ZORPlayfieldPositioner::GetFloatingButtonPivot() const {
  return PivotPreset::TopCenter;
}

// --- Cards ---

ZORPlayfieldPositioner::CardSize ZORPlayfieldPositioner::CalculateCardRectAndScalerForPlayfield(
    const engine::Rect& argCameraRect) const {
  const float ratio = playfield.GetCardWidthHeightRatio();
  const float scale = GetPixelAlignedCoord(CalculateCardWidth(argCameraRect) / ratio);
  const glm::vec2 size(ratio * scale, scale);
  return {scale, engine::Rect::FromCorners(size * -0.5f, size * 0.5f)};
}

void ZORPlayfieldPositioner::SizeCards() {
  _cardSize = CalculateCardRectAndScalerForPlayfield(_cameraRect);
  for (const engine::Ref<ZORCard>& card : playfield.deck()->myCards()) card->UpdateNormalScale(_cardSize.scale);
}

glm::vec3 ZORPlayfieldPositioner::GetDealStartingPosition() const {
  return {_cameraRect.center().x, _cameraRect.y - 0.75f * _cardSize.rect.height, 0.0f};
}

// --- Pixels and units ---

float ZORPlayfieldPositioner::GetPixelAlignedCoord(float coord) {
  const bool isSmall = std::min(engine::Screen::width(), engine::Screen::height()) < kSmallScreen;
  return isSmall ? std::floor(coord) : std::ceil(coord);
}

glm::vec3 ZORPlayfieldPositioner::GetPixelAlignedVector(glm::vec3 v) {
  return {GetPixelAlignedCoord(v.x), GetPixelAlignedCoord(v.y), v.z};
}

engine::Rect ZORPlayfieldPositioner::CalcCameraRect(const engine::Camera& camera) {
  const float halfHeight = camera.orthographicSize();
  const glm::vec2 half(halfHeight * engine::Screen::size().x / engine::Screen::size().y, halfHeight);
  return engine::Rect::FromCorners(-half, half);
}

float ZORPlayfieldPositioner::ConvertCanvasSpaceScalarToPlayfieldSpace(float scalar) const {
  return _cameraRect.height / ZAVUIManagerBase::GetCanvasSizeForOrientation(IsPortrait()).y * scalar;
}

float ZORPlayfieldPositioner::ConvertPlayfieldSpaceScalarToCanvasSpace(float scalar) const {
  return ZAVUIManagerBase::GetCanvasSize().y / _cameraRect.height * scalar;
}

}  // namespace ZOR
