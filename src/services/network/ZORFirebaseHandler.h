#pragma once

#include "engine/core/Callback.h"

namespace ZOR {

// Starts the library for crash reports and analytics.
class ZORFirebaseHandler {
 public:
  static void Initialize();
  static bool isFirebaseInitialized();
  static void AddOnFirebaseInitializedListener(engine::Callback<> argListener);
  // Stops collecting events, and deletes what the library has stored about the player.
  static void StopAnalytics();
};

}  // namespace ZOR
