#pragma once

#include "engine/core/Geometry.h"
#include "foundation/ZORResourceDefinition.h"

namespace ZOR {

// A picture by which players know each other.
class ZORAvatarDefinition : public ZORResourceDefinition {
 public:
  engine::Rect uvRect{0.0f, 0.0f, 1.0f, 1.0f};  // the part of it that shows

  virtual ZORAsset<engine::Texture> GetAvatarAsset() { return LoadAsset(resourceName); }
};

}  // namespace ZOR
