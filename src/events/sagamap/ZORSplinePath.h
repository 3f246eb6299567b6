#pragma once

#include <memory>
#include <vector>

#include "engine/scene/Component.h"

namespace ZOR {

class ZORBezierPath;

// The curve of a road through a few points.
class ZORSplinePath final : public engine::Component {
 public:
  // Uses the current places of the points. Null when there are fewer than two points.
  std::shared_ptr<ZORBezierPath> GetBezierSplinePath() const;

  void Fields(engine::FieldVisitor& fields) override;

 private:
  std::vector<engine::Ref<engine::Transform>> points;
  float curvature = 0.5f;
};

}  // namespace ZOR
