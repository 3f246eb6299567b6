#pragma once

#include <algorithm>
#include <string_view>

#include "foundation/ZAVIStorageReader.h"

namespace ZOR {

// More ways to merge what another device did.
class ZORCloudKitUtil {
 public:
  template <class T>
  static T GetBestValue(T argValueA, T argValueB, bool argHighestIsBest) {
    return argHighestIsBest ? std::max(argValueA, argValueB) : std::min(argValueA, argValueB);
  }

  // The cloud's change wins over that of this device, and a change over the default. There may be no previous data.
  static bool GetChangedBoolValue(bool argThisValue, std::string_view argKey, ZAVIStorageReader& argNewData,
                                  ZAVIStorageReader* argPrevData, bool argDefaultValue) {
    const bool newValue = argNewData.GetBool(argKey, argDefaultValue);
    if (argPrevData) {
      const bool previous = argPrevData->GetBool(argKey, argDefaultValue);
      if (previous != newValue) return newValue;
      if (argThisValue != previous) return argThisValue;
    }
    return newValue == argDefaultValue ? argThisValue : newValue;
  }
};

}  // namespace ZOR
