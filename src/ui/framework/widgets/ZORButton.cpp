#include "ui/framework/widgets/ZORButton.h"

#include "engine/scene/Fields.h"
#include "engine/ui/Label.h"

namespace ZOR {

ENGINE_COMPONENT(ZORButton)

void ZORButton::Fields(engine::FieldVisitor& fields) {
  engine::Button::Fields(fields);
  fields("label", label);
}

}  // namespace ZOR
