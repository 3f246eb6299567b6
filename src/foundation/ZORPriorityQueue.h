#pragma once

#include <cstdint>
#include <deque>
#include <map>
#include <stdexcept>
#include <utility>

namespace ZOR {

// Hands out the element with the highest priority first. Elements of equal priority come in the order in which they
// were added.
// This game doesn't use the class.
template <class TElement, class TPriority>
class ZORPriorityQueue {
 public:
  void Enqueue(TElement item, const TPriority& priority) {
    _queues[priority].push_back(std::move(item));
    ++_count;
  }
  // Dequeue and Peek throw when the queue is empty.
  TElement Dequeue() {
    const auto highest = Highest();
    TElement item = std::move(highest->second.front());
    highest->second.pop_front();
    if (highest->second.empty()) _queues.erase(highest);
    --_count;
    return item;
  }
  const TElement& Peek() { return Highest()->second.front(); }

  int32_t count() const { return _count; }
  bool isEmpty() const { return _count == 0; }

 private:
  auto Highest() {
    if (_queues.empty()) throw std::logic_error("PriorityQueue is empty.");
    return std::prev(_queues.end());
  }

  std::map<TPriority, std::deque<TElement>> _queues;
  int32_t _count = 0;
};

}  // namespace ZOR
