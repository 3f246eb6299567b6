#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace ZOR {

// The small mark with a number that draws the eye to a button.
class ZORBadge : public engine::Component {
 public:
  // Takes the place of one that is there. An empty path stands for the usual template.
  static engine::Ref<ZORBadge> Attach(const engine::Ref<engine::Transform>& target, bool useDefaultText = true,
                                      const std::string& badgeResourcePath = {}) {
    return nullptr;
  }
};

}  // namespace ZOR
