#pragma once

#include <memory>
#include <utility>

#include "foundation/ZOREvent.h"

namespace ZOR {

// A value with an event that triggers at each assignment, even if the value stays the same. Copies share the event but
// not the value, so refer to the original instead of copying it.
template <class T>
class ZORWatchedValue {
 public:
  ZORWatchedValue() = default;
  explicit ZORWatchedValue(T argValue) : _value(std::move(argValue)) {}

  const T& value() const { return _value; }
  void value(T value) {
    _value = std::move(value);
    _onValueChanged->Trigger(_value);
  }
  operator const T&() const { return _value; }

  ZOREvent<T>& onValueChanged() const { return *_onValueChanged; }

 private:
  T _value{};
  std::shared_ptr<ZOREvent<T>> _onValueChanged = std::make_shared<ZOREvent<T>>();
};

}  // namespace ZOR
