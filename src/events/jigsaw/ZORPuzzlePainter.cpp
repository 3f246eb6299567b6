#include "events/jigsaw/ZORPuzzlePainter.h"

#include "engine/render/Graphics.h"
#include "engine/render/Material.h"
#include "engine/render/Texture.h"
#include "events/jigsaw/ZORPuzzleShape.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"

namespace ZOR {
namespace {

glm::vec4 AsVector(const engine::Rect& rect) {
  return {rect.x, rect.y, rect.width, rect.height};
}

}  // namespace

void ZORPuzzlePainter::DrawPiece(engine::RenderTarget& target, const engine::Rect& place, const Piece& piece) {
  static const engine::ShaderProperty IMAGE_TEX("_ImageTex"), IMAGE_UV("_ImageUV"), ATLAS_UV("_PieceAtlasUV"),
      COLOR("_Color");
  const auto& looks = ZAVUIManagerBase::instance()->prefabDefs();
  const auto original = looks.jigsawPiecePreviewMaterial.LoadFromResources<engine::Material>();
  const auto shadow = looks.jigsawEventIconMaterial.LoadFromResources<engine::Material>();
  if (!piece.image || !original || !shadow) return;
  const glm::vec4 outline = AsVector(ZORPuzzleShape::GetAtlasRect(piece.outline));
  const engine::Color tint{1.0f, 1.0f, 1.0f, piece.opacity};
  const auto shade = shadow->Copy();
  shade->SetVector(ATLAS_UV, outline);
  shade->SetColor(COLOR, tint);
  engine::Graphics::DrawTexture(&target, {place.x, place.y - piece.shadowOffset, place.width, place.height},
                                piece.image, shade);
  const auto material = original->Copy();
  material->SetTexture(IMAGE_TEX, piece.image);
  material->SetVector(IMAGE_UV, AsVector(piece.imageRect));
  material->SetVector(ATLAS_UV, outline);
  material->SetColor(COLOR, tint);
  engine::Graphics::DrawTexture(&target, place, piece.image, material);
}

}  // namespace ZOR
