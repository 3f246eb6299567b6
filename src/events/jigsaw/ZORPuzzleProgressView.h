#pragma once

#include <cstdint>
#include <memory>
#include <set>

#include "engine/core/Geometry.h"
#include "engine/render/Texture.h"
#include "foundation/ZORAsset.h"

namespace ZOR {

class ZORPuzzleProgress;
class ZORResourceDefinition;

// Draws pictures of a jigsaw puzzle: all pieces that the player has, or a single piece.
class ZORPuzzleProgressView {
 public:
  // A texture, and the part of it that shows.
  struct Picture {
    std::shared_ptr<engine::Texture> texture;
    engine::Rect uvRect{0.0f, 0.0f, 1.0f, 1.0f};
  };

  explicit ZORPuzzleProgressView(std::shared_ptr<ZORPuzzleProgress> progress);

  // The height is in pixels. Pieces that still have to fly to the puzzle can be left out.
  std::shared_ptr<engine::Texture> CreateTextureOfCurrView(int32_t argHeight,
                                                           const std::set<int32_t>& argLeftOut = {}) const;
  std::shared_ptr<engine::Texture> CreateTextureOfPiece(int32_t argPiece, int32_t argHeight) const;
  // The whole picture, without the lines between the pieces.
  Picture GetCompletePicture() const;

  // The proportions of the whole puzzle.
  float GetWidthToHeight() const;
  // The place of a piece with its tabs, in shares of the puzzle's width and height from its lower left.
  engine::Rect GetPlaceOfPiece(int32_t argPiece) const;

  // Draws the puzzle whose reward is this background, with the pieces that the player has.
  static Picture ConvertPuzzleToRenderTexture(const ZORResourceDefinition& argBackground, int32_t argHeight);

 private:
  engine::Rect GetCrop() const;
  void DrawPiece(engine::RenderTarget& target, const engine::Rect& place, int32_t piece, float opacity) const;

  std::shared_ptr<ZORPuzzleProgress> progress;
  ZORAsset<engine::Texture> image;
};

}  // namespace ZOR
