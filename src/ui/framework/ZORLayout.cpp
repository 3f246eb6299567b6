#include "ui/framework/ZORLayout.h"

#include "engine/scene/Fields.h"

namespace ZOR {

void ZORLayout::Fields(engine::FieldVisitor& fields) {
  fields("device", device);
  fields("orientation", orientation);
  fields("aspectRatio", aspectRatio);
  fields("platform", platform);
}

}  // namespace ZOR
