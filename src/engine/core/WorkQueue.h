#pragma once

#include <deque>
#include <mutex>

#include "engine/core/Callback.h"

namespace engine {

// Callbacks that wait for the main thread. Any thread adds; the owner runs them, in the order in which they came. No
// lock is held while one runs, so it may add more.
class WorkQueue {
 public:
  // An empty callback is ignored.
  void Add(Callback<> work);
  // Runs those that were waiting when it began; later ones wait for the next time. An exception is logged and the next
  // one runs.
  void RunAll();
  // Runs the oldest one and lets its exception through. False when none waits.
  bool RunNext();
  void Clear();
  bool empty() const;

 private:
  bool TakeNext(Callback<>& work);

  mutable std::mutex _lock;
  std::deque<Callback<>> _waiting;
};

}  // namespace engine
