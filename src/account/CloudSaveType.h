#pragma once

#include <cstdint>

namespace ZOR {

// Whether a save on the device is also sent to the cloud, and how.
enum class CloudSaveType : int32_t {
  DontSave = 0,
  SaveWithRules = 1,
  SaveWithoutRules = 2,
  SaveWithoutLoading = 3,
  SaveForAccountSwitch = 4,
};

}  // namespace ZOR
