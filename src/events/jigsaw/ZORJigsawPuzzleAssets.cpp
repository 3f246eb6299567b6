#include "events/jigsaw/ZORJigsawPuzzleAssets.h"

#include <filesystem>

#include "engine/assets/Assets.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Text.h"
#include "engine/render/Graphics.h"
#include "engine/scene/Fields.h"
#include "engine/storage/Files.h"
#include "events/jigsaw/ZORPuzzlePainter.h"
#include "events/jigsaw/ZORPuzzleShape.h"
#include "foundation/ZORLogger.h"

namespace ZOR {
namespace {

// The event's icon is a puzzle piece. This number says which of all outlines the piece has: the last one.
constexpr int32_t EMBLEM_OUTLINE = ZORPuzzleShape::ATLAS_ROWS * ZORPuzzleShape::ATLAS_COLS - 1;
// The share of a piece's width that lies between its tabs. iconUVRect fills this part of the event's icon.
constexpr float FACE_SHARE = 1.0f / 1.45f;
// The share of the picture that the piece fills. The rest is room for the piece's shadow.
constexpr float PIECE_SHARE = 0.9f;

}  // namespace

std::shared_ptr<engine::Texture> ZORJigsawPuzzleAssets::puzzleImage() const {
  if (const auto image = puzzleImageResource.GetAsset({bundle, picture})) return image->texture();
  ZORLogger::LogErrorFormat(
      "Attempted to load full puzzle image for {0} when it was not available. Using puzzle thumbnail as fallback.",
      picture);
  const auto thumbnail = puzzleThumbnail();
  return thumbnail ? thumbnail->texture() : nullptr;
}

std::shared_ptr<engine::Sprite> ZORJigsawPuzzleAssets::puzzleThumbnail() const {
  return puzzleThumbnailResource.GetAsset({bundle, picture + "_thumb"});
}

std::shared_ptr<engine::Sprite> ZORJigsawPuzzleAssets::eventIcon() const {
  if (_eventIcon) return _eventIcon;
  auto icon = LoadEventIcon();
  if (!icon) {
    const glm::vec2 size = iconUVRect.size() / FACE_SHARE;
    const glm::vec2 corner = iconUVRect.center() - size * 0.5f;
    const bool wasLoaded = puzzleImageResource.isLoaded();
    icon = RenderPuzzlePiecePreviewImage({corner.x, corner.y, size.x, size.y}, EMBLEM_OUTLINE);
    if (!wasLoaded) UnloadPuzzleImage();
    if (!icon) return nullptr;
    engine::Guard("keeping the icon of a jigsaw", [&] { engine::ReplaceFile(IconFile(), icon->EncodeToPng()); });
  }
  return _eventIcon = engine::Sprite::Create(icon);
}

std::string ZORJigsawPuzzleAssets::IconFile() const {
  const auto part = [](float value) { return engine::RoundToInt(value * 1000.0f); };
  return engine::Format("{0}/{1}-{2}-{3}-{4}-{5}.png", engine::Folders::Cache(), engine::ReplaceAll(bundle, "/", "-"),
                        picture, part(iconUVRect.x), part(iconUVRect.y), part(iconUVRect.width));
}

// Loads the icon that an earlier start has drawn: drawing it from the large picture would make each start a fifth
// longer. An icon that is older than the picture isn't used.
std::shared_ptr<engine::Texture> ZORJigsawPuzzleAssets::LoadEventIcon() const {
  namespace fs = std::filesystem;
  std::error_code error;
  const fs::file_time_type made = fs::last_write_time(IconFile(), error);
  if (error) return nullptr;
  const std::string folder = ZORAssetBundleAssetLoader::GetAssetBundlePathForCurrentPlatform(bundle);
  const fs::file_time_type drawn =
      fs::last_write_time(engine::Assets::FullPath(folder + "/" + picture + ".jpg"), error);
  if (!error && drawn > made) return nullptr;
  return engine::Texture::FromFile(IconFile(), {.mipMaps = true});
}

std::shared_ptr<engine::Texture> ZORJigsawPuzzleAssets::RenderPuzzlePiecePreviewImage(const engine::Rect& argImageRect,
                                                                                      int32_t argOutline) const {
  const auto image = puzzleImage();
  if (!image) return nullptr;
  constexpr int SIZE = PUZZLE_PIECE_RESOLUTION;
  const auto target = engine::RenderTarget::Create(SIZE, SIZE, engine::RenderTarget::Depth::None, {.mipMaps = true});
  engine::Graphics::Clear(*target);
  const float size = SIZE * PIECE_SHARE, margin = (SIZE - size) * 0.5f;
  ZORPuzzlePainter::DrawPiece(
      *target, {margin, margin, size, size},
      {.image = image, .imageRect = argImageRect, .outline = argOutline, .shadowOffset = margin * 0.6f});
  return target;
}

void ZORJigsawPuzzleAssets::Fields(engine::FieldVisitor& fields) {
  fields.Needs("bundle", bundle);
  fields.Needs("picture", picture);
  fields("iconUVRect", iconUVRect);
}

}  // namespace ZOR
