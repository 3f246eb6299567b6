#pragma once

#include "engine/core/Callback.h"

namespace ZOR {

// Starts the service for crash reports and analytics, which takes a moment.
class ZORFirebaseHandler {
 public:
  static void Initialize();
  static bool isFirebaseInitialized();
  static void AddOnFirebaseInitializedListener(engine::Callback<> argListener);
  // Collects no more, and drops what it has of the player.
  static void StopAnalytics();
};

}  // namespace ZOR
