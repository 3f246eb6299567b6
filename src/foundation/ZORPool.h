#pragma once

#include <cstdint>
#include <limits>
#include <utility>
#include <vector>

#include "engine/core/Callback.h"

namespace ZOR {

// Keeps idle objects for reuse. T is a pointer, Ref or shared_ptr. The owner's callbacks make, prepare, put away and
// destroy objects; only the first callback is required.
template <class T>
class ZORPool {
 public:
  using CreatePooledItem = engine::Function<T()>;
  using PooledItemCallback = engine::Callback<const T&>;

  int32_t maxPoolSize = std::numeric_limits<int32_t>::max();

  ZORPool() = default;
  ZORPool(CreatePooledItem argCreate, PooledItemCallback argDestroy, PooledItemCallback argFetch,
          PooledItemCallback argRelease) {
    Init(std::move(argCreate), std::move(argDestroy), std::move(argFetch), std::move(argRelease));
  }
  // Drops idle items without destroying them, so call Clear first.
  void Init(CreatePooledItem argCreate, PooledItemCallback argDestroy, PooledItemCallback argFetch,
            PooledItemCallback argRelease) {
    _create = std::move(argCreate);
    _destroy = std::move(argDestroy);
    _fetch = std::move(argFetch);
    _release = std::move(argRelease);
    _stack.clear();
  }

  int32_t Count() const { return static_cast<int32_t>(_stack.size()); }

  // Makes idle items, even more than maxPoolSize.
  void Prepopulate(int32_t numItems) {
    for (int32_t i = 0; i < numItems; ++i) _stack.push_back(_create());
  }

  T Fetch() {
    T item{};
    if (!_stack.empty()) {
      item = std::move(_stack.back());
      _stack.pop_back();
    }
    if (!item) item = _create();
    _fetch(item);
    return item;
  }

  void Return(const T& argPoolObject) {
    if (!argPoolObject) return;
    if (Count() < maxPoolSize) {
      _release(argPoolObject);
      _stack.push_back(argPoolObject);
    } else {
      _destroy(argPoolObject);
    }
  }

  void Clear() {
    while (!_stack.empty()) {
      const T item = std::move(_stack.back());
      _stack.pop_back();
      _destroy(item);
    }
  }

  // Runs the work on all idle items, the one that was returned last first. The work must not call Fetch or Return.
  template <class Work>
  void PerformOnEach(Work actionToPerform) const {
    for (auto item = _stack.rbegin(); item != _stack.rend(); ++item) actionToPerform(*item);
  }

 private:
  std::vector<T> _stack;
  CreatePooledItem _create;
  PooledItemCallback _destroy;
  PooledItemCallback _fetch;
  PooledItemCallback _release;
};

}  // namespace ZOR
