#include "services/ads/ZORInternalBannerAdDefinition.h"

#include "engine/assets/DefinitionType.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"

namespace ZOR {

ENGINE_DEFINITION(ZORInternalBannerAdDefinition)

void ZORInternalBannerAdDefinition::Fields(engine::FieldVisitor& fields) {
  fields("image", image);
  fields("androidClickUrl", androidClickUrl);
  fields("androidAttributionLink", androidAttributionLink);
}

}  // namespace ZOR
