#pragma once

#include <type_traits>
#include <utility>

#include "engine/core/Callback.h"
#include "foundation/ZORLogger.h"

namespace ZOR::DelegateExtensions {

// Calls an optional callback. An empty callback is skipped, and an exception that the callback throws is logged and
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

// Empties the list and calls all callbacks that were in it. Callbacks that are added meanwhile wait for the next time.
template <class... Args>
void InvokeAndClear(engine::CallbackList<Args...>& source, std::type_identity_t<Args>... parameters) {
  const engine::CallbackList<Args...> waiting = std::exchange(source, {});
  for (const engine::Callback<Args...>& one : waiting.listeners()) InvokeNullCheck(one, parameters...);
}

}  // namespace ZOR::DelegateExtensions
