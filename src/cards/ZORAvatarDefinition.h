#pragma once

#include "foundation/ZORResourceDefinition.h"

namespace ZOR {

// A picture by which players know each other.
class ZORAvatarDefinition : public ZORResourceDefinition {
 public:
  virtual ZORAsset<engine::Texture> GetAvatarAsset() { return LoadAsset(resourceName); }
};

}  // namespace ZOR
