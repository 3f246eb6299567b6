#pragma once

#include <type_traits>
#include <utility>

#include "engine/core/Callback.h"
#include "foundation/ZORLogger.h"

namespace ZOR::DelegateExtensions {

// How optional callbacks are fired everywhere: an empty one is skipped, and an exception that one throws is logged and
// goes no further.
template <class... Taken, class... Args>
void InvokeNullCheck(const engine::Callback<Taken...>& source, Args&&... parameters) {
  if (!source) return;
  try {
    source(std::forward<Args>(parameters)...);
  } catch (...) {
    ZORLogger::LogException("InvokeNullCheck", "Exception thrown by the delegate of the invocation.");
  }
}

// Runs all callbacks that have waited for one thing. Those that are added meanwhile wait for the next time.
template <class... Args>
void InvokeAndClear(engine::CallbackList<Args...>& source, std::type_identity_t<Args>... parameters) {
  const engine::CallbackList<Args...> waiting = std::exchange(source, {});
  for (const engine::Callback<Args...>& one : waiting.listeners()) InvokeNullCheck(one, parameters...);
}

}  // namespace ZOR::DelegateExtensions
