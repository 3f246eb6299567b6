#pragma once

namespace ZOR {

// Whether the platform's services are installed. They come apart from the phone's system and are missing on some
// devices.
class AndroidGMSUtils {
 public:
  // Asks the phone once and keeps the answer. When the services are missing, the reason is logged.
  static bool IsAvailable();
  static void InvalidateCache();
};

}  // namespace ZOR
