#pragma once

#include "engine/core/Geometry.h"
#include "foundation/ZORResourceDefinition.h"

namespace ZOR {

// A picture that players can choose for their profile.
class ZORAvatarDefinition : public ZORResourceDefinition {
 public:
  engine::Rect uvRect{0.0f, 0.0f, 1.0f, 1.0f};  // the part of the picture that shows

  virtual ZORAsset<engine::Texture> GetAvatarAsset() { return LoadAsset(resourceName); }
};

}  // namespace ZOR
