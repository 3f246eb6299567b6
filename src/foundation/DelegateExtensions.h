#pragma once

#include <type_traits>

#include "engine/core/Callback.h"
#include "engine/core/Log.h"

namespace ZOR::DelegateExtensions {

// How optional callbacks are fired everywhere: an empty one is skipped, and an exception that one throws is logged and
// goes no further.
template <class... Taken, class... Args>
void InvokeNullCheck(const engine::Callback<Taken...>& source, Args&&... parameters) {
  if (!source) return;
  engine::Guard("InvokeNullCheck", [&] { source(std::forward<Args>(parameters)...); });
}

}  // namespace ZOR::DelegateExtensions
