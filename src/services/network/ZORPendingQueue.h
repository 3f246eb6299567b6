#pragma once

#include <deque>
#include <utility>

namespace ZOR {

// Holds back what is meant for a service until that is ready, in the order in which it came. Where the service never
// gets ready, only the latest matters.
template <class T>
class ZORPendingQueue {
 public:
  void Add(T item) {
    constexpr size_t MOST_WAITING = 300;
    _waiting.push_back(std::move(item));
    if (_waiting.size() > MOST_WAITING) _waiting.pop_front();
  }
  // What comes meanwhile goes out, too.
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
