#pragma once

#include "engine/scene/Component.h"

namespace ZOR {

// Reminds players in the play menu that their game can be kept in the cloud.
class ZAVKSCloudSavePlayMenuButton : public engine::Component {
 public:
  static bool shouldDisplay() { return false; }
  virtual void UpdatePosition() = 0;
  virtual void HandleScreenSizeChanged() = 0;
};

}  // namespace ZOR
