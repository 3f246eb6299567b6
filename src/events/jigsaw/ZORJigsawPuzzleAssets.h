#pragma once

#include <memory>
#include <string>

#include "engine/core/Geometry.h"
#include "engine/render/Sprite.h"
#include "foundation/ZORAssetBundleResource.h"

namespace ZOR {

// The picture and the thumbnail of one puzzle. This class also draws the event's icon and single pieces for popups from
// the picture. Pictures are loaded when they are first shown.
class ZORJigsawPuzzleAssets {
 public:
  static constexpr int PUZZLE_PIECE_RESOLUTION = 256;

  // The full picture, or the thumbnail if the full picture is missing.
  std::shared_ptr<engine::Texture> puzzleImage() const;
  std::shared_ptr<engine::Sprite> puzzleThumbnail() const;
  // The icon is drawn once and then kept in a file.
  std::shared_ptr<engine::Sprite> eventIcon() const;
  // Draws a single piece into a new picture. The rectangle is the part of the puzzle's picture that the piece shows.
  std::shared_ptr<engine::Texture> RenderPuzzlePiecePreviewImage(const engine::Rect& argImageRect,
                                                                 int32_t argOutline) const;
  // To be called when nothing shows the picture any more.
  void UnloadPuzzleImage() const { puzzleImageResource.UnloadIfNeeded(); }

  void Fields(engine::FieldVisitor& fields);

 private:
  std::string IconFile() const;  // the file name contains iconUVRect
  std::shared_ptr<engine::Texture> LoadEventIcon() const;

  std::string bundle;                               // a folder with pictures of one place
  std::string picture;                              // the name of one picture in this folder
  engine::Rect iconUVRect{0.0f, 0.0f, 1.0f, 1.0f};  // the part of the picture that the icon shows

  mutable ZORAssetBundleResource<engine::Sprite> puzzleImageResource;
  mutable ZORAssetBundleResource<engine::Sprite> puzzleThumbnailResource;
  mutable std::shared_ptr<engine::Sprite> _eventIcon;
};

}  // namespace ZOR
