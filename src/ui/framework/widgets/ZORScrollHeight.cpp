#include "ui/framework/widgets/ZORScrollHeight.h"

#include <algorithm>

#include "engine/scene/Fields.h"

namespace ZOR {

ENGINE_COMPONENT(ZORScrollHeight)

engine::LayoutSize ZORScrollHeight::layoutSize(engine::Axis axis) const {
  if (axis == engine::Axis::Horizontal) return {};
  return {.preferred = std::min(longest, engine::Layout::PreferredSize(*content, axis))};
}

void ZORScrollHeight::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("content", content);
  fields("longest", longest);
}

}  // namespace ZOR
