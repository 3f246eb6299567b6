#include "events/jigsaw/ZORPuzzleProgressView.h"

#include "cards/ZORCustomizationOptions.h"
#include "engine/core/Numbers.h"
#include "engine/render/Graphics.h"
#include "events/jigsaw/ZORPuzzleManager.h"
#include "events/jigsaw/ZORPuzzlePainter.h"
#include "events/jigsaw/ZORPuzzleProgress.h"
#include "gamelogic/ZORGameLogic.h"

namespace ZOR {
namespace {

using engine::Rect;

// Missing pieces show faintly.
constexpr float MISSING_OPACITY = 0.1f;
constexpr engine::Color BOARD{0.05f, 0.17f, 0.16f, 1.0f};
constexpr float SHADOW_OFFSET = 0.02f;  // as a share of a piece's size

}  // namespace

ZORPuzzleProgressView::ZORPuzzleProgressView(std::shared_ptr<ZORPuzzleProgress> argProgress)
    : progress(std::move(argProgress)) {
  const auto looks = ZORGameLogic::instance()->playCustomizationOptions;
  const auto background = looks->GetBackgroundForId(progress->puzzleDescriptor->imageCustomizationId);
  if (background) image = background->LoadDefaultAsset();
}

float ZORPuzzleProgressView::GetWidthToHeight() const {
  const ZORPuzzleShape& shape = progress->puzzleShape();
  return static_cast<float>(shape.numPuzzlePieceCols) / static_cast<float>(shape.numPuzzlePieceRows);
}

// The part of the background that the puzzle shows. Its width is chosen so that pieces are square.
Rect ZORPuzzleProgressView::GetCrop() const {
  const ZORPuzzleDescriptor& descriptor = *progress->puzzleDescriptor;
  const float heightToWidth =
      image ? static_cast<float>(image.asset()->height()) / static_cast<float>(image.asset()->width()) : 1.0f;
  const glm::vec2 size(descriptor.cropSize * GetWidthToHeight() * heightToWidth, descriptor.cropSize);
  const glm::vec2 corner = descriptor.cropCenterPosition - size * 0.5f;
  return {corner.x, corner.y, size.x, size.y};
}

Rect ZORPuzzleProgressView::GetPlaceOfPiece(int32_t argPiece) const {
  const ZORPuzzleShape& shape = progress->puzzleShape();
  return ZORPuzzleShape::GetImageRect(shape.numPuzzlePieceRows, shape.numPuzzlePieceCols, argPiece);
}

void ZORPuzzleProgressView::DrawPiece(engine::RenderTarget& target, const Rect& place, int32_t piece,
                                      float opacity) const {
  const ZORPuzzleShape& shape = progress->puzzleShape();
  ZORPuzzlePainter::DrawPiece(
      target, place,
      {.image = image.asset(),
       .imageRect = ZORPuzzleShape::GetImageRect(shape.numPuzzlePieceRows, shape.numPuzzlePieceCols, piece, GetCrop()),
       .outline = shape.pieceArray[static_cast<size_t>(piece)],
       .opacity = opacity,
       .shadowOffset = place.height * SHADOW_OFFSET});
}

std::shared_ptr<engine::Texture> ZORPuzzleProgressView::CreateTextureOfCurrView(
    int32_t argHeight, const std::set<int32_t>& argLeftOut) const {
  const auto height = static_cast<float>(argHeight);
  const int32_t columns = engine::RoundToInt(height * GetWidthToHeight());
  const auto target = engine::RenderTarget::Create(columns, argHeight, engine::RenderTarget::Depth::None);
  engine::Graphics::Clear(*target, BOARD);
  const auto width = static_cast<float>(columns);
  for (int32_t piece = 0; piece < progress->puzzleShape().numPieces(); piece++) {
    const bool isThere = progress->completedPieceList.contains(piece) && !argLeftOut.contains(piece);
    const Rect place = GetPlaceOfPiece(piece);
    DrawPiece(*target, {place.x * width, place.y * height, place.width * width, place.height * height}, piece,
              isThere ? 1.0f : MISSING_OPACITY);
  }
  return target;
}

std::shared_ptr<engine::Texture> ZORPuzzleProgressView::CreateTextureOfPiece(int32_t argPiece,
                                                                             int32_t argHeight) const {
  const auto target =
      engine::RenderTarget::Create(argHeight, argHeight, engine::RenderTarget::Depth::None, {.mipMaps = true});
  engine::Graphics::Clear(*target);
  const auto size = static_cast<float>(argHeight);
  DrawPiece(*target, {0.0f, 0.0f, size, size}, argPiece, 1.0f);
  return target;
}

ZORPuzzleProgressView::Picture ZORPuzzleProgressView::GetCompletePicture() const {
  return {image.asset(), GetCrop()};
}

ZORPuzzleProgressView::Picture ZORPuzzleProgressView::ConvertPuzzleToRenderTexture(
    const ZORResourceDefinition& argBackground, int32_t argHeight) {
  const auto puzzles = ZORPuzzleManager::instance();
  if (!puzzles) return {};
  const int32_t id = argBackground.UniqueId();
  if (id == puzzles->GetCustomizationIDForInProgressPuzzle()) {
    return {ZORPuzzleProgressView(puzzles->currPuzzleProgress()).CreateTextureOfCurrView(argHeight)};
  }
  const auto complete = engine::Make<ZORPuzzleProgress>(puzzles->GetPuzzleDescriptorFromResourceId(id));
  return ZORPuzzleProgressView(complete).GetCompletePicture();
}

}  // namespace ZOR
