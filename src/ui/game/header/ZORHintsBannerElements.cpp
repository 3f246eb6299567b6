#include "ui/game/header/ZORHintsBannerElements.h"

#include "engine/scene/Fields.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace ZOR {

ENGINE_COMPONENT(ZORHintsBannerElements)

void ZORHintsBannerElements::Fields(engine::FieldVisitor& fields) {
  ZORPresentedElement::Fields(fields);
  fields("hintBanner", hintBanner);
  fields.Needs("hintLabel", hintLabel);
}

}  // namespace ZOR
