#include "ui/framework/widgets/ZORTextGraphicPair.h"

#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Label.h"
#include "ui/framework/widgets/ZORRawImageResourceLoader.h"
#include "ui/framework/widgets/ZORTextGraphicDefinition.h"

namespace ZOR {

ENGINE_COMPONENT(ZORTextGraphicPair)

void ZORTextGraphicDefinition::Fields(engine::FieldVisitor& fields) {
  fields("sprite", _sprite);
  fields("resourceTexture", _resourceTexture);
  fields("text", _text);
}

void ZORTextGraphicPair::SetImageAndText(const ZORTextGraphicDefinition& definition) {
  if (definition.sprite()) {
    image->ChangeTexture(definition.sprite());
  } else if (definition.resourceTexture().IsSet()) {
    image->ChangeTexture(definition.resourceTexture().assetPath());
  }
  label->text(definition.text());
}

void ZORTextGraphicPair::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("image", image);
  fields.Needs("label", label);
}

}  // namespace ZOR
