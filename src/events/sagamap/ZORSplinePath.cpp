#include "events/sagamap/ZORSplinePath.h"

#include <algorithm>

#include "engine/scene/Fields.h"
#include "engine/scene/Transform.h"
#include "tween/ZORBezierPath.h"

namespace ZOR {

ENGINE_COMPONENT(ZORSplinePath)

std::shared_ptr<ZORBezierPath> ZORSplinePath::GetBezierSplinePath() const {
  const size_t count = points.size();
  if (count < 2) return nullptr;
  auto path = std::make_shared<ZORBezierPath>();
  const auto place = [this](size_t point) { return points[point]->position(); };
  if (count == 2) {
    path->AddBezierCurve({place(0), place(1)});
    return path;
  }
  // At each point the road runs parallel to the line between the two points beside it.
  const auto tangent = [&](size_t point) {
    return (place(std::min(point + 1, count - 1)) - place(point == 0 ? 0 : point - 1)) * curvature;
  };
  for (size_t i = 0; i + 1 < count; ++i) {
    path->AddBezierCurve({place(i), place(i) + tangent(i) / 3.0f, place(i + 1) - tangent(i + 1) / 3.0f, place(i + 1)});
  }
  return path;
}

void ZORSplinePath::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields.Needs("points", points);
  fields("curvature", curvature);
}

}  // namespace ZOR
