#pragma once

namespace ZOR {

// Whether the platform's services are installed. The services aren't part of the phone's system, and some devices don't
// have them.
class AndroidGMSUtils {
 public:
  // Asks the phone once and keeps the answer. When the services are missing, the reason is logged.
  static bool IsAvailable();
  static void InvalidateCache();
};

}  // namespace ZOR
