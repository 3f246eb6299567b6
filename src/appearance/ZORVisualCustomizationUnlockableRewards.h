#pragma once

#include <string>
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
  // From a link of customer support. The owner checks the hash.
  virtual void AttemptRewardRestoreAFromUrl(const std::string& argRestoreCode, const std::string& argRestoreHash) = 0;
};

}  // namespace ZOR
