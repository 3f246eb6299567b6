#pragma once

namespace ZOR {

// Whether the platform's services are there: apart from the phone's system, and missing on some devices.
class AndroidGMSUtils {
 public:
  // Asked once; a no is logged with its reason.
  static bool IsAvailable();
  static void InvalidateCache();
};

}  // namespace ZOR
