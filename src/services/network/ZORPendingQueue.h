#pragma once

#include <deque>
#include <utility>

namespace ZOR {

// Keeps items for a service in their order until the service is ready. Only the latest 300 are kept, in case the
// service never becomes ready.
template <class T>
class ZORPendingQueue {
 public:
  void Add(T item) {
    constexpr size_t MOST_WAITING = 300;
    _waiting.push_back(std::move(item));
    if (_waiting.size() > MOST_WAITING) _waiting.pop_front();
  }
  // Sends all items, even those that are added while SendAll runs.
  template <class Send>
  void SendAll(Send&& send) {
    while (!_waiting.empty()) {
      T item = std::move(_waiting.front());
      _waiting.pop_front();
      send(item);
    }
  }

 private:
  std::deque<T> _waiting;
};

}  // namespace ZOR
