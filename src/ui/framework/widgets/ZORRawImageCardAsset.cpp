#include "ui/framework/widgets/ZORRawImageCardAsset.h"

#include "app/ZORGameManagerBase.h"
#include "cards/atlas/ZORCardLoader.h"
#include "engine/render/Texture.h"
#include "engine/scene/Fields.h"
#include "engine/ui/RawImage.h"

namespace ZOR {

ENGINE_COMPONENT(ZORRawImageCardAsset)

void ZORRawImageCardAsset::OnEnable() {
  const engine::Ref<ZORGameManagerBase> app = ZORGameManagerBase::instance();
  if (!targetRawImage) targetRawImage = GetComponent<engine::RawImage>();
  if (!targetRawImage) return;
  const ZORCardImage card =
      side == ZORCardSide::Back ? app->GetCardBackAtlasImageData() : app->GetCardFrontAtlasImageData(suit, rank);
  if (!card.atlasTexture) return;
  targetRawImage->texture(card.atlasTexture);
  targetRawImage->uvRect(card.uvCoords);
}

void ZORRawImageCardAsset::OnDisable() {
  if (targetRawImage) targetRawImage->texture(nullptr);
}

void ZORRawImageCardAsset::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("targetRawImage", targetRawImage);
  fields("side", side);
  fields("suit", suit);
  fields("rank", rank);
}

}  // namespace ZOR
