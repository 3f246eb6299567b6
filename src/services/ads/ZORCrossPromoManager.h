#pragma once

#include "engine/core/DateTime.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// Shows the maker's other games.
class ZORCrossPromoManager : public ZORSingletonManagerBehaviour<ZORCrossPromoManager> {
 public:
  virtual bool cpxBurstConfigured() const = 0;
  virtual bool DisplayGetXPromotionForDate(engine::DateTime argDate) = 0;
};

}  // namespace ZOR
