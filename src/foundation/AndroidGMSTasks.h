#pragma once

#include "engine/core/Callback.h"
#include "engine/device/Java.h"

namespace ZOR {

// Waits for tasks that the platform's services run on threads of their own.
class AndroidGMSTasks {
 public:
  using Answer = engine::Callback<const engine::JavaObject&>;

  // Calls `onSuccess` with the task's result or `onFailure` with its exception, in a later frame.
  static void Attach(const engine::JavaObject& task, Answer onSuccess, Answer onFailure);
};

}  // namespace ZOR
