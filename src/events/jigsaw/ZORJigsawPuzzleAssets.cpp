#include "events/jigsaw/ZORJigsawPuzzleAssets.h"

#include "engine/render/Graphics.h"
#include "engine/render/Material.h"
#include "engine/scene/Fields.h"
#include "events/jigsaw/ZORPuzzleShape.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

// The last place among the outlines has that of the event's emblem.
constexpr int32_t EMBLEM_OUTLINE = ZORPuzzleShape::ATLAS_ROWS * ZORPuzzleShape::ATLAS_COLS - 1;
// So much of a piece's picture is its own square; the face fills that.
constexpr float FACE_SHARE = 1.0f / 1.45f;
// Room for the shadow.
constexpr float PIECE_SHARE = 0.9f;

glm::vec4 AsVector(const engine::Rect& rect) {
  return {rect.x, rect.y, rect.width, rect.height};
}

}  // namespace

std::shared_ptr<engine::Texture> ZORJigsawPuzzleAssets::puzzleImage() const {
  if (const auto image = puzzleImageResource.GetAsset({bundle, picture})) return image->texture();
  const auto thumbnail = puzzleThumbnail();
  return thumbnail ? thumbnail->texture() : nullptr;
}

std::shared_ptr<engine::Sprite> ZORJigsawPuzzleAssets::puzzleThumbnail() const {
  return puzzleThumbnailResource.GetAsset({bundle, picture + "_thumb"});
}

std::shared_ptr<engine::Sprite> ZORJigsawPuzzleAssets::eventIcon() const {
  if (_eventIcon) return _eventIcon;
  const glm::vec2 size = iconUVRect.size() / FACE_SHARE;
  const glm::vec2 corner = iconUVRect.center() - size * 0.5f;
  const bool wasLoaded = puzzleImageResource.isLoaded();
  if (const auto icon = RenderPuzzlePiecePreviewImage({corner.x, corner.y, size.x, size.y}, EMBLEM_OUTLINE)) {
    _eventIcon = engine::Sprite::Create(icon);
  }
  if (!wasLoaded) UnloadPuzzleImage();
  return _eventIcon;
}

std::shared_ptr<engine::Texture> ZORJigsawPuzzleAssets::RenderPuzzlePiecePreviewImage(const engine::Rect& argImageRect,
                                                                                      int32_t argOutline) const {
  static const engine::ShaderProperty IMAGE_TEX("_ImageTex"), IMAGE_UV("_ImageUV"), ATLAS_UV("_PieceAtlasUV");
  const auto image = puzzleImage();
  const auto& looks = ZAVUIManager::instance()->prefabDefs();
  const auto piece = looks.jigsawPiecePreviewMaterial.LoadFromResources<engine::Material>();
  const auto shadow = looks.jigsawEventIconMaterial.LoadFromResources<engine::Material>();
  if (!image || !piece || !shadow) return nullptr;

  constexpr int SIZE = PUZZLE_PIECE_RESOLUTION;
  const auto target = engine::RenderTarget::Create(SIZE, SIZE, engine::RenderTarget::Depth::None, {.mipMaps = true});
  engine::Graphics::Clear(*target);
  const float size = SIZE * PIECE_SHARE, margin = (SIZE - size) * 0.5f;
  const glm::vec4 outline = AsVector(ZORPuzzleShape::GetAtlasRect(argOutline));
  const auto shade = shadow->Copy();
  shade->SetVector(ATLAS_UV, outline);
  engine::Graphics::DrawTexture(target.get(), {margin, margin * 0.4f, size, size}, image, shade);
  const auto material = piece->Copy();
  material->SetTexture(IMAGE_TEX, image);
  material->SetVector(IMAGE_UV, AsVector(argImageRect));
  material->SetVector(ATLAS_UV, outline);
  engine::Graphics::DrawTexture(target.get(), {margin, margin, size, size}, image, material);
  return target;
}

void ZORJigsawPuzzleAssets::Fields(engine::FieldVisitor& fields) {
  fields.Needs("bundle", bundle);
  fields.Needs("picture", picture);
  fields("iconUVRect", iconUVRect);
}

}  // namespace ZOR
