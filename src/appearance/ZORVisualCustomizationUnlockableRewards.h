#pragma once

#include <string_view>

#include "engine/core/Object.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// Looks that are won.
class ZORVisualCustomizationUnlockableRewards : public engine::Object,
                                                public virtual ZAVISaveable,
                                                public virtual ZAVICloudSaveable {
 public:
  virtual bool AttemptToUnlockCardBackReward(std::string_view argRewardName, bool argShowPopup) = 0;
};

}  // namespace ZOR
