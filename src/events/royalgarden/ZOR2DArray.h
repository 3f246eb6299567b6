#pragma once

#include <algorithm>
#include <cstdint>
#include <stdexcept>
#include <utility>
#include <vector>

namespace ZOR {

// A rectangle of values, stored row by row. Reading a place outside the rectangle is an error, unless the caller passes
// a value for such places.
template <class T>
class ZOR2DArray {
 public:
  ZOR2DArray() = default;
  ZOR2DArray(int32_t argArrayWidth, int32_t argArrayHeight)
      : _width(argArrayWidth),
        _height(argArrayHeight),
        data(static_cast<size_t>(argArrayWidth) * static_cast<size_t>(argArrayHeight)) {}

  int32_t width() const { return _width; }
  int32_t height() const { return _height; }
  bool Contains(int32_t argX, int32_t argY) const { return argX >= 0 && argY >= 0 && argX < _width && argY < _height; }

  T Get(int32_t argX, int32_t argY) const { return data[IndexOf(argX, argY)]; }
  void Set(int32_t argX, int32_t argY, T argValue) { data[IndexOf(argX, argY)] = argValue; }
  T SafeGetOrDefault(int32_t argX, int32_t argY, T argDefaultValue) const {
    return Contains(argX, argY) ? Get(argX, argY) : argDefaultValue;
  }

  void FillArrayWithValue(T argValue) { std::fill(data.begin(), data.end(), argValue); }
  int32_t GetValueCount(T argValue) const {
    return static_cast<int32_t>(std::count(data.begin(), data.end(), argValue));
  }
  const std::vector<T>& GetData() const { return data; }
  // Ignores a list whose length doesn't fit the rectangle.
  void SetData(std::vector<T> newData) {
    if (newData.size() == data.size()) data = std::move(newData);
  }

  bool operator==(const ZOR2DArray&) const = default;

 private:
  size_t IndexOf(int32_t x, int32_t y) const {
    if (!Contains(x, y)) throw std::out_of_range("a place outside of a two-dimensional array");
    return static_cast<size_t>(x) + static_cast<size_t>(y) * static_cast<size_t>(_width);
  }

  int32_t _width = 0;
  int32_t _height = 0;
  std::vector<T> data;
};

using ZOR2DBoolArray = ZOR2DArray<bool>;
using ZOR2DFloatArray = ZOR2DArray<float>;

class ZOR2DIntArray : public ZOR2DArray<int32_t> {
 public:
  using ZOR2DArray::ZOR2DArray;

  // Compares the number of values first, then the first values that differ. The result is below 0, 0 or above 0.
  int32_t CompareTo(const ZOR2DIntArray& argOtherArray) const {
    const auto &mine = GetData(), &others = argOtherArray.GetData();
    if (mine.size() != others.size()) return mine.size() < others.size() ? -1 : 1;
    const auto [one, other] = std::mismatch(mine.begin(), mine.end(), others.begin());
    return one == mine.end() ? 0 : *one < *other ? -1 : 1;
  }
};

}  // namespace ZOR
