#pragma once

namespace ZOR {

// Whether Google's services for apps are installed. Some Android phones don't have them.
class AndroidGMSUtils {
 public:
  // Asks the phone once and keeps the answer. When the services are missing, the reason is logged.
  static bool IsAvailable();
  static void InvalidateCache();
};

}  // namespace ZOR
