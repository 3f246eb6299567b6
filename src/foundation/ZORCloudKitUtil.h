#pragma once

#include <algorithm>
#include <string_view>

#include "foundation/ZAVIStorageReader.h"

namespace ZOR {

// Merges single values that another device has changed; see ZORDataMergeReader.
// This game doesn't use the class.
class ZORCloudKitUtil {
 public:
  template <class T>
  static T GetBestValue(T argValueA, T argValueB, bool argHighestIsBest) {
    return argHighestIsBest ? std::max(argValueA, argValueB) : std::min(argValueA, argValueB);
  }

  // Returns the cloud's value if it has changed there, or else this device's value if it has changed here. If neither
  // has changed, a value that isn't the default wins. argPrevData may be null.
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
