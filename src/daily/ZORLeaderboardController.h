#pragma once

#include "foundation/ZAVISaveable.h"

namespace ZOR {

// The screen with the leaderboards. Remembers which one the player saw last.
class ZORLeaderboardController {
 public:
  static void SaveMyData(ZAVIStorageWriter& argWriter) {}
  static void LoadMyData(ZAVIStorageReader& argReader) {}
};

}  // namespace ZOR
