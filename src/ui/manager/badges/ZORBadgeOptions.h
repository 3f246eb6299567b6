#pragma once

#include "engine/scene/Component.h"
#include "ui/manager/badges/ZORButtonBadgeOptions.h"

namespace ZOR {

// Says where a badge is placed on this component's object.
class ZORBadgeOptions : public engine::Component {
 public:
  const ZORButtonBadgeOptions& badgeOptions() const { return _badgeOptions; }
  ZORBadgeLocation badgeLocation() const { return _badgeOptions.badgeLocation(); }
  PivotPreset pivotLocation() const { return _badgeOptions.pivot(); }
  glm::vec2 offset() const { return _badgeOptions.offset(); }
  float scale() const { return _badgeOptions.scale(); }

  void Fields(engine::FieldVisitor& fields) override;

 private:
  ZORButtonBadgeOptions _badgeOptions;
};

}  // namespace ZOR
