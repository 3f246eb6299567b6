#pragma once

#include <cstdint>
#include <string_view>

#include "foundation/ZAVIStorageReader.h"

namespace ZOR {

// How a value is merged when another device has played on. Delta adds what the other device added. Selection takes the
// new value if the cloud changed it, and keeps the current one otherwise.
enum class MergeStrategy : int32_t { None = 0, Delta = 1, Selection = 2, Custom = 3 };

// Merges values from the cloud into those of this device, key by key. argPrevData is what this device last exchanged
// with the cloud, or null.
class ZORDataMergeReader {
 public:
  ZORDataMergeReader(ZAVIStorageReader* argNewData, ZAVIStorageReader* argPrevData)
      : _newData(argNewData), _prevData(argPrevData) {}

  int32_t GetMergedInt(MergeStrategy argStrategy, int32_t argCurrValue, std::string_view argSaveKey,
                       int32_t argDefaultPrevValue) const;
  int64_t GetMergedLong(MergeStrategy argStrategy, int64_t argCurrValue, std::string_view argSaveKey,
                        int64_t argDefaultPrevValue) const;
  float GetMergedFloat(MergeStrategy argStrategy, float argCurrValue, std::string_view argSaveKey,
                       float argDefaultPrevValue) const;
  bool GetMergedBool(bool argCurrValue, std::string_view argSaveKey, bool argDefaultPrevValue) const;

  template <class T>
  static T GetSelectionMergeValue(const T& argCurrValue, const T& argNewValue, const T& argPrevValue) {
    return argNewValue == argPrevValue ? argCurrValue : argNewValue;
  }

 private:
  template <class T>
  using Getter = T (ZAVIStorageReader::*)(std::string_view key, T defaultValue);
  template <class T>
  T GetMerged(MergeStrategy strategy, T current, std::string_view key, T defaultPrevious, Getter<T> get) const;

  ZAVIStorageReader* _newData;
  ZAVIStorageReader* _prevData;
};

}  // namespace ZOR
