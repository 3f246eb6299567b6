#pragma once

#include "engine/scene/Component.h"
#include "ui/framework/views/ZORMultiLayoutUI.h"

namespace ZOR {

// The bar that shows the player's level and experience.
class ZORProgressionController : public engine::Component, public virtual ZAVIMultiLayoutUI {
 public:
  virtual bool visible() const = 0;
  virtual float GetHeight() const = 0;
};

}  // namespace ZOR
