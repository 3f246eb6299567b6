#pragma once

#include "foundation/ZORSingletonManagerBehaviour.h"

namespace engine {
class LayoutGroup;
}

namespace ZOR {

class ZORLayout;

// The maker's other games in the play menu.
class ZORCrossPromoPlayMenuManager : public ZORSingletonManagerBehaviour<ZORCrossPromoPlayMenuManager> {
 public:
  static bool FeatureIsSupported() { return false; }
  virtual void AttachCrossPromoButtonIfNeeded(const ZORLayout& layout,
                                              const engine::Ref<engine::LayoutGroup>& parent) = 0;
  virtual void DetachCrossPromoButton() = 0;
  virtual bool IsCrossPromoButtonActive(const ZORLayout& layout) const = 0;
};

}  // namespace ZOR
