#pragma once

#include "engine/scene/Component.h"

namespace ZOR {

// Lets a raw image show the background of the table, for screens whose sheets lie on the bare cloth. Without a table it
// keeps its own picture.
class ZORTableGround final : public engine::Component {
 protected:
  void OnEnable() override;
  void OnRectChanged() override;
};

}  // namespace ZOR
