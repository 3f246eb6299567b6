#pragma once

#include "engine/scene/Component.h"

namespace ZOR {

// Shows the table's background in an image, for screens that cover the table but look as if they lay on it.
class ZORTableGround final : public engine::Component {
 protected:
  void OnEnable() override;
  void OnDisable() override;
  void OnRectChanged() override { Apply(); }

 private:
  void Apply();
};

}  // namespace ZOR
