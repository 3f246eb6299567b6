#pragma once

#include <algorithm>
#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Log.h"

namespace ZOR {

// An event that objects can subscribe to. Listeners are called in the order of subscription. Each must be a method or
// lambda of an object; a listener without an object is dropped with a warning.
//
// Listeners may subscribe and unsubscribe while the event triggers. A new listener is first called the next time, and a
// removed one isn't called any more. An exception of a listener reaches the caller of Trigger.
template <class... Args>
class ZOREvent {
 public:
  using Listener = engine::Callback<Args...>;

  bool logMultipleSubscribes = true;

  void Subscribe(Listener listener) {
    if (IsSubscribed(listener)) {
      if (logMultipleSubscribes) engine::LogWarning("Unable to register event as listener was already added");
      return;
    }
    _listeners.push_back(std::move(listener));
  }
  void Unsubscribe(const Listener& listener) {
    const auto found = std::find(_listeners.begin(), _listeners.end(), listener);
    if (found == _listeners.end()) return;
    _listeners.erase(found);
    _wasReduced = true;
  }
  ZOREvent& operator+=(Listener listener) {
    Subscribe(std::move(listener));
    return *this;
  }
  ZOREvent& operator-=(const Listener& listener) {
    Unsubscribe(listener);
    return *this;
  }
  void ClearAll() {
    _listeners.clear();
    _wasReduced = true;
  }

  void Trigger(Args... args);

 private:
  bool IsSubscribed(const Listener& listener) const {
    return std::find(_listeners.begin(), _listeners.end(), listener) != _listeners.end();
  }

  // Clears the call list when the outermost Trigger ends.
  struct Pass {
    explicit Pass(ZOREvent& owner) : event(owner) { ++event._passes; }
    ~Pass() {
      if (--event._passes == 0) event._toCall.clear();
    }
    ZOREvent& event;
  };

  std::vector<Listener> _listeners;
  // The listeners that Trigger is calling. When a listener triggers the event again, the list is filled again, and the
  // outer Trigger continues at its next index.
  std::vector<Listener> _toCall;
  int32_t _passes = 0;
  bool _wasReduced = false;  // a listener was removed since `_toCall` was filled
};

template <class... Args>
void ZOREvent<Args...>::Trigger(Args... args) {
  if (_listeners.empty()) return;
  const Pass pass(*this);
  _toCall = _listeners;
  _wasReduced = false;
  for (size_t i = 0; i < _toCall.size(); ++i) {
    const Listener& listener = _toCall[i];
    if (!listener) {
      engine::LogWarning("Invoking event with a null delegate [" + std::to_string(i) + "]");
    } else if (!listener.hasTarget()) {
      engine::LogWarning("An event listener has no target: bind it to an object and unsubscribe it with that object");
      Unsubscribe(Listener(listener));
    } else if (!listener.CanRun()) {
      Unsubscribe(Listener(listener));
    } else if (!_wasReduced || IsSubscribed(listener)) {
      listener(args...);
    }
  }
}

}  // namespace ZOR
