#include "foundation/ZORDataMergeReader.h"

#include <type_traits>

namespace ZOR {

namespace {

template <class T>
T AddChange(T current, T newValue, T previous) {
  if constexpr (std::is_integral_v<T>) {
    using Wrapping = std::make_unsigned_t<T>;
    return static_cast<T>(static_cast<Wrapping>(current) + static_cast<Wrapping>(newValue) -
                          static_cast<Wrapping>(previous));
  } else {
    return (newValue + current) - previous;
  }
}

}  // namespace

template <class T>
T ZORDataMergeReader::GetMerged(MergeStrategy strategy, T current, std::string_view key, T defaultPrevious,
                                Getter<T> get) const {
  if (!_newData || !_newData->HasKey(key)) return current;
  const T newValue = (_newData->*get)(key, T());
  const T previous = _prevData ? (_prevData->*get)(key, defaultPrevious) : defaultPrevious;
  if (strategy == MergeStrategy::Selection) return GetSelectionMergeValue(current, newValue, previous);
  if constexpr (!std::is_same_v<T, bool>) {
    if (strategy == MergeStrategy::Delta) return AddChange(current, newValue, previous);
  }
  return current;
}

int32_t ZORDataMergeReader::GetMergedInt(MergeStrategy argStrategy, int32_t argCurrValue, std::string_view argSaveKey,
                                         int32_t argDefaultPrevValue) const {
  return GetMerged(argStrategy, argCurrValue, argSaveKey, argDefaultPrevValue, &ZAVIStorageReader::GetInt);
}

int64_t ZORDataMergeReader::GetMergedLong(MergeStrategy argStrategy, int64_t argCurrValue, std::string_view argSaveKey,
                                          int64_t argDefaultPrevValue) const {
  return GetMerged(argStrategy, argCurrValue, argSaveKey, argDefaultPrevValue, &ZAVIStorageReader::GetLong);
}

float ZORDataMergeReader::GetMergedFloat(MergeStrategy argStrategy, float argCurrValue, std::string_view argSaveKey,
                                         float argDefaultPrevValue) const {
  return GetMerged(argStrategy, argCurrValue, argSaveKey, argDefaultPrevValue, &ZAVIStorageReader::GetFloat);
}

bool ZORDataMergeReader::GetMergedBool(bool argCurrValue, std::string_view argSaveKey, bool argDefaultPrevValue) const {
  return GetMerged(MergeStrategy::Selection, argCurrValue, argSaveKey, argDefaultPrevValue,
                   &ZAVIStorageReader::GetBool);
}

}  // namespace ZOR
