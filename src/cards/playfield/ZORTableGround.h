#pragma once

#include "engine/scene/Component.h"

namespace ZOR {

// Shows the picture of the table on the raw image of its object: for screens that cover the game and lie on the bare
// table themselves.
class ZORTableGround final : public engine::Component {
 protected:
  void OnEnable() override;
  void OnDisable() override;
  void OnRectChanged() override { Apply(); }

 private:
  void Apply();
};

}  // namespace ZOR
