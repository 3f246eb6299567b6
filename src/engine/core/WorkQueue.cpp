#include "engine/core/WorkQueue.h"

#include "engine/core/Log.h"

namespace engine {

void WorkQueue::Add(Callback<> work) {
  if (!work) return;
  const std::lock_guard guard(_lock);
  _waiting.push_back(std::move(work));
}

void WorkQueue::RunAll() {
  size_t count;
  {
    const std::lock_guard guard(_lock);
    count = _waiting.size();
  }
  Callback<> work;
  while (count-- > 0 && TakeNext(work)) {
    Guard("Work for the main thread", work);
  }
}

bool WorkQueue::RunNext() {
  Callback<> work;
  if (!TakeNext(work)) return false;
  work();
  return true;
}

void WorkQueue::Clear() {
  std::deque<Callback<>> dropped;  // destroyed after the lock is released, since the destructors may add work
  const std::lock_guard guard(_lock);
  dropped.swap(_waiting);
}

bool WorkQueue::empty() const {
  const std::lock_guard guard(_lock);
  return _waiting.empty();
}

bool WorkQueue::TakeNext(Callback<>& work) {
  const std::lock_guard guard(_lock);
  if (_waiting.empty()) return false;
  work = std::move(_waiting.front());
  _waiting.pop_front();
  return true;
}

}  // namespace engine
