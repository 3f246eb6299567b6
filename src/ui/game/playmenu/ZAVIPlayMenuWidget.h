#pragma once

#include "engine/core/Ref.h"

namespace engine {
class Transform;
}

namespace ZOR {

class ZORLayout;

// A widget that a game can add at the top of the play menu.
class ZAVIPlayMenuWidget {
 public:
  virtual ~ZAVIPlayMenuWidget() = default;
  virtual void TryShowForLayout(const ZORLayout& layout, engine::Ref<engine::Transform> parent) = 0;
  virtual void UpdateForTopButtonStatus(const ZORLayout& layout, bool isTop) = 0;
  virtual bool IsShowing(const ZORLayout& layout) const = 0;
};

}  // namespace ZOR
