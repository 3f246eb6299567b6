#pragma once

#include "engine/core/Callback.h"
#include "engine/device/Java.h"

namespace ZOR {

// Waits for what the platform's services do on threads of their own.
class AndroidGMSTasks {
 public:
  using Answer = engine::Callback<const engine::JavaObject&>;

  // One of the two is called, in a later frame: with the result, or with the exception.
  static void Attach(const engine::JavaObject& task, Answer onSuccess, Answer onFailure);
};

}  // namespace ZOR
