#pragma once

#include "engine/scene/Component.h"

namespace ZOR {

// Shows the player what could be played.
class ZORHintManager : public engine::Component {
 public:
  virtual void ClearHints() = 0;
  virtual void ScheduleAutoHints() = 0;
};

}  // namespace ZOR
