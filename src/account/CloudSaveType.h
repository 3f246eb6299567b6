#pragma once

#include <cstdint>

namespace ZOR {

// What a save on the device means for the cloud.
enum class CloudSaveType : int32_t {
  DontSave = 0,
  SaveWithRules = 1,
  SaveWithoutRules = 2,
  SaveWithoutLoading = 3,
  SaveForAccountSwitch = 4,
};

}  // namespace ZOR
