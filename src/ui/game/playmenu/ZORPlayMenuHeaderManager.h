#pragma once

#include <string_view>

#include "engine/core/Ref.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace engine {
class Transform;
}

namespace ZOR {

class ZORLayout;

// The row of tabs above the play menu's buttons.
class ZORPlayMenuHeaderManager : public ZORSingletonManagerBehaviour<ZORPlayMenuHeaderManager> {
 public:
  static bool FeatureIsSupported() { return false; }
  // Missing when there is none for the layout.
  virtual engine::Ref<engine::Transform> AttachPlayMenuHeaderButtonIfNeeded(const ZORLayout& layout,
                                                                            engine::Ref<engine::Transform> parent,
                                                                            std::string_view attachLocation) = 0;
  virtual void DetachPlayMenuHeader(std::string_view attachLocation) = 0;
  virtual void SetAllButtonArrowPos(bool hideUntilPlaced) = 0;
};

}  // namespace ZOR
