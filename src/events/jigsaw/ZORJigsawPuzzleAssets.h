#pragma once

#include <memory>
#include <string>

#include "engine/core/Geometry.h"
#include "engine/render/Sprite.h"
#include "foundation/ZORAssetBundleResource.h"

namespace ZOR {

// The picture of one puzzle, its thumbnail, and what is drawn from it: the piece with the hero's face, by which an
// event is known, and single pieces for popups. Pictures are loaded when they are first shown.
class ZORJigsawPuzzleAssets {
 public:
  static constexpr int PUZZLE_PIECE_RESOLUTION = 256;

  // The full picture, or the thumbnail where there is none.
  std::shared_ptr<engine::Texture> puzzleImage() const;
  std::shared_ptr<engine::Sprite> puzzleThumbnail() const;
  // Drawn once, and then kept among the files.
  std::shared_ptr<engine::Sprite> eventIcon() const;
  // A new picture each time. The rectangle is a part of the puzzle's picture.
  std::shared_ptr<engine::Texture> RenderPuzzlePiecePreviewImage(const engine::Rect& argImageRect,
                                                                 int32_t argOutline) const;
  // To be called when nothing shows the picture any more.
  void UnloadPuzzleImage() const { puzzleImageResource.UnloadIfNeeded(); }

  void Fields(engine::FieldVisitor& fields);

 private:
  std::string IconFile() const;  // its name depends on the part of the picture
  std::shared_ptr<engine::Texture> LoadEventIcon() const;

  std::string bundle;                               // of a place in a season
  std::string picture;                              // one of the views of that place
  engine::Rect iconUVRect{0.0f, 0.0f, 1.0f, 1.0f};  // round the hero's face

  mutable ZORAssetBundleResource<engine::Sprite> puzzleImageResource;
  mutable ZORAssetBundleResource<engine::Sprite> puzzleThumbnailResource;
  mutable std::shared_ptr<engine::Sprite> _eventIcon;
};

}  // namespace ZOR
