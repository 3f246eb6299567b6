#pragma once

#include <deque>
#include <mutex>

#include "engine/core/Callback.h"

namespace engine {

// Callbacks that wait for the main thread. Any thread may add callbacks, and so may a callback that runs. They run in
// the order in which they were added.
class WorkQueue {
 public:
  // An empty callback is ignored.
  void Add(Callback<> work);
  // Runs the callbacks that are waiting. Callbacks that are added meanwhile wait for the next call. An exception is
  // logged and doesn't stop the other callbacks.
  void RunAll();
  // Runs the oldest callback and lets its exception through. False when no callback waits.
  bool RunNext();
  void Clear();
  bool empty() const;

 private:
  bool TakeNext(Callback<>& work);

  mutable std::mutex _lock;
  std::deque<Callback<>> _waiting;
};

}  // namespace engine
